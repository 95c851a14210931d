import { dayText } from '../../days.ts'
import { minus, sum } from '../../exact.ts'
import { byID, idsIn } from '../../forms.ts'
import type { Fee, Party, Plant } from '../state.ts'

/** An amount by where it comes from or goes to. `online` is paid by Alipay and passes the account by. */
export interface Split {
  balance?: number
  oddments?: number
  scrap?: number
  coupons?: number
  online?: number
}
export type Fund = 'balance' | 'oddments' | 'scrap'

export interface EntryLine extends Split {
  id: number
  feeTypeName: string
  feeSum: number
  mainBillNo: string
  weight: number
}
/** A movement of the account. What leaves it counts below 0; its lines have no sign. */
export interface Entry extends Split {
  id: number
  billType: string
  billTypeName: string
  createDate: string
  lines?: EntryLine[]
  permit?: number
  remark?: string
}
export const review = { returned: -1, pending: 0, approved: 1 }
export const entryKind = {
  settlement: { billType: '120', billTypeName: '费用结算' },
  recharge: { billType: '100', billTypeName: '账户充值' },
  remnantSale: { billType: '783', billTypeName: '余料代售' },
}
export const withdrawalFrom = {
  balance: { billType: '110', billTypeName: '余额提现' },
  oddments: { billType: '784', billTypeName: '余料款提现' },
  scrap: { billType: '781', billTypeName: '废料款提现' },
}

export interface Coupon {
  id: number
  /** 1: shared. */
  isgx: number
  moneySum: number
  leftMoney: number
  endDate: string
}

export interface Invoice {
  id: number
  /** None: the company itself. */
  title?: Party
  voiceNo: string
  createDate: string
  fees: Fee[]
}

/** The company's money with the platform; every list has its newest first. The funds follow from the entries. */
export interface Books {
  entries: Entry[]
  coupons: Coupon[]
  settled: Fee[]
  toInvoice: Fee[]
  invoices: Invoice[]
  /** Who has been asked to pay for the company. */
  agents: Party[]
  /** Good for one payment from the funds. */
  tokenID: string
  lastEntryID: number
}

export const fundOf = (entries: Entry[], fund: Fund) =>
  sum(entries, (entry) => (entry.permit === review.returned ? 0 : entry[fund]))
export const hasExpired = ({ endDate }: Coupon) => endDate < dayText()
export const usableCoupons = ({ coupons }: Books) => coupons.filter((one) => one.leftMoney > 0 && !hasExpired(one))
export const worthOf = (coupons: Coupon[]) => sum(coupons, ({ leftMoney }) => leftMoney)
export const feeSumOf = (fees: Fee[]) => sum(fees, ({ feeSum }) => feeSum)
export const weightOf = ({ paper }: Fee) => sum(paper.lines, ({ weight }) => weight)
export const invoiceOf = ({ invoices }: Books, fee: Fee) => invoices.find(({ fees }) => fees.includes(fee))
export const businessSumOf = ({ realMoney, feeSum }: Fee) => realMoney || feeSum
/** What coupons have paid is not invoiced. */
export const invoiceSumOf = (fees: Fee[]) => sum(fees, (fee) => minus(businessSumOf(fee), fee.couponSum))

export function enter(books: Books, entry: Omit<Entry, 'id'>) {
  const entered = { id: ++books.lastEntryID, ...entry }
  books.entries.unshift(entered)
  return entered
}

/** All the records that a text of ids names, each once; none if one of them is missing. */
export function named<Item extends { id: number }>(items: Item[], ids: unknown) {
  const found = [...new Set(idsIn(ids))].map((id) => byID(items, id))
  return found.length && !found.includes(undefined) ? (found as Item[]) : undefined
}
export const openFees = ({ fees }: Plant) => fees.filter(({ isSettled }) => !isSettled).toReversed()

export function markSettled(books: Books, fees: Fee[]) {
  for (const fee of fees) fee.isSettled = true
  books.settled.unshift(...fees)
  books.toInvoice = [
    ...fees.filter((fee) => !invoiceOf(books, fee)),
    ...books.toInvoice.filter((fee) => !fees.includes(fee)),
  ]
}

const orderOfUse = ['coupons', 'oddments', 'balance', 'online'] as const

/** The company pays fees itself. Each of the means is used up before the next is touched; together they must suffice. */
export function settle(books: Books, fees: Fee[], means: Split, createDate: string) {
  const left = { ...means }
  const lines = fees.map((fee) => {
    const { id, feeTypeName, feeSum } = fee
    const line: EntryLine = { id, feeTypeName, feeSum, mainBillNo: fee.paper.billNo, weight: weightOf(fee) }
    let open = feeSum
    for (const source of orderOfUse) {
      line[source] = Math.min(open, left[source] ?? 0)
      left[source] = minus(left[source], line[source])
      open = minus(open, line[source])
    }
    fee.couponSum = line.coupons
    fee.payer = undefined
    return line
  })
  markSettled(books, fees)
  const spent = Object.fromEntries(orderOfUse.map((source) => [source, minus(left[source], means[source])]))
  return enter(books, { ...entryKind.settlement, createDate, lines, ...spent })
}
