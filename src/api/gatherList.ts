import type { Id } from '@/common/codes'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { filing } from '@/shell/onceAtATime'
import { GET } from '@/shell/request'

type Amount = number | string

/** An order whose customer's money is still to be written off against it. */
export type Receipt = Received<{
  orderID: Id
  corp: string
  createDate: string
  isBehalf: Id
  isPromise: Id
  isPass: Id
  overDays: Amount
  /** The balance of the customer's account. */
  corpMoney: Amount
  conMoney: Amount
  gatherMoney: Amount
  shouldGatherMoney: Amount
  /** The amount that the back-end proposes to write off. */
  leftMoney: Amount
  isPenalty: Id
  penaltyMoney: Amount
  penaltyInterest: Amount
  difcountfee: Amount
  isFinBal: Id
}>

export const gatherList = (query: Record<`saleBillMain.${'orderID' | 'corp' | 'isPass'}` | 'pager.pageNum', Id>) =>
  GET<{ pager: Paged<Receipt> }>('wechat/order/gatherList', query)

/** Both write-offs tell their outcome in `msg`. */
export const addGather = filing(
  '核销',
  (orderID: Receipt['orderID'], amount: string) =>
    GET('order/addGather', { 'saleBillMain.leftMoney': amount, 'applyPayMain.orderID': orderID }),
  (orderID) => orderID,
)
export const addGatherPenalty = filing(
  '核销',
  (orderID: Receipt['orderID'], penaltyType: string) => GET('order/addGatherPenalty', { orderID, penaltyType }),
  (orderID) => orderID,
)

/** What others have paid, or have promised to pay, for an order's customer. */
export const showBehalfLine = (orderID: Id) =>
  GET<{
    saleBillMain: { corp: string; billNo: string; conMoney: Amount }
    behalfLines: { recordType: Id; createDate: string; corpName: string; behalfMoney: Amount }[]
  }>('wechat/order/showBehalfLine', { 'saleBillMain.orderID': orderID })

/** What has been received for an order. */
export const gatherDetail = (orderID: number | string) =>
  GET<{ gatherList?: { receiveDate: string; realPayMoney: number | string }[] }>('wechat/order/gatherDetail', {
    orderID,
  })
