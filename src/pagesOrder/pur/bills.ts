/*
 * Turns the codes of a purchase bill into what its card shows and allows. While a bill is open,
 * its permit decides the review shown and whether it can be cancelled or, once approved, voided;
 * `custDelStatus` 2 takes both actions away. A linked bill is voided through its `purMainID`,
 * another through its own id.
 */
import type { PurchaseBill } from '@/api/order/purchase'
import { sameCode, type Id } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { isConsigned } from '@/common/trade'
import type { Status } from '@/components/records/StatusTag.vue'
import type { BillView } from '../shared/BillCard.vue'

type OrderKind = Parameters<typeof isConsigned>[0]

/**
 * A permit that is not listed gives no review, and with it neither a state nor a log for an open
 * bill.
 */
const reviews: { [permit: string]: Status | undefined } = {
  0: { tone: 'waiting', text: '审核中' },
  1: { tone: 'approved', text: '审核通过' },
  '-1': { tone: 'refused', text: '审核不通过' },
}
const cancelled: Status = { tone: 'cancelled', text: '已取消' }

export const isShown = ({ status }: PurchaseBill) => !sameCode(status, 9)
const isLinked = ({ isCorvuOrder }: PurchaseBill) => exceeds(isCorvuOrder, 0)

/**
 * The order of checks counts: a linked bill passes before the consignment is looked at. An
 * `isCorvuOrder` of null is neither linked nor 0, so it can't be voided.
 */
function isVoidable(bill: PurchaseBill, order: OrderKind) {
  if (!sameCode(bill.isCalApplyDel, 1)) return false
  if (isLinked(bill)) return true
  return sameCode(bill.isCorvuOrder, 0) && !(isConsigned(order) && bill.allBillID)
}

export function viewOf(bill: PurchaseBill, order: OrderKind): BillView {
  const isApproved = sameCode(bill.permit, 1)
  const isOpen = sameCode(bill.status, 0)
  const review = isOpen ? reviews[String(bill.permit)] : undefined
  const hasActions = isOpen && !sameCode(bill.custDelStatus, 2)
  return {
    company: bill.sup,
    billNo: isApproved ? bill.billNo : undefined,
    date: bill.bizDate,
    state: sameCode(bill.status, 1) ? cancelled : review,
    hasLog: Boolean(review),
    canCancel: hasActions && !isApproved,
    canVoid: hasActions && isApproved && isVoidable(bill, order),
  }
}

/** What the settlement form is opened with to void a bill. */
export const voidingOf = (bill: PurchaseBill, orderID: Id) =>
  isLinked(bill)
    ? { id: bill.purMainID ?? '', fromType: 2, corvuOrder: bill.corvuOrder ?? undefined }
    : { id: bill.id, orderID, fromType: 2, balType: 1 }
