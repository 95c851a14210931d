/*
 * Checks the rules for terms as plain functions, with the clock held on one day so that dates can
 * be given as distances from today. Most tables name only what differs from an agreed order and a
 * reviewed customer. They cover the limits on days and deposits, then the order in which refusals
 * are reported, and at the end the fields handed to the back-end. Texts and dates are compared
 * literally, so a changed wording fails here too.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { setMaxDate as inDays } from '@/common/dates'
import { cash, credit, onUnloading } from '@/common/trade'
import {
  correctDays,
  depositProblem,
  lastDelivery,
  lastPayment,
  merchantRefusal,
  noTerms,
  orderFields,
  reviewDays,
  termsRefusal,
  type Customer,
  type Terms,
} from './rules'

// Month 11 is December, so a few days more lead into the next year and the comparisons of dates
// also cross its end. Only Date is faked; timers run as usual.
vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 26, 9) }) // the tables count from today too
afterAll(() => void vi.useRealTimers())

/**
 * Written as numbers, so a change of the codes in common/trade makes tests fail here.
 */
const full = 29001
const deposit = 29002
/**
 * The review's term is a text with a unit. Expiry is judged only between two plain numbers, so
 * this customer's review doesn't count as expired however high `days` is.
 */
const customer: Customer = {
  id: 5001,
  cust: '江苏澜沣金属材料有限公司',
  contact: '顾明远',
  mobile: '139',
  contactTel: '0510',
  contactAddress: '无锡',
  bankofposit: '工商银行',
  accountNo: '6222',
  taxNo: '9132',
  isCanQK: 1,
  days: 12,
  checkDays: '30天',
}
/** Agreed on, with the delivery in 3 days and paid today. */
const terms = (more: Partial<Terms> = {}): Terms => ({
  ...noTerms,
  conType: cash,
  priceType: full,
  delIDateCustomer: inDays(3),
  payDate: inDays(0),
  clearingForm: 4003,
  costs: '供方统结',
  yjProcDays: '',
  yjTranDays: '',
  realDays: '',
  ...more,
})
/**
 * 50 percent meets the highest minimum there is, so cases built on this fail only for what they
 * change.
 */
const paidDown = (more: Partial<Terms> = {}) =>
  terms({ priceType: deposit, preMoney: '50', percentDate: inDays(0), ...more })

// An empty term grants a year, weeks count as seven days each, and a text without a readable
// number gives undefined, which callers take as no limit.
test.each([
  ['', 365],
  [undefined, 365],
  ['30天', 30],
  ['4周', 28],
  ['45', 45],
  [60, 60],
  ['面议', undefined],
  ['数周', undefined],
])('a review of "%s" grants %s days', (term, days) => {
  expect(reviewDays(term)).toBe(days)
})

// Cash paid in full is due today, other cash by the day of delivery. Otherwise the customer's
// review is added to the delivery: 2周 gives 9 + 14 days. An empty review isn't read as a year here
// but, like an unreadable one, leaves ten years.
test.each<[string, Partial<Terms>, Partial<Customer>, string]>([
  ['cash paid in full', {}, {}, inDays(0)],
  ['cash with a deposit', { priceType: deposit }, {}, inDays(9)],
  ['cash that is still open', { priceType: undefined }, {}, inDays(9)],
  ['credit', { conType: credit }, { checkDays: '2周' }, inDays(9 + 14)],
  ['payment on unloading', { conType: onUnloading }, {}, inDays(9 + 30)],
  ['credit without a limit', { conType: credit }, { checkDays: '' }, inDays(9 + 3650)],
  ['credit that can not be read', { conType: credit }, { checkDays: '面议' }, inDays(9 + 3650)],
  ['no kind of business yet', { conType: undefined }, {}, inDays(9 + 3650)],
])('after a delivery in 9 days the last day for %s', (_, changes, more, last) => {
  expect(lastPayment(terms({ delIDateCustomer: inDays(9), ...changes }), { ...customer, ...more })).toBe(last)
})
// Ten years stand for no limit, so the picker still gets a last day.
test('only cash business may be delivered later than in 20 days', () => {
  expect([cash, credit, onUnloading].map(lastDelivery)).toEqual([inDays(3650), inDays(20), inDays(20)])
})

