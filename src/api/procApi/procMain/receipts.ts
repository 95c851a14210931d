/*
 * Covers three kinds of receipt: forecasts, raw material and finished products. Each has a request
 * for its details, which come as groups of like goods with the bundles inside, and requests that
 * confirm, delete or otherwise change it. The bundle and group types are shared by all three, so a
 * field added to them shows up in each. The questions about processing orders are separate calls,
 * and no deletion asks them by itself.
 */
import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import type { Goods } from '@/common/trade'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'
import { billsPageRecord } from '../page'

export type ReceiptBundle = Received<{
  bagCode: string
  steSpec: string
  quantity: Figure
  unitName: string
  weight: Figure
}>
/**
 * Only the type of the line varies between the kinds of receipt. The description of the goods sits
 * on the group and isn't repeated in `data`, so code that flattens the groups has to carry it
 * along.
 */
type Groups<Line> = (Goods & { data: Line[] })[]

interface WareHouseinMain {
  id: number
  billNo: string
  depot: string
  payType: Id
  tagTypeName: string
  operator: string
  totalPick: Figure
  totalWeight: Figure
  isUserConfirmOfWare: Id
}

// Forecasts: goods that are announced and not yet in.

/** Whether the goods belong to a processing order. */
export type ProcLink = Received<{ procflag: Id; procBillNo: string }>
/**
 * For id 7 this gives `{ id: 7, pages: { pageNum: '1', pageSize: '10', totalPage: 0 } }`, with the
 * first two as text because `billsPageRecord` writes them so. The page is fixed: callers can't ask
 * for a later one through this helper.
 */
const withPages = (id: Id) => ({ id, pages: billsPageRecord(1, 0) })

export const searchAllWareHouseinLineListDetailsForPreInfo = (id: Id) =>
  POST<{ wareHouseinMain: WareHouseinMain; wareHouseinLineGroups: Groups<ReceiptBundle & { id: number }> }>(
    'api/procMain/searchAllWareHouseinLineListDetailsForPreInfo',
    withPages(id),
  )
/**
 * Asks about a whole receipt, so it belongs before `deleteWareHouseinMain`;
 * `queryProcLineByStockID` is the same question before a single line is deleted.
 */
export const queryProcMainByStockID = (id: Id) => POST<ProcLink>('api/procMain/queryProcMainByStockID', { id })
export const deleteWareHouseinMain = binding((id: Id) => POST('api/procMain/deleteWareHouseinMain', { id }))
/**
 * The two requests for a line send the page record along with the id, while the two for a whole
 * receipt send the id alone.
 */
export const queryProcLineByStockID = (id: Id) => POST<ProcLink>('api/procMain/queryProcLineByStockID', withPages(id))
export const deleteWareHouseinLine = binding((id: Id) => POST('api/procMain/deleteWareHouseinLine', withPages(id)))

// Raw material.

/** `library` is the warehouse's name. */
interface RawReceipt {
  id: Id
  billNo?: string | null
  library?: string | null
}
export type RawLine = ReceiptBundle &
  Received<{
    resourceCode: string
    crossWeight: Figure
    remark: string
    /** The heat number. */
    productCode: string
    billFlowFileList: { fileName: string; fileUrl: string }[]
  }>
export type ReceiptFee = Received<{ feeTypeName: string; feeSum: Figure }>

export const searchAllWareHouseinMainListDetailsForNormalInfo = (receipt: RawReceipt) =>
  POST<{ wareHouseinMain: WareHouseinMain; wareHouseinLineGroups: Groups<RawLine>; fees: ReceiptFee[] }>(
    'api/procMain/searchAllWareHouseinMainListDetailsForNormalInfo',
    receipt,
  )
export const updateInputInfo = binding((receipt: RawReceipt) => POST('api/procMain/updateInputInfo', receipt))

// Finished products.

interface ProductDetail {
  /** The receipt itself. */
  fee: {
    mainBillNo: string
    payType: Id
    displayStatus: Id
    depot: string
    operator: string
    /** 1 when the plant has to confirm the products. */
    oddmentsFlag: Id
    isSteConfirm: Id
  }
  /**
   * Products lie two levels down: each bundle in a group's `data` has its own `checkProductLines`.
   * Code that adds up products must walk those and not the bundles around them.
   */
  procLineGroups: Groups<ReceiptBundle & { checkProductLines: ReceiptBundle[] }>
  procMainChecks: { id: number; billNo: string }[]
}
export const searchAllProcMainDetailsForProductInfo = (id: Id) =>
  POST<ProductDetail>('api/procMain/searchAllProcMainDetailsForProductInfo', { id, billNo: null })
/**
 * The caller passes the new status; nothing is toggled here, so it has to work out the value from
 * the `displayStatus` it last read.
 */
export const changeDisplayStatus = binding((id: Id, displayStatus: number) =>
  POST('api/procMain/changeDisplayStatus', { displayStatus, id }),
)
/**
 * Confirms one receipt by its id, whereas `changeSteConfirmBatch` takes the search of a list.
 */
export const changeSteConfirm = binding((id: Id) => POST('api/procMain/changeSteConfirm', { id, billNo: null }))
