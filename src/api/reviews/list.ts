import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { GET, POST } from '@/shell/request'
import type { ReviewCounts } from '@/store/account'

/** One review of one company, as the list has it. */
export type ReviewEntry = Received<{
  id: Id
  /** The id of the review's own record. */
  allBillID: Id
  subSortType: Id
  corp: string
  corpID: Id
  createDate: string
  /** 0 running; 1, -1 and -2 are final. */
  permit: Id
  /** Nothing or -1 until the evidence has come, 4 at the end. */
  nodeID: Id
  overdays: Figure
  isWarrant: Id
  /** 0: the guarantor isn't the company's real controller. */
  isHaveAbility: Id
  /** Nothing while the question of a second guarantor is open. */
  isHaveEnhancePerson: Id
}>

/** Without a page number, the first page comes. */
export const review = (kindName: string, { corp, pageNum }: { corp?: string; pageNum?: number }) =>
  GET<{ pager: Paged<ReviewEntry> }>('wechat/review/reviewLocal', {
    'adminIndex.corp': corp,
    'adminIndex.subSortTypeName': kindName,
    'pager.pageNum': pageNum,
  })

/** Counts the company's reviews of that kind that are in progress. */
export const checkIsHavePermitting = ({ corpID, subSortType }: ReviewEntry) =>
  GET<{ count: Figure }>('wechat/review/checkIsHavePermitting', { corpID, subSortType })

export const searchReviewCountLine = () => POST<ReviewCounts>('wechat/review/searchReviewCountLine')
