/*
 * Drives the warehouse fee form against a steered back-end, from what it fills in at the start,
 * through its refusals, to the body that `saveStoPay` receives. `openSto` opens the form with
 * changes to its load, while `filledSto` gives one that can be sent as it is. Replies are set with
 * `answer`, `company` or `hold` before the tap that asks for them. The later tests cover what
 * follows a sending: leaving, an unknown outcome, a refusal and late accounts.
 */
import { describe, expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers } from '../../../../tests/openApp'
import { filledSto, hub, incomplete, lastSent, nothingToPay, openSto } from '../../../../tests/openFees'
import { amountLabel } from './rules'
import { leadingAmount } from './stoRules'

describe('a warehouse fee', () => {
  // Full-width digits and `。` are read as plain ones before the text is cut. A third decimal is
  // dropped, and a minus sign leaves nothing rather than 5.
  test.each([
    ['12.345', '12.34'],
    ['１２。５', '12.5'],
    ['12a3', '12'],
    ['-5', ''],
    ['.5', '0.5'],
  ])('of the amount %s, "%s" stays', (typed, kept) => expect(leadingAmount(typed)).toBe(kept))

  // The remark of the last application is dropped once its `permit` is 1, as text or number, and
  // kept for 0.
  test.each([
    [{ contype: '短驳入库', permit: '1' }, '短驳入库费用付款申请', ''],
    [{ contype: '转货权', permit: 0 }, '转货权费用付款申请', '说明'],
  ])('the line %o gives title and remark', async (line, title, remark) => {
    const app = await openSto({ inLine: { ...line, remark: '说明' } })
    expect(stack.at(-1)!.title.value).toBe(title)
    expect(app.field('付款说明').value).toBe(remark)
  })

  // With both counts at 1 the waiting application is the one named. In the last row one list is
  // broken JSON and the other parses to null; the form must still open and call itself incomplete.
  test.each([
    [{ depotCountForPermit1: 1, depotCountForPermit0: 1 }, '尚在等待审核确认'],
    [{ depotCountForPermit0: '2' }, '尚未通过审核'],
    [{ depotCorp: '[{', inLineDepot: 'null' }, incomplete],
  ])('%o refuses the application', async (changes, text) => {
    const app = await openSto(changes)
    await app.tap('提交')
    expect(app.text()).toContain(text)
  })

  test('goes to a payee of its warehouse, where that has any', async () => {
    // The list comes as JSON text with ids of mixed types: `depotID` 3 is sent as text, as is
    // `corpID` '43'.
    const depotCorp = JSON.stringify([
      { depotID: 1, corpID: 41, corp: '东港仓储公司' },
      { depotID: 3, corpID: '43', corp: '北港仓储公司' },
    ])
    const app = await filledSto({ depotCorp })
    await app.tap('三号库')
    // Warehouse 3 is paid through corp 43, so the payee filled in before the switch no longer
    // fits.
    await app.refused('收款单位与入库仓库不符')
    await app.company('333')
    await app.pick('收款单位', '北港仓储公司')
    await app.send()
    expect(await lastSent(app, 'saveStoPay')).toMatchObject({ depotID: '3', corpID: '43', payAccountNo: '333' })
  })

  test('checks and sends the account as it stands in the fields', async () => {
    const app = await openSto()
    // A message in place of a bank name doesn't count as a bank, so the field stays open for
    // typing and the form is refused.
    await app.company('222', { payBankAccount: '没找到开户银行信息', verID: 0 })
    await app.pick('收款单位', '西港仓储公司')
    expect(app.field('收款银行').readOnly).toBe(false)
    await app.refused(incomplete)
    await app.type('收款银行', '交通银行')
    // A blank alone is no account; below, `３３３ ` goes out as 333.
    await app.type('收款账户', ' ')
    await app.refused(incomplete)
    await app.type('收款账户', '３３３ ')
    await app.type(amountLabel, '')
    await app.refused(nothingToPay)
    await app.type(amountLabel, '12.345')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择付款方式!')
    await app.tap('合并记账')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择付款类型!')
    await app.tap('见票付款')
    await app.send()
    expect(await lastSent(app, 'saveStoPay')).toMatchObject({
      payBankAccount: '交通银行',
      payAccountNo: '333',
      applyMoney: '12.34',
      isMoneyType: 1,
      prepay: 0,
    })
  })

  test('takes the weights of the warehouse, shows any answer as text, and is held until it has left', async () => {
    const app = await filledSto()
    expect(app.text()).toContain('1,234.50元')
    await app.tap('三号库')
    expect(app.text()).toContain('转库重量0.000吨')
    await app.tap('一号库')
    // Timers are held before the sending, so the page can't leave until the test moves the clock
    // by 2000 ms.
    holdTimers()
    // A failing company lookup must not stop the payment, which still goes out with corp 41.
    await app.answer('depot/listCorpByAllName2', { status: 500 })
    // The tags have to appear literally, since the answer is text and not markup.
    await app.answer('pay/saveStoPay', { body: { data: { msg: '<b>已有申请</b>' } } })
    await app.send()
    expect(app.text()).toContain('<b>已有申请</b>')
    await app.tap('关闭')
    // Closing the message doesn't free the button: it stays busy until the page has gone.
    await app.tapBusyButton()
    expect(await app.sent('listCorpByAllName2')).toMatchObject([{ query: { 'corp.id': '41' } }])
    expect(await lastSent(app, 'saveStoPay')).toMatchObject({
      id: 99,
      allBillID: 7,
      corpID: 41,
      corp: '东港仓储公司',
      depotID: '1',
      'inMain.id': 'g1',
      subSortType: '44',
      prePayMoney: '',
      conWeight: 7,
      signWeight: 6,
      conPrice: 20,
      isMoneyType: 0,
      applyMoney: '180.56',
      payAccountNo: '222',
      remark: '上次的说明',
    })
    await vi.advanceTimersByTimeAsync(2000)
    await app.settle()
    expect(stack.at(-1)!.path).toBe(hub)
  })

  test('the answer "1" does not bring up the rules of uploads', async () => {
    const app = await filledSto()
    holdTimers()
    await app.answer('pay/saveStoPay', { body: { data: { msg: '1' } } })
    await app.send()
    expect(app.text()).not.toContain('产品质量证明书')
  })

  // A code of 200 is not enough. With `data` null nothing tells whether the application was saved,
  // so it is treated like a timeout.
  test.each([{ status: 504 }, { body: { code: 200, msg: '操作成功', data: null } }])(
    'after %o the outcome is unknown and the form stays',
    async (reply) => {
      const app = await filledSto()
      await app.answer('pay/saveStoPay', reply)
      await app.send()
      expect(app.text()).toContain('付款申请可能已经提交')
      await app.tap('留在此页')
      await app.send()
      const [first, second] = await app.sent('saveStoPay')
      // Sending again must repeat the same body, so nothing may be reset by the doubt.
      expect(second!.body).toEqual(first!.body)
    },
  )

  // The reason for a refusal may sit at the top of the body or within `data`; both have to be
  // shown.
  test.each([{ msg: '已有申请' }, { data: { msg: '已有申请' } }])(
    'after the refusal %o it stays as typed, and has asked for its figures again',
    async (body) => {
      const app = await filledSto()
      await app.type('付款说明', '七月')
      await app.answer('pay/saveStoPay', { body: { code: 500, ...body } })
      await app.send()
      expect([app.toast(), app.field('付款说明').value]).toEqual(['已有申请', '七月'])
      // One load on opening and one after the refusal. The second must overwrite neither the
      // remark nor the account.
      expect(await app.sent('wechat/pay/stoPay')).toHaveLength(2)
      expect(app.account()).toEqual(['建设银行', '222'])
    },
  )

  test("never shows one payee's account for another", async () => {
    const app = await filledSto()
    // Holds back the answer for the first pick (account 777) until another payee has been chosen.
    const late = app.hold('loadPayAccountNo')
    await app.company('777')
    await app.pick('收款单位', '西港仓储公司')
    expect(app.account()).toEqual(['', ''])
    await app.refused(incomplete)
    await app.answer('storage/loadPayAccountNo', { status: 500 })
    await app.pick('收款单位', '东港仓储公司')
    // The late 777 arrives while 东港 is selected, whose own lookup failed. The fields must stay
    // empty rather than take it.
    await late()
    expect(app.account()).toEqual(['', ''])
    await app.company('222')
    // Picking the same payee again repeats the lookup, which is the way out after a failure.
    await app.pick('收款单位', '东港仓储公司')
    expect(app.account()).toEqual(['建设银行', '222'])
  })
})
