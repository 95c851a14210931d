/*
 * Checks the rules for a purchase payment as plain functions, without a screen. `pay` and `form`
 * build a load and an entry that pass every check, and each row changes only what it is about.
 * Amounts are chosen right at a limit and just beyond it, often with decimals that plain floating
 * point would get wrong.
 */
import { expect, test } from 'vitest'
import type { PurPay } from '@/api/pay/purchase'
import {
  applicationFields,
  coverOf,
  cutAmount,
  deductionNotice,
  deductionOf,
  entryWarning,
  newForm,
  refusalOf,
  type Form,
} from './rules'

type Contract = Partial<NonNullable<PurPay['purContractMain']>>
/**
 * A contract of 1000 with nothing paid and 5000 of guarantee. `contract` changes single fields of
 * the contract, `more` replaces whole entries of the load.
 */
const pay = (more: PurPay = {}, contract: Contract = {}): PurPay => ({
  purContractMain: { id: 1, sup: '岑北钢铁', supBankAccount: '工商银行', supAccountNo: '6222', ...contract },
  conMoney: 1000,
  prepayMoney: 0,
  guarantee: { leftMoney: 5000 },
  ...more,
})
/**
 * Starts with an amount of 1000, and adds the way of payment and the contact that `newForm` leaves
 * open.
 */
const form = (more: Partial<Form> = {}): Form => ({
  ...newForm(pay()),
  isMoneyType: 0,
  contactUser: '钱思远',
  contactTel: '021-6688',
  ...more,
})

// An advance of '0.00' counts as none, so the whole contract is proposed. A remark is taken over
// unless the last application has `permit` 1.
test.each<[PurPay, Partial<Form>]>([
  [pay({}, { frontMoney: 200 }), { applyMoney: '200' }],
  [pay({}, { frontMoney: '0.00' }), { applyMoney: '1000' }],
  [pay({ conMoney: 37980.90905 }), { applyMoney: '37980.90' }],
  [pay({ applyPayMain: { permit: -1, remark: '急' } }), { remark: '急' }],
  [pay({ applyPayMain: { permit: '1', remark: '急' } }), { remark: '' }],
])('the form starts from the contract and the last application: %#', (loaded, start) => {
  expect(newForm(loaded)).toMatchObject(start)
})

test.each([
  ['12.349', '12.34'],
  ['12.', '12'],
  ['.5', '0.5'],
])('the amount %s is left as "%s"', (typed, kept) => expect(cutAmount(typed)).toBe(kept))

/**
 * 0.1 and 0.2 must make exactly 0.3 here; floating point would give slightly more and refuse the
 * payment.
 */
const onEntry = pay({ signMoney: 0.3, prepayMoney: 0.1 }, { conProperty: '32004' })
/**
 * 600 collected and 100 paid leave 500 that may still go out.
 */
const inCash = pay({ serviceType: '131001', prepayMoney: 100, saleBillMain: { gatherMoney: 600 } })
// The first rows have two faults each and so fix the order of the checks: account, amount, phone,
// contact. A bank bill lifts the ceiling of 110%, but not the limit of paying on entry.
test.each<[Partial<Form>, PurPay, string | undefined]>([
  [{ applyMoney: '' }, pay({}, { supAccountNo: null }), '付款信息不全，请先完善信息在支付'],
  [{ applyMoney: '', contactTel: '无' }, pay(), '付款总金额为0，无需申请付款！'],
  [{ contactTel: '137x', contactUser: '' }, pay(), '请输入有效的联系电话！'],
  [{ contactUser: ' ' }, pay(), '请填写真实业务联系人和联系电话，信息不正确不能进行付款!'],
  [{ isMoneyType: undefined }, pay(), '请选择付款方式!'],
  [{ applyMoney: '0.2' }, onEntry, undefined],
  [{ applyMoney: '0.21', isBankBill: true }, onEntry, '申请付款金额不能大于入库金额!'],
  [{ applyMoney: '1000' }, pay({ prepayMoney: 100 }), undefined],
  [{ applyMoney: '1000.01' }, pay({ prepayMoney: 100 }), '已付款金额超出合同金额，请确认提货后再付款'],
  [{ applyMoney: '2200' }, pay({ signMoney: '2000' }), undefined],
  [{ applyMoney: '9000', isBankBill: true }, pay(), undefined],
  [{ applyMoney: '500' }, inCash, undefined],
  [{ applyMoney: '500.01' }, inCash, '您的采购付款金额不得超过销售收款金额！'],
  [{ isPavex: true, pavexMoney: '0.00' }, pay(), 'Pavex付款金额必须大于0'],
])('%j is checked: %#', (entered, loaded, text) => {
  expect(refusalOf(form(entered), loaded)?.text).toBe(text)
})

