import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { hold, paying } from '@/shell/onceAtATime'
import { POST } from '@/shell/request'
import type { FeePage } from './pager'

export type Fee = Received<{
  id: Id
  owner: string
  mainBillNo: string
  finalBizDate: string
  bizDate: string
  feeSum: Figure
  feeTypeName: string
  /** 1: another company has been asked to pay it. */
  agencyFlag: Id
  /** The company of the invoice's title, which has to pay. */
  invoiceFeeCorp: string
  invoiceFeeCorpID: Id
  isInVoiced: Id
  /** 1: that company is registered on the platform. */
  isreg: Id
  payType: Id
  mainID: Id
  procLineIdStr: string
}>
/** What the company can pay with. */
export type Means = Received<{
  corpMoney: Figure
  /** From the sale of remnants. */
  corpLeftMoney: Figure
  /** In coupons. */
  leftMoney: Figure
  couponList: object[]
  /** Good for one payment. */
  tokenID: string
}>
export const paymentForBalOfCustomer = (search: object) =>
  POST<FeePage<Fee> & Means>('api/gather/paymentForBalOfCustomer', search)
export const findGatherListForBalMent = (search: object) =>
  POST<FeePage<Fee>>('api/gather/findGatherListForBalMent', search)

export type FeeGoods = Received<{
  steName: string
  steArea: string
  steQuality: string
  procTypeName: string
  packName: string
  steSort: string
  bagCode: string
  steSpec: string
  weight: Figure
}>
export const paymentShowDetail = (fee: object) => POST<FeeGoods[]>('api/gather/paymentShowDetail', fee)

const fees = '付款'
/** For a payment of several steps. What it gives ends the hold. */
export const holdFees = (ids: string) => hold(fees, ids.split(','))
/** From balances and coupons. `status` is 1 when it is paid. */
export const saveProcgetMoneyJiaGongByCustomer = paying(
  fees,
  (payment: { idsStr: string }) =>
    POST<{ status: Id; msg: string }>('api/gather/saveProcgetMoneyJiaGongByCustomer', payment),
  ({ idsStr }) => idsStr,
)

/** The companies that have paid for this one before. */
export const searchFeeProcAgency = (feeCorpID: Id) =>
  POST<{ agencyCorp: string; agencyCorpID: Id }[]>('api/gather/searchFeeProcAgency', undefined, { feeCorpID })
export type Agent = Received<{ id: Id; corpName: string }>
export const selectCorpForAgency = (memoCode: string) =>
  POST<Agent[]>('api/gather/selectCorpForAgency', undefined, { memoCode, isRealName: 1 })
export const agencyConfim = paying(
  fees,
  (request: { feeCorpID: Id; feeCorp: string; agencyFlag: '1'; id: string }) =>
    POST<{ code: Id; msg: string }>('api/gather/agencyConfim', request),
  ({ id }) => id,
)
export const cancelFeeAgency = binding((idstr: string) => POST('api/gather/cancelFeeAgency', undefined, { idstr }))
