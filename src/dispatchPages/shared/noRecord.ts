import { answered, hasCode, type Envelope } from '@/shell/request'

/** What a detail says when the reply lacks its bill; nothing when no reply came, which can be tried again. */
export function whyNoRecord(reply: Envelope<unknown>) {
  const { message } = reply
  if (hasCode(reply, 200)) return '暂无信息'
  return answered(reply) ? message || '暂无信息' : undefined
}
