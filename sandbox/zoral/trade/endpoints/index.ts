import { Hono } from 'hono'
import type { World } from '../../../world.ts'
import { arrivalEndpoints } from './arrivals.ts'
import { billEndpoints } from './bills.ts'
import { differenceEndpoints } from './differences.ts'
import { entryEndpoints } from './entries.ts'
import { feeEndpoints } from './fees.ts'
import { guaranteeEndpoints } from './guarantees.ts'
import { invoiceEndpoints } from './invoices.ts'
import { ladingEndpoints } from './ladings.ts'
import { orderEndpoints } from './orders.ts'
import { paymentEndpoints } from './payments.ts'
import { pickUpEndpoints } from './pickUps.ts'
import { processingEndpoints } from './processing.ts'
import { purchaseEndpoints } from './purchase.ts'
import { receiptEndpoints } from './receipts.ts'
import { releaseEndpoints } from './releases.ts'
import { saleEndpoints } from './sale.ts'
import { settlementEndpoints } from './settlements.ts'
import { signOffEndpoints } from './signOffs.ts'
import { stockEndpoints } from './stock.ts'
import { transportEndpoints } from './transports.ts'

/** They reach for `world.trade` only when they are asked, since that seeds it. */
export const tradeEndpoints = (world: World) =>
  new Hono()
    .route('/', orderEndpoints(world))
    .route('/', guaranteeEndpoints(world))
    .route('/', billEndpoints(world))
    .route('/', saleEndpoints(world))
    .route('/', purchaseEndpoints(world))
    .route('/', stockEndpoints(world))
    .route('/', entryEndpoints(world))
    .route('/', pickUpEndpoints(world))
    .route('/', transportEndpoints(world))
    .route('/', ladingEndpoints(world))
    .route('/', releaseEndpoints(world))
    .route('/', arrivalEndpoints(world))
    .route('/', processingEndpoints(world))
    .route('/', signOffEndpoints(world))
    .route('/', invoiceEndpoints(world))
    .route('/', receiptEndpoints(world))
    .route('/', paymentEndpoints(world))
    .route('/', feeEndpoints(world))
    .route('/', differenceEndpoints(world))
    .route('/', settlementEndpoints(world))
