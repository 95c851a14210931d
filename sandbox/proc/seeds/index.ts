import type { Plant } from '../state.ts'
import { seedBills } from './bills.ts'
import { seedGoods } from './goods.ts'
import { seedOrders } from './orders.ts'

/** Some months in the life of a company. Its goods move by the same steps as later on, so that all sums agree. */
export function seededPlant() {
  const plant: Plant = { bundles: [], receipts: [], bills: [], orders: [], fees: [] }
  const goods = seedGoods(plant)
  seedBills(plant, goods, seedOrders(plant, goods))
  return plant
}
