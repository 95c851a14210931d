import type { AttachmentFile } from '@/common/attachments'
import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { bare, GET, POST, type Values } from '@/shell/request'
import type { ReviewCounts } from '@/store/account'

/** Deletes a stored file; 1 says that it is gone. */
export const delByID = (file: { id: AttachmentFile['id']; applyID: number | string }) => GET('upload/delByID', file)

/** The latest step of an approval. */
export type BillFlowLog = Received<{
  /** 1 approved, 2 refused, 3 still running. */
  permitType: number | string
  permitTypeName: string
  remarkToOperator: string
  permitDate: string
  /** 17 is a customer's review. */
  billType: number | string
}>
/** What a customer's review has granted. */
export type ApplySale = Received<{
  creditTerm: number | string
  allowMoney: number | string
  percentage: number | string
  percentageHH: number | string
}>
export type BillLog = Received<{ billFlowLogs: unknown[]; billFlowLogNew: BillFlowLog; applySale: ApplySale }>
/** `modelID` is the kind of bill. */
export const showBillLogs = (billID: Id, modelID: Id) =>
  GET<BillLog>('public/showBillLogsForWeChat', { 'billFlowLog.billID': billID, 'billFlowLog.modelID': modelID })

/** `status` 2: a company of that name is on the platform. */
export const checkCorpExists = (name: string) =>
  bare<{ status: Id }>(POST('depot/checkCorpExists.html', { 'custMap.cust': name }))
/** A company as the business register has it. `statusCd` 200: found, 201: not registered, 115: the register refused us. */
export type CorpLookup = Received<
  { statusCd: Id } & Record<'status' | 'taxNo' | 'bankName' | 'bankCard' | 'address' | 'fixedTel', string>
>
export const searchCorpInfoByName = (corpname: string) =>
  bare<CorpLookup>(GET('depot/searchCorpInfoByName.html', { corpname }))
/** Registers the company of a warehouse; answers 1, or below 0 why not. */
export const addCorp = (company: Values) => bare<Id>(GET('depot/addCorp', company))

export const searchReviewCountLine = () => POST<ReviewCounts>('wechat/review/searchReviewCountLine')

/** What a trade order has earned, the taxes on it, and what is paid out of it. */
export type Dividend = Received<{
  orderID: number | string
  /** 1 settled, 0 not yet. */
  isGrossStart: Figure
  bizDate: string
  corp: string
  leftMoney: Figure
  /** 1: the taxes are known. 0: this order or one linked to it isn't settled. */
  isBalEnd: Figure
  sumRatel: Figure
  /** Value-added tax, surcharges, stamp duty, corporate and personal income tax. */
  addRatel: Figure
  elseRatel: Figure
  printRatel: Figure
  companyRatel: Figure
  personRatel: Figure
  /** 1: the dividend has been paid. */
  isGrossEnd: Figure
  orderType: Figure
  payGross: Figure
  /** Orders that are taxed together with this one. */
  linkOrderIDs: Figure
  /** 1 fixed, others tiered. */
  grossType: Figure
  gatherMoney: Figure
  payMoney: Figure
  feePayMoney: Figure
  capitalMoney: Figure
  transPayMoney: Figure
  beyondWeight: Figure
}>
export const profitIndex = (search: { 'pager.pageNum': number } | { 'grossProfit.orderID': string }) =>
  GET<{ pager?: Paged<Dividend> }>('wechat/profit/profitIndex', search)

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
export const saveCredit = (applyID: number | string) =>
  GET('wechat/established/saveCredit', { 'established.id': applyID })

/** A company that buys from the merchant. */
export type Customer = Received<{
  corpID: number | string
  corpName: string
  defaultcustSortName: string
  custType: string
  applyTypeName: string
  corpTypeName: string
  conweight: Figure
  conmoney: Figure
  corpMoney: Figure
  /** The credit it has, in 10,000 yuan, and for how many days. */
  positionmoney: Figure
  creditterm: Figure
  /** With the time of day. */
  permitDate: string
  expireDate: string
}>
export const customerList = (corp: string, pageNum: number) =>
  GET<{ pager?: Paged<Customer> }>('wechat/review/customerList', { 'searchCond.corp': corp, 'pager.pageNum': pageNum })

interface CustomerOrder {
  mainID: number | string
  steName: string
  steQuality: string
  steArea: string
  steSpec: string
  purPrice: Figure
  salePrice: Figure
  weight: Figure
  createDate: string
}
export const custOrderList = (corpID: number | string, pageNum: number) =>
  GET<{ pager?: Paged<CustomerOrder> }>('wechat/review/custOrderList', {
    'searchCond.corpID': corpID,
    'searchCond.corpTypeName': '',
    'pager.pageNum': pageNum,
  })

type Fields<Names extends string> = { [name in Names]?: Figure }
type SharedFields =
  | 'regAddress'
  | 'regCapital'
  | 'custContact'
  | 'custMobile'
  | 'custTelNum'
  | 'custFaxNo'
  | 'accountNo'
  | 'bankAccount'
  | 'taxNo'
  | 'webUrl'
interface ReviewData extends Fields<
  | SharedFields
  | 'applyTypeName'
  | 'corpAddress'
  | 'industryName'
  | 'saleTypeName'
  | 'landTypeName'
  | 'landAreaName'
  | 'factoryTypeName'
  | 'factoryAreaName'
  | 'corpTypeName'
  | 'formInvestName'
  | 'mainProduct'
  | 'isWarrant'
> {
  isForeign?: Figure | boolean
}
export type ReviewFile = Received<{
  fileName: string
  fileUrl: string
}>
/** What is known of a customer from its review. */
export type CustomerReview = Received<{
  /** The result. */
  applySale2: Fields<'positionMoney' | 'creditTerm' | 'percentageHH' | 'leftMoney' | 'permitDate' | 'expireDate'>
  applySale: ReviewData
  /** The company as a member of the platform. */
  customer: Fields<SharedFields | 'custType' | 'addr'>
  /** What was seen on its site. */
  applySaleLine: Fields<
    'workInfoName' | 'newTypeName' | 'procsTockName' | 'producTionID' | 'sceneTypeName' | 'isRelated'
  >
  billFileList1: ReviewFile[]
  billFileList2: ReviewFile[]
  billFileList3: ReviewFile[]
  billFileList4: ReviewFile[]
  billFileList5: ReviewFile[]
  billFileList6: ReviewFile[]
}>
export const applySaleSearch = (corpID: number | string) =>
  GET<CustomerReview>('wechat/review/applySaleSearch', { 'searchCond.corpID': corpID })
