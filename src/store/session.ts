import { sameCode } from '@/common/codes'
import { storage } from '@/shell/storage'
import type { Roles, SignedInCompany } from './account'
import type { Stored } from './stored'
import { getProduction, useUrl } from './url'

/** The systems that have a token of their own. The others use the platform's. */
const tokenKeys = {
  zoral: 'zoralToken',
  pavex: 'pavexToken',
  dispatch: 'dispatchToken',
  logistic: 'logisToken',
} as const

/** The token for the current back-end. Without a platform sign-in no system's token is sent. */
export function currentToken() {
  const platform = storage.get('tokenCopy') || storage.get('token')
  if (!platform) return undefined
  const { userType } = useUrl()
  const own = userType in tokenKeys && storage.get(tokenKeys[userType as keyof typeof tokenKeys])
  return userType === 'zoral' || userType === 'pavex' ? own || undefined : own || platform
}

/** Merchants who do business for the platform see its figures. Outside production everybody does. */
export const isStaff = () => !getProduction() || sameCode(storage.get('ISYWY'), 1)

/** Where a back-end writes that the session has expired. The freight-price search has no session. */
export function isExpired(body: unknown) {
  const { userType } = useUrl()
  const { code, data } = (body ?? {}) as { code?: unknown; data?: { code?: unknown } | null }
  if (userType === 'zoral' || userType === 'pavex') return sameCode(code, 401)
  return ['proc', 'dispatch', 'logistic'].includes(userType) && sameCode(data?.code, 401)
}

/** What is kept of an account that has signed in, and of its company. */
export const accountOf = (roles: Roles, company?: SignedInCompany | null): Partial<Stored> => ({
  loginInfo: roles,
  isZoral: sameCode(roles.sale_flag, 1),
  isProc: Boolean(roles.corpID) && !sameCode(roles.corpID, 0),
  isProcAdmin: sameCode(roles.process_flag, 1),
  isLogistic: sameCode(roles.carrierFlag, 1),
  procUserInfo: company,
  permissions: company?.data,
})

/** Forgets who was signed in, but not the number, a remembered password, or which upload service is the right one. */
export function clearSession() {
  const remembered = storage.get('rememberPassword') ? (['tokenCopy', 'rememberPassword'] as const) : []
  storage.clear('ENV', 'mobile', ...remembered)
}
