import { isRefusal } from '@/composables/refusal'
import { showToast } from '@/shell/feedback'
import { answered, type Envelope } from '@/shell/request'

/** The plant's back-end mostly puts its reasons where the data would be. */
export const textInData = (reply: Envelope<unknown>) =>
  answered(reply) && typeof reply.data === 'string' ? reply.data : ''

/** Why a request was refused. Nothing for silence and for an expired session: of these the user has been told. */
export function refusalOf(reply: Envelope<unknown>, otherwise = '操作失败!') {
  if (!isRefusal(reply)) return undefined
  // Words such as "error" and "zore" are codes.
  const message = /^\w*$/.test(reply.message ?? '') ? '' : reply.message
  return textInData(reply) || message || otherwise
}

/** Why a detail isn't there, for `useLookUp`; nothing when no answer came. */
export const whyMissing = (reply: Envelope<unknown>) => refusalOf(reply) && (textInData(reply) || '没有找到该单据')

export function showRefusal(reply: Envelope<unknown>, otherwise?: string) {
  const reason = refusalOf(reply, otherwise)
  if (reason) showToast(reason)
}

/** For the endpoints that have no word for success: whatever they answer below code 300 is one. */
export const wentThrough = (reply: Envelope<unknown>) => isRefusal(reply) && !(Number(reply.code) >= 300)
