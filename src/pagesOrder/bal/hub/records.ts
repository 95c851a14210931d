/*
 * Sorts application records between the two tabs of the hub and words the amount and the review
 * state of a record. The tab is decided by words in the name of the sub-sort, while amount and
 * state go by the type codes. Counting and listing follow different rules, so a tab's count can
 * differ from the number of records it lists.
 */
import type { BalOrder } from '@/api/bal/hub'
import type { Application } from '@/api/bal/records'
import { sameCode, type Id } from '@/common/codes'
import { numberOf } from '@/common/decimal'
import { money } from '@/common/figures'
import { reviewsCalled, staffReviews } from '../../shared/money/applications'

/** The second tab has the settlements and voids, the first the differences. */
export const isSettlementTab = (tab?: Id) => sameCode(tab, 1)

/**
 * A missing name matches none of these three tests.
 */
const isSettlement = ({ subSortTypeName }: Application) => /结算|作废|无货退款/.test(subSortTypeName ?? '')
const isDifference = ({ subSortTypeName }: Application) => /补差|对账/.test(subSortTypeName ?? '')
const isRefund = ({ subSortTypeName }: Application) => Boolean(subSortTypeName?.includes('无货退款'))

/**
 * A name with words of both kinds, such as one holding 对账 and 结算, counts as a settlement only, so
 * no record is counted twice.
 */
export const countOn = (tab: Id, list: Application[]) =>
  list.filter((one) => (isSettlementTab(tab) ? isSettlement(one) : !isSettlement(one) && isDifference(one))).length

/** Refunds count as settlements, but neither tab lists them. */
export const isListedOn = (tab: Id, record: Application) =>
  isSettlementTab(tab) ? !isDifference(record) && !isRefund(record) : !isSettlement(record)

const salesVoid = 72

/**
 * Each type keeps its amount in another field, and types other than 22 and 11 show none. A sales
 * void shows what had been paid, marked as returned unless it is zero.
 */
export function amountOf({ billType, subSortType, prePayMoney, signMoney, applyMoney }: Application) {
  if (sameCode(billType, 22)) return `${money(applyMoney || 0)}元`
  if (!sameCode(billType, 11)) return undefined
  if (!sameCode(subSortType, salesVoid)) return `${money(signMoney || 0)}元`
  return `${money(prePayMoney || 0)}元${numberOf(prePayMoney) ? '(已退)' : ''}`
}

/** A sales void is the customer's to decide. */
function reviewsOf({ billType, subSortType }: Application, order?: BalOrder | null) {
  const isSalesVoid = sameCode(subSortType, salesVoid)
  // On orders of any other zyType, a sales void waits for the customer, and the rest go by the
  // staff's reviews.
  if (!sameCode(order?.zyType, 1))
    return isSalesVoid ? reviewsCalled('已完成', '审核不通过', '待客户确认中') : staffReviews
  if (sameCode(billType, salesVoid)) return reviewsCalled('客户已同意', '客户不同意', '待客户确认')
  return isSalesVoid ? undefined : staffReviews
}
/**
 * The permit is made a string to serve as the key; one without an entry gives undefined, so no
 * state is shown.
 */
export const stateOf = (record: Application, order?: BalOrder | null) =>
  reviewsOf(record, order)?.[String(record.permit)]
