/*
 * Puts the routes of one back-end together on a shared world. Their order matters: Hono runs
 * middleware only for routes registered after it, so whatever stands above `signedIn` answers
 * without a session, and a new route that needs one belongs below it. The login exchange has to
 * stay above, since it hands out the token that the check asks for.
 */
import { Hono } from 'hono'
import { newToken, signedIn, takeOver } from '../accounts.ts'
import type { World } from '../world.ts'
import { inputs } from './inputs.ts'
import { lookUps } from './lookUps.ts'
import { materials } from './materials.ts'
import { pictures } from './pictures.ts'
import { report } from './report.ts'
import { shipping } from './shipping.ts'
import { suggestions } from './suggestions.ts'

export const dispatch = (world: World) =>
  new Hono()
    .route('/wechat', lookUps(world))
    .post('/weChat/billFlowFile/deleteBillFlowFile', async (c) => {
      // Compared as text, so the id may come as a number or a string.
      const id = String((await c.req.json())['billFlowFile.id'])
      const at = world.files.findIndex((file) => String(file.id) === id)
      if (at < 0) return c.json({ code: 400, message: '附件不存在' })
      world.files.splice(at, 1)
      return c.json({ code: 200, message: '操作成功' })
    })
    .post('/wechat/login/checkLoginToken', (c) =>
      takeOver(world, 'dispatch', c, c.req.query('loginGUID'), (owner) => newToken('dispatch', owner)),
    )
    .use(signedIn(world, 'dispatch'))
    .route('/wechat', suggestions())
    .route('/wechat', pictures(world))
    .route('/wechat/wareHouseInPut', inputs(world))
    .route('/wechat/wareHouseOutPut', shipping(world))
    .route('/wechat/accessoriesOut', materials(world))
    .route('/wechat/procOutPut', report(world))
