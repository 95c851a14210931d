/*
 * Decides what a contract in the hub offers: a button, a barred button with its reason, a review
 * state, or nothing. Two states drive this, one for the difference and one for the settlement, and
 * the settlement's also limits the difference. A contract whose kind has no forms gets no button
 * at all.
 */
import type { BalContract } from '@/api/bal/hub'
import { sameCode } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import type { Status } from '@/components/records/StatusTag.vue'
import { staffReviews } from '../../shared/money/applications'
import type { Offer } from '../../shared/money/ContractCard.vue'
import { paytypes } from '../../shared/money/hub'
import { inTons, inYuan } from '../../shared/money/units'

/**
 * Both kinds of transport share one pair of forms. The undefined in the type makes callers deal
 * with kinds that are not listed.
 */
const areas: { [paytype: string]: 'sale' | 'pur' | 'proc' | 'trans' | undefined } = {
  [paytypes.sale]: 'sale',
  [paytypes.purchase]: 'pur',
  [paytypes.processing]: 'proc',
  [paytypes.transport]: 'trans',
  [paytypes.shortTransport]: 'trans',
}
/** What the names of a contract's two forms begin with; nothing for a kind that has none. */
export const areaOf = ({ paytype }: BalContract) => areas[String(paytype)]

/**
 * A penalty is shown for purchase contracts only; others show 0 there, even when they carry one.
 */
export const factsOf = (contract: BalContract) => [
  { label: '出/入库数量', value: inTons(contract.signWeight) },
  { label: '出/入库金额', value: inYuan(contract.signMoney) },
  { label: '已收/付金额', value: inYuan(contract.prepayMoney) },
  { label: '其他应收/付金额', value: inYuan((contract.contype === '采购合同' && contract.penalty) || 0) },
]

type State = BalContract['balStatus']
/**
 * The codes here are 2 for nothing filed yet and -1 for refused; a difference also knows 3, which
 * lets it be applied for again.
 */
const isNew = (state: State) => sameCode(state, 2)
const isRefused = (state: State) => sameCode(state, -1)
/** Under review, or approved. */
const isFiled = (state: State) => sameCode(state, 0) || sameCode(state, 1)

/** Shown on both tabs: it bars a difference, too. */
export function settlementReview({ balStatus }: BalContract): Status | undefined {
  // The review is copied before its text gets the prefix, as staffReviews is shared and the
  // difference shows the same texts without it.
  const review = isFiled(balStatus) ? staffReviews[String(balStatus)] : undefined
  return review && { ...review, text: `结算${review.text}` }
}

export function differenceOffer(contract: BalContract): Offer | undefined {
  const { difStatus, balStatus } = contract
  // Comes before the check of the area, so a filed difference shows its state even where there is
  // no form to open.
  if (isFiled(difStatus)) return { state: staffReviews[String(difStatus)] }
  const isRepeat = isRefused(difStatus) || sameCode(difStatus, 3)
  if (!areaOf(contract) || !(isNew(difStatus) || isRepeat)) return undefined
  // A barred button tells the user why, whereas undefined leaves nothing to show. The settlement
  // has to be new or refused for the difference to be open.
  if (isFiled(balStatus)) return { button: '申请', barred: '该合同已申请结算，无法申请对账/补差' }
  if (!isNew(balStatus) && !isRefused(balStatus)) return undefined
  return { button: isRepeat ? '重新申请' : '申请' }
}

/** Only its first application goes to the linked platform's contract. */
export const settlesLinked = ({ balStatus, isCorvuOrder }: BalContract) => isNew(balStatus) && exceeds(isCorvuOrder, 0)

export function settlementOffer(contract: BalContract): Offer | undefined {
  const { balStatus, isCorvuOrder } = contract
  if (!areaOf(contract)) return undefined
  if (isFiled(balStatus)) return { button: '申请', barred: '该合同已申请结算' }
  if (isRefused(balStatus)) return { button: '重新申请' }
  // For a contract not yet applied for, isCorvuOrder must be zero or above; a negative value gives
  // no offer. A refused one has been answered before this and does not depend on it.
  const isOpen = settlesLinked(contract) || (isNew(balStatus) && sameCode(isCorvuOrder, 0))
  return isOpen ? { button: '申请' } : undefined
}
