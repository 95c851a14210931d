import { aliPay, type Recharge } from '@/api/gateway'
import { checkPayLog } from '@/api/pavexApi/business'
import { sameCode, type Id } from '@/common/codes'
import { gatewayOrder } from '@/composables/gatewayOrder'
import { useAlipay } from '@/composables/payment'
import { answered } from '@/shell/request'

async function hasArrived(logID: Id) {
  const reply = await checkPayLog({ 'alipayLog.id': logID, type: 1 })
  return answered(reply) && sameCode(reply.data?.msg, 1)
}

/** A holder's recharge by Alipay. */
export function useWalletAlipay() {
  const run = useAlipay()
  return (recharge: Recharge, { askAtOnce }: { askAtOnce: boolean }) =>
    run({ order: async () => gatewayOrder(await aliPay(recharge)), hasArrived, askAtOnce })
}
