import type { Id } from '@/common/codes'
import type { Paged } from '@/common/paged'
import { pageRecord } from '../page'

/** Which page of a list of fees, invoices or coupons is asked for. */
export const pagerRecord = (pageNum: number, totalPage: number) => ({
  ...pageRecord(pageNum, totalPage),
  resultCount: 0,
})
export type Pager = ReturnType<typeof pagerRecord>

/** What the lists of fees and invoices have in common. */
export interface FeePage<Row> {
  pager?: Paged<Row> | null
  /** The plants that the list can be searched by. */
  processorsList?: { name?: string | null; corpid?: Id | null }[] | null
}
