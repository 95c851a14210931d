import { sameCode } from '@/common/codes'
import type { Paged } from '@/common/paged'
import { whyNone } from '@/composables/refusal'
import { answered, hasCode, type Envelope } from '@/shell/request'

/** The page of a list, whatever the reply's code, or why there is none. A success without one is an empty list. */
export const pageOrReason = <Row>(reply: Envelope<{ pager?: Paged<Row> | null }>): Paged<Row> | string | undefined =>
  (answered(reply) && reply.data?.pager) || (hasCode(reply, 200) ? {} : whyNone(reply))

/** Why an endpoint refuses that answers without an envelope: only a refusal has a code of its own. */
export function refusalIn(reply: object) {
  const { code } = reply as Envelope<unknown>
  return code == null || sameCode(code, 200) ? undefined : whyNone(reply as Envelope<unknown>)
}
