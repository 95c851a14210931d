import { scanCodeBankAccRegAliPay, searchTraeNo } from '@/api/procApi/invoice/alipay'
import type { AlipayRun } from '@/composables/payment'
import { hasCode } from '@/shell/request'
import { showRefusal } from './refusal'

/** For `payByAlipay`: with ids it pays those fees; without, it recharges the account, if that is still `isWanted` then. */
export const alipayRun = (amount: number | string, idsStr?: string, isWanted = () => true): AlipayRun => ({
  async order() {
    const reply = await scanCodeBankAccRegAliPay(amount, idsStr)
    if (!isWanted()) return undefined
    // Without its number a payment could be neither confirmed nor cancelled.
    if (reply.requestPayment && reply.traceNo) return { text: reply.requestPayment, logID: reply.traceNo }
    showRefusal(reply)
    return undefined
  },
  hasArrived: async (traceNo) => hasCode(await searchTraeNo(traceNo), 200),
  askAtOnce: true,
})
