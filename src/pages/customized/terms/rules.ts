import type { CustomerFound } from '@/api/data'
import { asChoices } from '@/common/choices'
import { sameCode } from '@/common/codes'
import { addDays, dateDiff, getDate, setMaxDate } from '@/common/dates'
import { exceeds, product, read, sum, type Figure } from '@/common/decimal'
import { firstRefusal, type Rule } from '@/common/firstRefusal'
import { formFields } from '@/common/formMap'
import {
  businessKinds,
  cash,
  credit,
  deposit,
  fullPayment,
  onUnloading,
  paymentTypes,
  stocking10,
  stocking20,
} from '@/common/trade'
import type { MerchantUser } from '@/store/account'

/** Stocking up for a customer isn't offered here. */
export const businessTypes = [cash, credit, onUnloading].map((value) => ({ value, text: businessKinds[value]! }))

export const acceptanceBill = 40010
/** The back-end has two of the names with a blank at their end. */
export const clearingForms = [
  { value: 4003, text: '电汇' },
  { value: 4001, text: '现金' },
  { value: 4002, text: '银行转账支票 ' },
  { value: acceptanceBill, text: '电子银行承兑汇票 ' },
]
export const costBearers = asChoices(['供方统结', '需方自理'])

/** How an order is carried out and paid, by the names of the order's own fields. */
export interface Terms {
  conType?: number
  priceType?: number
  delIDateCustomer: string
  payDate: string
  /** The deposit in percent, as typed and as last accepted. */
  preMoney: string
  percentMoney: string
  percentDate: string
  clearingForm?: number
  costs: string
  /** Days expected for processing and transport, and how long the credit really runs. */
  yjProcDays: string
  yjTranDays: string
  realDays: string
}
/** A customer is agreed with anew; the days depend on the goods. */
export const noTerms: Omit<Terms, 'yjProcDays' | 'yjTranDays' | 'realDays'> = {
  conType: undefined,
  priceType: undefined,
  delIDateCustomer: '',
  payDate: '',
  preMoney: '',
  percentMoney: '',
  percentDate: '',
  clearingForm: undefined,
  costs: '',
}

/** The customer of an order. */
export interface Customer extends Omit<CustomerFound, 'custMapID' | 'corpName'> {
  cust: CustomerFound['corpName']
  /** The warning where the agent's number is also that of another company's agent. */
  tipText?: string
}
export const customerOf = ({ custMapID, corpName, ...row }: CustomerFound): Customer => ({
  ...row,
  id: custMapID ?? '',
  cust: corpName,
})
/** What is shown of a customer besides its name. */
export const factsOf = ({ contact, contactTel, contactAddress, bankofposit, accountNo, taxNo }: Partial<Customer>) => [
  { label: '代理人', value: contact },
  { label: '联系电话', value: contactTel },
  { label: '注册地址', value: contactAddress },
  { label: '开户银行', value: bankofposit },
  { label: '银行账号', value: accountNo },
  { label: '公司税号', value: taxNo },
]

// What is no number is neither above nor below another.
const isAbove = (value: Figure, limit: Figure) => Boolean(read(value) && read(limit)) && exceeds(value, limit)
const isBelow = (value: Figure, limit: Figure) => isAbove(limit, value)

/** The days that a review grants, from texts such as 30天 and 4周. One that can't be read sets no limit. */
export function reviewDays(term: Figure) {
  const text = String(term ?? '')
  if (!text) return 365
  return read(text.includes('周') ? parseInt(text) * 7 : text.replace('天', ''))?.toNumber()
}

const soon = 20
const tenYears = 3650
export const lastDelivery = (conType?: number) => setMaxDate(conType === cash ? tenYears : soon)
/** The last day for paying in full, once there is a day of delivery. */
export function lastPayment({ conType, priceType, delIDateCustomer }: Terms, customer?: Customer) {
  if (conType === cash) return priceType === fullPayment ? getDate() : delIDateCustomer
  const granted = conType && customer?.checkDays ? reviewDays(customer.checkDays) : undefined
  return addDays(delIDateCustomer, granted ?? tenYears)
}

