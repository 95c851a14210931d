import { difference, product, sum, type Figure } from '@/common/decimal'
import type { Margin } from '@/store/order'

/** What is left of the sales after the costs, the interest `k` on them, and the margin `x` that the platform requires. */
export const marginOf = (sales: Figure, costs: Figure, { k, x }: Margin) =>
  difference(sales, product(costs, sum([1, k])), product(sales, x))
