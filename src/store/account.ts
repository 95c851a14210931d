import type { Received } from '@/common/received'

/** The company that an account belongs to, with the menus that the account may use. */
export type SignedInCompany = Received<{
  id: number
  cust: string
  corpID: number | string
  contactTel: string
  data: { menuID: string; data: string }
}>
/** What an account may enter. */
export type Roles = Received<{
  sale_flag: number | string
  process_flag: number | string
  carrierFlag: number | string
  corpID: number | string
  contact: string
  imagePathZORAL: string
  imagePathProc: string
}>
/** The merchant who is signed in, as the merchants' back-end knows them. */
export type MerchantUser = Received<{
  id: number
  userID: number
  userName: string
  loginCode: string
  mobile: string
  email: string
  imagePath: string
  /** 1: franchise; partners have others. */
  classify: number | string
  /** Both sides of the user's ID card. */
  cardFirstPath: string
  cardFirstName: string
  cardSecondPath: string
  cardSecondName: string
}>
/** The holder of the wallet. */
export type WalletUser = Received<{
  userID: number
  userName: string
  loginCode: string
  imagePath: string
  classify: number | string
}>
/** The holder's sign-in, with who has recommended the wallet to them. */
export type WalletSession = Received<{
  userName: string
  loginCode: string
  mobile: string
  fromUserName: string
  fromUserId: number | string
  cardFirstPath: string
  cardSecondPath: string
}>
/** Reviews that wait for a merchant. */
export type ReviewCounts = Received<{
  transCount: number
  depotCount: number
  procCount: number
  supplierCount: number
  vipCount: number
}>

/** What the phone keeps of who is signed in, and where. */
export interface StoredAccount {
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
  procUserInfo: SignedInCompany | null
  permissions: SignedInCompany['data']

  /** The tokens of the systems, there while the user is in them. */
  zoralToken: string
  pavexToken: string
  dispatchToken: string
  logisToken: string

  /** In the merchants' system. `ISYWY` 1: business staff; `isShow` 2: no new orders. */
  userInfo: MerchantUser | null
  userImage: Received<{ isShow: number | string }> | null
  ISYWY: number | string | null
  countLine: ReviewCounts | null
  /** In the wallet. `isPerfectInfo` 1: personal data are missing. */
  pavexUserInfo: WalletUser | null
  sessionUser: WalletSession | null
  isPerfectInfo: number | string
}
