import { Hono } from 'hono'
import { newToken, signedIn, takeOver, userOf } from '../accounts.ts'
import type { World } from '../world.ts'
import { documents } from './documents.ts'
import { idCards } from './recognition.ts'
import { storedFiles } from './upload.ts'

export const zoral = (world: World) =>
  new Hono()
    .post('/wechat/login/loginByGuid', (c) =>
      takeOver(world, 'zoral', c, c.req.query('loginGuid'), (owner) => ({
        tokenID: newToken('zoral', owner),
        isYWY: owner.isYWY,
        loginUser: userOf(owner),
        image: { isShow: '1' },
      })),
    )
    .route('/wechat/login', idCards(world))
    .route('/', documents())
    .use(signedIn(world, 'zoral'))
    .route('/upload', storedFiles(world))
