import type { TransBillMain } from '@/api/order/goods'
import { distance, findPlaces } from '@/shell/position'
import { isCarried } from '../../shared/goods'
import { daysFor, usualDays } from './rules'

const placesAt = async (address?: string | null) => (address ? findPlaces(address) : [])

/** How many days the goods may be on their way; undefined when the map gave no answer. */
export async function transportDays(bill: TransBillMain) {
  if (!isCarried(bill)) return usualDays
  const ends = await placesAt(bill.getAddr)
  const starts = ends && (await placesAt(bill.startAddr))
  if (!ends || !starts) return undefined
  return starts[0] && ends[0] ? daysFor(distance(starts[0], ends[0])) : usualDays
}
