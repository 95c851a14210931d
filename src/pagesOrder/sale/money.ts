import type { Capital, Sale, SaleLine, SaleOrder } from '@/api/order/sale'
import { sameCode, type Id } from '@/common/codes'
import {
  cut,
  difference,
  exceeds,
  fixed,
  numberOf,
  product,
  quotient,
  read,
  round,
  sum,
  type Figure,
} from '@/common/decimal'
import { money } from '@/common/figures'
import { cash, credit, onUnloading, stocking10, stocking20 } from '@/common/trade'
import { marginOf } from '../shared/margin'

/** What a ton costs besides its purchase price. */
export const extraPrices = ['movePrice', 'procPrice', 'tranPrice', 'commissionPrice', 'feePrice'] as const
const costPrices = (line: SaleLine) => [line.purPrice, ...extraPrices.map((price) => line[price])].filter(Boolean)

/** What it costs to be paid with a bill of acceptance: 6% six times over. */
const discountOf = ({ order }: Sale, sales: Figure) =>
  order?.clearingFormName === '电子银行承兑汇票' ? product(sales, 0.36) : 0

/** The margin that is shown while prices are typed. It goes by the ordered weights; without sales it has no rates. */
export function estimateOf(sale: Sale, lines: SaleLine[]) {
  let [costs, sales, margin] = [0, 0, 0]
  for (const line of lines) {
    const cost = product(sum(costPrices(line)), line.weight)
    const proceeds = product(line.salePrice || 0, line.weight)
    costs = round(sum([costs, cost]), 2)
    sales = round(sum([sales, proceeds]), 2)
    margin = sum([margin, round(difference(proceeds, cost), 2)])
  }
  margin = round(difference(margin, round(product(costs, sale.qkywmlv?.k), 5)), 2)
  margin = difference(margin, round(discountOf(sale, sales), 2))
  if (!sales) return { margin }

  const rate = quotient(margin, sales)
  const percent = fixed(product(rate, 100), 5)
  const overLastYear = fixed(difference(percent, sale.corpLastYearAvgMonthRate), 5)
  return { margin, preGrossRate: fixed(rate, 5), percent, overLastYear }
}

export const usesWallet = ({ conType }: SaleOrder) => sameCode(conType, credit) || sameCode(conType, onUnloading)
/** The share of a contract that the wallet puts up, which differs between franchise and partner merchants. */
const percentFor = ({ applySale }: Sale, classify?: Id | null) =>
  sameCode(classify, 1) ? applySale?.percentage : applySale?.percentageHH
export const walletPercent = (sale: Sale) => percentFor(sale, sale.loginUser?.classify)
/** The deposit that is shown while prices are typed, by the ordered weights too. */
export function depositOf(sale: Sale, lines: SaleLine[]) {
  const total = round(sum(lines.map(({ salePrice, weight }) => product(salePrice || 0, weight))), 2)
  return round(product(total, walletPercent(sale), 0.01), 2)
}

/** What is submitted goes by the contract's weights. */
export const salesTotal = (lines: SaleLine[]) =>
  sum(lines.map(({ salePrice, realWeight }) => product(salePrice, realWeight)))

/** What is said of a margin that is too thin, and whether the merchant may go on all the same. */
export function marginWarning(sale: Sale, lines: SaleLine[]) {
  const conType = sale.order?.conType
  const sales = salesTotal(lines)
  const costs = sum(lines.flatMap((line) => costPrices(line).map((price) => round(product(price, line.realWeight), 2))))
  const margin = difference(marginOf(sales, costs, sale.qkywmlv ?? {}), discountOf(sale, sales))
  if (margin >= -0.1 || sameCode(conType, stocking20)) return undefined
  if (sameCode(conType, cash)) return { text: '去除资金占用利息后，订单毛利为负，不能提交销售合同。' }
  const tooThin = '去除资金占用利息成本外，订单毛利率不符合业务要求'
  if (sameCode(conType, stocking10)) return { text: `客户单位备货业务中，${tooThin}，不能提交销售合同。` }
  return { text: `VIP业务中，${tooThin}，若继续提交销售合同，将存在审核不通过的可能。是否继续提交?`, mayGoOn: true }
}

/** Customers with little paid-in capital may do only so much cash business. */
export function capitalRefusal({ alreadyPaidMoney, allConMoney }: Capital, total: number) {
  const [paidIn] = String(alreadyPaidMoney ?? '').split('万')
  if (paidIn && !read(paidIn)?.lt(200)) return undefined
  if (total > 500_000) return '该单位实缴小于200万，单笔业务不得超过50万！'
  if (sum([allConMoney, total]) > 5_000_000) return '该单位实缴小于200万，近12个月业务总量不得超过500万！'
  return undefined
}

