/*
 * Words the settlement, taxes and payout of a dividend bill. Codes are compared with `sameCode`,
 * so 1 and '1' count alike. A figure comes back with an optional markup explanation, and the
 * caller supplies what stands in for a figure that is not settled or not paid yet.
 */
import type { Dividend } from '@/api/reviews/dividends'
import { asMarkup } from '@/common/asMarkup'
import { sameCode } from '@/common/codes'
import { numberOf, type Figure } from '@/common/decimal'
import { money } from '@/common/figures'
import type { Status } from '@/components/records/StatusTag.vue'

/** A figure, or what stands in its place; a tap on it may explain it. */
export interface Explained {
  /**
   * Missing when the bill's codes or numbers give nothing to show, as in the empty object.
   */
  value?: string
  /** Markup. */
  explanation?: string
}

/**
 * A code other than 0 or 1, or none, gives no status at all.
 */
export function settlement({ isGrossStart }: Dividend): Status | undefined {
  if (sameCode(isGrossStart, 1)) return { tone: 'approved', text: '已结算' }
  return sameCode(isGrossStart, 0) ? { tone: 'waiting', text: '未结算' } : undefined
}

/** A single order number has up to six characters. */
const isLinked = ({ linkOrderIDs }: Dividend) => String(linkOrderIDs ?? '').length > 6
const isPaid = ({ isGrossEnd }: Dividend) => sameCode(isGrossEnd, 1)

/**
 * Zero counts as no amount, so that the callers can put their dashes in its place.
 */
const amount = (value: Figure) => (numberOf(value) ? `${money(value)}元` : undefined)
/**
 * The personal tax needs `||` where the others use `??`: for an unpaid bill the `&&` yields false,
 * which `??` would let through.
 */
export function taxBreakdown(bill: Dividend) {
  const indent = '\u2003\u2003'
  const lines = [
    `${indent}增值税：${amount(bill.addRatel) ?? '---'}`,
    `${indent}附加税：${amount(bill.elseRatel) ?? '---'}`,
    `${indent}印花税：${amount(bill.printRatel) ?? '---'}`,
    `企业所得税：${amount(bill.companyRatel) ?? '---'}`,
    `个人所得税：${(isPaid(bill) && amount(bill.personRatel)) || '--'}`,
  ]
  if (isLinked(bill)) lines.push('该税金由当前订单与关联订单合并计算得出,分红时只扣除一次')
  return asMarkup(lines.join('\n'))
}

/**
 * `unknown` is returned only for a balance code of 0; a code that is neither 0 nor 1 gives an
 * empty object.
 */
export function taxOf(bill: Dividend, unknown: Explained): Explained {
  if (sameCode(bill.isBalEnd, 0)) return unknown
  return sameCode(bill.isBalEnd, 1) ? { value: money(bill.sumRatel), explanation: taxBreakdown(bill) } : {}
}

/**
 * The order of the checks counts: a paid bill of type 2 returns before the linked numbers are
 * looked at, so it needs none. After the second check only paid bills of type 1 are left.
 */
export function payoutOf(bill: Dividend, unpaid: string): Explained {
  const value = money(bill.payGross)
  if (isPaid(bill) && sameCode(bill.orderType, 2)) return { value }
  if (!isPaid(bill) || !sameCode(bill.orderType, 1)) return { value: unpaid }
  if (!bill.linkOrderIDs) return {}
  return isLinked(bill) ? { value, explanation: asMarkup(`分红关联订单：${bill.linkOrderIDs}`) } : { value }
}
