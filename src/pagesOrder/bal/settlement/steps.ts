import { checkRealNameApplyStatus, isExist } from '@/api/bal/settlement'
import { sameCode, type Id } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { tellRefusal } from '@/composables/refusal'
import { confirm, inform } from '@/shell/dialogs'
import { returnTo } from '@/shell/pages'
import { answered, hasCode, type Envelope } from '@/shell/request'
import type { Outcome } from './settlement'

/** Says why the submission ends here. */
export async function stop(why: string) {
  await inform(why)
  return false
}

/** Whether the contract has no application of this kind yet; `otherwise` is said if it has. */
export async function isFirst(id: Id, billType: number, otherwise: string) {
  const count: unknown = await isExist(id, billType)
  if (sameCode(count, 0)) return true
  return stop(exceeds(String(count), 0) ? otherwise : '参数错误,请联系Tevrin客服!')
}

const isError = (reply: Envelope<unknown>) => !answered(reply) || (reply.code != null && !hasCode(reply, 200))

/** Nothing when the check has failed: that tells nothing about the company. */
export async function realNameOf<Status>(...contract: Parameters<typeof checkRealNameApplyStatus>) {
  const reply = await checkRealNameApplyStatus(...contract)
  if (!isError(reply)) return typeof reply === 'object' ? (reply as Status) : undefined
  tellRefusal(reply)
  return undefined
}

export const confirmVoidingPayments = () => confirm('此操作将会作废所有审核中的付款，是否提交？')

/** For a reply that lacks its verdict. Only an error that names itself shows that nothing was filed. */
export function withoutVerdict(reply: Envelope<unknown>): Outcome {
  return isError(reply) && reply.msg ? { refusal: reply.msg } : 'unknown'
}

export const toHub = (orderID: Id) => returnTo('/pagesOrder/bal/bal', { orderID, tab: 1 })