// The first payment takes 1000, or its own amount when that is more. Later ones take what passes
// the contract: 300 and 700.1 pass it by 0.1. Once 1000 is paid, the full amount counts.
test.each([
  [0, null, 300, 1000],
  [0, 0, 1050, 1050],
  [300, 300, 700, 0],
  [300, 300, 700.1, 0.1],
  [1000, 1000, 50, 50],
])('with %s paid and %s counted of 1000, %s takes %s of the guarantee', (paid, counted, amount, deduction) => {
  expect(deductionOf(amount, pay({ prepayMoney: paid, preTotalPayMoney: counted }))).toBe(deduction)
})

// 950.04 of 1000 is 95.004%, which becomes 95.00 and isn't above the mark; 950.1 gives 95.01.
test('the notice speaks of the deposit from a share above 95.00', () => {
  expect(deductionNotice('950.04', pay())).toBe(
    '大侠，您当前的总额担保额度为：5,000.00元，本次需要扣除担保额度为:1,000.00元，担保额度将在采购合同结算后返还。',
  )
  expect(deductionNotice('950.1', pay())).toContain('\n对于定金业务,本次申请付款金额+已付款金额已达到合同金额的95.01%,')
})

/**
 * The guarantee of 5000 is ample here, so only the two limits decide.
 */
const limited = (leftCreditLimit: number, leftJointLimit: number) =>
  pay({ sessionUser: { classify: '1111' }, loginUserLimit: { leftCreditLimit, leftJointLimit } })
// What just suffices is accepted: 999.9 and 0.1 cover 1000, while 600 and 399.99 are a cent short.
// No guarantee counts as zero.
test.each([
  [pay({ guarantee: { leftMoney: 1000 } }), { deduction: 1000, creditLimit: 0, jointLimit: 0 }],
  [pay({ guarantee: null }), '担保额度不足，请重新签订担保函！'],
  [limited(1000, 0), { deduction: 1000, creditLimit: 1000, jointLimit: 0 }],
  [limited(999.9, 0.1), { deduction: 1000, creditLimit: 999.9, jointLimit: 0.1 }],
  [limited(600, 399.99), expect.stringContaining('信用及合作额度已不足')],
])('guarantee and limits cover a payment, or refuse it: %#', (loaded, cover) => {
  expect(coverOf('1000', loaded)).toEqual(cover)
})

test('more than the advance has to be in the warehouse soon', () => {
  expect(entryWarning('200', pay({}, { frontMoney: 200 }))).toBeUndefined()
  // Counts earlier payments too: 1 and 200 pass the advance of 200.
  expect(entryWarning('200', pay({ preTotalPayMoney: 1 }, { frontMoney: 200 }))).toContain('在24小时')
  expect(entryWarning('200', pay({}, { isProc: 1 }))).toContain('在96小时')
})

// The load holds the code in both rows; only the exact text `T/T` sends it.
test.each([
  ['T/T', 'BOFAUS3N'],
  ['电汇', undefined],
])('a contract paid by %s sends the code %s', (transActionTypeName, code) => {
  const loaded = pay({ applySupplier: { usdSwiftCode: 'BOFAUS3N' } }, { transActionTypeName })
  const fields = applicationFields(form(), loaded, { deduction: 0, creditLimit: 0, jointLimit: 0 })
  expect(new Map(Object.entries(fields)).get('applyPayMain.usdSwiftCode')).toBe(code)
})
