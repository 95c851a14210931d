import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, GET, type Envelope, type Values } from '@/shell/request'
import { getTransSearchData, type PickBillMain, type PicksinceMain, type StageOrder, type Stock } from './goods'

// The customer fetches goods, or takes over their title.

export type PickUpStage = Received<{
  order: StageOrder
  custMap: { cust: string; corpID: Id; contact: string; contactTel: string; isRealName: Id }
  stocks: Stock[]
  picksinceMains: PicksinceMain[]
  pickBillMains: PickBillMain[]
  /** Above 0: the merchant is reminded of the originals. */
  isKTD: Figure
  /** 0 or less: the customer owes too much to get goods before the originals are back. */
  isSaleBack: Figure
  /** The order is run on the linked platform, and only shown here. */
  IsNewCVOrder: boolean | Id
}>
export const checkPickSince = (orderID: Id) => GET<PickUpStage>('wechat/trans/checkPickSince', { orderID })

/** 1: filed, -4: more than was entered. */
export const insertPickSince = binding((form: Values) =>
  bare<Id>(getTransSearchData(form, 'sign/insertPickSinceMainLinesteel')),
)
/** 1: deleted. */
export const delPicksince = binding((id: Id) =>
  bare<Id>(getTransSearchData({ 'picksinceMain.id': id }, 'sign/delPicksince')),
)
/** Hands an application with its letter to the platform's staff. */
export const addAdminIndex = binding((id: Id) =>
  bare<Id | Envelope<never>>(getTransSearchData({ 'adminIndex.allBillID': id }, 'sign/addAdminIndex')),
)
