import type { Context, MiddlewareHandler } from 'hono'
import { matchedRoutes } from 'hono/route'
import type { World } from './world.ts'

type Backend = 'proc' | 'zoral' | 'dispatch' | 'pavex' | 'logistic'

export interface Account {
  mobile: string
  contact: string
  roles: { sale_flag: number | string; corpID: number | string; process_flag: number | string; carrierFlag: number }
  /** Sells for the platform itself. */
  isYWY: 0 | 1
  /** A merchant of this class pays suppliers within a credit limit and a joint one. */
  classify?: '1111'
  /** What this account is answered in place of an endpoint's usual reply. */
  instead: { [endpoint: `${Backend}/${string}`]: object }
}
const account = (
  serial: number,
  contact: string,
  [sale_flag, corpID, process_flag, carrierFlag]: [number | string, number | string, number | string, number],
  { instead = {}, ...more }: Partial<Account> = {},
): Account => ({
  mobile: String(13800000000 + serial),
  contact,
  roles: { sale_flag, corpID, process_flag, carrierFlag },
  isYWY: 1,
  instead,
  ...more,
})

/** Who may sign in, at first all with one password: one for each way in which an account can fare. */
export const accounts = [
  account(1, '陈立群', ['1', 501, 0, 1]),
  account(2, '周志远', [0, 501, '1', 0]),
  account(3, '林芷若', [0, 0, 0, 0]),
  account(4, '许文博', [1, '', 0, 0], {
    instead: { 'pavex/loginByGuid': { code: 400, data: '钱包账户已冻结' } },
  }),
  account(5, '沈嘉禾', [1, 501, 1, 1], {
    instead: {
      'zoral/loginByGuid': { code: 400, data: '商家资格已停用' },
      'dispatch/checkLoginToken': { code: 500 },
      'logistic/checkLoginToken': { code: 400 },
    },
  }),
  account(6, '何雨桐', [0, 0, 0, 0], {
    instead: { 'proc/searchPersonalMedalRole': { code: 500, msg: '账号权限读取失败' } },
  }),
  account(7, '郑凯', [1, 501, 0, 1], {
    instead: { 'proc/searchPersonalRoleToken': { code: 500 }, 'proc/frontExit': { code: 500 } },
  }),
  account(8, '蒋思源', [1, 501, 0, 1], {
    instead: {
      'zoral/profitIndex': { code: 401, msg: '登录已失效' },
      'logistic/checkLoginToken': { code: 500 },
      'proc/frontExit': { code: 200, data: { code: 401 } },
    },
  }),
  account(10, '秦若谷', [1, 501, 0, 0], { classify: '1111' }),
  // The plant system tells these apart: see proc/companies.ts.
  account(11, '顾明远', [0, 501, 0, 0]),
  account(12, '唐雪梅', [0, 502, 0, 0]),
  account(13, '韩树声', [0, 501, 0, 0]),
  // Not of the business staff: the merchants' system offers this one next to nothing.
  account(14, '陆明轩', [1, '', 0, 0], { isYWY: 0 }),
]

/** Tokens name their back-end and their owner, so that a restart of the sandbox signs nobody out. */
export const newToken = (backend: Backend, { mobile }: Account) =>
  `${backend}.${mobile}.${crypto.randomUUID().slice(0, 8)}`

export function ownerOf({ ended }: World, backend: Backend, token = '') {
  const [issuer, mobile] = token.split('.')
  return ended.has(token) || issuer !== backend ? undefined : accounts.find((one) => one.mobile === mobile)
}

/** The account as the merchants' and the wallet's back-ends know it. */
export const userOf = ({ mobile, contact, classify }: Account) => ({
  id: 600 + Number(mobile.slice(-2)),
  userID: 600 + Number(mobile.slice(-2)),
  userName: contact,
  loginCode: mobile,
  mobile,
  email: 'merchant@tevrin.example',
  classify: classify ?? 1,
})

const endpointOf = (backend: Backend, c: Context) => `${backend}/${c.req.path.split('/').at(-1)}` as const

/**
 * Endpoints below it want a token of their own back-end; those above it answer anybody. Tokens of the other back-ends
 * count as an expired session.
 */
export const signedIn =
  (world: World, backend: Backend): MiddlewareHandler =>
  async (c, next) => {
    const owner = ownerOf(world, backend, c.req.header('Authorization'))
    const instead = owner?.instead[endpointOf(backend, c)]
    if (instead) return c.json(instead)
    const exists = matchedRoutes(c).some(({ method }) => method !== 'ALL')
    if (owner || !exists) return next()
    return c.json(
      backend === 'zoral' || backend === 'pavex'
        ? { code: 401, msg: '登录已失效' }
        : { code: 200, data: { code: 401 } },
    )
  }

/** Who asks, behind `signedIn`. */
export const caller = (c: Context) =>
  accounts.find(({ mobile }) => mobile === c.req.header('Authorization')!.split('.')[1])!

/** Lets in who comes with a login id of the platform. Each is good once. */
export function takeOver(world: World, backend: Backend, c: Context, loginID = '', tell: (owner: Account) => unknown) {
  const owner = world.loginIDs.get(loginID)
  world.loginIDs.delete(loginID)
  if (!owner) return c.json({ code: 400, data: '登录凭证已失效' })
  return c.json(owner.instead[endpointOf(backend, c)] ?? { code: 200, data: tell(owner) })
}
