import type { CarrierTransportOrder } from '@/api/logisticApi/trans'
import { sameCode } from '@/common/codes'

/** The states that the list shows, by `orderTransType`, each with its page. */
const states = [
  { code: 1, text: '待派车', tone: 'waiting', path: '/logisticPages/logOrder/orderIndex/willSendCar' },
  { code: 2, text: '待提货', tone: 'running', path: '/logisticPages/logOrder/orderIndex/willTakenOrder' },
  { code: 4, text: '已签收', tone: 'approved', path: '/logisticPages/logOrder/orderIndex/hadTakenOrder' },
] as const
const all = 0
const awaitsDocuments = 3

export const filters = [{ code: all, text: '全部' }, ...states]

/** The orders that a filter shows. Whatever comes for one state counts as being in it. */
export function listed(orders: CarrierTransportOrder[], filter: number) {
  const stateOf = (code: unknown) => states.find((state) => sameCode(code, state.code))
  if (filter !== all) return orders.map((order) => ({ order, state: stateOf(filter) }))
  return orders
    .filter(({ orderTransType }) => !sameCode(orderTransType, awaitsDocuments))
    .map((order) => ({ order, state: stateOf(order.orderTransType) }))
}
