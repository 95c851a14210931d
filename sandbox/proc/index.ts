/*
 * Joins the route groups of this back-end into one Hono app around a single world, so a bill filed
 * through one group is found by the others. Registration order matters: what stands before the
 * sign-in check is open to callers without a token, and what follows passes through it first.
 */
import { Hono } from 'hono'
import { signedIn } from '../accounts.ts'
import type { World } from '../world.ts'
import { application } from './application.ts'
import { bills } from './bills.ts'
import { account } from './money/account.ts'
import { alipay } from './money/alipay.ts'
import { fees } from './money/fees.ts'
import { invoices } from './money/invoices.ts'
import { picker } from './picker.ts'
import { processing } from './processing.ts'
import { products } from './products.ts'
import { agreements, seals } from './profile/agreements.ts'
import { basics } from './profile/basics.ts'
import { nameChange } from './profile/nameChange.ts'
import { records } from './profile/records.ts'
import { receipts } from './receipts.ts'
import { reports } from './reports.ts'
import { addVehiclePhotos } from './seeds/bills.ts'
import { session, signIn } from './session.ts'
import { stock } from './stock.ts'
import { toDo } from './toDo.ts'
import { vehicles } from './vehicles.ts'

export function proc(world: World) {
  // Fills in the world before the app that serves it is returned.
  addVehiclePhotos(world)
  // Sign-in must come before the check, or nobody could obtain a token; seals are likewise served
  // without one. Several groups share the prefix /api/procMain, so their paths must differ: for
  // equal paths, the group registered first would answer.
  return new Hono()
    .route('/', signIn(world))
    .route('/', seals())
    .use(signedIn(world, 'proc'))
    .route('/', session(world))
    .route('/', vehicles(world))
    .route('/api', stock(world))
    .route('/api', picker(world))
    .route('/api', application(world))
    .route('/', records(world))
    .route('/api', account(world))
    .route('/api/gather', fees(world))
    .route('/api/gather', alipay(world))
    .route('/api/voice', invoices(world))
    .route('/api/basic', basics(world))
    .route('/api/toCorpInfoChange', nameChange(world))
    .route('/api/procMain', agreements(world))
    .route('/api/procMain', bills(world))
    .route('/api/procMain', receipts(world))
    .route('/api/procMain', processing(world))
    .route('/api/procMain', products(world))
    .route('/api/procMain', toDo(world))
    .route('/api/procMain', reports(world))
}
