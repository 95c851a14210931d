import {
  getOfferDetail,
  getOrderDetail,
  type CarrierQuoteRequest,
  type CarrierTransportOrder,
} from '@/api/logisticApi/trans'
import type { Id } from '@/common/codes'
import type { Envelope } from '@/shell/request'
import { dayOf } from './formatDate'

export type Order = CarrierQuoteRequest & CarrierTransportOrder

interface Stage {
  load: (id: Id) => Promise<Envelope<Order[]>>
  numberFirst?: 'orderID'
  /** What stands below the start and below the destination. */
  dates: (order: Order) => (string | null | undefined)[]
  /** The goods are one line of the order itself, in place of its lines. */
  goodsInOne?: true
  vehicles?: true
}

const labelled = ({ startDate, endDate }: Pick<Order, 'startDate' | 'endDate'>) => [
  `起运时间：${startDate ?? ''}`,
  `到货时间：${endDate ?? ''}`,
]
const labelledDays = ({ startDate, endDate }: Order) =>
  labelled({ startDate: dayOf(startDate), endDate: dayOf(endDate) })
const asSent = ({ startDate, endDate }: Order) => [startDate, endDate]

export type StageName = 'toQuote' | 'quoted' | 'toDispatch' | 'toPickUp' | 'toDocument' | 'signed'

/** How the page of an order differs from one stage to the next. */
export const stages: Record<StageName, Stage> = {
  toQuote: { load: (id) => getOfferDetail({ id, permit: 0 }), numberFirst: 'orderID', dates: labelledDays },
  quoted: { load: (id) => getOfferDetail({ id, permit: 1 }), dates: labelledDays },
  toDispatch: { load: getOrderDetail, dates: labelled },
  toPickUp: { load: getOrderDetail, dates: asSent },
  toDocument: { load: getOrderDetail, dates: asSent, goodsInOne: true, vehicles: true },
  signed: { load: getOrderDetail, dates: asSent, vehicles: true },
}
