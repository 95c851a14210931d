import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'

/** A trade order, as the list and the stages know it. */
export type Order = Received<{
  id: Id
  saleOrderID: Id
  corp: string
  conType: Id
  conTypeName: string
  /** How the goods reach the customer: 1 to 3 straight from the supplier, 4 to 6 through a warehouse. */
  transType: Id
  transTypeName: string
  /** Both 2: the customer has an hour to pay once the sales contract is in. */
  submitType: Id
  zyType: Id
  createDate: string
  orderMoney: Id
  gatherMoney: Id
  payMoney: Id
  stockWeight: Id
  overDays: Id
}>
/** What an order has cost so far, and the margin that it must keep. */
export type Margin = Received<{
  cbMoney: Id
  saleConMoney: Id
  /** Required margin on the sales amount, and what the capital costs. */
  x: Id
  k: Id
  y: Id
  days: Id
  /** What the wallet has already put up for the order. */
  pavexMoney: Id
}>
/** Whom the merchant speaks to at a supplier. */
export type SupplierContact = Received<{
  custMapID: Id
  supContracter: string
  contracterMobil: string
  supTel: string
  gongFangTelNo: string
  bankAccount: string
  accountNo: string
  supEmail: string
  supfaxNo: string
  contactTel: string
}>

/** Somebody to speak to at a company, as the back-end lists them. `telNo` is the company's own number. */
export type CompanyContact = Received<{
  id: Id
  contact: string
  mobile: string
  supTel: string
  telNo: string
  contactTel: string
}>

/** What an order's screens leave for one another. */
export interface StoredOrder {
  /** The order that was opened last, its margin, the stages that it offers, and the stage that was chosen last. */
  orderInfo: Order
  qkywmlv: Margin | null
  saleTab: { id: number; name: string }[]
  MENU_ID: number
  /** The ids of the order whose hub was open: its stages keep to them. */
  isCorvu: { tevOrder?: Id | null; corvuOrder: Id }
  /** The supplier chosen for a purchase, and the share that goes through the wallet. */
  purCorpName: { supName: string; purSupId: Id; levelType?: Id | null; contactTel?: string | null }
  purCustInfo: SupplierContact
  purCustInfoList: CompanyContact[]
  purUsedPavex: { supUsedPavex: 0 | 1; supPavexPercent: Id }
}
