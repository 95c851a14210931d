/*
 * Serves the company's particulars, the password change and the message notices. Changes are
 * written straight into the objects kept for the caller, so the next read shows them. The
 * endpoints report failure in different ways: by a status number, by a status flag or by the code.
 */
import { Hono } from 'hono'
import { caller } from '../../accounts.ts'
import { figure } from '../../exact.ts'
import { answer } from '../../forms.ts'
import { holderOf } from '../../pavex/holders.ts'
import type { World } from '../../world.ts'
import { ok } from '../replies.ts'
import { checkCode } from '../session.ts'
import { profileOf, textsIn } from './state.ts'

/**
 * Accepts a 1 followed by ten digits; a missing number counts as empty and fails.
 */
export const sendCode = answer((_, c) =>
  ok(/^1\d{10}$/.test(c.req.query('mobilNo') ?? '') ? { type: 'success' } : { type: 'error', msg: '手机号码不正确' }),
)

/** The company's particulars, the password and the SMS notices. */
export function basics(world: World) {
  const show = answer((_, c) => ok({ custMap: profileOf(world, c).basics }))
  // Only the eight named fields can change. One that the form lacks is stored as an empty text, so
  // a caller has to send them all.
  const save = answer((form, c) => {
    const kept = profileOf(world, c).basics
    if (figure(form.id) !== kept.id) return ok({ status: 2 })
    Object.assign(
      kept,
      textsIn(form, 'bankofposit', 'accountNo', 'custfax', 'contactTel'),
      textsIn(form, 'province', 'city', 'areas', 'detailAreas'),
    )
    return ok({ status: 1 })
  })
  // Here status true means a wrong code, and false that the password was stored.
  const savePassword = answer(({ validateCode, password }, c) => {
    if (validateCode !== checkCode) return ok({ status: true, message: '验证码错误' })
    holderOf(world, caller(c)).password = password
    return ok({ status: false })
  })

  const notices = answer((_, c) => ok({ msgConfigListProc: profileOf(world, c).notices }))
  const saveNotice = answer(({ msgType, isRefuse }, c) => {
    const notice = profileOf(world, c).notices.find((one) => one.msgType === figure(msgType))
    if (!notice) return { code: 400, message: '失败' }
    notice.isRefuse = figure(isRefuse) === 1
    return { code: 200, message: '成功' }
  })

  return new Hono()
    .post('/basic', show)
    .post('/security', show)
    .post('/saveBasic', save)
    .post('/insertApplyMoneyMSG', sendCode)
    .post('/savePsw', savePassword)
    .post('/customMessage', notices)
    .post('/insertOrUpdateMsg', saveNotice)
}
