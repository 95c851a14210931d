import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { servers } from '@/servers'
import { direct, GET, type Reply } from '@/shell/request'
import { getProduction, useUrl } from '@/store/url'

export interface Recharge {
  /** In yuan, with four decimals at most. */
  amount: string
  rechargeType: 1 | 2
  userName: string | null | undefined
  userID: Id | null | undefined
}
export type GatewayReply = Reply & Received<{ tradeMsg: { body: string }; aliPayLogID: Id }>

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
