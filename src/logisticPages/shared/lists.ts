import { onScopeDispose } from 'vue'
import type { CarrierBill, CarrierPage } from '@/api/logisticApi/trans'
import type { Id } from '@/common/codes'
import { numberOf } from '@/common/decimal'
import type { Received } from '@/common/received'
import { usePagedList, type PageAnswer } from '@/composables/pagedList'
import { whyNone } from '@/composables/refusal'
import { answered, hasCode, type Envelope } from '@/shell/request'

type Page<Row> = { transBillMains?: Row[] | null } & Received<Pick<CarrierPage<Row>, 'pageCount'>>

/** A paged list of transport bills. `byRows` is for a reply whose code says nothing: it counts if it has its rows. */
export function useCarrierList<Row extends { id?: Id | null }>(
  ask: (pageNo: number) => Promise<Envelope<Page<Row>>>,
  { byRows = false } = {},
) {
  // A tab of the home goes while its page stays.
  let isGone = false
  onScopeDispose(() => (isGone = true))
  async function fetchPage(pageNo: number): PageAnswer<Row> {
    const reply = await ask(pageNo)
    if (isGone || !answered(reply)) return undefined
    const { data } = reply
    const isPage = byRows ? Array.isArray(data?.transBillMains) : hasCode(reply, 200)
    return isPage ? { list: data?.transBillMains, totalPage: numberOf(data?.pageCount) } : whyNone(reply)
  }
  return usePagedList(fetchPage, { idOf: ({ id }) => id })
}

/** An order has two numbers. Most screens call it by its bill's. */
export const orderNumber = ({ allBillNo, orderID }: CarrierBill, first: 'allBillNo' | 'orderID' = 'allBillNo') =>
  first === 'allBillNo' ? allBillNo || orderID : orderID || allBillNo