const isUnreviewed = (customer?: Customer) => sameCode(customer?.isCanQK, -2)

/** In percent. Cash business asks for more the later it is paid. */
export function leastDeposit({ conType, payDate }: Terms, customer?: Customer) {
  if (conType === cash) return 10 + 0.5 * Math.max(0, dateDiff(getDate(), payDate) - 10)
  return conType === onUnloading && isUnreviewed(customer) ? 50 : 0
}
/** What is wrong with a deposit that has been typed. */
export function depositProblem(terms: Terms, customer?: Customer) {
  if (!isBelow(terms.preMoney, leastDeposit(terms, customer))) return undefined
  return `填写定金比例小于${terms.conType === cash ? '现款' : '款到卸货'}业务要求最低定金比例`
}

const isCount = (days: string) => read(days)?.gte(0) ?? false
/** What is wrong with days that have been typed, and the fields as they stay. */
export function correctDays({ yjProcDays, yjTranDays, realDays, delIDateCustomer, payDate }: Terms) {
  const days = { yjProcDays: isCount(yjProcDays) ? yjProcDays : '', yjTranDays: isCount(yjTranDays) ? yjTranDays : '' }
  if (exceeds(sum(Object.values(days)), 15)) {
    return { days: { yjProcDays: '', yjTranDays: '' }, problem: '预计加工和运输天数不能超过15天' }
  }
  if (!realDays || !delIDateCustomer || !payDate) return { days }
  if (!isCount(realDays)) return { days: { ...days, realDays: '' }, problem: '实际天数输入错误' }
  const most = product(1.2, dateDiff(delIDateCustomer, payDate))
  if (!exceeds(realDays, most)) return { days }
  return { days: { ...days, realDays: '' }, problem: `实际账期天数不能超过${Math.trunc(most)}天!` }
}

/** Why an order can't be submitted, with the label of the field to change; without one it is the customer. */
export interface Refusal {
  text: string
  label?: string
}

/** Who may not submit orders at all. */
export const merchantRefusal = (
  merchant: Pick<MerchantUser, 'id' | 'userName'> | null | undefined,
  isShow: Figure,
  blockedIDs: string[],
  customer?: Customer,
) =>
  firstRefusal([
    [blockedIDs.includes(String(merchant?.id)), '对不起，您暂时不能提交订单，请联系Tevrin客服!'],
    [
      sameCode(isShow, 2),
      '大侠，你好，由于你的订单交易异常，已被限制操作新订单，请尽快处理完在执行订单和你的库存。若需继续交易，需缴纳10万元风险金进行解封。',
    ],
    [
      Boolean(customer?.contact) && customer?.contact === merchant?.userName,
      '客户联系人与Zoral商家重名,请更改客户联系人!',
    ],
  ])

const depositRules = ({ conType, preMoney, payDate, percentDate }: Terms): Rule[] => [
  [!preMoney, '请填写定金支付比例!', '定金比例'],
  [!isCount(preMoney), '输入的定金额度不正确!', '定金比例'],
  [isAbove(preMoney, 100), '定金比例不能大于100%', '定金比例'],
  [conType === stocking10 && isBelow(preMoney, 10), '定金支付比例必须大于等于10%!', '定金比例'],
  [conType === stocking20 && isBelow(preMoney, 20), '定金支付比例必须大于等于20%!', '定金比例'],
  [!percentDate, '请选择定金支付时间', '定金支付时间'],
  [payDate < percentDate, '定金支付时间不得晚于全款到账时间', '定金支付时间'],
]

/** Without a review, or with an expired one, a customer gets no credit and pays half before its goods are unloaded. */
function reviewRules({ conType, priceType, preMoney }: Terms, customer: Customer): Rule[] {
  const isNew = isUnreviewed(customer)
  const hasExpired = isAbove(customer.days, customer.checkDays)
  const isLow = conType === onUnloading && isBelow(preMoney, 50)
  return [
    [(isNew || hasExpired) && conType === onUnloading && priceType !== deposit, '请选择定金支付!', '支付类型'],
    [isNew && isLow, '您选择的客户未完成VIP客户评审，请申请评审或者提高定金比例到50%!', '定金比例'],
    [isNew && conType === credit, '您选择的客户未完成VIP客户评审!', '业务类型'],
    [hasExpired && isLow, '您选择的客户VIP客户评审已过期，请重新申请评审或者提高定金比例到50%!', '定金比例'],
    [hasExpired && conType === credit, '您选择的客户VIP客户评审已过期，请重新申请评审!', '业务类型'],
  ]
}

