import { answered, hasCode, type Reply } from '@/shell/request'
import { isExpired } from '@/store/session'

/** Why a look-up gave nothing; undefined where the user has been told already. */
export function refusalOf(reply: Reply) {
  if (!answered(reply) || isExpired(reply)) return undefined
  return hasCode(reply, 200) ? '暂无信息' : reply.message || reply.msg || '系统繁忙'
}
