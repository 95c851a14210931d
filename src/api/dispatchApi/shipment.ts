import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST, type Values } from '@/shell/request'
import type { PersonChoose } from './persons'
import type { PickupLine } from './wareHouseIn'

/** A vehicle that picks a bill's goods up, and its driver. */
export type PickupCar = Received<{
  id: number
  /** The bill that it belongs to. */
  allBillID: Id
  transCarNo: string
  /** The plate as it was read from a photo. */
  transCarNoScan: string
  pickCardNo: string
  pickCardFile: unknown
  pickUser: string
  pickMobile: string
}>

export type ShipmentLine = PickupLine &
  Received<{
    packTypeName: string
    /** What was booked; `realQuantity` is what leaves. */
    quantity: number | string
    /** Empty or zero for a bundle that is in no package. */
    packagename: Id
    /** These four name the bill that the bundle came from. */
    prBillNo: Id
    inbillno: Id
    inBill: Id
    dtBillNo: Id
  }>

export type ShipmentSort = 'bagCodeSort' | 'locationCodeSort' | 'steSpecSort' | 'realWeightSort'
/** All lines come, whatever the window. */
export type ShipmentQuery = Record<'finalmax' | 'firstrecord' | 'lastrecord', number> & Record<ShipmentSort, 'asc' | ''>

interface CarsAndCrew {
  wareHouseOutMainCars: PickupCar[]
  personChoose: PersonChoose
}

export const searchWareHouseOutMainForSend = (id: Id, query: ShipmentQuery) =>
  POST<CarsAndCrew & { wareHouseOutMain: { id: Id; billNo: string }; wareHouseOutLines: ShipmentLine[] }>(
    'wechat/wareHouseOutPut/searchWareHouseOutMainForSend',
    { 'wareHouseOutMain.id': id, ...query },
  )
export const saveWareHOuseOutlineToProcWeightMemo = binding((shipment: Values) =>
  POST<Id>('wechat/wareHouseOutPut/saveWareHOuseOutlineToProcWeightMemo', shipment),
)

/** For a bill that was made from a weight memo. */
export const lookProcWeightMemoLogMainDetail = (id: Id, query: ShipmentQuery) =>
  POST<
    CarsAndCrew & { procWeightMemoLogMain: { id: Id; allBillNo: string }; procWeightMemoLogLineList: ShipmentLine[] }
  >('wechat/wareHouseOutPut/lookProcWeightMemoLogMainDetail', { id, ...query })
export const saveProcWeightMemoLogMainToSend = binding((shipment: Values) =>
  POST('wechat/wareHouseOutPut/saveProcWeightMemoLogMainToSend', shipment),
)

export const personReportForWeChatTruckNo = (truckNo: string) =>
  POST('wechat/wareHouseOutPut/searchWareHouseOutListForWeChat', undefined, { 'wareHouseOutMain.truckNo': truckNo })
/** Sends a bill's reminder as a text message; code 400 says that it didn't go. */
export const sendMessage = (id: Id) => POST('wechat/wareHouseOutPut/sendMessage', undefined, { id })
