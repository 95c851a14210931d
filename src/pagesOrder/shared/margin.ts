import { cut, difference, numberOf, product, round, sum, type Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import type { Margin } from '@/store/order'

/** What is left of the sales after the costs, the interest `k` on them, and the margin `x` that the platform requires. */
export const marginOf = (sales: Figure, costs: Figure, { k, x }: Margin) =>
  difference(sales, product(costs, sum([1, k])), product(sales, x))

/** What a stage's loader tells of the order's margin and of the merchant's wallet. */
export type MarginStage = Received<{ qkywmlv: Margin; saleML: { saleConMoney: Figure }; availablePavexMoney: Figure }>

/** The bills that add a cost to an order: where each finds the sales and the interest, and how its prompt reads. */
const costs = {
  carrier: { salesIn: 'saleML', interest: 'k', inCents: false, showsRate: true },
  short: { salesIn: 'qkywmlv', interest: 'k', inCents: false, showsRate: true },
  processing: { salesIn: 'saleML', interest: 'y', inCents: true, showsRate: false },
} as const
export type CostKind = keyof typeof costs

/** What the wallet has to put up, beyond what it has already, for the order to bear a new bill; nothing if it can. */
export function walletNeed(kind: CostKind, stage: MarginStage, price: Figure, weight: Figure) {
  const { salesIn, interest, inCents, showsRate } = costs[kind]
  const order = stage.qkywmlv ?? {}
  const allCosts = sum([order.cbMoney, round(product(price, weight), 2)])
  const margin = marginOf(stage[salesIn]?.saleConMoney, allCosts, { x: order.x, k: order[interest] })
  const need = difference(-margin, order.pavexMoney)
  if (margin >= 0 || need <= 0) return undefined
  return { pavexMoney: inCents ? round(need, 2) : need, mlmsg: showsRate ? numberOf(order.x) : 0 }
}

export const walletBalance = (kind: CostKind, { availablePavexMoney }: MarginStage) =>
  costs[kind].inCents ? cut(availablePavexMoney, 2) : numberOf(availablePavexMoney)
