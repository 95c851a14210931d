import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'
import type { FreeBundle } from '@/store/plant'
import type { Depot, StockFilter } from './stock'

// What an application for a pick-up or a transfer is filled in with.

export type Company = Received<{ id: Id; corpName: string }>
export type Owner = Received<{ owner: string; ownerID: Id; ownerContact: string; ownerTel: string }>
/** The agreement on monthly settlement. Its id is empty when there is none. */
export type Agreement = Received<{ id: Id; isConfrim: Id }>
export type Destination = Received<{ id: Id; depotName: string; addr: string }>

export const createOutInit = () =>
  POST<{ wareHouseOutMain: Owner; signed: Agreement }>('api/wareHouseOut/createOutInit')
export const loadDepotByStock = () => POST<Depot[]>('api/wareHouseOut/loadDepotByStock', undefined, { searchCode: '' })
export const selectCorpNameForOwner = (searchCode: string) =>
  POST<Company[]>('api/wareHouseOut/selectCorpNameForOwner', undefined, { searchCode })
export const searchNextCorpCustMapForExOwner = (searchCode: string) =>
  POST<Company[]>('api/wareHouseOut/searchNextCorpCustMapForExOwner', undefined, { searchCode })
export const selectDepotByCode = (searchCode: string) =>
  POST<Destination[]>('api/wareHouseOut/selectDepotByCode', undefined, { searchCode })
export const checkIsOutWeightLimitByOwnerID = (ownerID: Id) =>
  POST('api/stock/checkIsOutWeightLimitByOwnerID', { ownerID })

// Goods that may leave or change hands.

interface FreeGoods {
  list: { steName: string; steArea: string; steQuality: string; data: FreeBundle[] }[]
  totalPage: number
}
/** `idsStr` names the bundles to leave out. */
type GoodsSearch = StockFilter & { page: object; resourceCode: ''; 'stock.outType': 1; idsStr?: string }

/** Goods that are announced and not yet in the warehouse. */
export const searchAllPreStockListForOut = (search: GoodsSearch) =>
  POST<FreeGoods>('api/stock/searchAllPreStockListForOut', search)
export const searchAllStockListForOutBatch = (search: GoodsSearch) =>
  POST<FreeGoods>('api/stock/searchAllStockListForOutBatch', search)
/** For a transfer. */
export const searchAllStockListForOut = (search: GoodsSearch) =>
  POST<FreeGoods>('api/stock/searchAllStockListForOut', search)

/** These two say whether the bundles are still free, or why not. */
export const searchAllStockListForPreOut = (idsStr: string) =>
  POST<string>('api/stock/searchAllStockListForPreOut', { idsStr })
export const searchAllStockListByStockIDForDelivery = (stockIDs: string) =>
  POST<string>('api/wareHouseOut/searchAllStockListByStockIDForDelivery', undefined, { stockIDs })

// The credit check, and the filing that follows it.

interface CreditQuestion {
  depotID: Id
  payType: Id
  idsStr: string
}
export type Credit = Received<{ type: string; message: string; owingSum: Id; restValue: Id; restWeight: Id }>

export const autoCheckStockByOwnerIDForOut = (
  question: CreditQuestion & { pickCorpID: Id; wareHouseOutMain: object },
) => POST<Credit>('api/stock/autoCheckStockByOwnerIDForOut', question)
export const autoCheckStockByOwnerIDForWeo = (question: CreditQuestion) =>
  POST<Credit>('api/stock/autoCheckStockByOwnerIDForWeo', question)

export const insertOutInfoPre = binding((bill: object) => POST('api/wareHouseOut/insertOutInfoPre', bill))
export const insertOutInfo = binding((bill: object) => POST('api/wareHouseOut/insertOutInfo', bill))
export const insertWeoInfo = binding((bill: object) => POST<string>('api/wareHouseOut/insertWeoInfo', bill))

// The vehicles that fetch the goods.

/** Those that have been here before. */
export const queryPickCorpInfo = (query: { searchCode: string; ids: string }) =>
  POST<{ transcarNo: string; pickCardNo: string; pickUser: string; pickmobile: string }[]>(
    'api/wareHouseOut/queryPickCorpInfo',
    undefined,
    query,
  )
export const findVoiceInfoTokenId = () => POST<Id>('/myTEV/voiceInfo/findVoiceInfoTokenId')

// The reports of what has come in and gone out.

export const inbound = 1
export const outbound = 2
export type ReportKind = typeof inbound | typeof outbound

export type ReportedBundle = Received<
  Record<'bagCode' | 'steSpec' | 'resourceCode' | 'trainShipName' | 'productCode' | 'remark', string> &
    Record<'quantity' | 'weight' | 'crossWeight', Id>
>
export type ReportedBill = Received<{
  allBillNo: string
  billNo: string
  inType: Id
  outType: Id
  inDate: string
  outNowDate: string
  depot: string
  data: { steName: string; steArea: string; steQuality: string; data: ReportedBundle[] }[]
}>
const reportPaths = {
  [inbound]: 'api/procMain/selectOrderWareHouseinMainDetailForReport',
  [outbound]: 'api/procMain/selectOrderWareHouseOutMainDetailForReport',
}
export const selectOrderWareHouse = (search: object, kind: ReportKind) =>
  POST<{ list: ReportedBill[]; totalPage: number }>(reportPaths[kind], search)
/** The totals come as a list of one, and each kind has its own names for them. */
export const selectOrderWareHouseSum = (search: object, kind: ReportKind) =>
  POST<Record<'totalQuantity' | 'totalWeight' | 'sumRealQuantity' | 'sumRealWeight', Id>[]>(
    `${reportPaths[kind]}OfSum`,
    search,
  )
