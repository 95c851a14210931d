/*
 * Feeds a wallet recharge into the shared Alipay flow: the order comes from the gateway, and the
 * pay log is asked whether the money has come in.
 */
import { aliPay, orderIn, whyNoOrder, type Recharge } from '@/api/gateway'
import { checkPayLog } from '@/api/pavexApi/business'
import { sameCode, type Id } from '@/common/codes'
import { payByAlipay } from '@/composables/payment'
import { tellRefusal } from '@/composables/refusal'
import { answered } from '@/shell/request'

async function askGateway(recharge: Recharge) {
  const reply = await aliPay(recharge)
  const order = orderIn(reply)
  if (!order) tellRefusal(reply, whyNoOrder(reply))
  return order
}

/**
 * An unanswered query counts as not arrived, just like a msg other than 1.
 */
async function hasArrived(logID: Id) {
  const reply = await checkPayLog(logID)
  return answered(reply) && sameCode(reply.data?.msg, 1)
}

/** A holder's recharge by Alipay. */
export const rechargeByAlipay = (recharge: Recharge, { askAtOnce }: { askAtOnce: boolean }) =>
  payByAlipay({ order: () => askGateway(recharge), hasArrived, askAtOnce })
