import { sameCode, type Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { servers } from '@/servers'
import { direct, GET, hasCode, type Reply } from '@/shell/request'
import { getProduction, useUrl } from '@/store/url'

export interface Recharge {
  /** In yuan, with four decimals at most. */
  amount: string
  rechargeType: 1 | 2
  userName: string | null | undefined
  userID: Id | null | undefined
}
type GatewayReply = Reply & Received<{ tradeMsg: { body: string }; aliPayLogID: Id }>

const address = `${servers.payServerBase}tevPay/aliPay`
const query = ({ amount, rechargeType, userName, userID }: Recharge, env: number) => ({
  amount,
  rechargeType,
  systemType: 1,
  call: 1,
  env,
  userName,
  userID,
})

/** With the wallet's token. */
export const aliPay = (recharge: Recharge) => GET(address, query(recharge, useUrl().isFormal)) as Promise<GatewayReply>
/** A merchant's token is nothing to the gateway. */
export const aliPayDirect = (recharge: Recharge) =>
  direct.GET(address, query(recharge, getProduction() ? 1 : 0)) as Promise<GatewayReply>

/** Without a log id an order is none: nobody could ask whether its money has arrived. */
export function orderIn(reply: GatewayReply) {
  const text = reply.tradeMsg?.body
  const logID = reply.aliPayLogID
  return hasCode(reply, 200) && text && logID ? { text, logID } : undefined
}
/** Why a reply holds no order. What comes with code 200 would read like a success. */
export const whyNoOrder = (reply: GatewayReply) => (!sameCode(reply.code, 200) && reply.msg) || '系统繁忙'
