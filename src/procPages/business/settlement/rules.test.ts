/*
 * Checks the settlement rules on plain objects, without opening a screen. One base fee is varied
 * into the few kinds that the rules tell apart, and tables run them through ticking, 全选, the
 * hand-over to payment and the choice of means. The expected messages are written out again here,
 * so a changed wording in the rules fails these tests.
 */
import { expect, test } from 'vitest'
import type { Fee } from '@/api/procApi/invoice/fees'
import { isAmount, keepAmount } from '../../shared/amount'
import { noMeans, paymentOf, sharesOf, whyNotPayable, type OwnMeans } from './payRules'
import { handOver, tickAll, tickFee } from './rules'

const fee = (fields: Partial<Fee> = {}): Fee => ({ id: 1, owner: '澜沣', invoiceFeeCorp: '', feeSum: 100, ...fields })
const plain = fee()
/**
 * Null is not the same as ''. payerOf skips fees with '' but takes null as a payer of its own,
 * which then refuses an invoiced title.
 */
const unnamed = fee({ invoiceFeeCorp: null })
const own = fee({ isInVoiced: 1, invoiceFeeCorp: '澜沣' })
const foreign = fee({ isInVoiced: '2', invoiceFeeCorp: '恒岳', invoiceFeeCorpID: 701, isreg: 1 })
const unregistered = fee({ isInVoiced: 1, invoiceFeeCorp: '锦帆', isreg: 0 })
const asked = fee({ agencyFlag: 1 })

const otherPayer = '所选的结算明细不是同一结算单位，无法结算！'
const notRegistered = '结算单位《锦帆》尚未注册，须注册后才能结算!'
const apart = '其中有费用已找人代付，有费用还须找人代付，请分开结算！'
/**
 * Has no closing mark, because tickFee ends this message with a half-width one and tickAll with a
 * full-width one.
 */
const askThem = '发票抬头与货主单位不是同一单位,请找《恒岳》单位代付'

// The order of ticking matters: an invoiced title is refused after a fee with null, yet that fee
// may follow the title, since admits lets in whatever isn't invoiced.
test.each<[string, Fee, Fee[], boolean, string | undefined]>([
  ['an unregistered title', unregistered, [], true, notRegistered],
  ['a registered title', foreign, [], false, `${askThem}!`],
  ['a title after none at all', own, [unnamed], true, otherPayer],
  ['none at all after a title', unnamed, [own], false, undefined],
  ['a title after an empty one', own, [plain], false, undefined],
  ['a second title', foreign, [own], true, otherPayer],
  ['a title beside a fee that another is asked for', foreign, [asked], true, apart],
  ['a fee that another is asked for beside a title', asked, [foreign], true, apart],
  ['two that others are asked for', fee({ ...foreign, agencyFlag: 1 }), [asked], false, `${askThem}!`],
  ['a second title, though an empty one stands first', foreign, [plain, own], true, otherPayer],
])('ticking %s', (_, one, ticked, isRefused, message) => {
  expect(tickFee(one, ticked)).toEqual({ isRefused, message })
})

// The count leaves out the fee that stopped the run: with the registered title in third place,
// slice(0, 2) passes two fees, and the one below it isn't reached.
test.each<[string, Fee[], Fee[], number | undefined, string | undefined]>([
  ['ordinary fees', [plain, unnamed, asked], [], 3, undefined],
  ['a fee invoiced to its owner', [plain, own], [], undefined, '其中有费用不能全选，请逐条勾选！'],
  ['a registered title', [plain, plain, foreign, plain], [], 2, `${askThem}！`],
  ['an unregistered title', [plain, unregistered], [], undefined, notRegistered],
  ['a title after none at all', [unnamed, foreign], [], undefined, otherPayer],
  ['a registered title', [asked, foreign], [foreign], undefined, apart],
  ['a second title', [plain, foreign, own], [own], undefined, otherPayer],
])('全选 over %s', (_, fees, ticked, count, message) => {
  const result = tickAll(fees, ticked)
  // An undefined count means that 全选 failed, which differs from 0, where the first fee in the list
  // already stops it.
  expect([result.passed?.length, result.message]).toEqual([count, message])
})

