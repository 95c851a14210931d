import { Hono } from 'hono'
import { newToken, signedIn, takeOver } from '../accounts.ts'
import type { World } from '../world.ts'
import { freightPrices } from './prices.ts'

export const logistic = (world: World) =>
  new Hono()
    .route('/trans', freightPrices())
    .post('/trans/checkLoginToken', async (c) =>
      takeOver(world, 'logistic', c, (await c.req.json()).loginGUID, (owner) => newToken('logistic', owner)),
    )
    .use(signedIn(world, 'logistic'))
