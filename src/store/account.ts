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
}
