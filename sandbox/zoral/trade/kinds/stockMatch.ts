/*
 * Books lots of the merchant's own stock to an order line, as purchase and warehouse entry in one
 * bill. The onApproval of entry comes along, so an order that goes straight gets its bills of
 * lading here too.
 */
import type { Account } from '../../../accounts.ts'
import { record } from '../bills.ts'
import type { Kind, Line, Order, Trade } from '../model.ts'
import { goodsOf } from '../orders.ts'
import type { Lot } from '../stock.ts'
import { entry } from './goods.ts'
import { purchase } from './purchase.ts'

/** Goods from the merchant's own stock count as bought, and lie in their warehouse already. */
export const stockMatch: Kind = {
  ...entry,
  ...purchase,
  prefix: 'KC',
  adds: { ...purchase.adds, ...entry.adds },
  // Both kinds define opens, and the spread alone would keep only that of purchase.
  opens: (order) => [purchase, entry].flatMap(({ opens }) => opens!(order)),
}

export const matchStock = (trade: Trade, order: Order, line: Line, lots: Lot[], by: Account, cover = 0) =>
  record(trade, order, stockMatch, {
    by,
    corp: '自有库存',
    cover,
    lines: lots.map(({ id, weight, quantity, unitPrice, ...lot }) => ({
      lineID: line.id,
      stockID: id,
      weight,
      quantity,
      price: unitPrice,
      goods: { ...goodsOf(lot), bagCode: lot.bagCode },
    })),
  })
