import { Hono } from 'hono'
import type { World } from '../../../world.ts'
import { billEndpoints } from './bills.ts'
import { orderEndpoints } from './orders.ts'
import { purchaseEndpoints } from './purchase.ts'
import { saleEndpoints } from './sale.ts'
import { stockEndpoints } from './stock.ts'

/** They reach for `world.trade` only when they are asked, since that seeds it. */
export const tradeEndpoints = (world: World) =>
  new Hono()
    .route('/', orderEndpoints(world))
    .route('/', billEndpoints(world))
    .route('/', saleEndpoints(world))
    .route('/', purchaseEndpoints(world))
    .route('/', stockEndpoints(world))
