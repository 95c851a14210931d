import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Choice } from '@/components/fields/ChoiceChips.vue'
import type { Fact } from '@/components/records/FactList.vue'
import type { Values } from '@/shell/request'
import { inTons, inYuan } from '../../shared/money/units'
import type { Purpose } from './rules'

/** What a settlement form is opened with. */
export interface Opening {
  id: Id
  orderID?: Id
  fromType?: Id
  /** Set where a bill's "作废" has opened the form: it leads back to that stage, not to the hub. */
  balType?: Id
  /** The linked order that the contract belongs to. */
  corvuOrder?: Id
}

export interface Reason {
  purpose: Purpose
  /** What the back-end calls an application for this reason. */
  billType: number
  billTypeName: string
  isOffered: boolean
  /** Told when it is chosen. */
  notice?: string
}

/** What the user has chosen and typed. */
export interface Draft extends Reason {
  isMoneyType: Choice['value']
  remark: string
}

/** What has come of an application. `isFinal`: this form sends no other. */
export type Outcome =
  | { toast: string; icon?: 'success'; time: number; leaveAfter: number }
  | { refusal: string; isFinal?: boolean }
  | 'unknown'

/** All that the form needs to know of one loaded contract. */
export interface Settlement {
  title: string
  head: { orderID?: Id | null; taggedAs?: Id | null; isToCorvu?: boolean }
  facts: (reason: Reason) => Fact[]
  balance: { receivable: Figure; payable: Figure }
  reasons: Reason[]
  opensOnVoid?: boolean
  /** How a void's difference can be handled; both ways where none are given. */
  handlings?: Choice[]
  needsNote?: boolean
  /** The record under which a memo is stored, where the form takes one. */
  memoID?: Id
  /** The first thing that speaks against the application. */
  refusal: (draft: Draft) => string | undefined
  /** Asks the back-end and the user; true when the application is to be sent. */
  admit: (draft: Draft) => Promise<boolean>
  application: (draft: Draft) => Values
  send: (application: Values) => Promise<Outcome>
  /** The page that follows, and its order. */
  next: { orderID?: Id | null; open: (orderID: Id) => unknown }
}

export const settleNow = { value: 0, text: '结算' }
export const bookTogether = { value: 1, text: '合并记账' }

export const voidNotice = '后续客户需在我的Tevrin对应订单中确认作废合同'

export const textFact = (label: string, value: Fact['value']): Fact => ({ label, value, wide: true })
export const moneyFact = (label: string, value: Figure): Fact => ({ label, value: inYuan(value) })
export const weightFact = (label: string, value: Figure): Fact => ({ label, value: inTons(value) })
