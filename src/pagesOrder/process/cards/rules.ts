/*
 * Derives from a processing order's codes what its card shows and offers. progressOf first asks
 * for the kind of depot, because each kind keeps its progress in a different field, and actionOf
 * tries its conditions in a fixed order. Codes are compared through sameCode, as they arrive as
 * numbers or text.
 */
import type { ProcBillMain } from '@/api/process'
import { sameCode, type Id } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import type { Status } from '@/components/records/StatusTag.vue'
import { isApproved } from '../../shared/goods'

export const isAtJoinedDepot = ({ isProcJoinDepot }: ProcBillMain) => sameCode(isProcJoinDepot, 1)
export const isAtOrdinaryDepot = ({ isProcJoinDepot }: ProcBillMain) => sameCode(isProcJoinDepot, 0)
const isSubmitted = ({ isCheckCon }: ProcBillMain) => sameCode(isCheckCon, 1)
const isReturnedByDepot = ({ emPermit }: ProcBillMain) => sameCode(emPermit, 2)
const isConfirmedByDepot = ({ emPermit }: ProcBillMain) => sameCode(emPermit, 4)
export const isApprovedAndOpen = (bill: ProcBillMain) => isApproved(bill) && sameCode(bill.status, 0)

function workState(finished?: Id | null): Status | undefined {
  // An empty code has to leave before the comparison, or it would fall through to finished.
  if ((finished ?? '') === '') return undefined
  return sameCode(finished, 0) ? { tone: 'running', text: '加工中' } : { tone: 'approved', text: '加工完成' }
}

export function progressOf(bill: ProcBillMain): Status | undefined {
  if (isAtOrdinaryDepot(bill)) return workState(bill.isTJYS)
  if (!isAtJoinedDepot(bill)) return undefined
  // Covers 0 and 1. Of the higher codes 2 and 4 have a meaning here, and 3 shows nothing.
  if (!exceeds(bill.emPermit, 1)) return { tone: 'waiting', text: '待确认' }
  if (isReturnedByDepot(bill)) return { tone: 'refused', text: '被退回' }
  return isConfirmedByDepot(bill) ? workState(bill.emCheckFlag) : undefined
}

/** The one thing that an order's state allows, besides looking at it. */
export function actionOf(bill: ProcBillMain) {
  // Comes first, so a submitted order that was also returned offers the print.
  if (isSubmitted(bill)) return 'print'
  if (isReturnedByDepot(bill)) return 'cancel'
  return isApprovedAndOpen(bill) ? 'void' : undefined
}
