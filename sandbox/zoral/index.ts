/*
 * Joins all parts of the merchant app into one Hono app for a given world. Logging in by GUID
 * yields a token, and the routes after the sign-in check are for those signed in. Most parts work
 * on the same `world`, so what one changes there, such as a file or a passed review, the others
 * can see. Some also keep state of their own, which begins afresh with each app built.
 */
import { Hono } from 'hono'
import { newToken, signedIn, takeOver } from '../accounts.ts'
import { loginUserOf } from '../pavex/holders.ts'
import { merchantWallet } from '../pavex/money.ts'
import type { World } from '../world.ts'
import { bankAccounts } from './bankAccounts.ts'
import { carrierLookUps } from './carriers.ts'
import { creditReports } from './credit.ts'
import { customers } from './customers.ts'
import { depotLookUps, depotRegistration } from './depots.ts'
import { dictionary } from './dictionary.ts'
import { tradeDividends } from './dividends.ts'
import { documents } from './documents.ts'
import { merchantHome } from './home.ts'
import { merchantNotices } from './notices.ts'
import { plantLookUps } from './plants.ts'
import { printing } from './printing.ts'
import { profit } from './profit.ts'
import { idCards } from './recognition.ts'
import { companyReviews } from './reviews/index.ts'
import { isOnPlatform } from './reviews/register.ts'
import { sealApplications } from './seals.ts'
import { vettedSuppliers } from './suppliers.ts'
import { tradeTerms } from './terms.ts'
import { tradeEndpoints } from './trade/endpoints/index.ts'
import { storedFiles } from './upload.ts'

/**
 * The order of the routes counts. Hono runs the `signedIn` check only for routes added after it,
 * so login, ID cards and documents, which stand before it, are reached without a token. Many parts
 * share the root path, where the first route that answers wins; one with a wildcard must pass on
 * what it doesn't know.
 */
export const zoral = (world: World) =>
  new Hono()
    .post('/wechat/login/loginByGuid', (c) =>
      takeOver(world, 'zoral', c, c.req.query('loginGuid'), (owner) => ({
        tokenID: newToken('zoral', owner),
        isYWY: owner.isYWY,
        loginUser: loginUserOf(world, owner),
        image: { isShow: '1' },
      })),
    )
    .route('/wechat/login', idCards(world))
    .route('/', documents(world))
    .use(signedIn(world, 'zoral'))
    .route('/upload', storedFiles(world))
    .route('/wechat/pavex', merchantWallet(world))
    .route('/wechat/profit', tradeDividends())
    .route('/wechat/established', creditReports(world))
    .route('/wechat/review', customers(world))
    .route('/', companyReviews(world))
    .route('/', merchantHome(world))
    .route('/wechat/index', merchantNotices())
    .route('/wechat/index', printing())
    .route('/wechat/index', profit())
    .route('/', sealApplications(world))
    .route('/', vettedSuppliers(world))
    .route('/', dictionary())
    .route('/', depotLookUps(world))
    .route(
      '/',
      depotRegistration((name) => isOnPlatform(world, name)),
    )
    .route('/', carrierLookUps(world))
    .route('/', plantLookUps(world))
    .route('/', bankAccounts(world))
    .route('/', tradeEndpoints(world))
    .route('/', tradeTerms(world))
