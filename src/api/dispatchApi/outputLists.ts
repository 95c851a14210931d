import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { POST } from '@/shell/request'
import type { RecordWindow } from './recordWindow'
import type { PickupBill, PickupLine } from './wareHouseIn'

/** A pick-up bill as the clerk's lists have it. */
export type OutputBill = PickupBill & Received<{ owner: string; createBillType: Id }>
interface OutputBills {
  wareHouseOutMains: OutputBill[]
  wareHouseOutMain: { finalmax: Figure }
}
interface OutputDetail {
  wareHouseOutMain: { billNo: string; depot: string; owner: string; pickCorp: string }
  wareHouseOutMainCars: { transCarNo: string; pickCardNo: string; pickUser: string; pickMobile: string }[]
  wareHouseOutLineList: PickupLine[]
}

/** The bills that wait for their trucks. */
export const personReportForWeChat = (window: RecordWindow, truckNo: string) =>
  POST<OutputBills>('wechat/wareHouseOutPut/searchWareHouseOutListForWeChat', {
    ...window,
    'wareHouseOutMain.truckNo': truckNo,
  })
/** Without a text: all trucks. */
export const searchWareHouseOutListForTrucNo = (text?: string) =>
  POST<{ truckNo: string }[]>('wechat/wareHouseOutPut/searchWareHouseOutListForTrucNo', {
    'wareHouseOutMain.truckNo': text,
    'wareHouseOutMain.permit': text === undefined ? 0 : 1,
  })

export const searchWareHouseOutMainOutPage = (window: RecordWindow, start: string, end: string) =>
  POST<OutputBills>('wechat/wareHouseOutPut/searchWareHouseOutMainOutPage', {
    ...window,
    'wareHouseOutMain.staltbizDate': start,
    'wareHouseOutMain.endbizDate': end,
  })
export const searchWareHouseOutLineDetailByID = (id: Id) =>
  POST<OutputDetail>('wechat/wareHouseOutPut/searchWareHouseOutLineDetailByID', undefined, { id })
