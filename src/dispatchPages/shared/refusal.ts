import { isRefusal } from '@/composables/refusal'
import { answered, hasCode, type Envelope, type Reply } from '@/shell/request'

/** Why a look-up gave nothing; undefined where the user has been told already. */
export function refusalOf(reply: Reply) {
  if (!isRefusal(reply)) return undefined
  return hasCode(reply, 200) ? '暂无信息' : reply.message || reply.msg || '系统繁忙'
}

/** What a detail says when the reply lacks its bill; nothing when no reply came, which can be tried again. */
export function whyNoRecord(reply: Envelope<unknown>) {
  const { message } = reply
  if (hasCode(reply, 200)) return '暂无信息'
  return answered(reply) ? message || '暂无信息' : undefined
}
