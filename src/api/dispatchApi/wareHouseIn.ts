/*
 * Declares typed POST calls for notices, pick-up bills and warehouse receipts, with the shapes of
 * their answers. Each call only arranges its arguments into a request and returns the promise of
 * POST; nothing is kept between calls. Notices and bills are read in two steps: a search gives
 * rows with an id, and that id goes into the detail call. Search terms travel as the second
 * argument of POST, what identifies a single record as the third.
 */
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { POST } from '@/shell/request'

/** In the list. Title and text may hold markup. */
export type Notice = Received<{
  id: number
  noticeTitle: string
  noticeContextString: string
  bizDate: string
  isTop: number
  isRead: number
}>
export type NoticeFile = Received<{
  ftpPath: string
  imagePath: string
  imageName: string
}>

/** A pick-up bill of a warehouse. */
export type PickupBill = Received<{
  id: number
  billNo: string
  depot: string
  truckNo: string
  locationCodes: string
  /**
   * May arrive as text, so convert it before adding or comparing: '2' + '3' gives '23'.
   */
  realLeftWeight: number | string
  /** What is still to be paid. */
  moneySum: number | string
  permit: number | string
  /** Ready to be read, such as 约40分钟. */
  waitingTime: string
}>
export type PickupLine = Received<{
  id: number
  bagCode: string
  steName: string
  steSpec: string
  steQuality: string
  steArea: string
  realQuantity: number
  unitName: string
  realWeight: number
  locationCode: string
}>
interface PickupDetail {
  wareHouseOutMain: { depot: string; truckNo: string; billNo: string; realWeight: number }
  wareHouseOutLineList: PickupLine[]
  count: number
  /**
   * An object of address parts, any of which may be absent, unlike the plain text `depot` in
   * `wareHouseOutMain`.
   */
  depot: { province?: string; city?: string; area?: string; addr?: string }
  wareHouseOutMainCars?: { transCarNo: string; pickMobile: string }[]
}
type Order = 'asc' | 'desc' | ''
export interface PickupOrder {
  'wareHouseOutLine.bagCodeSort': Order
  'wareHouseOutLine.locationCodeSort': Order
  'wareHouseOutLine.steSpecSort': Order
}

/** A warehouse receipt. */
export type Receipt = Received<{
  id: number
  billNo: string
  depot: string
  owner: string
  bizDate: string
  trainCarName: string
  inDate: string
}>

/**
 * Without a page number the body is undefined, so neither paging field is sent; page 2 asks for
 * the second ten.
 */
export const searchTevApiNotices = (pageNum?: number) =>
  POST<Paged<Notice>>('wechat/index/searchTevApiNotices', pageNum && { 'pager.pageSize': 10, 'pager.pageNum': pageNum })
export const searchNoticeDetailByID = (id: number | string) =>
  POST<{ notice: { noticeTitle: string; createDate: string; textContext: string }; noticeFiles?: NoticeFile[] }>(
    'wechat/index/searchNoticeDetailByID',
    undefined,
    { id },
  )

export const searchWareHouseOutMainsOfWaitingTime = (search: { searchCode: string; owner: string }) =>
  POST<{ wareHouseOutMains?: PickupBill[] }>('wechat/index/searchWareHouseOutMainsOfWaitingTime', search)
/**
 * The bill is identified by id, mobile and plate together. The sort order goes separately as the
 * body, and may name just some of its columns.
 */
export const noLoginSearchWareHouseOutMainDetailByID = (
  bill: { id: number | string; mobile: string; transCarNo: string },
  order: Partial<PickupOrder>,
) => POST<PickupDetail>('wechat/index/noLoginSearchWareHouseOutMainDetailByID', order, bill)
export const selectWareHouseOutMainTruckNoForWeiXin = (truckNo: string) =>
  POST<{ truckNo: string }[]>('wechat/wareHouseOutPut/selectWareHouseOutMainTruckNoForWeiXin', {
    'main.truckNo': truckNo,
  })

/** The address is that of the page that shows a receipt for printing. */
export const printWareHouseinLineForTrainCarName = (search: { trainCarName: string; owner: string }) =>
  POST<{ wareHouseinMains?: Receipt[]; url: string }>('wechat/index/printWareHouseinLineForTrainCarName', search)
