import type { Account } from '../../accounts.ts'
import { figure, minus, plus, sum } from '../../exact.ts'
import { live } from './bills.ts'
import { unpaidOnCredit } from './customers.ts'
import { payment } from './kinds/money.ts'
import { purchase } from './kinds/purchase.ts'
import { sale } from './kinds/sale.ts'
import type { Bill, Order, Trade } from './model.ts'
import { isContractSettled, moneyOn } from './money/accounts.ts'

/** What a merchant answers for in all. */
export interface Guarantee {
  maxMoney: number
  /** The least share of a sale that the wallet puts up where the customer has no review. */
  floatRate: number
  /** Merchants of class 1111 split each deduction between these two. */
  limits?: { credit: number; joint: number }
  /** What the merchant may buy into stock. */
  stock?: { totalBHMoney: number; leftBHMoney: number }
  /** The most that the merchant answers for with each customer and supplier, by their names. */
  companies: Map<string, number>
  /** Sold before the merchant answered for their customer. */
  uncovered?: Order[]
}

/** The merchant's payments to suppliers, waiting or approved, on contracts that aren't settled. */
const openPayments = ({ orders }: Trade, merchant: Account) =>
  orders
    .flatMap((order) =>
      live(order, purchase).flatMap((contract) => (isContractSettled(order, contract) ? [] : moneyOn(order, contract))),
    )
    .filter(({ kind, by }) => kind === payment && by === merchant)
const madePayments = (trade: Trade, merchant: Account) =>
  openPayments(trade, merchant).filter(({ permit }) => permit === 1)

/** A payment that names no contract has used up its own amount. */
const deductionOf = ({ sourceID, amount, details }: Bill) => (sourceID ? figure(details.bckced) : amount)

/** What is paid to suppliers uses the total up until the contract is settled. */
export const totalInUse = (trade: Trade, merchant: Account) => sum(madePayments(trade, merchant), deductionOf)

const paidTo = (payments: Bill[], corp: string) =>
  sum(
    payments.filter((bill) => bill.corp === corp),
    deductionOf,
  )

/** What a customer still owes for the merchant's sales, and what a supplier has been paid. */
export function companyInUse(trade: Trade, merchant: Account, corp: string) {
  const sold = trade.orders.filter((order) => order.customer.corpName === corp && live(order, sale)[0]?.by === merchant)
  const uncovered = trade.guarantees.get(merchant)?.uncovered ?? []
  const covered = sold.filter((order) => !uncovered.includes(order))
  return plus(sum(covered, unpaidOnCredit), paidTo(madePayments(trade, merchant), corp))
}

/** Nothing where the merchant doesn't answer for the company. */
export function leftForCompany(trade: Trade, merchant: Account, corp: string) {
  const granted = trade.guarantees.get(merchant)?.companies.get(corp)
  return granted === undefined ? undefined : minus(granted, companyInUse(trade, merchant, corp))
}

/** `permit` 2: the merchant has no total guarantee. */
export function guaranteeOf(trade: Trade, merchant: Account) {
  const granted = trade.guarantees.get(merchant)
  if (!granted) return { permit: 2, maxMoney: 0, leftMoney: 0, floatRate: 0 }
  const { maxMoney, floatRate } = granted
  return { permit: 1, maxMoney, floatRate, leftMoney: minus(maxMoney, totalInUse(trade, merchant)) }
}

/** Here the payments that are waiting count too, so it can refuse what the form has let pass. */
export function guaranteeCovers(trade: Trade, merchant: Account, supplier: string, deduction: number) {
  const granted = trade.guarantees.get(merchant)
  const payments = openPayments(trade, merchant)
  return (
    deduction <= minus(granted?.maxMoney, sum(payments, deductionOf)) &&
    deduction <= minus(granted?.companies.get(supplier), paidTo(payments, supplier))
  )
}

export function limitsOf(trade: Trade, merchant: Account) {
  const limits = trade.guarantees.get(merchant)?.limits
  if (!limits) return null
  const used = (limit: string) => sum(madePayments(trade, merchant), ({ details }) => figure(details[limit]))
  return {
    leftCreditLimit: minus(limits.credit, used('creditLimit')),
    leftJointLimit: minus(limits.joint, used('jointLimit')),
  }
}