const tooLittle = (business: string) => `填写定金比例小于${business}业务要求最低定金比例`
// Cash asks for 10 percent, plus half a percent for each day of payment after the tenth: 11 days
// need 10.5 and 30 days need 20. Payment on unloading needs 50 only without a review (-2), and
// credit needs nothing. An empty deposit is no number and so not too low.
test.each<[string, Partial<Terms>, number, string | undefined]>([
  ['9.99', { payDate: '' }, 1, tooLittle('现款')],
  ['10', { payDate: inDays(10) }, 1, undefined],
  ['10', { payDate: inDays(11) }, 1, tooLittle('现款')],
  ['10.5', { payDate: inDays(11) }, 1, undefined],
  ['19.5', { payDate: inDays(30) }, 1, tooLittle('现款')],
  ['20', { payDate: inDays(30) }, 1, undefined],
  ['', { payDate: inDays(30) }, 1, undefined],
  ['45', { conType: onUnloading }, 1, undefined],
  ['45', { conType: onUnloading }, -2, tooLittle('款到卸货')],
  ['50', { conType: onUnloading }, -2, undefined],
  ['1', { conType: credit }, -2, undefined],
])('a deposit of %s%% with %o and review %i: %s', (preMoney, changes, isCanQK, problem) => {
  expect(depositProblem(terms({ preMoney, ...changes }), { ...customer, isCanQK })).toBe(problem)
})

/**
 * Ten days lie between delivery and payment, so the real term may be 1.2 times that, 12 days.
 */
const tenDays = { delIDateCustomer: inDays(3), payDate: inDays(13) }
// Processing and transport may reach 15 days together; beyond that both are emptied. A negative
// entry is emptied without a message. With seven days of credit the limit is 8.4, which is
// accepted, while the message names the whole days, 8. Without a day of payment the real days
// aren't judged.
test.each<[Partial<Terms>, object, string?]>([
  [
    { yjProcDays: '10', yjTranDays: '5' },
    { yjProcDays: '10', yjTranDays: '5' },
  ],
  [{ yjProcDays: '10', yjTranDays: '5.1' }, { yjProcDays: '', yjTranDays: '' }, '预计加工和运输天数不能超过15天'],
  [{ yjProcDays: '16' }, { yjProcDays: '', yjTranDays: '' }, '预计加工和运输天数不能超过15天'],
  [
    { yjProcDays: '-3', yjTranDays: '15' },
    { yjProcDays: '', yjTranDays: '15' },
  ],
  [{ ...tenDays, realDays: '12' }, {}],
  [{ ...tenDays, realDays: '12.5' }, { realDays: '' }, '实际账期天数不能超过12天!'],
  [{ ...tenDays, payDate: inDays(10), realDays: '8.4' }, {}],
  [{ ...tenDays, payDate: inDays(10), realDays: '8.5' }, { realDays: '' }, '实际账期天数不能超过8天!'],
  [{ ...tenDays, realDays: '.' }, { realDays: '' }, '实际天数输入错误'],
  [{ payDate: '', realDays: '99' }, {}],
])('days %o stay as %o: %s', (typed, kept, problem) => {
  const before = terms(typed)
  const { days, problem: said } = correctDays(before)
  // The result holds just the fields that were looked at, so it is laid over the terms before
  // comparing. That also shows that the other terms are untouched.
  expect([{ ...before, ...days }, said]).toEqual([{ ...before, ...kept }, problem])
})

