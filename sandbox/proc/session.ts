/*
 * Handles signing in and out and tells the signed-in account about itself. `signIn` takes a check
 * code or a password and answers with a new token and the company; the routes of `session` find
 * the account again through `caller`. Signing out puts the token in `world.ended` unless the
 * request carries an id. Failed sign-ins are told by the `code` in the body, as the HTTP status
 * stays 200.
 */
import { Hono } from 'hono'
import { caller, newToken, ownerOf } from '../accounts.ts'
import { accountByNumber, holderOf } from '../pavex/holders.ts'
import type { World } from '../world.ts'
import { companyOf } from './companies.ts'
import { profileOf } from './profile/state.ts'

export const checkCode = '246810'
/** Stands in the password field while a password is remembered: no letter and no digit. */
const remembered = /^[^a-z0-9]{12}$/i

/** Signs in to the platform. */
export const signIn = (world: World) =>
  new Hono()
    .post('/index/checkAppLogin', async (c) => {
      const form = await c.req.json()
      const owner = accountByNumber(world, form.mobile)
      // True if the token sent along belongs to the account that is signing in. It means nothing
      // while `owner` is missing, which is why both branches test `owner` first.
      const known = ownerOf(world, 'proc', c.req.header('Authorization')) === owner
      if (form.checkCode !== undefined) {
        if (!owner || form.checkCode !== checkCode) return c.json({ code: 400, message: '验证码错误!' })
      } else if (
        !owner ||
        !(form.userPwd === holderOf(world, owner).password || (known && remembered.test(form.userPwd)))
      ) {
        return c.json({ code: 400, message: '账号或密码错误!' })
      }
      return c.json({ code: 200, data: { token: newToken('proc', owner), custMap: companyOf(owner) } })
    })
    .post('/api/user/sendCheckCodeForResetPwd', (c) =>
      c.json({ code: 200, data: c.req.query('mobile') ? '验证码已发送' : '请输入手机号' }),
    )

/** What the platform does for those who have signed in. */
export const session = (world: World) =>
  new Hono()
    .post('/index/userInfo', (c) => {
      const { cust, contactTel } = profileOf(world, c).basics
      // The profile's fields come last, so they win over fields of the same name from the company.
      return c.json({ code: 0, data: { ...companyOf(caller(c)), cust, contactTel } })
    })
    .post('/api/basic/searchPersonalMedalRole', (c) => {
      const { roles } = caller(c)
      const contact = holderOf(world, caller(c)).userName
      return c.json({ code: 200, data: { ...roles, contact, imagePathZORAL: '', imagePathProc: '' } })
    })
    .post('/api/basic/searchPersonalRoleToken', (c) => {
      const loginID = crypto.randomUUID()
      // Ties the new id to the account, so that whoever presents it can be matched to its owner.
      world.loginIDs.set(loginID, caller(c))
      return c.json({ code: 200, data: loginID })
    })
    .post('/api/basic/frontExit', async (c) => {
      // A remembered password keeps its token alive.
      if (!(await c.req.json()).id) world.ended.add(c.req.header('Authorization'))
      return c.json({ code: 200 })
    })
