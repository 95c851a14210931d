/*
 * Derives from a pick-up bill's sum, permit and waiting time what holds the truck up and whether
 * it queues, and lists the keys by which a bill's lines can be sorted.
 */
import type { PickupBill, PickupOrder } from '@/api/dispatchApi/wareHouseIn'
import { numberOf } from '@/common/decimal'
import type { Status } from '@/components/records/StatusTag.vue'

/** What keeps a truck from being loaded. */
export function obstacle({ moneySum, permit, waitingTime }: PickupBill): Status | undefined {
  // Money due is looked at first, so an unpaid bill reads 待付款 even when its permit is 0 as well.
  if (numberOf(moneySum) > 0) return { tone: 'waiting', text: '待付款' }
  // With '0.00' to pay, permit 0 gives 审核中, and so does a missing waiting time whatever the permit
  // is.
  if (numberOf(moneySum) === 0 && (numberOf(permit) === 0 || !waitingTime)) return { tone: 'waiting', text: '审核中' }
}

/** Whether the truck has a place in the queue. */
export const queues = ({ permit, waitingTime }: PickupBill) =>
  Boolean(waitingTime) && ['2', '3'].includes(String(permit))

export type SortKey = keyof PickupOrder
export const sortKeys: { key: SortKey; text: string }[] = [
  { key: 'wareHouseOutLine.bagCodeSort', text: '捆包号' },
  { key: 'wareHouseOutLine.locationCodeSort', text: '库位' },
  { key: 'wareHouseOutLine.steSpecSort', text: '规格' },
]
