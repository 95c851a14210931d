import type { Account } from '../../../accounts.ts'
import { record } from '../bills.ts'
import type { Kind, Line, Order, Trade } from '../model.ts'
import type { Lot } from '../stock.ts'
import { purchase } from './purchase.ts'

/** Goods from the merchant's own stock count as bought, and lie in their warehouse already. */
export const stockMatch: Kind = { ...purchase, prefix: 'KC', adds: { boughtWeight: 'weight', inWeight: 'weight' } }

export const matchStock = (trade: Trade, order: Order, line: Line, lots: Lot[], by: Account, cover = 0) =>
  record(trade, order, stockMatch, {
    by,
    corp: '自有库存',
    cover,
    lines: lots.map(({ id, weight, quantity, unitPrice }) => ({
      lineID: line.id,
      stockID: id,
      weight,
      quantity,
      price: unitPrice,
    })),
  })
