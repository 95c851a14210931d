import type { UserType } from './url'

/** The company that an account belongs to, with the menus that the account may use. */
export interface SignedInCompany {
  id: number
  cust: string
  corpID?: number | string
  contactTel?: string
  data?: { menuID?: string; data?: string }
}
/** What an account may enter. */
export interface Roles {
  sale_flag?: number | string
  process_flag?: number | string
  carrierFlag?: number | string
  corpID?: number | string
  contact?: string
  imagePathZORAL?: string
  imagePathProc?: string
}
/** The merchant who is signed in, as the merchants' back-end knows them. */
export interface MerchantUser {
  id: number
  userID: number
  userName: string
  loginCode: string
  mobile: string
  email?: string
  imagePath?: string
  /** 1: franchise; partners have others. */
  classify: number | string
  /** Both sides of the user's ID card. */
  cardFirstPath?: string
  cardFirstName?: string
  cardSecondPath?: string
  cardSecondName?: string
}
/** The holder of the wallet. */
export interface WalletUser {
  userID: number
  userName: string
  loginCode: string
  imagePath?: string
  classify?: number | string
}
/** The holder's sign-in, with who has recommended the wallet to them. */
export interface WalletSession {
  userName?: string
  loginCode: string
  mobile: string
  fromUserName?: string
  fromUserId?: number | string
  cardFirstPath?: string
  cardSecondPath?: string
}
/** Reviews that wait for a merchant. */
export interface ReviewCounts {
  transCount: number
  depotCount: number
  procCount: number
  supplierCount: number
  vipCount: number
}

type Id = number | string
/** A trade order, as the list and the stages know it. */
export interface Order {
  id: Id
  saleOrderID?: Id | null
  corp: string
  conType: Id
  conTypeName: string
  /** How the goods reach the customer: 1 to 3 straight from the supplier, 4 to 6 through a warehouse. */
  transType: Id
  transTypeName?: string
  /** Both 2: the customer has an hour to pay once the sales contract is in. */
  submitType?: Id
  zyType?: Id
  createDate: string
  orderMoney?: Id | null
  gatherMoney?: Id | null
  payMoney?: Id | null
  stockWeight?: Id | null
  overDays?: Id | null
}
/** What an order has cost so far, and the margin that it must keep. */
export interface Margin {
  cbMoney?: Id
  saleConMoney?: Id
  /** Required margin on the sales amount, and what the capital costs. */
  x?: Id
  k?: Id
  y?: Id
  days?: Id
  /** What the wallet has already put up for the order. */
  pavexMoney?: Id
}
/** Whom the merchant speaks to at a supplier. */
export interface SupplierContact {
  custMapID?: Id
  supContracter?: string
  contracterMobil?: string
  supTel?: string
  gongFangTelNo?: string
  bankAccount?: string
  accountNo?: string
  supEmail?: string
  supfaxNo?: string
  contactTel?: string
}

/** Every key of the phone's store, with what stands under it. Areas add theirs here. */
export interface Stored {
  /** The current back-end, kept over restarts. */
  url: { userType: UserType | ''; isFormal: number }
  /** Production or not. */
  ENV: boolean

  /** The platform's token, and its copy while the password is remembered. */
  token: string
  tokenCopy: string
  rememberPassword: boolean
  mobile: string
  /** The account with its roles, and what they open. */
  loginInfo: Roles
  isZoral: boolean
  isProc: boolean
  isProcAdmin: boolean
  isLogistic: boolean
  /** The company at the plant, and its menus that this account may use. */
  procUserInfo: SignedInCompany
  permissions: SignedInCompany['data']

  /** The tokens of the systems, there while the user is in them. */
  zoralToken: string
  pavexToken: string
  dispatchToken: string
  logisToken: string

  /** In the merchants' system. `ISYWY` 1: business staff; `isShow` 2: no new orders. */
  userInfo: MerchantUser
  userImage: { isShow?: number | string }
  ISYWY: number | string
  countLine: ReviewCounts | null
  /** In the wallet. `isPerfectInfo` 1: personal data are missing. */
  pavexUserInfo: WalletUser
  sessionUser: WalletSession
  isPerfectInfo: number | string

  /** A car that may leave the depot once there is a photo of its cargo: its plate and its id. */
  transCarNo: string
  transCarNoID: number | string

  /** The order that was opened last, its margin, the stages that it offers, and the stage that was chosen last. */
  orderInfo: Order
  qkywmlv: Margin
  saleTab: { id: number; name: string }[]
  MENU_ID: number
  /** The ids of the order whose hub was open: its stages keep to them. */
  isCorvu: { tevOrder?: Id | null; corvuOrder: Id }
  /** The supplier chosen for a purchase, and the share that goes through the wallet. */
  purCorpName: { supName: string; purSupId: Id; levelType?: Id; contactTel?: string }
  purCustInfo: SupplierContact
  purCustInfoList: object[]
  purUsedPavex: { supUsedPavex: 0 | 1; supPavexPercent: Id }

  /** The answer to the first-start consent. */
  'phone.consent': string
}
