import { answered, hasCode, type Envelope } from '@/shell/request'

/** Why a look-up gave nothing; undefined where the user has been told already. */
export function reasonIn(reply: Envelope<unknown>) {
  if (!answered(reply)) return undefined
  return hasCode(reply, 200) ? '暂无信息' : reply.message || reply.msg || '系统繁忙'
}
