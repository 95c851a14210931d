import { sum } from '../../../exact.ts'
import { overDaysOf, papersOf, unpaid } from '../figures.ts'
import type { Order, Trade } from '../model.ts'
import { cash } from '../terms.ts'

export const isRealName = ({ customer }: Order) => customer.isAuthZfb !== 0
export const destinationOf = ({ terms, customer }: Order) => terms.detailAreas || customer.address

/** The customer gets its goods on credit, and the signed original of the contract hasn't come back. */
export const lacksOriginal = (order: Order) => order.terms.conType !== cash && !papersOf(order).isSaleBack

/** Without the original, goods go out only while the customer owes less than 500,000 on such contracts. */
export function mayGetGoods({ orders }: Trade, order: Order) {
  const unsecured = orders.filter((one) => one.customer === order.customer && lacksOriginal(one))
  return !lacksOriginal(order) || sum(unsecured, unpaid) < 500_000
}

/** A cash customer has let its day of payment pass. */
export const hasNotPaid = (order: Order) => order.terms.conType === cash && overDaysOf(order) > 0
