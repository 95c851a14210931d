import type { Id } from '@/common/codes'
import { bare, bareList, GET, POST, type Values } from '@/shell/request'

export const purIndex = (orderID: Id) => GET<Values>('wechat/pur/purIndex', { orderID })
export const checkIsVoice = (supplierID: Id) =>
  bare<{ msg?: Id; noVoice?: Id; noPay?: Id }>(
    GET('resource/checkIsVoice', { 'tempPurContractMain.supID': supplierID }),
  )
export const searchCustMap = (corpID: Id) => bareList<Values>(GET('data/searchCustMap', { 'custMap.corpID': corpID }))
export const selectSupplierListTop = () =>
  bareList<{ id: Id; corpName: string; levelType?: Id }>(POST('data/selectSupplierListTop'))
export const searchDefaultBank = (custMapID: Id) =>
  bare<{ BankAccount?: string; AccountNo?: string; supEmail?: string; supfaxNo?: string }>(
    GET('pur/searchDefaultBank', { custMapID }),
  )
export const checkSupSceneType = (corpID: Id) =>
  bare<{ msg?: Id; leftReviewMoney?: Id; reviewMoney?: Id }>(GET('pur/checkSupSceneType', { corpID }))
export const searchPermit = (custMapId: Id) =>
  bare<{ sqsTakeBack?: Id; sealConfirmation?: Id }>(POST('pur/searchPermit', { custMapId }))
export const submitPur = (ids: string, contracts: Values) =>
  POST<{ msg?: string }>('pur/submitPur', contracts, { time: Date.now(), ids })
export const stockResource = () => POST<Values>('wechat/pur/stockResource')
export const queryStock = (search: Values) => POST<Values>('wechat/pur/queryStock', search)
export const saveKCXS = (sale: Values) => bare<Id>(POST('pur/saveKCXS', sale))
