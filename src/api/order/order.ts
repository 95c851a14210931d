import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, GET, POST } from '@/shell/request'
import type { Margin, Order } from '@/store/order'

/** A trade order as the list has it. */
export type OrderRow = Order &
  Received<{
    /** 1: domestic, 2: foreign trade. */
    orderType: Id
    /** 0: entered only, without a sales contract. */
    status: Id
    executeStatus: Id
    isCancel: Id
    isgrossend: Id
    isNew: Id
    grossType: Id
    outType: number | string
    signedMoney: Figure
    saleVoiceMoney: Figure
    unGatherMoney: Figure
    payDate: string
    /** How many of its papers have come back signed. */
    statusCount: Figure
  }>

export const orderList = (search: {
  'order.operatorID'?: Id
  'order.id'?: string
  'order.corp'?: string
  'pager.pageNum'?: number
}) => GET<{ pager: Paged<OrderRow> }>('wechat/order/orderList', search)
export const deleteOrder = binding((orderID: Id) => GET('order/deleteOrder', { 'orderIndex.orderID': orderID }))

/** Each is 1 once its paper has come back. */
export type PaperFlag =
  | 'isSaleBack'
  | 'isPickBack'
  | 'isApplyVoiceBack'
  | 'isSinceBack'
  | 'isSaleFax'
  | 'isSaleEmail'
  | 'isPickFaxEmail'
  | 'isPayLetter'
  | 'isLetterBack'
/** What the platform's staff have noted of an order. */
export type OrderStatus = Received<Record<PaperFlag, Id>> &
  Received<{
    id: number | string
    executeStatus: Id
    operator: string
    /** Set when the merchant has to answer for more, and when there is a dispute about quality. */
    isappend: Id
    dispute: Id
    createUser: string
    createDate: string
    remark: string
  }>
export type PointOrder = Received<{ outType: Id }>
export const orderShow = (orderID: Id) =>
  GET<{ listStatus?: OrderStatus[]; pointOrder: PointOrder }>('wechat/order/orderShow', {
    'orderStatus.orderID': orderID,
  })
/** Whether the merchant's credit report is on file and valid. The address has the word twice. */
export const findCredit = () => bare<unknown>(POST('wechat/established/established/findCredit'))

/** What an order offers: a stage is there when its key is, with what is still to do in it. */
export type Stages = Received<{
  [key in 'saleIndex' | 'purIndex' | 'changeOwner' | 'shortTrans' | 'procIndex' | 'trans' | 'sign' | 'newPay']?: {
    noGather?: Id
    weight?: Id
    toWeight?: Id
    inWeight?: Id
  }
}>
export const orderInfo = (orderID: Id) =>
  GET<{ order: Order; orderInfo: Stages; qkywmlv: Margin }>('wechat/order/orderInfo', { orderID })
