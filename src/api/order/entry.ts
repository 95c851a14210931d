import type { Id } from '@/common/codes'
import { GET, POST, type Values } from '@/shell/request'

// Goods go into a warehouse: those of a purchase contract, and those that a short transport has brought.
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
export const dbInLine = () => GET<Values>('wechat/shortTrans/dbInLine')
export const showdbLine = (id: Id) => POST<Values>('wechat/shortTrans/showdbLine', undefined, { 'pickBillMain.id': id })