// A blocked id is reported before the state of the account, and that before a contact who bears
// the merchant's own name. The state may come as a number or as a text.
test.each<[string | undefined, object, Partial<Customer>?]>([
  [undefined, {}],
  [undefined, { isShow: '1' }, { contact: '' }],
  ['对不起，您暂时不能提交订单，请联系Tevrin客服!', { id: 8156, isShow: '2' }],
  ['大侠，你好，由于你的订单交易异常', { isShow: 2 }, { contact: '陈立群' }],
  ['客户联系人与Zoral商家重名,请更改客户联系人!', {}, { contact: '陈立群' }],
])('"%s" is said to merchant %o', (text, merchant, changes) => {
  const { id, isShow } = { id: 601, isShow: undefined, ...merchant }
  const refusal = merchantRefusal({ id, userName: '陈立群' }, isShow, ['8156'], { ...customer, ...changes })
  // Only the beginning is compared, as long as the expected text. Where none is expected, slice
  // keeps the whole text, so an unwanted refusal still fails.
  expect(refusal?.text.slice(0, text?.length)).toBe(text)
})

/**
 * Both at their limit: 20 days is the latest delivery on credit, and payment 30 days after it uses
 * up a review of 30天.
 */
const later = { delIDateCustomer: inDays(20), payDate: inDays(50) }
// Several rows break two rules at once to fix which is reported first: a missing payer of the
// costs, for example, comes before a payment later than the delivery. Others sit on a limit, where
// 30 days of credit pass and 31 are refused, as are 30 under a review of 4周. Payment before
// delivery gives a negative term, which passes even with 0天.
test.each<[string | undefined, Terms, Partial<Customer>?, string?]>([
  [undefined, terms()],
  ['请选择业务类型!', terms({ conType: undefined, priceType: undefined })],
  ['请选择支付类型!', terms({ priceType: undefined, delIDateCustomer: '' })],
  [undefined, terms({ priceType: undefined, conType: 131011 })],
  ['请选择交货时间!', terms({ delIDateCustomer: '', payDate: '' })],
  ['请选择款项付清时间!', terms({ payDate: '', costs: '' })],
  ['请选择付款方式!', terms({ clearingForm: undefined, costs: '' })],
  ['请选择付费说明!', terms({ costs: '', payDate: inDays(4) })],
  ['请填写公司开户银行!', terms({ clearingForm: undefined }), { bankofposit: '', taxNo: '' }],
  ['请填写公司税号!', terms(), { taxNo: '' }],

  [undefined, paidDown({ preMoney: '100' })],
  ['请填写定金支付比例!', paidDown({ preMoney: '' })],
  ['输入的定金额度不正确!', paidDown({ preMoney: '五成' })],
  ['定金比例不能大于100%', paidDown({ preMoney: '100.01' })],
  ['定金支付比例必须大于等于10%!', paidDown({ conType: 131010, preMoney: '9.9' })],
  ['定金支付比例必须大于等于20%!', paidDown({ conType: 131011, preMoney: '19.9' })],
  [undefined, paidDown({ conType: 131011, preMoney: '20' })],
  ['请选择定金支付时间', paidDown({ percentDate: '' })],
  ['定金支付时间不得晚于全款到账时间', paidDown({ percentDate: inDays(1) })],

  ['请选择定金支付!', terms({ conType: onUnloading }), { isCanQK: -2 }],
  ['您选择的客户未完成VIP客户评审，请申请', paidDown({ conType: onUnloading, preMoney: '49.9' }), { isCanQK: '-2' }],
  [undefined, paidDown({ conType: onUnloading }), { isCanQK: -2 }],
  ['您选择的客户未完成VIP客户评审!', terms({ conType: credit }), { isCanQK: -2 }],
  ['请选择定金支付!', terms({ conType: onUnloading }), { days: 31, checkDays: 30 }],
  [
    '您选择的客户VIP客户评审已过期，请重新申请评审或者',
    paidDown({ conType: onUnloading, preMoney: '9' }),
    { days: '31', checkDays: '30' },
  ],
  ['您选择的客户VIP客户评审已过期，请重新申请评审!', terms({ conType: credit }), { days: 31, checkDays: 30 }],
  [undefined, terms({ conType: credit }), { days: 30, checkDays: 30 }],
  [undefined, terms({ conType: credit }), { days: 31, checkDays: '30天' }],

  ['现款业务付款时间必须早于等于交货时间!', paidDown({ payDate: inDays(4) })],
  ['款到卸货业务付款时间必须早于等于交货时间!', terms({ conType: onUnloading, payDate: inDays(4) })],
  ['付款时间大于今天，请选择定金支付!', terms({ payDate: inDays(1) })],
  [undefined, paidDown({ payDate: inDays(3) })],
  [undefined, terms({ conType: credit, ...later })],
  ['交货日期超出范围，请重新选择!', terms({ conType: credit, delIDateCustomer: inDays(21), payDate: inDays(21) })],
  ['订单账期大于实际评审账期', terms({ conType: credit, ...later, payDate: inDays(51) })],
  ['订单账期大于实际评审账期', terms({ conType: credit, ...later }), {}, '4周'],
  [undefined, terms({ conType: credit, ...later }), {}, ''],
  [undefined, terms({ conType: credit, payDate: inDays(0), delIDateCustomer: inDays(20) }), {}, '0天'],
])('"%s" is said to %o with %o and a review of %s', (text, agreed, changes, creditTerm = '30天') => {
  // An empty review is passed on as it is and grants a year; only a row that gives none gets the
  // 30天.
  const refusal = termsRefusal(agreed, { ...customer, ...changes }, creditTerm)
  expect(refusal?.text.slice(0, text?.length)).toBe(text)
})
// The business is missing too, yet the customer is asked for first, since the later rules read its
// fields.
test('without a customer nothing else matters', () => {
  expect(termsRefusal(terms({ conType: undefined }), undefined, '')?.text).toBe('请先选择公司信息')
})

