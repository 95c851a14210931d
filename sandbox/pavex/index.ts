import { Hono } from 'hono'
import { newToken, signedIn, takeOver, userOf } from '../accounts.ts'
import type { World } from '../world.ts'

export const pavex = (world: World) =>
  new Hono()
    .post('/wechat/login/loginByGuid', (c) =>
      takeOver(world, 'pavex', c, c.req.query('loginGuid'), (owner) => ({
        tokenID: newToken('pavex', owner),
        loginUser: { ...userOf(owner), imagePath: '' },
        sessionUser: { ...userOf(owner), fromUserName: '', fromUserId: '' },
        isPerfectInfo: owner.isPerfectInfo,
      })),
    )
    .use(signedIn(world, 'pavex'))
