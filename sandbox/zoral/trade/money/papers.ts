import { approved } from '../bills.ts'
import { papersOf } from '../figures.ts'
import { purchase } from '../kinds/purchase.ts'
import type { Order } from '../model.ts'

/**
 * Copies of the papers are in once a purchase is approved, unless its details say otherwise in `copies`. With `null`
 * there, the order has no record of them at all.
 */
export function returnedPapersOf(order: Order) {
  const [contract] = approved(order, purchase)
  const copies = contract?.details.copies as object | null | undefined
  if (!contract || copies === null) return null
  const { isSaleBack, isSinceBack } = papersOf(order)
  return {
    id: order.id + 500_000,
    isSaleBack: String(isSaleBack),
    isSinceBack: String(isSinceBack),
    isPurBack: '0',
    isSaleFax: '1',
    isPurEmail: '1',
    isSinceFax: '1',
    isDeliveryFaxEmailBack: '1',
    ...copies,
  }
}
