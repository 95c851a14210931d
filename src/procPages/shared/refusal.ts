import { answered, type Envelope } from '@/shell/request'
import { showToast } from '@/shell/toast'

/** The plant's back-end mostly puts its reasons where the data would be. */
export const textInData = (reply: Envelope<unknown>) =>
  answered(reply) && typeof reply.data === 'string' ? reply.data : ''

/** Why a request was refused. Nothing for silence, of which the user has been told. */
export function whyRefused(reply: Envelope<unknown>, otherwise = '操作失败!') {
  if (!answered(reply)) return undefined
  // Words such as "error" and "zore" are codes.
  const message = [reply.message, reply.msg].find((text) => text && !/^\w*$/.test(text))
  return textInData(reply) || message || otherwise
}

export function showRefusal(reply: Envelope<unknown>, otherwise?: string) {
  const reason = whyRefused(reply, otherwise)
  if (reason) showToast(reason)
}

/** For the endpoints that have no word for success: whatever they answer below code 300 is one. */
export const wentThrough = (reply: Envelope<unknown>) => answered(reply) && !(Number(reply.code) >= 300)
