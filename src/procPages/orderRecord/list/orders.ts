/*
 * Describes the list of processing orders, whose four tabs share one look-up and differ in the
 * status sent. A card is put together from entry, which all tabs have in common, and from what the
 * tab's progress adds: a deadline, a processing time or a state. The list's search writes the
 * request from the filter, and pulling down clears that filter.
 */
import { recordOf } from '@/api/procApi/page'
import { searchAllProcMainListForInfo, type ListedOrder } from '@/api/procApi/procMain/lists'
import { tons } from '@/common/figures'
import { joined, orDash } from '@/common/texts'
import { whyNone } from '@/composables/refusal'
import { openPage } from '@/shell/pages'
import { deadlineOf } from '../../shared/reviewTime'
import type { Entry, List, Tab } from './list'
import { isInReview, orderState } from './rules'

const entry = (order: ListedOrder, navActive: number): Entry => ({
  title: orDash(order.billNo),
  note: joined([order.bizDate, order.procTypeName]),
  depot: order.depot,
  figure: `${tons(order.procWeight)}吨`,
  open: () => openPage('/procPages/orderRecord/processingOrderConfirmed', { id: order.id, navActive }),
})

/** `progress` is what the tab tells of how far an order has come. */
const tab = (value: number, text: string, progress?: (order: ListedOrder) => Partial<Entry>): Tab => ({
  value,
  text,
  async fetch(search) {
    const reply = await searchAllProcMainListForInfo(search)
    const page = recordOf(reply)
    if (!page) return whyNone(reply)
    // What progress gives is spread last, so it adds to the common fields and would win over one
    // of the same name. 已加工 has no progress and shows the plain entry.
    const list = page.list?.map((order) => ({ ...entry(order, value), ...progress?.(order) }))
    return { totalPage: page.totalPage, list }
  },
})

export const orders: List = {
  title: '加工单',
  tabs: [
    tab(1, '待确认', ({ leaveTime }) => ({ deadline: deadlineOf(leaveTime) })),
    tab(2, '加工中', ({ procTime }) => ({ procTime })),
    tab(3, '已加工'),
    tab(4, '全部提单', (order) => ({
      status: orderState(order),
      deadline: isInReview(order) ? deadlineOf(order.leaveTime) : undefined,
    })),
  ],
  numberLabel: '加工单号',
  pullShowsAll: true,
  // The chosen dates go out as createDateStart and createDateEnd, while startDate and endDate stay
  // empty. The company is compared with '' instead of tested for truth, so an id of 0 would still
  // be sent.
  search: ({ procCorpID, start, end, billNo }, orderStatus) => ({
    orderStatus: String(orderStatus),
    startDate: '',
    endDate: '',
    billNo: billNo || undefined,
    procCorpID: procCorpID === '' ? undefined : procCorpID,
    createDateStart: start || undefined,
    createDateEnd: end || undefined,
  }),
}
