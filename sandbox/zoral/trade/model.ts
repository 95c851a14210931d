import type { Account } from '../../accounts.ts'
import type { Staff } from '../../staff.ts'
import type { StoredFile } from '../../world.ts'
import type { Customer } from './customers.ts'
import type { Guarantee } from './guarantee.ts'
import type { Applications } from './guarantees/applications.ts'
import type { Lot } from './stock.ts'
import type { Wallets } from './wallet.ts'

/** The merchants' trade: their orders, and the accounts that these draw on. */
export interface Trade {
  /** The newest first. */
  orders: Order[]
  customers: Customer[]
  stock: Lot[]
  wallets: Wallets
  guarantees: Map<Account, Guarantee>
  guaranteeApplications: Applications
  /** The accounts of the companies, by their names. */
  corpMoney: Map<string, number>
  files: StoredFile[]
  staff: Staff
  /** The time that is written on what happens. */
  now: () => string
}

/** What was agreed with the customer, by the back-end's names. */
export interface Terms {
  conType: number
  conTypeName: string
  transType: number
  priceType: number
  priceTypeName: string
  clearingFormName: string
  costs: string
  delIDate: string
  payDate: string
  percentDate: string
  detailAreas: string
  grossType: string
  /** 2: foreign trade. */
  orderType: number
  /** Both 2: on consignment. */
  submitType: number
  zyType: number
  isNew: number
  isTeamDividend: number
}

/** An order keeps no sums and no state: they follow from its bills. */
export interface Order {
  id: number
  saleOrderID: number | null
  customer: Customer
  createDate: string
  terms: Terms
  lines: Line[]
  bills: Bill[]
  /** What the staff have noted of it, the newest first. */
  followUps: FollowUp[]
  isCancelled: boolean
  /** The order of the linked platform that it was transferred to. */
  corvuOrderID?: number
  /** Invoices can't be applied for just now, but only in the days of the month that this stands for. */
  isCanInvoice?: 0 | 1 | 2
}

export const unitPrices = [
  'salePrice',
  'purPrice',
  'movePrice',
  'procPrice',
  'tranPrice',
  'commissionPrice',
  'feePrice',
] as const
export type Prices = { [price in (typeof unitPrices)[number]]: number | null }

export interface Line extends Prices {
  id: number
  /** Product, grade, mill, specification, measuring mode and depot, each with its id. */
  goods: Fields
  weight: number
  quantity: number
  /** The lot of the merchant's own stock that it was ordered from. */
  stockID?: number
}
export type Fields = { [field: string]: unknown }

/** Each is 1 on the record that notes the paper's return. */
export type Paper = 'isSaleBack' | 'isPickBack' | 'isApplyVoiceBack' | 'isSinceBack'
export type FollowUp = Fields & { id: number } & { [paper in Paper]?: 1 }

/** How much of an order's line a bill is about. */
export interface BillLine {
  lineID: number
  weight: number
  quantity: number
  price: number
  stockID?: number
  /** Where they differ from the order's line; on their way also their depot and bundle code. */
  goods?: Fields
  /** The line of an earlier bill that it draws on. */
  sourceID?: number
  details?: Fields
}
export type FiledLine = BillLine & { id: number }

export interface Bill {
  id: number
  kind: Kind
  billNo: string
  createDate: string
  by: Account
  corp: string
  corpID?: number
  weight: number
  amount: number
  lines: FiledLine[]
  /** The bill that it follows from. */
  sourceID?: number
  remark: string
  /** What the wallet has put up for it: a share of its amount, and the cover of a shortfall. */
  deposit: number
  cover: number
  /** 0: under review, 1: approved, -1: refused or withdrawn. */
  permit: 0 | 1 | -1
  /** 1: closed. */
  status: 0 | 1
  /** The oldest first. */
  log: LogStep[]
  /** What only its own kind knows, by the back-end's names. */
  details: Fields
}

export interface LogStep {
  /** 1: approved, 2: turned down, 3: running. */
  permitType: 1 | 2 | 3
  permitTypeName: string
  remarkToOperator: string
  permitDate: string
}

export type Stage = 'saleIndex' | 'purIndex' | 'changeOwner' | 'shortTrans' | 'procIndex' | 'trans' | 'sign' | 'newPay'

/** The sums of an order. */
export type Total =
  | 'soldWeight'
  | 'saleConMoney'
  | 'boughtWeight'
  | 'inWeight'
  | 'shortWeight'
  | 'procWeight'
  | 'transWeight'
  | 'signedWeight'
  | 'signedMoney'
  | 'saleVoiceMoney'
  | 'gatherMoney'
  | 'payMoney'

/** A kind of bill says all that its bills mean for their order. Nothing else needs to know of it. */
export interface Kind {
  /** Its numbers begin so. */
  prefix: string
  /** The sums to which an approved bill adds its weight or its amount. */
  adds?: { [total in Total]?: 'weight' | 'amount' }
  /** Its amount is a cost of the order from the moment that it is filed. */
  isCost?: true
  /** The lines of an approved bill are stock of the order, in place of those that they draw on. */
  stocks?: true
  /** Its lines come back as stock bit by bit. */
  returnsInParts?: true
  /** The lines of an approved bill have gone to the customer. */
  delivers?: true
  /** It is an application on the contract that is its source. Voids and refunds count as settlements. */
  role?: 'difference' | 'settlement'
  /** The stages that an approved bill opens. */
  opens?: (order: Order) => Stage[]
  /** How far an approved bill takes the order: 2 执行中, 3 已结算, 4 已分红. */
  reaches?: 2 | 3 | 4
  /** What is answered when its order is to be cancelled; -7 unless it says otherwise. */
  keepsOrder?: number
  /** What the staff say when they refuse it. */
  objection?: string
  /** For bills that don't go straight to `review`. */
  onFiling?: (trade: Trade, order: Order, bill: Bill) => void
  /** What else follows from its approval. */
  onApproval?: (trade: Trade, order: Order, bill: Bill) => void
}
