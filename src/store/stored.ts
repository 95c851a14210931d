import type { StoredAccount } from './account'
import type { StoredOrder } from './order'
import type { FreeBundle } from './plant'
import type { UserType } from './url'

/** Every key of the phone's store, with what stands under it. An area with several keys has a file beside this one. */
export interface Stored extends StoredAccount, StoredOrder {
  /** The current back-end, kept over restarts. */
  url: { userType: UserType | ''; isFormal: number }
  /** Production or not. */
  ENV: boolean

  /** A car that may leave the depot once there is a photo of its cargo: its plate and its id. */
  transCarNo: string
  transCarNoID: number | string

  /** The goods of a plant's application, on their way from the picker to the form. */
  stockGoodsList: FreeBundle[]
  /** The plant company is one of those that can't withdraw money. */
  hideRecharge: true

  /** The answer to the first-start consent. */
  'phone.consent': string
}

/**
 * What each tab of the browser keeps for itself, and only while the app runs: every start begins on the entry page, in
 * no system and with no order open.
 */
export const ofTheTab: Record<keyof StoredOrder | 'stockGoodsList' | Extract<keyof Stored, `${string}Token`>, true> = {
  zoralToken: true,
  pavexToken: true,
  dispatchToken: true,
  logisToken: true,
  orderInfo: true,
  qkywmlv: true,
  saleTab: true,
  MENU_ID: true,
  isCorvu: true,
  purCorpName: true,
  purCustInfo: true,
  purCustInfoList: true,
  purUsedPavex: true,
  stockGoodsList: true,
}
