/*
 * Drives the processing and warehouse fee forms with a third-party payer switched on and off, then
 * checks the account shown, the certificate and the request. Payee and payer accounts are kept
 * side by side and `accountOf` picks one by the switch, so each has its own number here. The last
 * cases send seeded fees and read them back with `newPay`.
 */
import { describe, expect, test } from 'vitest'
import { newPay } from '@/api/pay/hub'
import { getDate } from '@/common/dates'
import { settings } from '@/settings'
import { hasCode } from '@/shell/request'
import { holdTimers } from '../../../../tests/openApp'
import { filledProc, filledSto, incomplete, lastSent, openFee, orderID } from '../../../../tests/openFees'
import { amountLabel } from './rules'

describe('payment on behalf', () => {
  test('switched off again, the money goes to the payee', async () => {
    const app = await filledProc()
    await app.tap('是否代付', 1)
    await app.refused(incomplete)
    await app.pickPerson('王经理')
    expect(app.account()).toEqual(['招商银行', '555'])
    await app.tap('是否代付', 1)
    expect(app.account()).toEqual(['工商银行', '111'])
    await app.tap('提交')
    // `filledProc` alone can be sent, but the payment type doesn't survive the switching and has
    // to be chosen again.
    expect(app.toast()).toBe('请选择付款类型!')
    await app.tap('预付款')
    await app.send()
    // The payer stays in the input after switching off, so `inputFields` still sends the kind;
    // `isBehalf` and the account follow the switch.
    expect(await lastSent(app, 'submitPayProc')).toMatchObject({
      isBehalf: '0',
      beHalftypeName: 'Zoral商家',
      payBankAccount: '工商银行',
      payAccountNo: '111',
      payAccountNoV: '111',
    })
  })

  test('switched on, it goes to the payer against an invoice, whichever payee is chosen', async () => {
    const { name, userID } = settings.behalfLogisticsPayer
    const app = await filledSto()
    await app.tap('是否代付', 1)
    await app.tap('预付款')
    await app.pickPerson(name)
    await app.company('777')
    await app.pick('收款单位', '西港仓储公司')
    expect(app.certificate()).toContain('无需支付给西港仓储公司。')
    await app.send()
    expect(await app.sent('listCorpByAllName2')).toEqual([])
    // Prepayment was tapped, yet `prepay` goes out as 0, and the account is the payer's 555, not
    // 777.
    expect(await lastSent(app, 'saveStoPay')).toMatchObject({
      isBehalf: 1,
      prepay: 0,
      anotherName: name,
      anotherID: userID,
      beHalftype: 2,
      beHalftypeName: '物流',
      corpID: 42,
      payAccountNo: '555',
    })
  })

  test('the certificate follows the amount and the payer', async () => {
    const app = await filledProc()
    await app.tap('是否代付', 1)
    expect(app.certificate()).toContain('付订单90141中加工费，代付金额为人民币700.00元，大写：(柒佰元整)。')
    await app.pickPerson('王经理')
    expect(app.certificate()).toContain(`姓名：王经理身份证号：320101199001011234日期：${getDate()}`)
    expect(app.field('收款账户').readOnly).toBe(false)

    const arrive = app.hold('loadPayAccountNo')
    await app.company('888')
    await app.pick('代付人', '顺达运输公司')
    // While the lookup is held, the former payer's account must be gone, or it could be sent under
    // the new payer's name.
    expect(app.account()).toEqual(['', ''])
    await arrive()
    expect(app.account()).toEqual(['建设银行', '888'])
    expect(app.field('收款账户').readOnly).toBe(true)
    await app.type(amountLabel, '12.5')
    expect(app.certificate()).toContain('(壹拾贰元伍角整)。该笔款项已由顺达运输公司支付给精工加工厂')
    expect(app.certificate()).toContain('身份证号：日期：')
    await app.send()
    // Kind 0 is a real value: `withEmpty` replaces only null and undefined, so it isn't sent as an
    // empty text.
    expect(await lastSent(app, 'submitPayProc')).toMatchObject({
      anotherID: '61',
      beHalftype: '0',
      payAccountNo: '888',
    })
  })
})

test.each([
  ['processing', 'procPay', 65],
  ['warehouse', 'stoPay', 44],
])('a seeded %s fee is filed with its order', async (_, form, subSortType) => {
  const app = await openFee(form)
  holdTimers()
  await app.send()
  const reply = await newPay(orderID)
  // The array must match in length too, so exactly one record is filed.
  expect(hasCode(reply, 200) && reply.data?.applyPayMainList).toMatchObject([{ subSortType, applyMoney: 600 }])
})
