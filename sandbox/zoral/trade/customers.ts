import { minus, sum, times } from '../../exact.ts'
import type { Company } from '../companies.ts'
import { live } from './bills.ts'
import { total } from './figures.ts'
import { sale } from './kinds/sale.ts'
import type { Order, Trade } from './model.ts'
import { cash } from './terms.ts'

interface Particulars {
  /** Where the platform knows it by another id than the company's. */
  custID?: number
  /** What the customer's review grants: days, and credit in 万元. */
  checkDays?: string | number
  positionMoney?: number
  /** Days since the review. */
  days?: number
  /** -2: the review isn't done. */
  isCanQK?: number
  /** It has never asked for credit. */
  hasNoReview?: true
  /** The opinion of a review that has not passed. */
  objection?: string
  /** What is answered when the customer wants credit (131009) or to pay on unloading (131006). */
  refusals?: { [applyType: string]: 1 | 2 }
  isCreditFrozen?: true
  isAuthZfb?: 0
  /** Its sealed letter of authority hasn't come back. */
  hasNoLetter?: true
  /** Not looked at beforehand, so that it may not pay cash either. */
  isNew?: true
  /** Whose agent has the same number. */
  agentOf?: { corp: string; agentUserName: string }
  hasNoAddress?: true
  /** Without telephone, fax and e-mail. */
  isUnreachable?: true
  paidInCapital?: string
  contact?: string
  bank?: ''
}
/** How the first companies fare as customers; those after them may do everything. */
const particulars: Particulars[] = [
  {},
  { checkDays: '60天', custID: 78518 },
  { checkDays: '4周', hasNoReview: true },
  { isCanQK: -2, refusals: { 131009: 1 }, positionMoney: 2000 },
  { refusals: { 131009: 2, 131006: 2 }, paidInCapital: '150万' },
  { isNew: true },
  { agentOf: { corp: '常州稷安汽车零部件有限公司', agentUserName: '白露' } },
  { isAuthZfb: 0, objection: '近一年回款多次逾期' },
  { days: 400, checkDays: 365, isCreditFrozen: true, hasNoLetter: true },
  { hasNoAddress: true },
  { contact: '陈立群', positionMoney: 6 },
  { bank: '', isUnreachable: true },
]

export const asCustomer = (company: Company, own?: Particulars) => ({
  ...company,
  custID: company.corpID,
  custMapID: String(company.corpID + 2000),
  positionMoney: 500,
  ...own,
})
export type Customer = ReturnType<typeof asCustomer>
export const seededCustomers = (companies: Company[]) =>
  companies.map((company, at) => asCustomer(company, particulars[at]))

function creditTermOf({ checkDays = 30 }: Customer) {
  const count = parseInt(String(checkDays))
  return String(checkDays).includes('周') ? count * 7 : count
}

/** A contract on credit uses the customer's credit from its filing until it is paid. */
export const unpaidOnCredit = (order: Order) =>
  order.terms.conType === cash ? 0 : Math.max(0, minus(live(order, sale)[0]?.amount, total(order, 'gatherMoney')))

function creditInUse({ orders }: Trade, customer: Customer) {
  const own = orders.filter((order) => order.customer === customer)
  return sum(own, unpaidOnCredit)
}

export interface Review {
  /** The wallet's share of a sale in percent, for franchise merchants and for partners. It holds without a review too. */
  percentage: number
  percentageHH: number
  /** The credit in 万元, and what is left of it in yuan. */
  positionMoney?: number
  allowMoney?: number
  leftMoney: number
  creditTerm?: number
  /** 1: passed, 2: not passed. */
  permitType?: '1' | '2'
  remark?: string
}

export function reviewOf(trade: Trade, customer: Customer): Review {
  const shares = { percentage: 10, percentageHH: 15 }
  if (customer.hasNoReview) return { ...shares, leftMoney: 0 }
  return {
    ...shares,
    positionMoney: customer.positionMoney,
    allowMoney: customer.positionMoney,
    leftMoney: minus(times(customer.positionMoney, 10_000), creditInUse(trade, customer)),
    creditTerm: creditTermOf(customer),
    permitType: customer.objection ? '2' : '1',
    remark: customer.objection ?? '',
  }
}
