/*
 * Keeps a holder's code state: asking for a code starts five unverified minutes, and the right
 * code marks them verified. Other modules then ask hasVerifiedCode.
 */
import { Hono } from 'hono'
import { caller } from '../accounts.ts'
import { inMinutes } from '../days.ts'
import type { World } from '../world.ts'
import { holderOf, type Holder } from './holders.ts'

const smsCode = '2468'

/**
 * Verifying does not extend the time: it still runs from the request for the code.
 */
export const hasVerifiedCode = ({ sms }: Holder) => !!sms?.isVerified && sms.until > Date.now()

/** Codes go to the holder's own mobile only. */
export const smsCodes = (world: World) =>
  new Hono()
    .get('/insertApplyMoneyMSG', (c) => {
      const holder = holderOf(world, caller(c))
      if (c.req.query('MobilNo') !== holder.mobile) return c.json({ message: 'error', msg: '手机号与账号不符' })
      // Replaces the former state, so asking again drops an earlier verification.
      holder.sms = { until: inMinutes(5), isVerified: false }
      return c.json({ message: 'success' })
    })
    .get('/checkApplyMoneyMSG', (c) => {
      const { sms, mobile } = holderOf(world, caller(c))
      const { code, MobilNo } = c.req.query()
      if (!sms || sms.until < Date.now() || code !== smsCode || MobilNo !== mobile) {
        return c.json({ message: 'error', msg: '验证码错误' })
      }
      // Changes the object the holder already has, so the mark outlasts this request.
      sms.isVerified = true
      return c.json({ message: 'success' })
    })
