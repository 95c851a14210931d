import { findVoiceInfoTokenId } from '@/api/procApi/output'
import { answered } from '@/shell/request'
import { showRefusal } from '../refusal'

/** A fresh id for a vehicle that isn't stored yet. When there is none, the user has been told. */
export async function formToken() {
  const reply = await findVoiceInfoTokenId()
  if (!answered(reply)) return undefined
  // A refusal has its reason where the token would be.
  const isRefused = Number(reply.code) >= 400
  if (reply.data && !isRefused) return reply.data
  showRefusal({ ...reply, message: '' })
  return undefined
}
