import { saveApplyBackMoney, type Withdrawal } from '@/api/procApi/info'
import { tellUnconfirmed, type Outcome } from '@/composables/payment'
import { tellRefusal } from '@/composables/refusal'
import { hasCode } from '@/shell/request'
import { showToast } from '@/shell/toast'

/** Files a withdrawal. Of a refusal and of an unknown outcome the user has been told when this ends. */
export async function sendWithdrawal(withdrawal: Withdrawal): Promise<Outcome> {
  const reply = await saveApplyBackMoney(withdrawal)
  if (hasCode(reply, 0)) {
    if (reply.data?.msg === '提交成功') return 'done'
    if (reply.data) {
      showToast(reply.data.message || '操作失败!')
      return 'refused'
    }
  } else if (String(reply.code ?? '') !== '') {
    tellRefusal(reply, reply.message || '网络错误')
    return 'refused'
  }
  await tellUnconfirmed()
  return 'unknown'
}
