import { findVoiceInfoTokenId } from '@/api/procApi/output'
import { showToast } from '@/shell/feedback'
import { answered } from '@/shell/request'
import { isExpired } from '@/store/session'

/** A fresh id for a vehicle that isn't stored yet. When there is none, the user has been told. */
export async function formToken() {
  const reply = await findVoiceInfoTokenId()
  if (!answered(reply) || isExpired(reply)) return undefined
  if (!reply.data) showToast('操作失败!')
  return reply.data || undefined
}
