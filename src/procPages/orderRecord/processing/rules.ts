import type { ProcLine, ProcMain } from '@/api/procApi/procMain/processing'
import { sameCode, type Id } from '@/common/codes'
import { money } from '@/common/figures'

const inReview = 0
const awaitsConsent = 1
const agreed = 4
/** The tab "已加工" of the processing list. */
const finishedTab = 3

type Consent = Pick<ProcMain, 'permit' | 'createBillType'>
const isOpen = ({ checkFlag }: ProcMain) => sameCode(checkFlag, 0)

export function titleOf(order: ProcMain) {
  if (sameCode(order.permit, inReview) || sameCode(order.permit, awaitsConsent)) return '待确认'
  if (!sameCode(order.permit, agreed)) return ''
  if (isOpen(order)) return '加工中'
  return sameCode(order.checkFlag, 1) ? '已加工' : ''
}

/** The review sets the price. */
export function priceOf({ permit, procPrice }: ProcMain) {
  if (sameCode(permit, inReview)) return money(0)
  return [1, 2, 3, 4, 5, 6].some((known) => sameCode(permit, known)) ? money(procPrice) : undefined
}

const isAwaiting = ({ permit }: Consent) => sameCode(permit, awaitsConsent)
const needsConsent = ({ createBillType }: Consent) => sameCode(createBillType, 1)
export const canAgree = (order: Consent) => isAwaiting(order) && needsConsent(order)

/** What the foot offers, which depends on the list's tab that the order was opened from. */
export function offersOf(order: ProcMain, lines: ProcLine[], tab: Id) {
  const hasBar = !sameCode(tab, finishedTab) || !(isOpen(order) || isAwaiting(order) || needsConsent(order))
  return {
    hasBar,
    canCancel: hasBar && lines.length > 0 && isOpen(order),
    canAgree: hasBar && canAgree(order),
  }
}

export const isProcessed = ({ isprocend }: ProcLine) => sameCode(isprocend, 1)
/** Such a line is ticked by hand only. */
export const isModified = ({ modifyFlag }: ProcLine) => sameCode(modifyFlag, 1)
export const hasBox = (line: ProcLine, tab: Id) =>
  (!sameCode(tab, finishedTab) && !isProcessed(line)) || !isModified(line)
