import { minus, sum } from '../../exact.ts'
import type { World } from '../../world.ts'
import { linesFor, live } from './bills.ts'
import { purchase } from './kinds/purchase.ts'
import { stockMatch } from './kinds/stockMatch.ts'
import type { Line, Order } from './model.ts'

/** The money of the purchases from a supplier that are under review or approved. */
export const boughtFrom = ({ trade }: World, supplierID: number | string) =>
  sum(
    trade.orders.flatMap((order) => live(order, purchase)),
    ({ corpID, amount }) => (corpID === Number(supplierID) ? amount : 0),
  )

/** How a line is served so far, and what it still needs. */
export function supplyOf(order: Order, line: Line) {
  const bought = linesFor(live(order, purchase), line.id)
  const matched = linesFor(live(order, stockMatch), line.id)
  const boughtWeight = sum(bought, ({ weight }) => weight)
  const matchedWeight = sum(matched, ({ weight }) => weight)
  const servedQuantity = sum([...bought, ...matched], ({ quantity }) => quantity)
  return {
    boughtWeight,
    matchedWeight,
    neededWeight: minus(line.weight, boughtWeight, matchedWeight),
    neededQuantity: Math.max(1, minus(line.quantity, servedQuantity)),
  }
}
