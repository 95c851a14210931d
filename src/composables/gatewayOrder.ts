import type { GatewayReply } from '@/api/gateway'
import { showToast } from '@/shell/feedback'
import { hasCode } from '@/shell/request'
import type { AlipayOrder } from './payment'
import { tellRefusal } from './refusal'

/** The order in a reply of the payment gateway, or a toast of why there is none. */
export function gatewayOrder(reply: GatewayReply): AlipayOrder | undefined {
  const text = reply.tradeMsg?.body
  const logID = reply.aliPayLogID
  if (!hasCode(reply, 200)) tellRefusal(reply)
  else if (text && logID) return { text, logID }
  // Without a log id nobody could ask whether the money has arrived.
  else showToast('系统繁忙')
  return undefined
}
