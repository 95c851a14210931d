import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'

/** The plants that the company's goods have been with. */
export const searchAllProcCorpByWareHouseinMain = () =>
  POST<{ procCorp: string; procCorpID: Id }[]>('api/procMain/searchAllProcCorpByWareHouseinMain')

export type ListedReceipt = Received<{
  id: Id
  billNo: string
  depot: string
  /** 1: brought by the platform, 2: by the company. */
  shiprequirement: Id
  /** These two are of a forecast. */
  sumWeight: Figure
  createDate: string
  totalWeight: Figure
  inDate: string
  isUserConfirmOfWare: Id
}>
export type ListedProducts = Received<{
  id: Id
  mainBillNo: string
  depot: string
  weight: Figure
  bizDate: string
  procTypeName: string
  oddmentsFlag: Id
  isSteConfirm: Id
}>
export const searchAllWareHouseinMainListForPreInfo = (search: object) =>
  POST<Paged<ListedReceipt>>('api/procMain/searchAllWareHouseinMainListForPreInfo', search)
export const searchAllWareHouseinMainListForNormalInfo = (search: object) =>
  POST<Paged<ListedReceipt>>('api/procMain/searchAllWareHouseinMainListForNormalInfo', search)
/** `procCount` counts the receipts that wait to be confirmed. */
export const searchAllProcMainForProductInfo = (search: object) =>
  POST<{ page: { list: ListedProducts[] }; totalPage: number; procCount: Figure }>(
    'api/procMain/searchAllProcMainForProductInfo',
    search,
  )

export type ListedOrder = Received<{
  id: Id
  billNo: string
  depot: string
  bizDate: string
  procTypeName: string
  procWeight: Figure
  /** Seconds that its review may still take. */
  leaveTime: Figure
  procTime: string
  permit: Id
  arrangementStatus: Id
  checkFlag: Id
}>
export const searchAllProcMainListForInfo = (search: object) =>
  POST<Paged<ListedOrder>>('api/procMain/searchAllProcMainListForInfo', search)

export type ListedBill = Received<{
  id: Id
  billNo: string
  billType: Id
  pickCorp: string
  feeSum: Figure
  bizDate: string
  depot: string
  isUserConfirm: Id
  permit: Id
}>
export const searchAllWareHouseOutMainOrderForInfo = (search: object) =>
  POST<Paged<ListedBill>>('api/procMain/searchAllWareHouseOutMainOrderForInfo', search)
/** Neither empty nor 0 while bills wait for the company's agreement. */
export const searchAllIsNotConfirmByOwnerID = () => POST<Id>('api/procMain/searchAllIsNotConfirmByOwnerID')

// These take their list's search, and answer in `message`: "OK", "error", or "zore" when nothing was waiting.

export const updateInputInfoOfBatch = binding((search: object) => POST('api/procMain/updateInputInfoOfBatch', search))
export const changeSteConfirmBatch = binding((search: object) => POST('api/procMain/changeSteConfirmBatch', search))
export const updateWareHouseOutMainForConfirmBatchForOutAndWeo = binding((search: object) =>
  POST('api/procMain/updateWareHouseOutMainForConfirmBatchForOutAndWeo', search),
)
