import { Hono } from 'hono'
import { newToken, signedIn, takeOver } from '../accounts.ts'
import type { World } from '../world.ts'
import { lookUps } from './lookUps.ts'

export const dispatch = (world: World) =>
  new Hono()
    .route('/wechat', lookUps(world))
    .post('/wechat/login/checkLoginToken', (c) =>
      takeOver(world, 'dispatch', c, c.req.query('loginGUID'), (owner) => newToken('dispatch', owner)),
    )
    .use(signedIn(world, 'dispatch'))
