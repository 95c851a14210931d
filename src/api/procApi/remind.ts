import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { POST } from '@/shell/request'

/** A pick-up, transfer or processing order that is still on its way. */
export type ToDo = Received<{
  id: Id
  billType: Id
  billNo: string
  depot: string
  bizDate: string
  permit: Id
  /** Seconds that its review may still take. */
  leaveTime: Figure
  isUserConfirm: Id
  /** 1 once an order's products are finished. */
  checkFlag: Id
  createBillType: Id
  procTime: string
}>
export const selectProcOrderIndexForPage = (search: { page: object }) =>
  POST<Paged<ToDo>>('api/procMain/selectProcOrderIndexForPage', search)
