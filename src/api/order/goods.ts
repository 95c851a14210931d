import { sameCode, type Id } from '@/common/codes'
import { GET, POST, type Values } from '@/shell/request'

// Goods on their way: warehouses, transport, pick-up
export const changeOwner = (orderID: Id) => GET<Values>('wechat/warehouse/changeOwner', { orderID })
/** `rm` keeps answers on the way from being reused. */
export const storage = (contractID: Id) =>
  POST<Values>('wechat/warehouse/showLine', undefined, { 'tpContractMain.id': contractID, rm: Math.random() })
export const showLine = (entry: Values) =>
  POST('wechat/warehouse/showLine', { ...entry, rm: Math.random() }, undefined, {
    'content-type': 'application/x-www-form-urlencoded;charset=UTF-8',
  })
export const showLogLine = (entry: Values) => POST('storage/showLogLine', entry)
export const addInLine = (purMainID: Id, lines: Values) => POST('storage/addInLine', lines, { purMainID })
export const addInLineJM = (bill: { purMainID: Id; fileGuid: string }, lines: Values) =>
  POST<{ msg?: string }>('storage/addInLineJM', lines, bill)
export const shortTrans = (orderID: Id) => POST<Values>('wechat/shortTrans/shortTrans', undefined, { orderID })
export const dbOut = (orderID: Id) => POST<Values>('wechat/shortTrans/dbOut', undefined, { orderID })
export const dbInLine = () => GET<Values>('wechat/shortTrans/dbInLine')
export const showdbLine = (id: Id) => POST<Values>('wechat/shortTrans/showdbLine', undefined, { 'pickBillMain.id': id })
export const transInfo = (orderID: Id) => GET<Values>('wechat/trans/trans', { orderID })
export const checkPickSince = (orderID: Id) => GET<Values>('wechat/trans/checkPickSince', { orderID })
/** A bill of lading: kind 1 from a self pick-up, any other from a transport. */
export const createPick = (id: Id, kind?: Id) =>
  sameCode(kind, 1)
    ? GET<Values>('wechat/trans/createPickForZT', { 'steelPicksinceMain.id': id })
    : GET<Values>('wechat/trans/createPick', { 'transBillMain.id': id })
/** Kind 1 when the receipt is being signed off. */
export const signOutLine = (id: Id, kind?: Id) =>
  GET<Values>(`wechat/${sameCode(kind, 1) ? 'sign' : 'shortTrans'}/signOutLine`, { 'pickBillMain.id': id })

/** For the stages' many small questions, each of which has its typed line here. */
export const getTransSearchData = <T>(search: Values, path: string) => GET<T>(path, search)
