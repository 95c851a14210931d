/*
 * Joins the carrier's paths under /trans. Order matters, as Hono runs handlers in the order they
 * were added: prices and the token check come before signedIn and answer anybody, while the routes
 * after it need a signed-in caller.
 */
import { Hono } from 'hono'
import { newToken, signedIn, takeOver } from '../accounts.ts'
import type { World } from '../world.ts'
import { company } from './company.ts'
import { orders } from './orders.ts'
import { freightPrices } from './prices.ts'
import { quotes } from './quotes.ts'
import { settlement } from './settlement.ts'

export const logistic = (world: World) =>
  new Hono()
    .route('/trans', freightPrices())
    .post('/trans/checkLoginToken', async (c) =>
      takeOver(world, 'logistic', c, (await c.req.json()).loginGUID, (owner) => newToken('logistic', owner)),
    )
    .use(signedIn(world, 'logistic'))
    .route('/trans', quotes(world))
    .route('/trans', orders(world))
    .route('/trans', settlement(world))
    .route('/trans', company(world))
