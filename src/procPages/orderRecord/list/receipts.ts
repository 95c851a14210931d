/*
 * Describes the list of receipts. Unlike bills and orders, its three tabs hold different kinds of
 * record, each with its own look-up, its own way to make a card and its own detail page. The
 * list's search is the same for all of them and sends no status, because the look-up already
 * decides what is found. Raw material and finished products can be confirmed all at once,
 * forecasts cannot.
 */
import { recordOf } from '@/api/procApi/page'
import {
  changeSteConfirmBatch,
  searchAllProcMainForProductInfo,
  searchAllWareHouseinMainListForNormalInfo,
  searchAllWareHouseinMainListForPreInfo,
  updateInputInfoOfBatch,
  type ListedProducts,
  type ListedReceipt,
} from '@/api/procApi/procMain/lists'
import { exceeds } from '@/common/decimal'
import { tons } from '@/common/figures'
import { joined, orDash } from '@/common/texts'
import { whyNone } from '@/composables/refusal'
import { openPage } from '@/shell/pages'
import { receiptTabs } from '../receipt/rules'
import type { Entry, List, Tab } from './list'
import { deliveryMode, productsState, receiptState } from './rules'

const forecast = (receipt: ListedReceipt): Entry => ({
  title: orDash(receipt.billNo),
  note: joined([receipt.createDate?.slice(0, 10), deliveryMode(receipt)]),
  depot: receipt.depot,
  figure: `${tons(receipt.sumWeight)}吨`,
  // Receipts are opened without the tab, unlike bills and orders.
  open: () => openPage('/procPages/orderRecord/preLoading', { id: receipt.id }),
})
/**
 * Takes day and weight from inDate and totalWeight, where a forecast has createDate and sumWeight.
 */
const material = (receipt: ListedReceipt): Entry => ({
  title: orDash(receipt.billNo),
  note: joined([receipt.inDate, deliveryMode(receipt)]),
  depot: receipt.depot,
  figure: `${tons(receipt.totalWeight)}吨`,
  status: receiptState(receipt),
  // This detail page needs number and depot besides the id; a missing one becomes an empty text,
  // so both parameters are always given.
  open: () =>
    openPage('/procPages/orderRecord/prewarehousingdetails', {
      id: receipt.id,
      billNo: receipt.billNo ?? '',
      library: receipt.depot ?? '',
    }),
})
/**
 * A finished product is titled with mainBillNo, and its state may be undefined, in which case the
 * card shows none.
 */
const products = (receipt: ListedProducts): Entry => ({
  title: orDash(receipt.mainBillNo),
  note: joined([receipt.bizDate?.slice(0, 10), receipt.procTypeName]),
  depot: receipt.depot,
  figure: `${tons(receipt.weight)}吨`,
  status: productsState(receipt),
  open: () => openPage('/procPages/orderRecord/preDetails', { id: receipt.id }),
})

/**
 * Shared by both tabs that confirm in a batch; each adds the request that it sends.
 */
const batchTexts = {
  question: '你确定要把名下所有待确认的入库单全部确认吗?',
  done: '批量确认成功',
  nothingWaits: '没有可确认的明细',
  time: 3000,
}

const forecastsTab: Tab = {
  value: receiptTabs.forecasts,
  text: '预入库',
  tip: '提示：1.若预入库明细有误，请取消后重新提交。2.入库单超过7天未进库，系统将自动取消。',
  async fetch(search) {
    const reply = await searchAllWareHouseinMainListForPreInfo(search)
    const page = recordOf(reply)
    return page ? { totalPage: page.totalPage, list: page.list?.map(forecast) } : whyNone(reply)
  },
}
const materialTab: Tab = {
  value: receiptTabs.rawMaterial,
  text: '原料入库',
  batch: { ...batchTexts, send: updateInputInfoOfBatch },
  // Returns no anyWaits, and the batch has no askWaiting, so nothing here tells whether a receipt
  // still waits. Trying is the way to find out, and nothingWaits is the text for that case.
  async fetch(search) {
    const reply = await searchAllWareHouseinMainListForNormalInfo(search)
    const page = recordOf(reply)
    return page ? { totalPage: page.totalPage, list: page.list?.map(material) } : whyNone(reply)
  },
}
const productsTab: Tab = {
  value: receiptTabs.products,
  text: '成品入库',
  batch: { ...batchTexts, send: changeSteConfirmBatch },
  async fetch(search) {
    const reply = await searchAllProcMainForProductInfo(search)
    const found = recordOf(reply)
    if (!found) return whyNone(reply)
    // The list lies one level deeper than in the other two replies, under page, while totalPage
    // stands beside it. A procCount of 3 makes anyWaits true and 0 makes it false, whatever the
    // loaded page contains.
    return { totalPage: found.totalPage, list: found.page?.list?.map(products), anyWaits: exceeds(found.procCount, 0) }
  },
}

export const receipts: List = {
  title: '入库单',
  tabs: [forecastsTab, materialTab, productsTab],
  numberLabel: '入库单号',
  findsBundles: true,
  // The tab's number is passed in but not taken. Empty fields are sent as empty texts, not left
  // out.
  search: ({ procCorpID, start, end, billNo, bagCode }) => ({
    bagCode,
    billNo,
    createDateStart: start,
    createDateEnd: end,
    procCorp: '',
    procCorpID,
  }),
}
