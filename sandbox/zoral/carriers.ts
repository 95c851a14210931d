/*
 * Keeps a fixed list of carriers with their contacts and answers the look-ups that search them.
 * What is listed is worked out anew for each request from that list, the reviews in `world.passed`
 * and the carriers among `world.partners`. A review that passes between two requests therefore
 * shows in the next answer.
 */
import { Hono } from 'hono'
import type { World } from '../world.ts'
import { hasTyped } from './depots.ts'

/** With their average prices for a whole lorry, a shared one and a chartered one. */
export const carriers = [
  { cartName: '无锡岑通物流有限公司', onep: 45, twop: 38, thrp: 60 },
  { cartName: '沣南钢铁自备车队', onep: 0, twop: 32.5, thrp: 55, isZY: 1 },
  { cartName: '澜江快运有限公司', onep: 41, twop: 36, thrp: 0, transporterBanned: 1 },
  { cartName: '稷川货运有限公司', onep: 0, twop: 0, thrp: 0 },
  { cartName: '宁波岑海航运有限公司', onep: 28, twop: 0, thrp: 0, awaitsReview: true },
].map((carrier, at) => ({ corpID: 7101 + at, isZY: 0, transporterBanned: 0, ...carrier }))
/**
 * Takes an ID as text or number; a missing one becomes NaN and finds nothing.
 */
export const findCarrier = (id: unknown) => carriers.find(({ corpID }) => corpID === Number(id))

/**
 * Partners that the fixed list already holds are left out, or they would be listed twice.
 */
const newCarriers = ({ partners }: World) =>
  partners.filter(({ kind, corpID }) => kind === 'carrier' && !findCarrier(corpID))

/** The carriers that can be chosen. An approved review lets one in, and lifts its ban. */
export const listedCarriers = (world: World) => [
  ...carriers.flatMap(({ awaitsReview, ...carrier }) => {
    // Comes before the next check, so that a passed review also lists 7105, which is hidden until
    // then. For 7103 it turns `transporterBanned` from 1 to 0, in a copy, as the fixed list is
    // shared.
    if (world.passed.has(`carrier ${carrier.corpID}`)) return { ...carrier, transporterBanned: 0 }
    return awaitsReview ? [] : carrier
  }),
  ...newCarriers(world).map(({ corp, corpID }) => ({
    corpID,
    cartName: corp,
    onep: 0,
    twop: 0,
    thrp: 0,
    isZY: 0,
    transporterBanned: 0,
  })),
]

/** It doesn't wait with the unloading until the customer has paid. */
const unloadsAtOnce = 7104

export const carrierContacts = [
  { id: 71011, corpID: 7101, contact: '马建国', mobile: '13600007101', contactTel: '13600007101' },
  { id: 71012, corpID: 7101, contact: '调度室', mobile: '13600007111', contactTel: null },
  { id: 71021, corpID: 7102, contact: '罗一鸣', mobile: '13600007102', contactTel: '13600007102' },
  { id: 71031, corpID: 7103, contact: '袁海', mobile: '13600007103', contactTel: '13600007103' },
  { id: 71051, corpID: 7105, contact: '孙若岚', mobile: '13700002001', contactTel: '13700002001' },
]

/**
 * A partner's one contact gets an ID in the same pattern as the fixed ones: its `corpID` times
 * ten, plus one.
 */
const contactsIn = (world: World) => [
  ...carrierContacts,
  ...newCarriers(world).map(({ corpID, contact, mobile }) => ({
    id: corpID * 10 + 1,
    corpID,
    contact,
    mobile,
    contactTel: mobile,
  })),
]

export const carrierLookUps = (world: World) =>
  new Hono()
    .on('GET', ['/depot/transCorpTop', '/depot/transCorp'], (c) => {
      const { 'cartcorpreg.corp': typed, 'cartcorpreg.kdxh': paysOnUnloading } = c.req.query()
      // Only the text '1' leaves 7104 out; any other value, or none, keeps it.
      const fit = listedCarriers(world).filter(({ corpID }) => paysOnUnloading !== '1' || corpID !== unloadsAtOnce)
      return c.json(fit.filter(({ cartName }) => hasTyped(cartName, typed)))
    })
    .get('/data/searchCustTrans', (c) =>
      c.json(contactsIn(world).filter(({ corpID }) => corpID === Number(c.req.query('custMap.corpID')))),
    )
