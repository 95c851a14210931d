import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, GET, POST, type Values } from '@/shell/request'
import type { Margin } from '@/store/order'

/** Goods of a sales contract. Prices are in yuan a ton. */
export type SaleLine = Received<{
  id: Id
  mainID: Id
  equalsStr: string
  steName: string
  steNameID: Id
  steSpec: string
  steSpecID: Id
  /** Several grades are joined by 或; the id is that of the last. */
  steQuality: string
  steQualityID: Id
  steArea: string
  steAreaID: Id
  measure: Id
  measureName: string
  /** As ordered, and as it goes into the contract. */
  weight: Figure
  realWeight: Figure
  realQuantity: Figure
  salePrice: Figure
  purPrice: Figure
  movePrice: Figure
  procPrice: Figure
  tranPrice: Figure
  commissionPrice: Figure
  feePrice: Figure
  depot: string
  depotID: Id
  /** 1: from the merchant's stock. */
  isKcxd: Id
}>
export type SaleOrder = Received<{
  custName: string
  custID: Id
  custMapID: Id
  custContacter: string
  custTel: string
  custFax: string
  custEmail: string
  conType: Id
  conTypeName: string
  transType: Id
  transTypeName: string
  outType: Id
  outTypeName: string
  delIDate: string
  payDate: string
  /** When the customer's deposit is due. */
  percentDate: string
  priceType: Id
  priceTypeName: string
  clearingFormName: string
  conQuantity: Figure
  conWeight: Figure
  detailAreas: string
  costs: string
  grossType: Id
  submitType: Id
  zyType: Id
  preOrderTime: string
  isPavex: Id
  pavexMoney: Figure
}>
export type SaleBill = Received<{
  id: Id
  orderID: Id
  billNo: string
  createDate: string
  /** 0: under review, 1: passed, -1: refused. */
  permit: Id
  status: Id
  /** 2: cancelled. */
  custDelStatus: Id
}>
/** What a contract has been filed with. */
interface AgreedTerms {
  /** 1: by a template that was negotiated with the customer. */
  consult: Id
  expectedLossRate: Figure
  payMentDate: string
  paymentCollectionTypeName: string
  /** 0: the customer waives objections to the quality. */
  qualityType: Id
  inVoiceType: Id
  inVoiceDate: string
}
/** All that an order's sales contract is made from. */
export type Sale = Received<{
  order: SaleOrder
  orderDetails: SaleLine[]
  /** The contract that is being prepared, and those that have been filed. */
  tempSaleBillMain: { permit: Id; status: Id; saleRemark: string; preGrossRate: Figure } & AgreedTerms
  tempSaleBillMains: SaleBill[]
  /** The customer's review: the wallet's share in percent for franchise and partner merchants, and the credit left. */
  applySale: {
    percentage: Figure
    percentageHH: Figure
    leftMoney: Figure
    creditTerm: Figure
    permitType: Id
    remark: string
  }
  applyRealName: { dbDateStart: string }
  loginUser: { classify: Id; userName: string }
  /** The least share of the wallet in the quick channel, as a fraction. */
  guarantee: { floatRate: Figure }
  qkywmlv: Margin
  availablePavexMoney: Figure
  corpLastYearAvgMonthRate: Figure
  xuFangTelNo: string
  isRealNameBack: Id
  /** What is left of the merchant's guarantee for this customer. */
  leftMoney: Figure
  /** 0: the customer has no VIP review. */
  isApplyVIP: Id
  /** 1: an approved bill may be voided. */
  isCalApplyDel: Id
  isDJXK: Id
  fileID: Id
  uploadUrl: string
}>

export const saleIndex = (orderID: Id) => GET<Sale>('wechat/sale/saleIndex', { orderID })
/** A customer's paid-in capital, such as 150万, and its contracts of the last twelve months. */
export type Capital = Received<{ alreadyPaidMoney: string; allConMoney: Figure }>
export const checkMoney = (customer: Pick<SaleOrder, 'custName' | 'custMapID'>) =>
  bare<Capital | ''>(POST('sale/checkPaidInMoney', undefined, customer))
export const deleteDetail = binding((orderLineID: Id) => POST('sale/deleteDetail', undefined, { orderLineID }))
/** Answers "0" once the delivery date has passed. */
export const getNowTime = (delIDate: SaleOrder['delIDate']) =>
  bare<Id>(POST('sale/getNowTime', undefined, { delIDate }))
export const saleApply = binding((contract: Values) => POST('sale/apply?isShowon', contract))
export const saleContractPreview = (contract: Values) => POST('sale/saleContractPreview', contract)
export const cancelSale = binding((bill: { vID: Id; billType: Id; orderID: Id }) => GET('cancel', bill))
