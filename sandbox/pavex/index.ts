/*
 * Joins the wallet's routes into one app and builds the answer to a login. The order of
 * registration matters: loginByGuid stands before signedIn because its caller has no token yet,
 * while the routes after it are reached through that check.
 */
import { Hono } from 'hono'
import { newToken, signedIn, takeOver, type Account } from '../accounts.ts'
import type { World } from '../world.ts'
import { bankCards } from './cards.ts'
import { holderOf, isPerfectInfoOf, loginUserOf } from './holders.ts'
import { assets, cashOuts, investing, mealCard } from './money.ts'
import { profile } from './profile.ts'
import { ok } from './replies.ts'
import { smsCodes } from './sms.ts'

function handOff(world: World, owner: Account) {
  const user = loginUserOf(world, owner)
  const { referrer } = holderOf(world, owner)
  // Both records are read from the holders as they are now, so a changed name shows. Without a
  // referrer this is undefined, and the two from fields become empty texts.
  const from = referrer && loginUserOf(world, referrer)
  return {
    tokenID: newToken('pavex', owner),
    loginUser: { ...user, imagePath: '' },
    sessionUser: { ...user, fromUserName: from?.userName ?? '', fromUserId: from?.userID ?? '' },
    isPerfectInfo: isPerfectInfoOf(world, owner),
  }
}

export const pavex = (world: World) =>
  new Hono()
    .post('/wechat/login/loginByGuid', (c) =>
      takeOver(world, 'pavex', c, c.req.query('loginGuid'), (owner) => handOff(world, owner)),
    )
    .use(signedIn(world, 'pavex'))
    .post('/wechat/index/index', (c) => ok(c, {}))
    .route('/wechat/pavex', assets(world))
    .route('/wechat/pavex', cashOuts(world))
    .route('/msg', smsCodes(world))
    .route('/', investing(world))
    .route('/', mealCard(world))
    .route('/', bankCards(world))
    .route('/', profile(world))
