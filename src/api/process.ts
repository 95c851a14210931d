import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { filing } from '@/shell/onceAtATime'
import { bare, bareList, GET, POST, type Values } from '@/shell/request'
import type { Margin } from '@/store/order'
import type { Depot, GoodsLine, Stock } from './order/goods'

// A merchant sends stock to a plant, and accepts what is made of it. Weights are in tons.

export { listSteName } from './data'

export const process = <T>(path: string, search: Values) => GET<T>(path, search)

/** A plant at a depot. Without `corpID` no company has registered for it. */
export type Plant = Depot & { id: Id }
export const searchPlants = (text: string, depotID?: Id | null) =>
  bareList<Plant>(process('data/procCorp', { 'depotCorp.corp': text, 'depotCorp.depotID': depotID || undefined }))

export type ProcStock = Stock & Received<{ steNameID: Id; steSpecID: Id }>
export type ProcStage = Received<{
  stocks: ProcStock[]
  order: { id: Id }
  orderDetails: GoodsLine[]
  isDJXK: Id
  saleML: { saleConMoney: Figure }
  qkywmlv: Margin
  availablePavexMoney: Figure
}>
export const procIndex = (orderID: Id) => POST<ProcStage>('wechat/proc/procIndex', { orderID })
/** 1: filed; -1 to -8 say why not. */
export const saveProcFinal = binding((form: Values) => bare<Id>(POST('proc/saveProcFinal', form)))

/** A processing order. */
export type ProcBillMain = Received<{
  id: Id
  orderID: Id
  billNo: string
  procCorp: string
  depot: string
  /** 1: at a joined processing depot, which confirms the order itself; 0: at an ordinary one. */
  isProcJoinDepot: Id
  procTypeName: string
  productPackage: string
  outRequireMent: string
  custContact: string
  telNum: string
  /** The weight of its inputs, and what has been accepted of it. */
  planProcWeight: Figure
  trueCheckWeight: Figure
  procPrice: Figure
  bizDate: string
  balanceTypeName: string
  /** The joined depot's answer. Up to 1: none yet, 2: returned, 4: confirmed. */
  emPermit: Id
  /** 0 while the goods are being processed: at a joined depot, and at an ordinary one. */
  emCheckFlag: Id
  isTJYS: Id
  /** 1: the merchant has submitted it, -1: cancelled. */
  isCheckCon: Id
  permit: Id
  /** 0: open. */
  status: Id
}>
export const jgqr = (orderID: Id) => POST<{ pager: Paged<ProcBillMain> }>('wechat/proc/jgqr', { orderID })

/** An input of a processing order or one of its products, with all that ties it to the order and the stock. */
export type ProcGoods = GoodsLine &
  Received<{
    mainID: Id
    mainBillNo: string
    orderID: Id
    orderBillNo: string
    orderLineID: Id
    linkCode: string
    stockID: Id
    steNameID: Id
    steQualityID: Id
    steSpecID: Id
    steAreaID: Id
    standardName: string
    standardID: Id
    measure: Id
    unit: Id
    unitName: string
    locationCode: string
  }>
export type ProcBillLine = ProcGoods &
  Received<{
    steSortID: Id
    steSort: string
    /** Accepted so far. */
    yjCheckQuantity: Figure
    yjCheckWeight: Figure
    products: ProcGoods[]
  }>
export type ProcBill = Received<{ procBillMain: ProcBillMain; procBillLines: ProcBillLine[] }>
/** `procMain` is the plant's record of the same order. */
export type ProcDetail = ProcBill &
  Received<{ procMain: { balanceTypeName: string; notice: string; outRequireMent: string; permit: Id } }>
export const procDetail = (id: Id) => POST<ProcDetail>('wechat/proc/procDetail', { 'procBillMain.id': id })

/** Submits (1) or cancels (-1). The answer is 1 when done, -2 once products have been accepted. */
export const updateProcMain = binding((id: Id, isCheckCon: 1 | -1) =>
  bare<Id>(
    POST('proc/updateProcMain', { 'procBillMain.id': id, rm: Math.random(), 'procBillMain.isCheckCon': isCheckCon }),
  ),
)
export const cancel = binding((id: Id, orderID: Id) =>
  bare<{ message: string }>(POST('public/cancel', { id, billType: 3, orderID })),
)
export const updateCancel = binding((search: Values) => GET('proc/updateCancel', search))

export const checkProduct = (form: Values) => POST('wechat/proc/checkProduct', form)
export const showCheck = (id: Id) => GET<ProcBill>('wechat/proc/showCheck', { id })
/** 1: filed, -2: more than an input weighs. The form holds all inputs of its order, so the first one tells which it is. */
export const saveCheckProcMainAndLine = filing(
  '成品验收',
  (form: Values) => bare<Id>(POST('proc/saveCheckProcMainAndLine', form)),
  (form) => form['yjCheckProcLines[0].lineID'],
)

export { orderCard } from './bal/orderCard'
