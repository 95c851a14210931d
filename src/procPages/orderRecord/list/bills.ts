/*
 * Describes the list of bills of lading: four tabs over one look-up, told apart by the status each
 * sends, which is the tab's own value. The list's search turns the filter into the request, a
 * tab's fetch sends it, and entry makes a card of each bill found. The tabs share one batch, which
 * asks the back-end separately whether anything waits.
 */
import { recordOf } from '@/api/procApi/page'
import {
  searchAllIsNotConfirmByOwnerID,
  searchAllWareHouseOutMainOrderForInfo,
  updateWareHouseOutMainForConfirmBatchForOutAndWeo,
  type ListedBill,
} from '@/api/procApi/procMain/lists'
import { sameCode } from '@/common/codes'
import { money } from '@/common/figures'
import { joined, orDash } from '@/common/texts'
import { whyNone } from '@/composables/refusal'
import { openPage } from '@/shell/pages'
import { answered } from '@/shell/request'
import { billState } from '../bill/rules'
import type { Batch, Entry, List, Tab } from './list'

const allBills = 4

function entry(bill: ListedBill, navActive: number): Entry {
  // The number tells a transfer, whatever the bill's type says.
  const detail = bill.billNo?.startsWith('WEO') ? 'transferOrderConfirmation' : 'billWhether'
  return {
    title: orDash(bill.pickCorp),
    note: joined([bill.billNo, bill.bizDate]),
    depot: bill.depot,
    figure: `￥${money(bill.feeSum)}`,
    status: navActive === allBills ? billState(bill) : undefined,
    // The tab's value goes along, so the detail page knows which tab it was opened from.
    open: () => openPage(`/procPages/orderRecord/${detail}`, { id: bill.id, navActive }),
  }
}

const batch: Batch = {
  send: updateWareHouseOutMainForConfirmBatchForOutAndWeo,
  question: '你确定要把名下所有待确认的提货单全部确认吗  ?',
  done: '批量确认成功!',
  nothingWaits: '没有可确认的提货单',
  async askWaiting() {
    const reply = await searchAllIsNotConfirmByOwnerID()
    if (!answered(reply)) return undefined
    // Null, an empty text and the number 0 all become '' and fail the first test; the text '0'
    // passes it and is caught by the second.
    return String(reply.data || '') !== '' && !sameCode(reply.data, 0)
  },
}

const tab = (value: number, text: string): Tab => ({
  value,
  text,
  batch,
  async fetch(search) {
    const reply = await searchAllWareHouseOutMainOrderForInfo(search)
    const page = recordOf(reply)
    // Without a record the result is whatever whyNone makes of the reply, not an empty page, so a
    // refusal isn't taken for a list without bills.
    if (!page) return whyNone(reply)
    return { totalPage: page.totalPage, list: page.list?.map((bill) => entry(bill, value)) }
  },
})

export const bills: List = {
  title: '提货单',
  tabs: [tab(1, '待确认'), tab(2, '提货中'), tab(3, '已出库'), tab(allBills, '全部提单')],
  numberLabel: '加工单号',
  // An empty number becomes undefined, whereas empty dates and an empty company go out as empty
  // texts.
  search: ({ procCorpID, start, end, billNo }, orderStatus) => ({
    orderStatus: String(orderStatus),
    startDate: start,
    endDate: end,
    billNo: billNo || undefined,
    procCorpID,
    procCorp: '',
    truckNo: '',
    id: '',
    idStr: '',
  }),
}
