/*
 * Gives the pages about a company's own data their calls to the back-end, from basics and bank
 * cards to withdrawals, invoice titles and mailing addresses. A loading call answers with records
 * whose ids go back in the calls that change or delete them. Saving and deleting pass through
 * `binding`, `lasting` or `paying`, while loading, searching and SMS calls go straight to `POST`.
 * Fields travel in `POST`'s second argument or, with that left undefined, in its third, so each
 * endpoint's place for them has to be kept.
 */
import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding, lasting } from '@/shell/action'
import { paying } from '@/shell/onceAtATime'
import { POST } from '@/shell/request'
import type { SignedInCompany } from '@/store/account'

export const userInfo = () => POST<SignedInCompany>('index/userInfo')
export const deleteBillFlowFile = lasting((file: { id: Id; applyID: Id }) =>
  POST('api/wareHouseOut/deleteBillFlowFile', file),
)

// The company's basics, its password and its SMS notices

export interface RegionNames {
  province: string
  city: string
  areas: string
}
/**
 * The part of `Basics` that `saveBasic` sends back, together with `id` and `cust`. A field such as
 * `taxNo` is loaded but has no place in the save.
 */
interface EditableBasics extends RegionNames {
  bankofposit: string
  accountNo: string
  custfax: string
  detailAreas: string
  contactTel: string
}
export type Basics = Received<
  EditableBasics & {
    id: Id
    cust: string
    mobile: string
    taxNo: string
    reg_Addr: string
    contact: string
    telNo: string
    fromUserName: string
  }
>
/**
 * `isRefuse` may arrive as a boolean, but `insertOrUpdateMsg` takes only 0 or 1, so a loaded value
 * has to be converted before it is sent back.
 */
export type NoticeKind = Received<{ id: Id; msgType: Id; msgTypeName: string; remark: string; isRefuse: boolean | Id }>
/** `type` is "success" once the code is on its way; otherwise `msg` says why it isn't. */
export type SmsOutcome = { type: string; msg: string }

export const basic = () => POST<{ custMap: Basics }>('api/basic/basic')
export const saveBasic = binding((basics: EditableBasics & Pick<Basics, 'id' | 'cust'>) =>
  POST<{ status: Id }>('api/basic/saveBasic', basics),
)
export const security = () => POST<{ custMap: { mobile: string } }>('api/basic/security')
/** A true `status` means refused. */
export const savePsw = binding((change: { mobile: string; validateCode: string; password: string }) =>
  POST<{ status: boolean; message: string }>('api/basic/savePsw', change),
)
export const insertScurityMSG = (mobilNo: string) =>
  POST<SmsOutcome>('api/basic/insertApplyMoneyMSG', undefined, { mobilNo })
export const customMessage = () => POST<{ msgConfigListProc: NoticeKind[] }>('api/basic/customMessage')
export const insertOrUpdateMsg = binding((choice: { isRefuse: 0 | 1; msgType: NoticeKind['msgType']; webType: 1 }) =>
  POST('api/basic/insertOrUpdateMsg', choice),
)

// Bank cards

export type BankCard = Received<{
  id: Id
  /** The holder. */
  corpName: string
  /** The bank's name. */
  bankAccount: string
  accountNo: string
  /** Province, city and district, joined by "-". */
  bankAddress: string
  isFirstCard: Id
  /** 0 the company's own, 1 private. */
  accountStyle: Id
}>
/**
 * The region is in three fields here but in one text in `BankCard`: a stored "A-B-C" has to be
 * split into province A, city B and areas C before the card can be sent again.
 */
interface CardFields extends RegionNames {
  corpName: string
  bankAccount: string
  accountNo: string
  isFirstCard: 0 | 1
}

/**
 * Keeps a value within one part of a path: 12 stays "12", while "a/b" becomes "a%2Fb" and adds no
 * further level.
 */
const segment = (value: Id) => encodeURIComponent(value)

export const queryBankCard = () => POST<{ bankCards: BankCard[] }>('api/basic/queryBankCard')
/**
 * Both values go in the path and there is no body: id 12 with flag 1 posts to
 * `api/basic/del/12/1`, so their order matters.
 */
export const delBankCard = binding((id: Id, isFirstCard: Id) =>
  POST<{ msg: string }>(`api/basic/del/${segment(id)}/${segment(isFirstCard)}`),
)
export const saveBankCard = binding((card: CardFields & { accountStyle: Id }) =>
  POST<{ msg: string }>('api/basic/saveBankCard', card),
)
export const updateDefaultBankCard = binding((card: object) => POST('api/basic/updateDefaultBankCard', card))
/**
 * Takes the card's `id` but, unlike `saveBankCard`, no `accountStyle`, so its parameters offer no
 * way to turn a private card into a company one.
 */
export const updateBankCardInfo = binding((card: CardFields & { id: Id }) =>
  POST<{ msg: string }>('api/basic/updateBankCardInfo', card),
)

// The money account

export type AccountRecord = Received<{
  idStr: string
  billType: Id
  billTypeName: string
  permit: Id
  remark: string
  createDate: string
  isBalance: boolean | Id
  isRemainBalance: boolean | Id
  isCoupon: boolean | Id
  balance: Id
  receiveMoney: Id
  remainBalance: Id
  realPayMoney: Id
  leftMoney: Id
}>
/**
 * Shared by the single lines and the totals of an `AccountDetail`, so a field added here is
 * expected in both.
 */
