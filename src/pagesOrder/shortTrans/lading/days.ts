import type { TransBillMain } from '@/api/order/goods'
import { findPlaces, type Place } from '@/shell/position'
import { isCarried } from '../../shared/goods'
import { daysFor, usualDays } from './rules'

const placesAt = async (address?: string | null) => (address ? findPlaces(address) : [])

/** Kilometres as the crow flies, with one decimal. */
export function distance(from: Place, to: Place) {
  const [lat1, lng1, lat2, lng2] = [from.latitude, from.longitude, to.latitude, to.longitude].map(
    (degrees) => (degrees * Math.PI) / 180,
  ) as [number, number, number, number]
  const bow = Math.sin((lat1 - lat2) / 2) ** 2 + Math.cos(lat1) * Math.cos(lat2) * Math.sin((lng1 - lng2) / 2) ** 2
  const exact = 2 * Math.asin(Math.sqrt(bow)) * 6378.137
  return Math.round(Math.round(exact * 1e4) / 1e3) / 10
}

/** How many days the goods may be on their way; undefined when the map gave no answer. */
export async function transportDays(bill: TransBillMain) {
  if (!isCarried(bill)) return usualDays
  const ends = await placesAt(bill.getAddr)
  const starts = ends && (await placesAt(bill.startAddr))
  if (!ends || !starts) return undefined
  return starts[0] && ends[0] ? daysFor(distance(starts[0], ends[0])) : usualDays
}