const needed: [name: keyof Customer, text: string][] = [
  ['id', '请选择公司名称!'],
  ['contact', '请填写公司联系人!'],
  ['contactTel', '请填写公司联系人电话!'],
  ['bankofposit', '请填写公司开户银行!'],
  ['accountNo', '请填写公司银行账号!'],
  ['contactAddress', '请填写公司联系地址!'],
  ['taxNo', '请填写公司税号!'],
]
/** Kinds of business that are paid before the delivery. */
const paidFirst: { [conType: number]: string | undefined } = {
  [cash]: '现款业务',
  [onUnloading]: '款到卸货业务',
  [stocking10]: '客户单位备货业务',
  [stocking20]: '客户单位备货业务',
}

/** The first thing that keeps an order from being submitted. `creditTerm` is what the customer's review grants. */
export function termsRefusal(terms: Terms, customer: Customer | undefined, creditTerm: Figure) {
  if (!customer) return firstRefusal([[true, '请先选择公司信息']])
  const { conType, priceType, delIDateCustomer, payDate, clearingForm, costs } = terms
  const onReview = conType === credit || conType === onUnloading
  return firstRefusal([
    [!conType, '请选择业务类型!', '业务类型'],
    [!priceType && conType !== stocking20, '请选择支付类型!', '支付类型'],
    [!delIDateCustomer, '请选择交货时间!', '交货时间'],
    [!payDate, '请选择款项付清时间!', '款项付清时间'],
    ...(priceType === deposit ? depositRules(terms) : []),
    ...reviewRules(terms, customer),
    ...needed.map(([name, text]): Rule => [!customer[name], text]),
    [!clearingForm, '请选择付款方式!', '付款方式'],
    [!costs, '请选择付费说明!', '付费说明'],
    [
      Boolean(paidFirst[conType!]) && payDate > delIDateCustomer,
      `${paidFirst[conType!]}付款时间必须早于等于交货时间!`,
      '款项付清时间',
    ],
    [onReview && delIDateCustomer > setMaxDate(soon), '交货日期超出范围，请重新选择!', '交货时间'],
    [
      onReview && isAbove(dateDiff(delIDateCustomer, payDate), reviewDays(creditTerm)),
      '订单账期大于实际评审账期，请修改业务时间后再提交!',
      '款项付清时间',
    ],
    [conType === cash && payDate > getDate() && priceType !== deposit, '付款时间大于今天，请选择定金支付!', '支付类型'],
  ])
}

const chosen = <Choice extends { value: number }>(choices: Choice[], code?: number) =>
  choices.find(({ value }) => value === code)

/** Terms and customer, as the back-end takes them with the order. No delivery address is asked for here. */
export function orderFields(terms: Terms, customer: Customer): { [name: string]: unknown } {
  const { id, cust, contact, contactTel, contactAddress, bankofposit, accountNo, taxNo } = customer
  const { isCanQK, days, checkDays } = customer
  return {
    yjdays: getDate(),
    ...formFields('order', {
      ...terms,
      conPayDate: terms.payDate,
      conTypeName: chosen(businessTypes, terms.conType)?.text,
      priceTypeName: chosen(paymentTypes, terms.priceType)?.name,
      clearingFormName: chosen(clearingForms, terms.clearingForm)?.text,
      arrstation: '',
      arrstationID: '',
      city: '',
      cityID: '',
      areas: '',
      areasID: '',
      detailAreas: '',
      isMorePay: 0,
      orderSource: '2',
    }),
    ...formFields('custMap', { id, cust, contact, contactTel, contactAddress, bankofposit, accountNo, taxNo }),
    isCanQK,
    days,
    checkDays,
  }
}
