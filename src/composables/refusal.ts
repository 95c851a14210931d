import { sameCode } from '@/common/codes'
import { answered, reasonIn, type Envelope } from '@/shell/request'
import { showToast } from '@/shell/toast'

/**
 * Why a reply doesn't hold what was asked for, for a look-up or a list; nothing when no answer came. `empty` is for a
 * success without it, whose own words would read like one. A word like FAIL says nothing to the user.
 */
export function whyNone(reply: Envelope<unknown>, empty = '系统繁忙') {
  if (!answered(reply)) return undefined
  // Some back-ends put their reasons where the data would be, and some say 成功 with a code of their own.
  const told = [reply.data, !sameCode(reply.code, 200) && reasonIn(reply)]
  const isReason = (text: unknown): text is string =>
    typeof text === 'string' && /\p{Script=Han}/u.test(text) && !/^[^不未没]*成功/.test(text)
  const reason = told.find(isReason)
  return reason ?? (Number(reply.code) >= 300 ? '系统繁忙' : empty)
}
/** The record that a screen is drawn from, whatever the reply's code, or why there is none. */
export const recordOrReason = <Data>(reply: Envelope<Data>) =>
  (answered(reply) && typeof reply.data === 'object' && reply.data) || whyNone(reply)

/** Where a failed load gives no reason. */
export const notLoaded = '没有加载成功，请检查网络'

/** For a reply that is no success: says why, unless that has been said. */
export function tellRefusal(reply: Envelope<unknown>, reason = reasonIn(reply)) {
  if (answered(reply)) showToast(reason)
}
