import { daysAgo } from '../../days.ts'
import type { Plant } from '../state.ts'
import { seedBills } from './bills.ts'
import { seedGoods } from './goods.ts'
import { seedOrders } from './orders.ts'

/** Some months in the life of a company. Its goods move by the same steps as later on, so that all sums agree. */
export function seededPlant() {
  const plant: Plant = { bundles: [], receipts: [], bills: [], orders: [], fees: [], balances: { leftMoney: 58620.5 } }
  const goods = seedGoods(plant)
  seedBills(plant, goods, seedOrders(plant, goods))
  const paidUntil = daysAgo(30)
  for (const fee of plant.fees) fee.isSettled = fee.bizDate < paidUntil
  return plant
}
