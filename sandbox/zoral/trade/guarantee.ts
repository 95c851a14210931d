import type { Account } from '../../accounts.ts'
import { figure, minus, sum } from '../../exact.ts'
import { live } from './bills.ts'
import { payment } from './kinds/money.ts'
import { purchase } from './kinds/purchase.ts'
import type { Bill, Trade } from './model.ts'
import { isContractSettled, moneyOn } from './money/accounts.ts'

/** What a merchant answers for in all. */
export interface Guarantee {
  maxMoney: number
  /** The least share of a sale that the wallet puts up where the customer has no review. */
  floatRate: number
  /** Merchants of class 1111 split each deduction between these two. */
  limits?: { credit: number; joint: number }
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

/** What is paid to suppliers uses it up until the contract is settled. `permit` 2: the merchant has none. */
export function guaranteeOf(trade: Trade, merchant: Account) {
  const granted = trade.guarantees.get(merchant)
  if (!granted) return { permit: 2, maxMoney: 0, leftMoney: 0, floatRate: 0 }
  const { maxMoney, floatRate } = granted
  return { permit: 1, maxMoney, floatRate, leftMoney: minus(maxMoney, sum(madePayments(trade, merchant), deductionOf)) }
}

/** Here the payments that are waiting count too, so it can refuse what the form has let pass. */
export const guaranteeCovers = (trade: Trade, merchant: Account, deduction: number) =>
  deduction <= minus(trade.guarantees.get(merchant)?.maxMoney, sum(openPayments(trade, merchant), deductionOf))

export function limitsOf(trade: Trade, merchant: Account) {
  const limits = trade.guarantees.get(merchant)?.limits
  if (!limits) return null
  const used = (limit: string) => sum(madePayments(trade, merchant), ({ details }) => figure(details[limit]))
  return {
    leftCreditLimit: minus(limits.credit, used('creditLimit')),
    leftJointLimit: minus(limits.joint, used('jointLimit')),
  }
}
