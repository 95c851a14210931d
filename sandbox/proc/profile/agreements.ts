/*
 * Draws a company's seal as an SVG picture and serves the endpoints that list, sign, end and print
 * its agreements. The handlers share the caller's profile from profileOf and change its agreements
 * in place, so a later list shows what signing or ending did. Whether an agreement is active
 * decides both where it is listed and whether a new one may be signed.
 */
import { Hono } from 'hono'
import { dayText } from '../../days.ts'
import { figure } from '../../exact.ts'
import { answer, byID } from '../../forms.ts'
import type { World } from '../../world.ts'
import { ok, refused } from '../replies.ts'
import { numbered } from '../state.ts'
import { isActive, profileOf } from './state.ts'

/** A company's seal. Pictures are fetched without a token. */
export const seals = () =>
  new Hono().get('/seal.svg', (c) => {
    const name = (c.req.query('name') ?? '').replace(/[<&]/g, '')
    const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 160" fill="#d0281e" font-family="serif" text-anchor="middle">
      <circle cx="80" cy="80" r="76" fill="none" stroke="#d0281e" stroke-width="4"/>
      <path id="rim" d="M41 119a55 55 0 1 1 78 0" fill="none"/>
      <text font-size="17"><textPath href="#rim" startOffset="50%">${name}</textPath></text>
      <path d="M80 58l5 15h16l-13 10 5 15-13-9-13 9 5-15-13-10h16z"/>
      <text x="80" y="128" font-size="14">合同专用章</text></svg>`
    return c.body(drawing, 200, { 'Content-Type': 'image/svg+xml' })
  })

/** Agreements on monthly settlement. */
export function agreements(world: World) {
  // Permit 1 asks for the active agreements and 2 for the ended ones; another number matches
  // neither and gives an empty list.
  const list = answer(({ permit }, c) => {
    const asked = profileOf(world, c).agreements.filter((one) => figure(permit) === (isActive(one) ? 1 : 2))
    return ok({ page: { list: asked } })
  })
  const partyA = answer((_, c) => {
    const { cust, taxNo, reg_Addr, contact, contactTel, bankofposit, accountNo } = profileOf(world, c).basics
    const reach = { jaddress: reg_Addr, jcontact: contact, jtel: contactTel }
    return ok({ owner: cust, jtaxID: taxNo, ...reach, jbank: bankofposit, accountno: accountNo })
  })

  const sign = answer(({ baltype, baltypeMonth, startdate, enddate }, c) => {
    const profile = profileOf(world, c)
    if (profile.agreements.some(isActive)) return { code: 400, message: '您还有未到期的签约' }
    // The negated test also refuses a missing date, because a comparison with undefined is false.
    if (!(startdate <= enddate)) return { code: 400, message: '有效期限有误' }
    const id = ++profile.lastID
    const terms = { createdate: startdate, enddate, baltype: figure(baltype), baltypeMonth }
    const agreement = { id, billno: numbered('XY', id), ...terms, isConfrim: 0 }
    profile.agreements.unshift(agreement)
    // The callback changes the same object that was put in the list, so later replies show the
    // confirmation.
    world.staff.later(() => (agreement.isConfrim = 1))
    return ok()
  })
  // Today still counts as active, so after this the agreement goes on blocking a new one until the
  // day is over.
  const endToday = answer(({ id }, c) => {
    const agreement = byID(profileOf(world, c).agreements.filter(isActive), id)
    if (!agreement) return ok({ msg: 'error' })
    agreement.enddate = dayText()
    return ok({ msg: 'success' })
  })
  const print = answer(({ id }, c) => {
    const { basics, agreements: own } = profileOf(world, c)
    const agreement = byID(own, id)
    if (!agreement) return refused('协议不存在')
    // Goes into a copy of the agreement, so the stored one never gets a cachetPath.
    const cachetPath = `${new URL(c.req.url).origin}/sandbox/proc/seal.svg?name=${encodeURIComponent(basics.cust)}`
    return ok({ custMap: basics, signed: { ...agreement, cachetPath } })
  })

  return new Hono()
    .post('/searchAllSignedInfo', list)
    .post('/createSignInfo', partyA)
    .post('/createSigned', sign)
    .post('/updateEndDate', endToday)
    .post('/printSignInfo', print)
}
