/*
 * Covers what happens when a fee is submitted again after a lost answer or a refusal. The form
 * loads its record anew, and if the figures differ from those the user last saw, the tap shows the
 * `updated` message and sends nothing. Only a further tap goes on with the new figures. The tests
 * therefore count requests as well as reading messages.
 */
import { expect, test } from 'vitest'
import { openSystem } from '../../../../tests/openApp'
import { lastSent, nothingToPay, openFee, orderID, procFee, stoFee, withForm } from '../../../../tests/openFees'
import { amountLabel } from './rules'

const updated = '页面信息已更新，请核对后再提交'

test.each([
  ['procPay', 'pay/submitPayProc'],
  ['stoPay', 'pay/saveStoPay'],
])('%s: what was paid after its answer was lost isn’t paid a second time', async (form, path) => {
  const app = await openFee(form)
  await app.type(amountLabel, '300')
  // The status reports a failure although the payment is booked, which the form can't tell from
  // one that never arrived.
  await app.answer(path, { status: 504, booked: true })
  await app.send()
  expect(app.text()).toContain('付款申请可能已经提交')
  await app.tap('查看记录')
  expect(app.text()).toContain('付款记录（1）')
  await app.tap('返回')
  await app.decide()
  await app.tap('提交')
  // `[{}]` accepts any content but only one entry, so the second tap sent no request.
  expect([app.toast(), await app.sent(path)]).toMatchObject([updated, [{}]])
  expect(app.text()).toContain('已付款金额300.00元')
  expect(app.field(amountLabel).value).toBe('300.00')
})

test('a payment that is approved while its user reads that no answer came isn’t made a second time unread', async () => {
  const app = await openFee('procPay')
  await app.type(amountLabel, '300')
  await app.answer('pay/submitPayProc', { status: 504, booked: true })
  await app.send()
  // The approval comes while the dialog is open. Figures loaded before the dialog wouldn't include
  // it, so the tap on submit has to load again.
  await app.decide()
  await app.tap('留在此页')
  await app.tap('提交')
  expect([app.toast(), await app.sent('pay/submitPayProc')]).toMatchObject([updated, [{}]])
})

test('an amount that nobody has typed is what the last load leaves to be paid', async () => {
  const app = await openFee('procPay')
  expect(app.field(amountLabel).value).toBe('600.00')
  await app.answer('pay/submitPayProc', { status: 504, booked: true })
  await app.send()
  await app.tap('留在此页')
  // The booked 600 leaves 600 − 600 = 0. The field follows because it still held the proposal; a
  // typed amount would have stayed.
  expect(app.field(amountLabel).value).toBe('0.00')
  await app.tap('提交')
  expect(app.toast()).toBe(updated)
  // The message about changed figures is given once; the next tap reaches the ordinary checks, and
  // 0.00 isn't above 0.
  await app.refused(nothingToPay)
})

test('after a refusal the form asks for its figures, and says when only the amount has changed', async () => {
  const app = withForm(await openSystem('zoral'))
  const load = (applyMoneying: number, times = 1) =>
    app.answer('wechat/pay/procPay', { body: { data: procFee({ applyMoneying }) }, times })
  // Two loads leave 1000 − 300 = 700, so the refusal changes nothing on the form. The load at the
  // second tap leaves 1000 − 800 = 200, and the amount alone has to raise the message.
  await load(300, 2)
  await load(800)
  await app.open('/pagesOrder/apply/procPay', { id: 7 })
  await app.tap('13%')
  await app.tap('预付款')
  await app.pick('收款银行', '工商银行--111')
  await app.answer('pay/submitPayProc', { body: { code: 200, msg: '已有申请在审核' } })
  await app.send()
  expect([app.toast(), app.field(amountLabel).value]).toEqual(['已有申请在审核', '700.00'])
  await app.tap('提交')
  expect([app.toast(), app.field(amountLabel).value]).toEqual([updated, '200.00'])
  expect(await app.sent('submitPayProc')).toHaveLength(1)
})

test('a warehouse’s weights and prices follow each load, and what was chosen stays', async () => {
  const app = withForm(await openSystem('zoral'))
  const row = (weight: number, feePrice: number) => ({ depotID: 1, corpID: 41, corp: '东港仓储公司', weight, feePrice })
  const load = (...rows: object[]) =>
    app.answer('wechat/pay/stoPay', { body: { data: stoFee({ depotCorp: JSON.stringify(rows) }) }, times: 2 })
  await load(row(5, 9))
  // The chosen company moves to second place, so it has to be found again by its IDs and not by
  // its position.
  await load({ depotID: 2, corpID: 40, corp: '南港仓储公司' }, row(7, 11))
  await app.open('/pagesOrder/apply/stoPay', { id: 7, orderID })
  await app.tap('预付款')
  await app.tap('付款')
  await app.tap('一号库')
  await app.company('222')
  await app.pick('收款单位', '东港仓储公司')
  await app.answer('pay/saveStoPay', { body: { code: 500, msg: '已有申请' } })
  await app.send()
  await app.tap('提交')
  expect([app.toast(), app.text().includes('转库重量7.000吨')]).toEqual([updated, true])
  await app.send()
  // The new 7 tons at 11 are sent with the company and warehouse chosen before the refusal.
  expect(await lastSent(app, 'saveStoPay')).toMatchObject({ corpID: 41, depotID: '1', conWeight: 7, conPrice: 11 })
})
