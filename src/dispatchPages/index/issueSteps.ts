/*
 * Ties the type of a requisition to the state, question and request with which the clerk settles
 * it; a bill that matches neither 0 nor 2 has no step.
 */
import { updateAcceMainType, updateAccessoriesOutMainAndStock, type IssueBill } from '@/api/dispatchApi/accessoriesOut'
import { sameCode } from '@/common/codes'

const steps = [
  {
    type: 0,
    state: '待领料',
    button: '确认领料',
    question: '确认领料吗？',
    isReturn: false,
    send: updateAcceMainType,
  },
  {
    type: 2,
    state: '待退回',
    button: '确认退回',
    question: '你确定此商品出库吗？',
    isReturn: true,
    send: updateAccessoriesOutMainAndStock,
  },
]

/** What the clerk has to confirm on a requisition, if anything. */
export const stepOf = (bill: IssueBill) => steps.find(({ type }) => sameCode(bill.type, type))
