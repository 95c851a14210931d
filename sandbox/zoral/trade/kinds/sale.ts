/*
 * Holds the rules of a sales contract and builds its draft from the order's lines. Approval
 * numbers the sale, credits the customer's company and books lines ordered from stock as bought.
 */
import type { Account } from '../../../accounts.ts'
import type { Draft } from '../bills.ts'
import type { Kind, Line, Order } from '../model.ts'
import { bookTo } from '../money/companies.ts'
import { matchStock } from './stockMatch.ts'

export const sale: Kind = {
  prefix: 'XS',
  adds: { soldWeight: 'weight', saleConMoney: 'amount' },
  opens: () => ['purIndex'],
  reaches: 2,
  keepsOrder: -2,
  onApproval(trade, order, { by, corp, amount }) {
    // A number that is already there stays; otherwise order 90201 gets 30201.
    order.saleOrderID ??= order.id - 60_000
    // The customer pays at once.
    bookTo(trade, corp, amount)
    // What was ordered from stock needn't be bought.
    for (const line of order.lines) {
      // The lot is copied with the line's own weight and quantity, so no more than was ordered is
      // matched. Without a lot the line still has to be bought.
      const lot = trade.stock.find(({ id }) => id === line.stockID)
      if (lot) matchStock(trade, order, line, [{ ...lot, weight: line.weight, quantity: line.quantity }], by)
    }
  },
}

/** A sales contract is always about the whole order. */
export const saleDraft = ({ customer }: Order, lines: Line[], by: Account) =>
  ({
    by,
    corp: customer.corpName,
    corpID: customer.corpID,
    lines: lines.map(({ id, weight, quantity, salePrice }) => ({
      lineID: id,
      weight,
      quantity,
      price: salePrice ?? 0,
    })),
  }) satisfies Draft
