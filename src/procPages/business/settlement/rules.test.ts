import { expect, test } from 'vitest'
import type { Fee } from '@/api/procApi/invoice/fees'
import { isAmount, keepAmount } from '../../shared/amount'
import { noMeans, paymentOf, whyNotPayable, type OwnMeans } from './payRules'
import { firstTerms, handOver, tapFee, tickAll } from './rules'

const fee = (fields: Partial<Fee> = {}): Fee => ({ id: 1, owner: '澜沣', invoiceFeeCorp: '', feeSum: 100, ...fields })
const plain = fee()
const unnamed = fee({ invoiceFeeCorp: null })
const own = fee({ isInVoiced: 1, invoiceFeeCorp: '澜沣' })
const foreign = fee({ isInVoiced: '2', invoiceFeeCorp: '恒岳', invoiceFeeCorpID: 701, isreg: 1 })
const unregistered = fee({ isInVoiced: 1, invoiceFeeCorp: '锦帆', isreg: 0 })
const asked = fee({ agencyFlag: 1 })

const otherPayer = '所选的结算明细不是同一结算单位，无法结算！'
const notRegistered = '结算单位《锦帆》尚未注册，须注册后才能结算!'
const askThem = '发票抬头与货主单位不是同一单位,请找《恒岳》单位代付'

test.each<[string, Fee[], boolean, string | undefined, object]>([
  ['an unregistered title', [unregistered], true, notRegistered, firstTerms],
  ['a registered title', [foreign], false, `${askThem}!`, { payer: { name: '恒岳', id: 701 } }],
  ['a title after none at all', [unnamed, own], true, otherPayer, { payer: { name: null } }],
  ['none at all after a title', [own, unnamed], false, undefined, { payer: { name: '澜沣' } }],
  ['a title after an empty one', [plain, own], false, undefined, { payer: { name: '澜沣' } }],
  ['a second title', [own, foreign], true, otherPayer, { payer: { name: '澜沣' } }],
  ['a fee that another is asked for', [plain, asked], false, undefined, { repayOther: false }],
  ['an ordinary fee after that', [asked, plain], false, undefined, { repayOther: true }],
])('ticking %s', (_, fees, isRefused, message, terms) => {
  const before = fees.slice(0, -1).reduce((sofar, one) => tapFee(one, sofar).terms, firstTerms)
  const result = tapFee(fees.at(-1)!, before)
  expect([result.isRefused, result.message]).toEqual([isRefused, message])
  expect(result.terms).toMatchObject(terms)
})

test.each<[string, Fee[], number | undefined, string | undefined, boolean]>([
  ['ordinary fees', [plain, unnamed, asked], 3, undefined, true],
  ['a fee invoiced to its owner', [plain, own], undefined, '其中有费用不能全选，请逐条勾选！', true],
  ['a registered title', [plain, plain, foreign, plain], 2, `${askThem}！`, false],
  ['an unregistered title', [plain, unregistered], undefined, notRegistered, true],
  ['a title after none at all', [unnamed, foreign], undefined, otherPayer, true],
])('全选 over %s', (_, fees, count, message, paymentWjw) => {
  const result = tickAll(fees, firstTerms)
  expect([result.passed?.length, result.message, result.terms]).toEqual([count, message, { ...firstTerms, paymentWjw }])
})

test.each<[string, Fee[], boolean, boolean]>([
  ['its own fees', [plain, own], true, true],
  ['a fee with another title', [plain, foreign], true, false],
  ['its own fees, when 全选 has stopped at another’s', [plain], false, false],
])('whether the company may pay %s itself', (_, fees, passedAll, paymentWjw) => {
  expect(handOver(fees, { ...firstTerms, paymentWjw: passedAll })).toMatchObject({ paymentWjw })
})

const info = handOver([fee({ feeSum: 0.7 }), fee({ feeSum: '0.1' })], firstTerms, {
  corpMoney: 0.1,
  corpLeftMoney: 0.7,
})
const coupons = (couponSum: number) => ({ isCoupon: true, couponSum, couponidsStr: '7,8' })
const tooLittle = '余额不足，请更换支付方式！'

test.each<[Partial<OwnMeans>, string | object]>([
  [{}, '请选择支付方式！'],
  [{ balances: ['2'] }, tooLittle],
  [coupons(0.79), tooLittle],
  [{ ...coupons(5), isCoupon: false, balances: ['1'] }, tooLittle],
  [{ isCoupon: true }, '请选择支付方式！'],
  [coupons(0.8), { type: 0, isGroup: 0, isCoupon: 1, couponSum: 0.8, couponidsStr: '7,8', srealMoney: 0.8 }],
  [
    { ...coupons(0.1), balances: ['2'] },
    { type: '2', isGroup: 0, isCoupon: 1 },
  ],
  [{ balances: ['2', '1'] }, { type: 3, isGroup: 1, isCoupon: 0, couponSum: 0, couponidsStr: [] }],
])('paying 0.80 with %j', (ticked, expected) => {
  const means = { ...noMeans(), ...ticked }
  if (typeof expected === 'string') return expect(whyNotPayable(info, means)).toBe(expected)
  expect(whyNotPayable(info, means)).toBeUndefined()
  expect(paymentOf(info, means)).toMatchObject(expected)
})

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
