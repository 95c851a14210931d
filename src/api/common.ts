import { filesOf, type AttachmentFile, type AttachmentSlot } from '@/common/attachments'
import type { Received } from '@/common/received'
import { bare, GET, POST } from '@/shell/request'
import type { Roles, SignedInCompany } from '@/store/account'

interface SignIn {
  mobile: string
  userPwd: string
  checkCode?: string
  rememberPassword?: 0 | 1
}

// The platform's accounts
export const login = (form: SignIn) => POST<{ token: string; custMap: SignedInCompany }>('index/checkAppLogin', form)
export const sendCheckCodeForResetPwd = (mobile: string) =>
  POST<string>('api/user/sendCheckCodeForResetPwd', undefined, { mobile })
export const searchPersonalMedalRole = () => POST<Roles>('api/basic/searchPersonalMedalRole')

// Files and what they show
export type ListedFile = AttachmentFile & Received<{ fileName: string; fileUrl: string }>
/** The files that are stored for a slot; undefined when the answer failed. */
export async function reload(
  applyID: number | string,
  { tabletdID, nodeID }: Pick<AttachmentSlot, 'tabletdID' | 'nodeID'>,
): Promise<ListedFile[] | undefined> {
  const listed = await bare<ListedFile[] | ''>(GET('upload/reload', { applyID, tableNum: tabletdID, nodeID }))
  if (Array.isArray(listed)) return filesOf(listed)
  // An empty answer says that nothing is stored.
  return listed === '' ? [] : undefined
}
export const getAccessToken = () => GET<string>('wechat/login/getAccessToken')
export const getOcrIdcard = (picture: { accessToken: string; imgUrl: string }) =>
  POST<string>('wechat/login/ocrIdcard', picture)

// The wallet, as a merchant sees it
export const toAccount = () => POST<{ pavexMoneyMain?: { pavexye?: number | string } }>('wechat/pavex/toAccount')
export const checkPayLog = (logID: number | string) =>
  GET<{ msg?: number | string }>('wechat/pavex/checkPayLog', { dat: 1, logID })