test('the order takes every term under its own name, with an empty address', () => {
  // The business is credit, so a deposit can go with it without a minimum.
  const fields = orderFields(
    paidDown({ conType: credit, percentMoney: '50', clearingForm: 40010, yjProcDays: '3', realDays: '12' }),
    customer,
  )
  // The day of payment goes out twice, and codes travel with their names, including the blank at
  // the end of the bill's name. The state of the review stands outside both prefixes, and the
  // customer's mobile number isn't passed on.
  expect(fields).toEqual({
    yjdays: '2026-12-26',
    'order.conType': 131009,
    'order.conTypeName': '供应链业务',
    'order.priceType': 29002,
    'order.priceTypeName': '定金',
    'order.delIDateCustomer': '2026-12-29',
    'order.payDate': '2026-12-26',
    'order.conPayDate': '2026-12-26',
    'order.preMoney': '50',
    'order.percentMoney': '50',
    'order.percentDate': '2026-12-26',
    'order.clearingForm': 40010,
    'order.clearingFormName': '电子银行承兑汇票 ',
    'order.costs': '供方统结',
    'order.yjProcDays': '3',
    'order.yjTranDays': '',
    'order.realDays': '12',
    'order.arrstation': '',
    'order.arrstationID': '',
    'order.city': '',
    'order.cityID': '',
    'order.areas': '',
    'order.areasID': '',
    'order.detailAreas': '',
    'order.isMorePay': 0,
    'order.orderSource': '2',
    'custMap.id': 5001,
    'custMap.cust': '江苏澜沣金属材料有限公司',
    'custMap.contact': '顾明远',
    'custMap.contactTel': '0510',
    'custMap.contactAddress': '无锡',
    'custMap.bankofposit': '工商银行',
    'custMap.accountNo': '6222',
    'custMap.taxNo': '9132',
    isCanQK: 1,
    days: 12,
    checkDays: '30天',
  })
})
