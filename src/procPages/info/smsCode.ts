import type { SmsOutcome } from '@/api/procApi/info'
import { recordOf } from '@/api/procApi/page'
import { hasCode, type Reply } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { showRefusal } from '../shared/refusal'

/** Tells the user and `CodeButton` whether a code is on its way. `pause` is how long until the next, in words. */
export function tellIfCodeSent(reply: Reply<SmsOutcome>, pause: string) {
  const outcome = recordOf(reply)
  const isSent = hasCode(reply, 200) && outcome?.type === 'success'
  if (isSent) showToast(`已向该手机号码发送短信验证码, 如果没收到验证码请${pause}后再试`)
  else if (outcome?.msg) showToast(outcome.msg)
  else showRefusal(reply)
  return isSent
}
