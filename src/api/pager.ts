import type { Paged } from '@/common/paged'
import { answered, hasCode, type Envelope } from '@/shell/request'

/** For lists that are read whatever their code. A success without a page is an empty list; any other has failed. */
export function pagerOf<Row>(reply: Envelope<{ pager?: Paged<Row> | null }>): Paged<Row> | undefined {
  const pager = answered(reply) ? reply.data?.pager : undefined
  return pager ?? (hasCode(reply, 200) ? {} : undefined)
}
