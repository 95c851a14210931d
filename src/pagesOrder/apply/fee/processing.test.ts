/*
 * Checks the processing fee's rules directly, then the same rules through the opened form, up to
 * the request and the page that follows. The sample order has 10 tons at 100 a ton with 300
 * applied for, unless a test overrides it, and the expected amounts follow from that. The form
 * tests depend on order: a refusal shows only when the ones ranked before it are settled.
 */
import { describe, expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, openSystem } from '../../../../tests/openApp'
import {
  filledProc,
  hub,
  incomplete,
  lastSent,
  nothingToPay,
  openProc,
  procFee,
  withForm,
} from '../../../../tests/openFees'
import { defaultAmount, refusalOf } from './procRules'
import { amountLabel, newInput, type FeeInput } from './rules'

const overCap = '申请付款的金额总额不能大于合同金额或签收金额的150%!'

describe('a processing fee', () => {
  // Without accepted weight the contracted 10 tons count: 10 × 100 − 300 = 700. Halves round
  // towards the larger number, also below 0: 100.005 becomes 100.01, and −99.995 becomes −99.99.
  test.each([
    [0, 300, 700],
    [12, 300, 900],
    [8, 1000, -200],
    [1.00005, 0, 100.01],
    [1.00005, 200, -99.99],
  ])('with %s tons accepted and %s applied for, %s is proposed', (checkWeight, applyMoneying, amount) => {
    expect(defaultAmount(procFee({ checkWeight, applyMoneying }))).toBe(amount)
  })

  // Accepting 8 tons doesn't lower the cap, which stays at 1500 for the contracted 10; accepting
  // 12 raises it to 1800. The 300 applied for counts towards both.
  test.each([
    [8, '1200', undefined],
    [8, '1200.01', overCap],
    [12, '1500', undefined],
    [12, '1500.01', overCap],
    [8, '-', nothingToPay],
  ])('with %s tons accepted, %s more gives %s', (checkWeight, amount, text) => {
    const payeeAccount = { bank: '工商银行', number: '111', locked: true }
    const input: FeeInput = { ...newInput(amount, {}), prepay: 0, payeeAccount }
    expect(refusalOf(procFee({ checkWeight }), input, '3')?.text).toBe(text)
  })

  test('names what is missing in order, and sends nothing until then', async () => {
    const app = await openProc({ applyMoneying: 1200 })
    // 10 × 100 − 1200 = −200: the form shows a negative proposal as it is, and the amount rule
    // refuses it.
    expect(app.field(amountLabel).value).toBe('-200.00')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择加工发票税率')
    await app.tap('3%')
    expect(app.text()).toContain('若税后毛利不足以覆盖税额差')
    await app.refused(nothingToPay)
    await app.type(amountLabel, '-20')
    await app.refused(nothingToPay)
    // Full-width digits are read as 301, so the amount passes and the account is asked for next.
    await app.type(amountLabel, '３０１')
    await app.refused(incomplete)
    // The text after the dashes stands in for a number that wasn't found, and `accountRefusal`
    // treats it like an empty field.
    await app.pick('收款银行', '农业银行--没找到银行账号')
    await app.refused(incomplete)
    await app.pick('收款银行', '工商银行--111')
    expect(app.field('收款账户').readOnly).toBe(true)
    // 1200 + 301 is above the cap of 1500; the 300 typed next reaches it exactly and passes.
    await app.refused(overCap)
    await app.type(amountLabel, '300')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择付款类型!')
    await app.tap('见票付款')
    await app.tap('提交')
    // Cancelling the confirmation must leave nothing sent, although every check has passed by
    // then.
    await app.tap('取消')
    expect(await app.sent('submitPayProc')).toEqual([])
  })

  test('goes out once with every key, and the hub takes its place', async () => {
    const app = await filledProc({ checkWeight: 7.12345 })
    // Timers have to be held before sending, so that the form is still there for the second tap
    // below.
    holdTimers()
    await app.answer('pay/submitPayProc', { body: { msg: '提交成功' } })
    await app.send()
    expect(app.toast()).toBe('提交成功')
    await app.tapBusyButton()
    expect(app.text()).not.toContain('是否提交')
    // `toEqual` makes this the full list of keys: one that is added, dropped or renamed fails
    // here. The amount is 712.345 − 300 rounded to 412.35, while `signMoney` stays unrounded.
    expect(await lastSent(app, 'submitPayProc')).toEqual({
      id: '99',
      allBillID: '7',
      allBillNo: 'HT7',
      orderID: '90141',
      orderBillNo: 'DD1',
      corpID: '31',
      corp: '精工加工厂',
      sortType: '4',
      sortTypeName: '待处理申请',
      frontMoney: '50',
      prePayMoney: '',
      conWeight: '10',
      conMoney: '1000',
      signWeight: '7.12345',
      signMoney: '712.345',
      beyondWeight: '0',
      isAccountNO: '1',
      prepay: '1',
      applyMoney: '412.35',
      payBankAccount: '工商银行',
      payAccountNo: '111',
      payBankAccountV: '工商银行',
      payAccountNoV: '111',
      procRate: '13',
      remark: '',
      isBehalf: '0',
      anotherName: '',
      anotherID: '',
      beHalftype: '',
      beHalftypeName: '',
    })
    await vi.advanceTimersByTimeAsync(2000)
    await app.settle()
    // The form is gone from the stack, so going back from the hub can't return to it.
    expect(stack.slice(1).map(({ path }) => path)).toEqual([hub])
  })

  test('stays as it was after a refusal and after no answer', async () => {
    const app = await filledProc()
    // A reply with code 200 still counts as a refusal here, and its message is shown.
    await app.answer('pay/submitPayProc', { body: { code: 200, msg: '已有申请在审核' } })
    await app.send()
    expect(app.toast()).toBe('已有申请在审核')
    await app.answer('pay/submitPayProc', { status: 502 })
    await app.send()
    expect(app.text()).toContain('付款申请可能已经提交')
    await app.tap('留在此页')
    await app.send()
    const [first, , third] = await app.sent('submitPayProc')
    // Equal queries show that neither the refusal nor the failed request changed what was entered.
    expect(third!.query).toEqual(first!.query)
  })

  test('checks the digits that the keyboard still held at the tap', async () => {
    const app = await filledProc()
    const field = app.field(amountLabel)
    field.focus()
    field.dispatchEvent(new Event('compositionstart'))
    field.value = '70099'
    field.dispatchEvent(new Event('input'))
    // The composition ends only when the tap takes the focus away. A check made before that would
    // see the old 700, which is within the cap.
    field.addEventListener('blur', () => field.dispatchEvent(new Event('compositionend')), { capture: true })
    await app.tapBusyButton()
    expect(field.value).toBe('70,099.00')
    expect(app.text()).toContain(overCap)
  })

  test('waits for a file on its way, but not for the list of earlier ones', async () => {
    const app = withForm(await openSystem('zoral'))
    await app.answer('wechat/pay/procPay', { body: { data: procFee() } })
    const list = app.hold('upload/reload')
    await app.open('/pagesOrder/apply/procPay', { id: 7 })
    await app.tap('提交')
    expect(app.toast()).toBe('请选择加工发票税率')
    await list()
    await app.tap('3%')
    // This upload is never released, so the submit below meets it unfinished. The account is still
    // empty too, but the upload is named first.
    app.hold('/sandbox/upload/')
    await app.upload(['fee.pdf'])
    await app.tap('提交')
    expect(app.toast()).toContain('上传')
    expect(app.text()).not.toContain(incomplete)
  })
})
