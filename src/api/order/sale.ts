import type { Id } from '@/common/codes'
import { bare, GET, POST, type Values } from '@/shell/request'

export const saleIndex = (orderID: Id) => GET<Values>('wechat/sale/saleIndex', { orderID })
export const checkMoney = (customer: { custName: string; custMapID: Id }) =>
  bare<{ alreadyPaidMoney?: string; allConMoney?: Id }>(POST('sale/checkPaidInMoney', undefined, customer))
export const deleteDetail = (orderLineID: Id) => POST('sale/deleteDetail', undefined, { orderLineID })
/** Answers "0" once the delivery date has passed. */
export const getNowTime = (delIDate: string) => bare<Id>(POST('sale/getNowTime', undefined, { delIDate }))
export const saleApply = (contract: Values) => POST('sale/apply?isShowon', contract)
export const saleContractPreview = (contract: Values) => POST('sale/saleContractPreview', contract)
export const cancelSale = (bill: { vID: Id; billType: Id; orderID: Id }) => GET('cancel', bill)
