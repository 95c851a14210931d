import { showToast } from '@/shell/feedback'
import { answered, reasonIn, type Envelope } from '@/shell/request'
import { isExpired } from '@/store/session'

/** Of silence and of an expired session the request layer has told the user already. */
export const isRefusal = (reply: Envelope<unknown>) => answered(reply) && !isExpired(reply)

/** For a reply that is no success: says why, unless that has been said. */
export function tellRefusal(reply: Envelope<unknown>, reason = reasonIn(reply)) {
  if (isRefusal(reply)) showToast(reason)
}
