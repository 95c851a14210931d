/*
 * Answers the requests that read and change a holder's personal data, working on the holder object
 * that the world keeps for the caller. The three wechat reads reply through ok; the others have
 * reply shapes of their own, down to a bare 0 or 1. Changing the mobile number needs a code
 * verified beforehand through the sms requests, and uses it up.
 */
import { Hono, type Context } from 'hono'
import { accounts, caller, userOf } from '../accounts.ts'
import type { World } from '../world.ts'
import { accountByNumber, holderOf, loginUserOf, standingOf } from './holders.ts'
import { entriesOf } from './ledger.ts'
import { ok } from './replies.ts'
import { hasVerifiedCode } from './sms.ts'

const refuse = (c: Context, msg: string) => c.json({ type: 'error', msg })
/**
 * Query values are text, so the numeric userID is turned into text before the comparison.
 */
const isOwnID = (c: Context) => c.req.query('userID') === String(userOf(caller(c)).userID)

/** The holder's personal data, mobile number and password. */
export const profile = (world: World) =>
  new Hono()
    .post('/wechat/pavex/info', (c) => ok(c, { count: standingOf(caller(c)).count }))
    .post('/wechat/pavex/personal', (c) => ok(c, { loginUser: loginUserOf(world, caller(c)) }))
    .post('/wechat/pavex/additional', (c) => {
      const owner = caller(c)
      const { cardNo, referrer } = holderOf(world, owner)
      const from = referrer && loginUserOf(world, referrer)
      return ok(c, {
        loginUser: { ...loginUserOf(world, owner), cardNo },
        custMap: from ? { mobile: from.mobile, fromUserName: from.userName } : null,
        cardNo,
        tzCount: entriesOf(world, owner, 'investment').length,
      })
    })
    .post('/pavex/getUserNameByPhone', async (c) => {
      const found = accountByNumber(world, (await c.req.json()).mobile)
      if (!found) return c.json({ code: '0' })
      const { userName, userID } = loginUserOf(world, found)
      return c.json({ code: '1', userName, userID })
    })
    .get('/pavex/updateUser', (c) => {
      const form = c.req.query()
      const holder = holderOf(world, caller(c))
      // Stored in upper case, so a number ending in x is found equal to one ending in X.
      const cardNo = form['loginUser.cardNo']?.toUpperCase()
      // The caller is left out, so saving one's own card number again is no clash.
      const others = [...world.holders.values()].filter((other) => other !== holder)
      // Runs before the first assignment: a form that gets 0 has changed nothing.
      if (!cardNo || others.some((other) => other.cardNo === cardNo)) return c.json(0)
      holder.cardNo = cardNo
      // An empty name keeps the old one, whereas a missing email becomes empty.
      holder.userName = form['loginUser.userName'] || holder.userName
      holder.email = form['loginUser.email'] ?? ''
      // A fromUserID that matches no account leaves the referrer as it was.
      holder.referrer = accounts.find((one) => String(userOf(one).userID) === form.fromUserID) ?? holder.referrer
      return c.json(1)
    })
    .get('/userlogin/updateUserPhone', (c) => {
      const { phone } = c.req.query()
      const holder = holderOf(world, caller(c))
      if (!isOwnID(c) || !phone) return refuse(c, '用户信息有误')
      if (!hasVerifiedCode(holder)) return refuse(c, '验证码超时，请重新获取')
      // When no account has the number, the caller stands in and the check passes, as it does for
      // the caller's own number.
      if ((accountByNumber(world, phone) ?? caller(c)) !== caller(c)) return refuse(c, '该手机号已被其他账号绑定')
      holder.mobile = phone
      // One verified code pays for one change; the refusals above leave it in place for another
      // try.
      holder.sms = undefined
      return c.json({ type: 'success' })
    })
    .get('/userlogin/updateUserPassword', (c) => {
      const { opsw, psw } = c.req.query()
      const holder = holderOf(world, caller(c))
      if (!isOwnID(c) || !psw) return refuse(c, '用户信息有误')
      if (opsw !== holder.password) return refuse(c, '旧密码不正确')
      holder.password = psw
      return c.json({ type: 'success' })
    })
