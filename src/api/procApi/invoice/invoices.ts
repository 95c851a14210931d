import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { filing } from '@/shell/onceAtATime'
import { POST } from '@/shell/request'
import type { FeePage } from './pager'

/** A fee that waits for its invoice. */
export type PendingItem = Received<{
  id: Id
  owner: string
  mainBillNo: string
  bizDate: string
  feeSum: Figure
  realMoney: Figure
  couponSum: Figure
  payType: Id
  /** 1 once it is settled. */
  balFlag: Id
  gatherType: Id
  /** The company that pays. */
  feeCorp: string
  feeCorpID: Id
  procCorp: string
  weight: Figure
  feeType: Id
  feeTypeName: string
}>
export type IssuedInvoice = Received<{
  id: Id
  corp: string
  /** Empty while the invoice is being made. */
  voiceNo: string
  createDate: string
  moneySum: Figure
  voiceNameTemp: string
  billTypeName: string
}>
export const findPendingVoiceList = (search: object) =>
  POST<FeePage<PendingItem>>('api/voice/findPendingVoiceList', search)
export const findInvoicedList = (search: object) =>
  POST<FeePage<IssuedInvoice> & { moneySum: Figure }>('api/voice/findInvoicedList', search)

export const findInvoicedDetail = (mainID: Id) =>
  POST<{
    outputinVoiceMain: { moneySum: Figure; corp: string; voiceNo: string }
    pager: { list: { allBillNo: string; feeTypeName: string; businessSum: Figure; moneySum: Figure }[] }
  }>('api/voice/findInvoicedDetail', undefined, { mainID })

/** `message` is "SUCC", or "UNSUCC" with the reason in `meg`. */
export const applyInvoice = filing(
  '开票申请',
  (application: { strIndex: string }) => POST<{ message: string; meg: string }>('api/voice/applyInvoice', application),
  ({ strIndex }) => strIndex,
)
