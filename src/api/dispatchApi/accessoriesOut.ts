import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'

/** A requisition of auxiliary materials. */
export type IssueBill = Received<{
  id: Id
  billNo: string
  bizDate: string
  /** What it waits for. */
  type: Id
  accessoriesOutLineList: {
    itemName: string
    pnorm: string
    quantity: Figure
    returnQuantity: Figure
    unitName: string
  }[]
}>

export const receiverConfirmWe = (pageNum: number) =>
  POST<{ pager: Paged<IssueBill> }>('wechat/accessoriesOut/receiverConfirmWe', {
    'pager.pageNum': pageNum,
    'pager.pageSize': 15,
  })
/** The material has been collected. */
export const updateAcceMainType = binding((id: Id) =>
  POST('wechat/accessoriesOut/updateAcceMainType', undefined, { id }),
)
/** What was left over has come back into stock. */
export const updateAccessoriesOutMainAndStock = binding((id: Id) =>
  POST('wechat/accessoriesOut/updateAccessoriesOutMainAndStock', undefined, { id }),
)
