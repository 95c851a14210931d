/*
 * Turns the codes of receipts, finished products and orders into the states and words that their
 * cards show. Codes may come as numbers or as texts, so they are compared with sameCode or looked
 * up by their text.
 */
import type { ListedOrder, ListedProducts, ListedReceipt } from '@/api/procApi/procMain/lists'
import { sameCode, type Id } from '@/common/codes'
import type { Status } from '@/components/records/StatusTag.vue'

const toConfirm: Status = { tone: 'waiting', text: '待确认' }
/**
 * A flag equal to 0 waits; any other reads as confirmed.
 */
const confirmation = (flag?: Id | null): Status =>
  sameCode(flag, 0) ? toConfirm : { tone: 'approved', text: '已确认' }

export const receiptState = ({ isUserConfirmOfWare }: ListedReceipt) => confirmation(isUserConfirmOfWare)
export const productsState = ({ oddmentsFlag, isSteConfirm }: ListedProducts) =>
  sameCode(oddmentsFlag, 1) ? confirmation(isSteConfirm) : undefined

const deliveryModes: { [code: string]: string | undefined } = { 1: '代运', 2: '自提' }
export const deliveryMode = ({ shiprequirement }: ListedReceipt) => deliveryModes[String(shiprequirement)]

const inReview: Status = { tone: 'waiting', text: '审核中' }
const scheduled: Status = { tone: 'running', text: '排产中' }
/**
 * String() makes 2 and '2' find the same entry. A permit that is not listed, null included, gives
 * undefined and so no state.
 */
const permitStates: { [permit: string]: Status | undefined } = {
  0: inReview,
  1: toConfirm,
  2: { tone: 'refused', text: '审核未通过' },
  3: { tone: 'cancelled', text: '客户未确认' },
  4: scheduled,
  5: { tone: 'cancelled', text: '客户取消' },
  6: { tone: 'running', text: '委外加工' },
}
/** Once the plant has arranged an order, its review no longer matters. */
export function orderState({ arrangementStatus, permit, checkFlag }: ListedOrder): Status | undefined {
  if (!sameCode(arrangementStatus, 1)) return permitStates[String(permit)]
  return sameCode(checkFlag, 1) ? { tone: 'approved', text: '加工完成' } : scheduled
}
/**
 * Compares the object itself, not its text, so orderState has to return this very constant and no
 * copy of it.
 */
export const isInReview = (order: ListedOrder) => orderState(order) === inReview
