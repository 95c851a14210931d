/*
 * Reads, confirms and cancels two kinds of bill: the pick-up of goods and their transfer to
 * another owner. Each kind has its own set of calls, while the types for line groups, fees and
 * chosen lines are shared, so a change to one of those types touches both. A details reply brings
 * the bill with its groups, fees and a `cancelFlag`, and a pick-up adds its vehicles. Requests
 * that change a bill are wrapped in `binding`; the ones that only ask are not.
 */
import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'
import type { StoredCar } from './vehicles'

/** What a bill of lading and a transfer of title have in common. */
interface Bill {
  billNo: string
  payType: Id
  isUserConfirm: Id
  permit: Id
}
export type PickUp = Received<
  Bill & {
    pickCorp: string
    realQuantity: Id
    realWeight: Id
    /** Codes, joined with commas. */
    outRequire: Id
    shiprequirement: Id
    isOut: Id
    truckNo: string
    truckUserName: string
    truckUserCardNo: string
    truckTelNum: string
  }
>
type Transfer = Bill & { receiveOwner: string; sumQuantity: Id; sumWeight: Id }

/**
 * Both a line and its group carry these two flags, so a caller can test either level with the same
 * code.
 */
interface Locks {
  isOut: Id
  modifyFlag: Id
}
export type BillLine = Received<Locks & { id: Id; bagCode: string; steSpec: string; quantity: Id; weight: Id }>
export type LineGroup = Received<Locks & { steName: string; steQuality: string; steArea: string; data: BillLine[] }>
export type Fee = Received<{ feeTypeName: string; feeSum: Id }>

/** `idStr` names the lines, joined with commas. */
export interface ChosenLines {
  id: Id
  idStr: string
}

/**
 * The vehicles have the same `StoredCar` type that the vehicle requests return, so a list from
 * either source can be shown the same way.
 */
export const searchWareHouseOutMainDetailsByID = (id: Id) =>
  POST<{
    wareHouseOutMain: PickUp
    wareHouseOutMainCars: StoredCar[]
    wareHouseOutLineGroups: LineGroup[]
    fees: Fee[]
    cancelFlag: Id
  }>('api/procMain/searchWareHouseOutMainDetailsByID', { id, billNo: '' })
/**
 * No line ids go along, so this confirms the bill as a whole, whereas cancelling names its lines.
 */
export const updateWareHouseOutMainForConfirm = binding((id: Id) =>
  POST('api/procMain/updateWareHouseOutMainForConfirm', { id, billNo: '' }),
)
/** 200: the lines may be cancelled. 201: their code sheets have been printed. */
export const queryWarehouseOutLinePowerByIDs = (lines: ChosenLines) =>
  POST<string>('api/procMain/queryWarehouseOutLinePowerByIDs', lines)
export const updateWareHouseOutMainOfCancel = binding((lines: ChosenLines) =>
  POST<string>('api/procMain/updateWareHouseOutMainOfCancel', lines),
)

export const searchExOwnerDetailsByID = (id: Id) =>
  POST<{ exOwner: Transfer; exOwnerLineGroups: LineGroup[]; fees: Fee[]; cancelFlag: Id }>(
    'api/procMain/searchExOwnerDetailsByID',
    { id, billNo: '' },
  )
export const updateExOwnerForConfirm = binding((id: Id) =>
  POST('api/procMain/updateExOwnerForConfirm', { id, billNo: '' }),
)
export const updateExOwnerOfCancel = binding((lines: ChosenLines) =>
  POST<string>('api/procMain/updateExOwnerOfCancel', lines),
)
