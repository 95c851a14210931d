/*
 * Builds the common start of the seeded orders: a sale, a purchase of the same weight and, with
 * stocked, bundles entered in the depots. bought joins the steps of story and road in one object,
 * and stocked goes on from there, so later steps work on the same order and clock.
 */
import { sum } from '../../../exact.ts'
import { freeLines } from '../goods/trail.ts'
import { payment } from '../kinds/money.ts'
import type { Trade } from '../model.ts'
import { road } from './road.ts'
import { inCash, story, suppliers, type Opening } from './story.ts'

/**
 * The default quantity counts bundles of 10 tons, so 20 tons make 2. What is in more overrides the
 * prices.
 */
export const priced = (weight: number, quantity = weight / 10, more = {}) => ({
  weight,
  quantity,
  salePrice: 4000,
  purPrice: 3800,
  ...more,
})
export const tens = (count: number) => Array<number>(count).fill(10)
export const onCredit = { conType: 131009, conTypeName: '供应链业务' }
export const byCarrier = { transType: 5, detailAreas: '湖北省武汉市青山区工人村路88号' }

/** Sold, and bought in one contract. */
export function bought(trade: Trade, id: number, opening: Partial<Opening>, isPaid = true) {
  const told = story(trade, id, { ...inCash, corp: '湖州澜庭', age: 115, lines: [priced(20)], ...opening })
  told.ago(6)
  told.sell()
  const weight = sum(told.order.lines, (line) => line.weight)
  const contract = told.buy(weight, 'approved', suppliers.second)
  if (isPaid) told.add(payment, { ...suppliers.second, amount: contract.amount })
  told.ago(3)
  return { ...told, ...road(told), contract }
}

/** With so many bundles of 10 tons in the first depot, and in the second. */
export function stocked(trade: Trade, id: number, counts: number[], opening: Partial<Opening> = {}, purPrice = 3800) {
  const weight = sum(counts, (count) => count * 10)
  const told = bought(trade, id, { lines: [priced(weight, undefined, { purPrice })], ...opening })
  // Depots are numbered from 801: counts of [3, 2] put three bundles in 801 and two in 802.
  for (const [at, count] of counts.entries()) told.enter(told.cut(...tens(count)), 'approved', 801 + at)
  told.ago(1)
  return { ...told, next: (count = 1) => freeLines(told.order).slice(0, count) }
}
