import { sameCode } from '@/common/codes'
import { showToast } from '@/shell/feedback'
import { answered, reasonIn, type Envelope } from '@/shell/request'
import { isExpired } from '@/store/session'

/** Of silence and of an expired session the request layer has told the user already. */
export const isRefusal = (reply: Envelope<unknown>) => answered(reply) && !isExpired(reply)

/**
 * Why a reply doesn't hold what was asked for, for `useLookUp`; nothing when no answer came. What comes with code 200 would
 * read like a success.
 */
export function whyNone(reply: Envelope<unknown>) {
  if (!isRefusal(reply)) return undefined
  return (!sameCode(reply.code, 200) && reasonIn(reply)) || '系统繁忙'
}
/** The record that a screen is drawn from, whatever the reply's code, or why there is none. */
export const recordOrReason = <Data>(reply: Envelope<Data>) =>
  (answered(reply) && typeof reply.data === 'object' && reply.data) || whyNone(reply)

/** For a reply that is no success: says why, unless that has been said. */
export function tellRefusal(reply: Envelope<unknown>, reason = reasonIn(reply)) {
  if (isRefusal(reply)) showToast(reason)
}
