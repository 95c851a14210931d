import { Hono } from 'hono'
import { signedIn } from '../accounts.ts'
import type { World } from '../world.ts'
import { account } from './account.ts'
import { application } from './application.ts'
import { bills } from './bills.ts'
import { picker } from './picker.ts'
import { processing } from './processing.ts'
import { products } from './products.ts'
import { receipts } from './receipts.ts'
import { reports } from './reports.ts'
import { addVehiclePhotos } from './seeds/bills.ts'
import { session, signIn } from './session.ts'
import { stock } from './stock.ts'
import { toDo } from './toDo.ts'
import { vehicles } from './vehicles.ts'

export function proc(world: World) {
  addVehiclePhotos(world)
  return new Hono()
    .route('/', signIn(world))
    .use(signedIn(world, 'proc'))
    .route('/', session(world))
    .route('/', vehicles(world))
    .route('/api', stock(world))
    .route('/api', picker(world))
    .route('/api', application(world))
    .route('/api/account', account(world))
    .route('/api/procMain', bills(world))
    .route('/api/procMain', receipts(world))
    .route('/api/procMain', processing(world))
    .route('/api/procMain', products(world))
    .route('/api/procMain', toDo(world))
    .route('/api/procMain', reports(world))
}