const [noOne, them] = [
  { invoicefeecorp: '', invoicefeecorpid: '' },
  { invoicefeecorp: '恒岳', invoicefeecorpid: 701 },
]
// In the row with three fees the null title comes first, but payerOf prefers an invoiced fee, so
// the payer is still 恒岳.
test.each<[string, Fee[], object]>([
  ['its own fees', [plain, plain], { ...noOne, paymentWjw: true, repayOther: true, cancelFeeAgency: false }],
  ['its own invoiced fee', [plain, own], { invoicefeecorp: '澜沣', paymentWjw: true, repayOther: true }],
  ['a fee with another title', [foreign], { ...them, paymentWjw: false, repayOther: true }],
  ['that fee below others', [unnamed, plain, foreign], { ...them, paymentWjw: false, repayOther: true }],
  ['a fee that another is asked for', [asked], { paymentWjw: true, repayOther: false, cancelFeeAgency: true }],
  ['that fee above others', [asked, plain], { paymentWjw: true, repayOther: false, cancelFeeAgency: false }],
])('who may pay %s', (_, fees, expected) => {
  expect(handOver(fees)).toMatchObject(expected)
})

/**
 * Binary floats add 0.7 and 0.1 to just under 0.8, so these amounts show whether the sums are
 * decimal. Neither balance covers 0.80 alone, while both together match it exactly.
 */
const info = handOver([fee({ feeSum: 0.7 }), fee({ feeSum: '0.1' })], {
  corpMoney: 0.1,
  corpLeftMoney: 0.7,
})
const coupons = (couponSum: number) => ({ isCoupon: true, couponSum, couponidsStr: '7,8' })
const tooLittle = '余额不足，请更换支付方式！'

// Coupons worth 5 are sent with their full couponSum, though the share shown for them is capped at
// the 0.8 that is due.
test.each<[Partial<OwnMeans>, string | object, string?]>([
  [{}, '请选择支付方式！'],
  [{ balances: ['2'] }, tooLittle],
  [coupons(0.79), tooLittle],
  [{ ...coupons(5), isCoupon: false, balances: ['1'] }, tooLittle],
  [{ isCoupon: true }, '请选择支付方式！'],
  [
    coupons(0.8),
    { type: 0, isGroup: 0, isCoupon: 1, couponSum: 0.8, couponidsStr: '7,8', srealMoney: 0.8 },
    '优惠券 0.8',
  ],
  [{ ...coupons(5), balances: ['1'] }, { type: '1', isCoupon: 1, couponSum: 5 }, '优惠券 0.8'],
  [{ ...coupons(0.1), balances: ['2'] }, { type: '2', isGroup: 0, isCoupon: 1 }, '优惠券 0.1 余料款余额 0.7'],
  [
    { balances: ['2', '1'] },
    { type: 3, isGroup: 1, isCoupon: 0, couponSum: 0, couponidsStr: [] },
    '账户余额、余料款余额 0.8',
  ],
])('paying 0.80 with %j', (ticked, expected, shares = '') => {
  const means = { ...noMeans(), ...ticked }
  expect(sharesOf(info, means).flatMap(Object.values).join(' ')).toBe(shares)
  // A string stands for the refusal and ends the case here; an object is compared with the payment
  // that would be sent.
  if (typeof expected === 'string') return expect(whyNotPayable(info, means)).toBe(expected)
  expect(whyNotPayable(info, means)).toBeUndefined()
  expect(paymentOf(info, means)).toMatchObject(expected)
})

// Surplus decimals are cut off, and full-width digits become plain ones. '0.0' and '.' stay as
// typed, since 0.05 or .5 may follow, but don't count as amounts yet.
test.each([
  ['12.345', '12.34', true],
  ['1.2.3', '1.2', true],
  ['a1b', '1', true],
  ['.5', '.5', true],
  ['０。０８', '0.08', true],
  ['0.0', '0.0', false],
  ['.', '.', false],
])('the amount %s is kept as %s', (typed, kept, counts) => {
  expect([keepAmount(typed), isAmount(keepAmount(typed))]).toEqual([kept, counts])
})
