import type { Id } from '@/common/codes'
import { formFields } from '@/common/formMap'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, bareList, GET, POST, type Values } from '@/shell/request'
import type { CompanyContact } from '@/store/order'
import type { SupplierFound } from '../data'

/** A sales line whose goods are still to be bought. */
export type NeededLine = Received<{
  id: Id
  orderLineID: Id
  orderID: Id
  orderBillNo: string
  steSort: string
  steSortID: Id
  steName: string
  steNameID: Id
  steSpec: string
  steSpecID: Id
  steQuality: string
  steQualityID: Id
  steArea: string
  steAreaID: Id
  unit: Id
  unitName: string
  orderQuantity: Id
  orderWeight: Id
  measure: Id
  measureName: string
  depot: string
  depotID: Id
  purPrice: Id
  salePrice: Id
  /** What is left to buy of the weight that was sold. */
  syWeight: Id
  /** For each ton: the price of the sale, and what goes off it. */
  tempSalePrice: Id
  tempTransPrice: Id
  tempProcPrice: Id
  tempFeePrice: Id
  tempMovePrice: Id
  /** The weight that the merchant's own stock serves. */
  matchCount: Id
}>
export type PurchaseBill = Received<{
  id: Id
  orderID: Id
  sup: string
  billNo: string
  bizDate: string
  /** 0 open, 1 closed, 9 not to be shown. */
  status: Id
  permit: Id
  custDelStatus: Id
  isCalApplyDel: Id
  /** Above 0 when the bill belongs to the linked order `corvuOrder`, where it is `purMainID`. */
  isCorvuOrder: Id
  corvuOrder: Id
  purMainID: Id
  /** Its settlement. */
  allBillID: Id
}>
export type PurchaseStage = Received<{
  saleBillMain: {
    orderID: Id
    custName: string
    counterPartrepr: string
    custMapTel: string
    operator: string
    conQuantity: Id
    conWeight: Id
    conMoney: Id
    deliDate: string
    outTypeName: string
    arrstation: string
    remark: string
    priceTypeName: string
    clearingFormName: string
    payDate: string
    conType: Id
    submitType: Id
    zyType: Id
  }
  needStockList: NeededLine[]
  tempMainList: PurchaseBill[]
  guarantee: { permit: Id; leftMoney: Id }
  /** What the purchases so far come to. */
  purConMoney: Id
  /** Unless it is 0, the goods may come later than the sale promises them. */
  isInOrIsPay: Id
  availablePavexMoney: Id
  /** The id that the next contract gets. */
  tempPurContractMainID: Id
  saleML: { cbMoney: Id }
}>
export const purIndex = (orderID: Id) => GET<PurchaseStage>('wechat/pur/purIndex', { orderID })
export const checkIsVoice = (supplierID: Id) =>
  bare<{ msg?: Id; noVoice?: Id; noPay?: Id }>(
    GET('resource/checkIsVoice', { 'tempPurContractMain.supID': supplierID }),
  )
export const searchCustMap = (corpID: Id) =>
  bare<CompanyContact[]>(GET('data/searchCustMap', { 'custMap.corpID': corpID }))
export const selectSupplierListTop = () => bareList<SupplierFound>(POST('data/selectSupplierListTop'))
export const searchDefaultBank = (custMapID: Id) =>
  bare<{ BankAccount?: string; AccountNo?: string; supEmail?: string; supfaxNo?: string }>(
    GET('pur/searchDefaultBank', { custMapID }),
  )
export const checkSupSceneType = (corpID: Id) =>
  bare<{ msg?: Id; leftReviewMoney?: Id; reviewMoney?: Id }>(GET('pur/checkSupSceneType', { corpID }))
export const searchPermit = (custMapId: Id) =>
  bare<{ sqsTakeBack?: Id; sealConfirmation?: Id }>(POST('pur/searchPermit', { custMapId }))
export const submitPur = binding((ids: string, contracts: Values) =>
  POST<{ msg?: string }>('pur/submitPur', contracts, { time: Date.now(), ids }),
)
/** For the order that `purIndex` was last asked for. `msg` says why no stock can be chosen. */
export const stockResource = () => POST<{ needStockList: NeededLine[]; msg: string }>('wechat/pur/stockResource')

export type StockFilter = { [field in 'formerOrderID' | 'steName' | 'weight' | 'depot' | 'steSpec' | 'bagCode']?: Id }
/** Goods in stock that may serve a sales line. */
export type OfferedStock = Received<{
  id: Id
  stockID: Id
  steName: string
  steQuality: string
  steArea: string
  steSpec: string
  unitPrice: Id
  marketPrice: Id
  weight: Id
  quantity: Id
  measureName: string
  orderID: Id
  bagCode: string
  depot: string
  /** How they came into stock. */
  oldCheckType: Id
}>
export type StockOffer = Received<{
  stockList: OfferedStock[]
  stock: StockFilter
  /** `matchCount` is the weight that stock serves already. */
  needStock: { id: Id; salePrice: Id; orderWeight: Id; matchCount: Id }
  /** Who has supplied the goods. */
  oldSup: string
  availablePavexMoney: Id
}>
export const queryStock = (lineID: Id, filter: StockFilter) =>
  POST<StockOffer>('wechat/pur/queryStock', { 'needStock.id': lineID, ...formFields('stock', filter) })
export const saveKCXS = binding((sale: Values) => bare<Id>(POST('pur/saveKCXS', sale)))
