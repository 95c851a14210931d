/*
 * Asks the back-end about the companies that buy from a merchant, and types what comes back.
 * `customerList` finds them by a search text, a page at a time; `custOrderList` and
 * `applySaleSearch` then take one company's `corpID`, a field of each entry found, for its orders
 * and its review. Nothing is kept between calls, so the caller counts the pages. The types only
 * describe the replies: nothing here checks them at run time.
 */
import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { GET } from '@/shell/request'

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

/**
 * Each name becomes optional: `Fields<'taxNo'>` is `{ taxNo?: Figure }`, so readers have to allow
 * for undefined.
 */
type Fields<Names extends string> = { [name in Names]?: Figure }
/**
 * Names that the review's data and the member record have in common. One added here appears in
 * both `applySale` and `customer`.
 */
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
  /**
   * Stands apart from the list because `Fields` types each name as Figure alone, and this one may
   * be a boolean too.
   */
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
