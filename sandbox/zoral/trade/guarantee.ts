import type { Account } from '../../accounts.ts'
import { minus, sum } from '../../exact.ts'
import { approved } from './bills.ts'
import { isSettled } from './figures.ts'
import { payment } from './kinds/money.ts'
import type { Trade } from './model.ts'

/** What a merchant answers for in all. */
export interface Guarantee {
  maxMoney: number
  /** The least share of a sale that the wallet puts up where the customer has no review. */
  floatRate: number
}

/** What is paid to suppliers uses it up until the order is settled. `permit` 2: the merchant has none. */
export function guaranteeOf({ guarantees, orders }: Trade, merchant: Account) {
  const granted = guarantees.get(merchant)
  if (!granted) return { permit: 2, maxMoney: 0, leftMoney: 0, floatRate: 0 }
  const payments = orders.filter((order) => !isSettled(order)).flatMap((order) => approved(order, payment))
  const inUse = sum(payments, ({ by, amount }) => (by === merchant ? amount : 0))
  return { permit: 1, ...granted, leftMoney: minus(granted.maxMoney, inUse) }
}
