import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, GET, POST } from '@/shell/request'

/** An application for a payment, a difference, a settlement, a void or a refund. */
export type Application = Received<{
  id: Id
  /** Its kind, and what that is called. */
  subSortType: Id
  subSortTypeName: string
  billType: Id
  corp: string
  allBillNo: string
  createDate: string
  /** 0 under review, 1 approved, -1 refused. */
  permit: Id
  /** How many bank receipts it has. */
  countFile: Figure
  isPayEnd: Id
  applyMoney: Figure
  prePayMoney: Figure
  signMoney: Figure
}>

export const showBillFile = (id: Id) =>
  POST<{ billFlowFiles: { fileName: string; fileUrl: string }[] }>('wechat/bal/showBillFile', {
    'billFlowFile.applyID': id,
  })

/** Answers 1 when it is withdrawn, -2 when its review has begun. */
export const cancelPayMain = binding(({ id, subSortType }: Application) =>
  bare<Id>(GET('public/cancelPayMain', { vID: id, subSortType })),
)
