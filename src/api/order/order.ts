import { sameCode } from '@/common/codes'
import type { Paged } from '@/common/paged'
import { bare, GET, POST } from '@/shell/request'
import type { Margin, Order } from '@/store/stored'

type Id = number | string
/** A record of the back-end of which the caller names the fields that it reads. */
type Fields = { [name: string]: unknown }

/** What an order offers: a stage is there when its key is, with what is still to do in it. */
export type Stages = {
  [key in 'saleIndex' | 'purIndex' | 'changeOwner' | 'shortTrans' | 'procIndex' | 'trans' | 'sign' | 'newPay']?: {
    noGather?: Id
    weight?: Id
    toWeight?: Id
    inWeight?: Id
  } | null
}

// The list
export const orderList = <Row>(search: {
  'order.operatorID'?: Id
  'order.id'?: string
  'order.corp'?: string
  'pager.pageNum'?: number
}) => GET<{ pager: Paged<Row> }>('wechat/order/orderList', search)
export const deleteOrder = (orderID: Id) => GET('order/deleteOrder', { 'orderIndex.orderID': orderID })
export const orderShow = <Status>(orderID: Id) =>
  GET<{ listStatus?: Status[]; pointOrder?: { outType?: Id } }>('wechat/order/orderShow', {
    'orderStatus.orderID': orderID,
  })
/** Whether the merchant's credit report is on file and valid. The address has the word twice. */
export const findCredit = () => bare<unknown>(POST('wechat/established/established/findCredit'))

// The order and its contracts
export const orderInfo = (orderID: Id) =>
  GET<{ order: Order; orderInfo: Stages; qkywmlv: Margin }>('wechat/order/orderInfo', { orderID })
export const saleIndex = <T = Fields>(orderID: Id) => GET<T>('wechat/sale/saleIndex', { orderID })
export const purIndex = <T = Fields>(orderID: Id) => GET<T>('wechat/pur/purIndex', { orderID })
export const checkMoney = (customer: { custName: string; custMapID: Id }) =>
  bare<{ alreadyPaidMoney?: string; allConMoney?: Id }>(POST('sale/checkPaidInMoney', undefined, customer))
export const deleteDetail = (orderLineID: Id) => POST('sale/deleteDetail', undefined, { orderLineID })
/** Answers "0" once the delivery date has passed. */
export const getNowTime = (delIDate: string) => bare<Id>(POST('sale/getNowTime', undefined, { delIDate }))
export const saleApply = (contract: Fields) => POST('sale/apply?isShowon', contract)
export const cancelSale = (bill: { vID: Id; billType: Id; orderID: Id }) => GET('cancel', bill)

// Suppliers and purchases
export const checkIsVoice = (supplierID: Id) =>
  bare<{ msg?: Id; noVoice?: Id; noPay?: Id }>(
    GET('resource/checkIsVoice', { 'tempPurContractMain.supID': supplierID }),
  )
export const searchCustMap = <Customer = Fields>(corpID: Id) =>
  bare<Customer[]>(GET('data/searchCustMap', { 'custMap.corpID': corpID }))
export const selectSupplierListTop = () =>
  bare<{ id: Id; corpName: string; levelType?: Id }[]>(POST('data/selectSupplierListTop'))
export const searchDefaultBank = (custMapID: Id) =>
  bare<{ BankAccount?: string; AccountNo?: string; supEmail?: string; supfaxNo?: string }>(
    GET('pur/searchDefaultBank', { custMapID }),
  )
export const checkSupSceneType = (corpID: Id) =>
  bare<{ msg?: Id; leftReviewMoney?: Id; reviewMoney?: Id }>(GET('pur/checkSupSceneType', { corpID }))
export const searchPermit = (custMapId: Id) =>
  bare<{ sqsTakeBack?: Id; sealConfirmation?: Id }>(POST('pur/searchPermit', { custMapId }))
export const submitPur = (ids: string, contracts: Fields) =>
  POST<{ msg?: string }>('pur/submitPur', contracts, { time: Date.now(), ids })
export const stockResource = <T = Fields>() => POST<T>('wechat/pur/stockResource')
export const queryStock = <T = Fields>(search: Fields) => POST<T>('wechat/pur/queryStock', search)
export const saveKCXS = (sale: Fields) => bare<Id>(POST('pur/saveKCXS', sale))

// Goods on their way: warehouses, transport, pick-up
export const changeOwner = <T = Fields>(orderID: Id) => GET<T>('wechat/warehouse/changeOwner', { orderID })
/** `rm` keeps answers on the way from being reused. */
export const storage = <T = Fields>(contractID: Id) =>
  POST<T>('wechat/warehouse/showLine', undefined, { 'tpContractMain.id': contractID, rm: Math.random() })
export const addInLine = (purMainID: Id, lines: Fields) => POST('storage/addInLine', lines, { purMainID })
export const addInLineJM = (bill: { purMainID: Id; fileGuid: string }, lines: Fields) =>
  POST<{ msg?: string }>('storage/addInLineJM', lines, bill)
export const shortTrans = <T = Fields>(orderID: Id) => POST<T>('wechat/shortTrans/shortTrans', undefined, { orderID })
export const dbOut = <T = Fields>(orderID: Id) => POST<T>('wechat/shortTrans/dbOut', undefined, { orderID })
export const dbInLine = <T = Fields>() => GET<T>('wechat/shortTrans/dbInLine')
export const showdbLine = <T = Fields>(id: Id) =>
  POST<T>('wechat/shortTrans/showdbLine', undefined, { 'pickBillMain.id': id })
export const transInfo = <T = Fields>(orderID: Id) => GET<T>('wechat/trans/trans', { orderID })
export const checkPickSince = <T = Fields>(orderID: Id) => GET<T>('wechat/trans/checkPickSince', { orderID })
/** A bill of lading: kind 1 from a self pick-up, any other from a transport. */
export const createPick = <T = Fields>(id: Id, kind?: Id) =>
  sameCode(kind, 1)
    ? GET<T>('wechat/trans/createPickForZT', { 'steelPicksinceMain.id': id })
    : GET<T>('wechat/trans/createPick', { 'transBillMain.id': id })
/** Kind 1 when the receipt is being signed off. */
export const signOutLine = <T = Fields>(id: Id, kind?: Id) =>
  GET<T>(`wechat/${sameCode(kind, 1) ? 'sign' : 'shortTrans'}/signOutLine`, { 'pickBillMain.id': id })

// Sign-off and invoices
export const sign = <T = Fields>(orderID: Id) => POST<T>('wechat/sign/sign', undefined, { orderID })
export const signHistory = <T = Fields>(id: Id) =>
  POST<T>('wechat/sign/surePickLineDetail', undefined, { 'applyVoiceMain.id': id })
export const checkPickLineSteel = <T = Fields>(orderID: Id) =>
  POST<T>('wechat/sign/checkPickLineSteel', undefined, { orderID })
export const checkPickLineDetail = <T = Fields>(id: Id) => POST<T>('wechat/sign/checkPickLineDetail', undefined, { id })
export const showApplyVoiceLine = <T = Fields>(id: Id) => POST<T>('wechat/sign/showApplyVoiceLine', undefined, { id })

/** The stages' many small questions: the caller names the path. */
export const getTransSearchData = <T = Fields>(search: Fields, path: string) => GET<T>(path, search)
