import { POST } from '@/shell/request'
import type { MerchantUser, StoredAccount, WalletSession, WalletUser } from '@/store/account'

// The platform passes a signed-in user on to one of the systems, with an id that is good once.
export const searchPersonalRoleToken = () => POST<string>('api/basic/searchPersonalRoleToken')
interface MerchantEntry {
  tokenID: string
  loginUser: MerchantUser
  isYWY: number | string
  image: StoredAccount['userImage']
}
interface WalletEntry {
  tokenID: string
  loginUser: WalletUser
  sessionUser: WalletSession
  isPerfectInfo?: number | string
}
/** Merchants and wallet; a refusal has its text in place of the user. */
const loginByGuid = <Entered>(loginGuid: string) => POST<Entered>('wechat/login/loginByGuid', undefined, { loginGuid })
export const isPavex = loginByGuid<MerchantEntry>
export const enterWallet = loginByGuid<WalletEntry>
export const isDispatch = (loginGUID: string) => POST<string>('wechat/login/checkLoginToken', undefined, { loginGUID })
export const isLogistic = (loginGUID: string) => POST<string>('trans/checkLoginToken', { loginGUID })

export const frontExit = (id: 0 | 1) => POST('api/basic/frontExit', { id })
