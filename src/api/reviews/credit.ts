import type { AttachmentFile } from '@/common/attachments'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { GET, POST } from '@/shell/request'

/** A credit report that a merchant has handed in. */
export type CreditReport = Received<{
  createDate: string
  /** 1 approved, -1 refused, 0 or nothing under review. */
  permit: Figure
  billFlowFiles: AttachmentFile[]
}>
/** The reports so far, with the id under which the next one is to be filed. */
export const queryEstablished = () =>
  POST<{ applyID?: number | string; pager?: { list?: CreditReport[] } }>('wechat/established/queryEstablished')
/** Its `msg` says success. */
export const saveCredit = binding((applyID: number | string) =>
  GET('wechat/established/saveCredit', { 'established.id': applyID }),
)
