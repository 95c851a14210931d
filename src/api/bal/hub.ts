import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { POST } from '@/shell/request'
import type { Application } from './records'

export type BalContract = Received<{
  id: Id
  paytype: Id
  /** What the kind of contract is called. */
  contype: string
  billNo: string
  signWeight: Figure
  signMoney: Figure
  prepayMoney: Figure
  penalty: Figure
  difMoney: Figure
  balMoney: Figure
  /** 2 not applied for, 0 under review, 1 approved, -1 refused. A difference of 3 can be applied for again, too. */
  difStatus: Id
  balStatus: Id
  /** Above 0 for a contract of the linked platform, where it and its order have the ids that follow. */
  isCorvuOrder: Figure
  purMainID: Id
  corvuOrder: Id
}>
export type BalOrder = Received<{ zyType: Id }>

export const balList = (orderID: Id) =>
  POST<{ contractInfoList: BalContract[]; applyBalMainList: Application[]; order: BalOrder }>(
    'wechat/bal/balList',
    undefined,
    { orderID },
  )
