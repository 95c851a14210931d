import { scanCodeBankAccRegAliPay, searchTraeNo } from '@/api/procApi/invoice/alipay'
import type { AlipayRun } from '@/composables/payment'
import { tellRefusal } from '@/composables/refusal'
import { hasCode } from '@/shell/request'

/** For `payByAlipay`: with ids it pays those fees; without, it recharges the account. */
export const alipayRun = (amount: number | string, idsStr?: string): AlipayRun => ({
  async order() {
    const reply = await scanCodeBankAccRegAliPay(amount, idsStr)
    // Without its number a payment could be neither confirmed nor cancelled.
    if (reply.requestPayment && reply.traceNo) return { text: reply.requestPayment, logID: reply.traceNo }
    tellRefusal(reply, '操作失败!')
    return undefined
  },
  hasArrived: async (traceNo) => hasCode(await searchTraeNo(traceNo), 200),
  askAtOnce: true,
})
