import { pavexCash, type CashData } from '@/api/pavexApi/business'
import { tellUnconfirmed, type Outcome } from '@/composables/payment'
import { tellRefusal } from '@/composables/refusal'
import { hasCode } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { cashRefusals, cashRequest } from './rules'

/** Files a cash-out. Of a refusal and of an unknown outcome the user has been told when this ends. */
export async function sendCashOut(amount: string, data: CashData): Promise<Outcome> {
  const reply = await pavexCash(cashRequest(amount, data))
  if (hasCode(reply, 200)) {
    if (reply.data) {
      const refusal = cashRefusals.get(String(reply.data.type))
      if (!refusal) return 'done'
      showToast(refusal)
      return 'refused'
    }
  } else if (String(reply.code ?? '') !== '') {
    tellRefusal(reply)
    return 'refused'
  }
  await tellUnconfirmed()
  return 'unknown'
}
