import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, bareList, GET, POST } from '@/shell/request'
import type { Notice, NoticeFile } from './dispatchApi/wareHouseIn'

/** An order as a merchant's home shows it. */
export type LatestOrder = Received<{
  orderID: number | string
  corp: string
  overDays: number | string
  /** 1 domestic, 2 foreign trade. */
  orderType: number | string
  conType: number | string
  isTeamDividend: number | string
  /** 5: cancelled. */
  executeStatus: number | string
}>
export const index = () => POST<{ orderList?: LatestOrder[]; noVoiceCount?: number | string }>('wechat/index/index')
/** A merchant's figures of a month of this year, from 01 to 12, as JSON text. */
export const grossMonth = (month: string) => bare<{ pavexMoneyMainLog?: string }>(GET('index/grossMonth', { month }))

interface PrintedDocument {
  id: number | string
  /** One of the `printTypes`. */
  type: number | string
  orderID: number | string
  purID?: number | string
}
/** Where a document can be seen and printed. */
export const goPrintDanJuByID = (document: PrintedDocument) =>
  GET<{ url?: string }>('wechat/index/goPrintDanJuByID', { ...document, wid: document.id })

/** What is searched for among the documents; an empty text leaves its part open. */
export interface DocumentSearch {
  /** Order number or company. */
  orderID: string
  type: number | ''
  startData: string
  endDatee: string
}
export type DocumentedOrder = Received<{
  id: number | string
  createDate: string
  isgrossend: number | string
  /** Codes of the kinds of its documents, with commas. */
  types: string
}>
export const printListView = ({ orderID, startData, endDatee, type }: DocumentSearch, pageNum: number) =>
  GET<{ pager: Paged<DocumentedOrder> }>('wechat/index/printListView', {
    'loginUser.orderID': orderID,
    'loginUser.startDate': startData,
    'loginUser.endDatee': endDatee,
    'loginUser.typess': type,
    'loginUser.corp': '',
    'pager.pageNum': pageNum,
  })
interface OrderDocument {
  id: number | string
  type: number | string
  /** Tells bills of lading apart. */
  sortType?: number | string | null
  billNo: string
  orderID: number | string
}
export const printListViewDetailByOrderID = (orderID: number | string) =>
  GET<{ pager?: { list?: OrderDocument[] } }>('wechat/index/printListViewDetailByOrderID', { orderID })

/** The rates that a trade's profit is reckoned with, as JSON text. */
export const profitCalculation = () => GET<{ gcmJson?: string }>('wechat/index/profitCalculation')

export const noticeList = (pageNum: number) =>
  GET<{ pager: Paged<Notice> }>('wechat/index/noticeList', { 'pager.pageSize': 6, 'pager.pageNum': pageNum })
/** The text is markup. */
export const noticeView = (id: number | string) =>
  GET<{ notice: { noticeTitle: string; createDate: string }; noticeContext: string; noticeFiles?: NoticeFile[] }>(
    'wechat/index/noticeView',
    { 'notice.id': id },
  )

/** A merchant asks for the company's seal on a document. */
export type SealApplication = Received<{
  id: number
  /** 0: the seal is put on paper. */
  isOnLine: number | string
  billtypename: string
  /** 1 for trade orders, 2 for processing bills; each has its numbers in a field of its own. */
  recordType: number | string
  orderID: string
  allbillno: string
  /** 0 under review, 1 approved, others refused. */
  permit: number | string
  createdate: string
  remark: string
}>
export type SealFile = Received<{
  imagename: string
  imagepath: string
  /** The document as it came back, with the seal on it. */
  receivefilepath: string
}>
interface NewSealApplication {
  'applyprint.id': number | string
  'applyprint.isOnLine': 0 | 1
  'applyprint.printtype': number
  'applyprint.remark': string
  'applyprint.orderID': string
  'applyprint.copies'?: string
  radio: 'on'
}
/** With each page comes the id under which the next application is to be filed. */
export const searchApplyprintListView = (pageNum: number) =>
  GET<{ applyprint?: { id?: number | string }; pager: Paged<SealApplication> }>(
    'wechat/index/searchApplyprintListView',
    { 'pager.pageNum': pageNum },
  )
export const loadFileListForLine = (applyID: number) =>
  bareList<SealFile>(GET('index/loadFileListForLine', { applyID }))
/** Whether orders of these numbers exist: 1 no, 2 it could not be told. */
export const checkOrderNum = (allbillno: string) =>
  bare<{ num?: number | string; msg?: string }>(GET('index/checkOrderNum', { allbillno, recordTypeTemp: 1 }))
/** 1 says that it is filed. */
export const saveApplyPrint = binding((application: NewSealApplication) =>
  bare<number | string>(POST('index/saveApplyPrint', application)),
)