interface PaidParts {
  realMoney: Id
  balance: Id
  remainBalance: Id
  couponSum: Id
}
export type AccountLine = Received<
  PaidParts & { id: Id; feeTypeName: string; feeSum: Id; mainBillNo: string; feePrice: Id; weight: Id }
>
/**
 * `feeSum` is an object of totals here, whereas in each `AccountLine` it is a single figure.
 */
export type AccountDetail = Received<{ pager: { list: AccountLine[] }; feeSum: PaidParts & { balSum: Id } }>
export type Withdrawable = Received<{
  bankCards: BankCard[]
  corpMoney: { leftMoney: Id }
  corpLeftMoney: { oddmentsMoney: Id; flMoney: Id }
}>
/**
 * What a withdrawal is filed with: `cardId` picks one of the `bankCards` that `applyBackMoney`
 * loads, and `applyMoney` is sent as text.
 */
export interface Withdrawal {
  applyMoney: string
  cardId: Id
  code: string
  contactTel: string
  custmapId?: Id | null
  moneyRadio: 1
  toCashType: 1 | 2 | 3
}

export const applyBackMoney = () => POST<Withdrawable>('api/account/applyBackMoney')
export const insertApplyMoneyMSG = (mobilNo: string) =>
  POST<SmsOutcome>('api/account/insertApplyMoneyMSG', undefined, { mobilNo })
export const accountCode = (body: object) => POST('api/account/accountCode', body)
export const myAccount = (page: { pageNum: number; pageSize?: Id | null }) =>
  POST<{ corpMoney: { leftMoney: Id }; pager: { list: AccountRecord[]; pageSize: Id; totalPage: number } }>(
    'api/account/myAccount',
    page,
  )
/**
 * No key function is given, unlike in `payingForContract`, so withdrawals aren't told apart by
 * card or amount.
 */
export const saveApplyBackMoney = paying('余额提现', (withdrawal: Withdrawal) =>
  POST<{ msg: string; message: string }>('api/account/saveApplyBackMoney', withdrawal),
)
export const myAccountOfDetail = (idStr: Id) =>
  POST<AccountDetail>('api/account/myAccountOfDetail', undefined, { idStr })
/**
 * Takes the same `idStr` as `myAccountOfDetail` and answers in the same shape, but has to send it
 * under the name `id`.
 */
export const myAccountOfYLDetail = (idStr: Id) =>
  POST<AccountDetail>('api/account/myAccountOfYLDetail', undefined, { id: idStr })
export const checkApplyMoneyMSG = (body: object) => POST('api/account/checkApplyMoneyMSG', body)

// Invoice titles

export type InvoiceTitle = Received<{
  id: Id
  corpName: string
  taxNo: string
  /** The bank's name. */
  bankAccount: string
  accountNo: string
  addr: string
  tel: string
  isfirstCorp: Id
  custMapID: Id
  myCorp: string
}>
type CompanyKey = { corpName: string; taxNo: string }

/**
 * Picks out its three fields, so a caller may pass a wider object without the rest reaching the
 * request.
 */
export const findVoiceInfoList = ({ owner, corpName, balFlag }: { owner: string; corpName: string; balFlag: Id }) =>
  POST<InvoiceTitle[]>('myTEV/voiceInfo/findVoiceInfoList', undefined, { owner, corpName, balFlag })
/** `status` 1 deletes the title. */
export const updateVoiceInfo = binding((title: InvoiceTitle & { status?: 1 }) =>
  POST<{ msg: string }>('myTEV/voiceInfo/updateVoiceInfo', title),
)
/**
 * Adding a title requires a `tokenID` beside its fields, which `updateVoiceInfo` doesn't ask for.
 */
export const insertVoiceInfo = binding((title: InvoiceTitle & { tokenID: string }) =>
  POST('/myTEV/voiceInfo/insertVoiceInfo', title),
)
/** The answer is read with `readRegister`. */
export const searchCorpInfo = ({ corpName, taxNo }: CompanyKey) =>
  POST<string>('myTEV/voiceInfo/searchCorpInfo', undefined, { corpName, taxNo })
/**
 * `Result` already has the fields of an `InvoiceTitle`, whereas `searchCorpInfo` answers with text
 * that has to be read first.
 */
export const searchCorpInfoById = ({ corpName, taxNo }: CompanyKey) =>
  POST<{ Status: Id; Result: InvoiceTitle }>('myTEV/voiceInfo/searchCorpInfoById', undefined, { corpName, taxNo })

// Mailing addresses

export type MailingAddress = Received<{
  id: Id
  isFirst: Id
  recName: string
  recPhone: string
  recCorp: string
  recCorpId: Id
  /** Region and detail, joined by "*". */
  recAddr: string
}>
/**
 * Either the parts of a new address or the mark of a deletion. `isdel` exists only in the second
 * form, which carries `recAddr1` instead of the parts.
 */
type AddressChange = { detailAddr: string; selAddr: string; bankAddress: string[] } | { isdel: 1; recAddr1: string }

export const findExpresslog = (procCorpID: Id) =>
  POST<{ expressList: MailingAddress[] }>('api/voice/findExpresslog', undefined, { procCorpID })
/**
 * Saves and deletes through one endpoint. Both need the `MailingAddress` fields too, so a deletion
 * sends the record along with `isdel` 1, not just its id.
 */
export const saveExpressInfo = binding((address: MailingAddress & AddressChange) =>
  POST<{ type: string; msg: string }>('api/voice/saveExpressInfo', address),
)