/** What the wallet pays: a deposit in `psPavex`, and the part that the customer's credit doesn't cover in `pavexMoney`. */
const paysDeposit = 33
const coversShortfall = 22
export interface WalletFields {
  'order.isPavex'?: Id | null
  'order.pavexMoney': Figure
  psPavex: number
}
interface Toast {
  text: string
  time: number
}
/** What stands between a confirmed contract and its sending, in the order in which the merchant meets it. */
export interface WalletDecision {
  refusal?: Toast
  /** Have to be acknowledged. */
  notices?: string[]
  /** Offers the wallet for what exceeds the customer's credit. */
  prompt?: { type: 1; ched: number; userPavextMoney: number; availablePavexMoney: number }
  question?: string
  /** The wallet holds too little: said in answer to the prompt, or else to the question. */
  shortage?: Toast
  /** Nothing is sent without it. */
  send?: WalletFields
}

/** Each decision starts from the order as it was loaded: nothing of a refused submission is left in it. */
export function walletDecision(sale: Sale, total: number, classify?: Id | null): WalletDecision {
  const order = sale.order ?? {}
  const asLoaded = { 'order.isPavex': order.isPavex, 'order.pavexMoney': order.pavexMoney || 0, psPavex: 0 }
  const percent = numberOf(percentFor(sale, classify))
  const isReviewed = !sameCode(sale.isApplyVIP, 0)
  if (usesWallet(order) && isReviewed) return underGuarantee(sale, total, percent, asLoaded)
  return sameCode(order.conType, onUnloading) ? inQuickChannel(sale, total, percent, asLoaded) : { send: asLoaded }
}

function inQuickChannel(sale: Sale, total: number, percent: number, asLoaded: WalletFields): WalletDecision {
  const time = 3000
  if (total > 200_000) return { refusal: { text: '您的销售综合大于20万，无法通过款到卸货快速通道!', time } }
  const ratio = round(product(percent, 0.01), 4)
  const least = sale.guarantee?.floatRate
  if (exceeds(least, ratio))
    return { refusal: { text: `充值最低比例应为${product(least, 100)}%,请更改Pavex比例。`, time } }

  const amount = round(product(ratio, total), 2)
  const balance = cut(sale.availablePavexMoney, 2)
  const question = `该商家需要使用${money(amount)}元的Pavex金额才能执行操作，是否现在使用？`
  if (balance >= amount) return { question, send: { ...asLoaded, 'order.isPavex': paysDeposit, psPavex: amount } }
  const text = `Pavex可用余额为${money(balance)}元,需使用Pavex支付${money(amount)}元,请先充值!`
  return { question, shortage: { text, time } }
}

function underGuarantee(sale: Sale, total: number, percent: number, asLoaded: WalletFields): WalletDecision {
  const balance = cut(sale.availablePavexMoney, 2)
  const creditLeft = numberOf(sale.applySale?.leftMoney)
  const covered = Math.max(0, Math.min(total, creditLeft))
  const psPavex = round(product(covered, round(product(percent, 0.01), 5)), 2)
  const amount = round(total, 2)
  const notices = [
    `大侠，您当前的客户担保额度为：${money(sale.leftMoney)}元，本次需要扣除担保额度为：${money(total)}元，担保额度将在销售合同结算后返还。`,
  ]

  if (amount <= creditLeft) {
    if (psPavex <= 0) return { notices, send: asLoaded }
    const question = `该商家需要使用${money(psPavex)}元（${percent}%*销售合同总额）的Pavex金额才能执行操作，是否现在使用？`
    if (balance >= psPavex) return { notices, question, send: { ...asLoaded, 'order.isPavex': paysDeposit, psPavex } }
    const text = `可用余额为${money(balance)}元，需使用Pavex支付${money(psPavex)}元,请先充值!`
    return { notices, question, shortage: { text, time: 2000 } }
  }

  const shortfall = difference(amount, Math.max(creditLeft, 0))
  const needed = round(sum([psPavex, shortfall]), 2)
  if (amount > 9_999_999_999) {
    const tooMuch = `大侠！该单位累计欠款存量已经超出单位评审授信额度和最高额担保额度，您可以选择重新签订最高额担保并使用Pavex来提升该客户的临时授信额度（最低使用Pavex金额为${money(needed)}元，销售合同结算后该笔金额将返还至您的Pavex账户中）`
    return { notices: [...notices, tooMuch] }
  }
  const ched = difference(amount, creditLeft)
  const prompt = { type: 1, ched, userPavextMoney: needed, availablePavexMoney: balance } as const
  if (needed > balance) {
    const text = `Pavex可用余额为${money(balance)}元，需使用Pavex支付${money(needed)}元,请先充值!`
    return { notices, prompt, shortage: { text, time: 1500 } }
  }
  return {
    notices,
    prompt,
    question: `Pavex可用余额为${money(balance)}元，使用Pavex支付${money(needed)}元,确认提交吗？`,
    send: { 'order.isPavex': coversShortfall, 'order.pavexMoney': shortfall, psPavex },
  }
}
