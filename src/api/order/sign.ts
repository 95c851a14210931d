import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { filing } from '@/shell/onceAtATime'
import { bare, POST, type Values } from '@/shell/request'
import { getTransSearchData, type GoodsLine, type PickBillMain } from './goods'

// The customer's receipt of the goods, and the invoice for them.

/** Goods that the customer has got. Prices are in yuan for each ton, with tax. */
export type SignedLine = GoodsLine &
  Received<{
    /** What was signed for, and what of it came back. */
    outWeight: Figure
    backWeight: Figure
    unitPrice: Figure
    difPrice: Figure
    /** What is open for invoicing. */
    applyWeight: Figure
    applyMoney: Figure
  }>
/** A line of an application that awaits approval; its `weight` is the invoice's. */
export type VoiceLine = GoodsLine & Received<{ salePrice: Figure; outWeight: Figure; saleMoney: Figure }>

/** An application for an invoice. The back-end keeps a sign-off on the customer's behalf as one too. */
export type ApplyVoiceMain = Received<{
  id: Id
  orderID: Id
  createDate: string
  permit: Id
  /** The invoice's number, once it is issued. */
  voiceNO: string
  /** Why it was returned. */
  remark: string
  /** Who has applied. */
  contact: string
  applyWeight: Figure
  applyMoney: Figure
}>

export const sign = (orderID: Id) =>
  POST<{ pickBillMains: PickBillMain[]; pickLines: SignedLine[]; pickMains: ApplyVoiceMain[] }>(
    'wechat/sign/sign',
    undefined,
    { orderID },
  )
/** Signs lines off on the customer's behalf: `message` is SUCC. The back-end finds the order by them. */
export const sureApplyPickSteel = binding((pickMainIDs: Id[]) =>
  getTransSearchData({ pickMainIDs, 'applyVoiceMain.orderID': '' }, 'sign/sureApplyPickSteel'),
)
export const signHistory = (id: Id) =>
  POST<{ pickLines: SignedLine[]; detailTotalWeight: Figure; detailTotalMoney: Figure }>(
    'wechat/sign/surePickLineDetail',
    undefined,
    { 'applyVoiceMain.id': id },
  )

/** To whom an invoice is made out. `bankAccount` is the bank's name. */
export type InvoiceTitle = Received<
  { id: Id } & Record<'corpName' | 'taxNo' | 'addr' | 'bankAccount' | 'accountNo' | 'tel', string>
>
export type Invoicing = Received<{
  pickBillLines: SignedLine[]
  /** 0 to 2: applications aren't taken at this time of the month. */
  order: { isCanInvoice: Id }
  sale: {
    orderID: Id
    createDate: string
    corp: string
    counterPartrepr: string
    supMobileTel: Id
    supAddress: string
    /** 1: the customer pays before the invoice. */
    inVoiceType: Id
  }
  corpVoiceInfo: InvoiceTitle
  orderConTypeName: string
  /** 0: a receipt still has to be written off. */
  isLeftMoney: Id
  /** Fees that may go on the invoice, in yuan. */
  penaltyInterest: Figure
  discountFee: Figure
  lsMoney: Figure
  orderCustMapId: Id
  loginCustMapId: Id
  sessionUser: { userName: string }
  loginUserInfo: { classify: Id }
  /** 1: the platform's quota of the month is used up. */
  isMonthgap: Id
  /** The order's applications, and those that await this user's approval. */
  pickMains: ApplyVoiceMain[]
  pager: { list: ApplyVoiceMain[] }
}>
export const checkPickLineSteel = (orderID: Id) =>
  POST<Invoicing>('wechat/sign/checkPickLineSteel', undefined, { orderID })
export const checkPickLineDetail = (id: Id) =>
  POST<{ pickLines: SignedLine[] }>('wechat/sign/checkPickLineDetail', undefined, { id })
export const showApplyVoiceLine = (id: Id) =>
  POST<{ applyVoiceLines: VoiceLine[] }>('wechat/sign/showApplyVoiceLine', undefined, { id })

/** 0: an invoice may be made out. */
export const isCanVoice = (application: Values) => bare<Id>(getTransSearchData(application, 'sign/isCanVoice'))
// These answer 1 when it is done.
export const saveApplyVoice = filing(
  '开票申请',
  (application: Values) => bare<Id>(getTransSearchData(application, 'sign/saveApplyVoice')),
  (application) => Object.entries(application).flatMap(([field, id]) => (/^pickBillLines.*id$/.test(field) ? id : [])),
)
export const applyVoicePermit = binding((id: Id, isgross: 0 | 1) =>
  bare<Id>(getTransSearchData(formFields('applyVoiceMain', { id, isgross }), 'sign/applyVoicePermit')),
)
export const applyVoiceBack = binding((id: Id, remark: string) =>
  bare<Id>(getTransSearchData(formFields('applyVoiceMain', { id, remark }), 'sign/applyVoiceBack')),
)
