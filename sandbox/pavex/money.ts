/*
 * Serves the wallet's pages and takes money out of it for investments, cash-outs and the meal
 * card. The pages read their figures from the ledger. The three ways of spending check the request
 * against balanceOf and then call enter with a negative amount, which later figures build on.
 * Cash-outs also keep state in the holder: the current id, the SMS code and whether one is still
 * open.
 */
import { Hono, type Context } from 'hono'
import { caller, type Account } from '../accounts.ts'
import { dayText } from '../days.ts'
import { figure, minus, rounded, sum } from '../exact.ts'
import { hasArrived } from '../services/pay.ts'
import type { World } from '../world.ts'
import type { Fields } from '../zoral/trade/model.ts'
import { balanceOf, enter } from '../zoral/trade/wallet.ts'
import { cardRows, noCard } from './cards.ts'
import { holderOf, isPerfectInfoOf, loginUserOf, standingOf } from './holders.ts'
import { dividendsInMonth, entriesOf, figuresOf, investedBy, isProduct, moneyMainOf, recordsOf } from './ledger.ts'
import { openOrders } from './orders.ts'
import { ok } from './replies.ts'
import { hasVerifiedCode } from './sms.ts'

/**
 * The unary plus turns the yes or no into 1 or 0. Both checkPayLog routes end here; one takes the
 * id from the query, the other from the JSON body.
 */
const statusOf = (world: World, c: Context, logID: unknown) => ok(c, { msg: +hasArrived(world, caller(c), logID) })

/** The wallet as the merchants' back-end tells of it. */
export const merchantWallet = (world: World) =>
  new Hono()
    .post('/toAccount', (c) => ok(c, { pavexMoneyMain: moneyMainOf(world, caller(c)) }))
    .get('/checkPayLog', (c) => statusOf(world, c, c.req.query('logID')))

export const assets = (world: World) =>
  new Hono()
    .post('/account', (c) => {
      const owner = caller(c)
      const { isStatus, isCanTixian } = standingOf(owner)
      const pavexMoneyMainLogList = recordsOf(world, owner)
      return ok(c, { pavexzhData: figuresOf(world, owner), pavexMoneyMainLogList, isStatus, isCanTixian })
    })
    .post('/realWxrecharge', (c) => {
      const pavexMoneyMain = moneyMainOf(world, caller(c))
      // The amount is rounded before it becomes text, so toFixed only fills up to two decimals.
      return ok(c, { pavexMoneyMain, pavexMoney2: rounded(pavexMoneyMain.pavexincrbalance).toFixed(2) })
    })
    .get('/authorize', (c) => c.text(c.req.query('token') ? 'redirect:wechat/pavex/authorized' : 'error'))
    .get('/authorized', (c) => ok(c, {}))
    .post('/checkPayLog', async (c) => statusOf(world, c, (await c.req.json())['alipayLog.id']))

/** 1: invested; -2: no such order; -3: too little money; 0: not allowed. */
function invest(world: World, owner: Account, form: Fields) {
  const product = figure(form['tzLog.billtype'])
  const amount = figure(form['tzLog.selfMoney'])
  // The id arrives as query text and has to become a number before it can match an order.
  const order = openOrders().find(({ orderID }) => orderID === figure(form['tzLog.orderID']))
  if (!order || !isProduct(product)) return -2
  // The order of the checks decides the answer: 5000 with a balance of 100 gives 0, not -3.
  // Exactly 10000 is enough.
  if (amount < 10_000 || !standingOf(owner).isCanTZ) return 0
  if (amount > balanceOf(world.trade, owner)) return -3
  // The product and the order are stored with the entry because the ledger needs them later for
  // the due day, the dividend and the row in the list.
  enter(world.trade, owner, { kind: 'investment', amount: -amount, product, order })
  return 1
}

export const investing = (world: World) =>
  new Hono()
    .post('/wechat/index/pavexproduct', (c) => {
      const owner = caller(c)
      const { isStatus, isCanTZ, sale_flag } = standingOf(owner)
      // isPerfectInfo becomes null where it is undefined, since JSON would drop the key
      // altogether.
      return ok(c, {
        log: { allSelfmoneyvbk: investedBy(world, owner, 31), allSelfmoneymrn: investedBy(world, owner, 32) },
        pavexzhData: figuresOf(world, owner),
        availablePavexMoney: balanceOf(world.trade, owner),
        thisMonth: dayText(),
        Three: dayText(90),
        custMap: { sale_flag },
        isPerfectInfo: isPerfectInfoOf(world, owner) ?? null,
        isStatus,
        isCanTZ,
      })
    })
    .post('/pavex/sumTotalinterest', (c) =>
      c.json({ sumTotalinterest: dividendsInMonth(world, caller(c), c.req.query('tzLog.createDate') ?? '') }),
    )
    .post('/wechat/index/chooseOrders', async (c) => {
      const form = await c.req.json()
      const { operator, operatorID } = moneyMainOf(world, caller(c))
      // The setting of the account takes precedence over the product that the form asks for.
      const billtype = standingOf(caller(c)).investsByAlipay ? '1' : form['tzLog.billtype']
      return ok(c, {
        logs: openOrders(),
        tzLog: { billtype, selfMoney: form['tzLog.selfMoney'], operator, operatorID },
      })
    })
    .get('/pavex/tz', (c) => c.json(invest(world, caller(c), c.req.query())))

/** "1": accepted; -2: a used id, no amount or no card; -3: no verified code; -4: one is open; -5: too little money. */
function drawCash(world: World, owner: Account, form: Fields) {
  const holder = holderOf(world, owner)
  const amount = figure(form.cashMoney)
  // Having cards isn't enough: one of them has to be the default, and the account has to be
  // allowed to draw.
  const mayDraw = holder.defaultCard && standingOf(owner).isCanTixian
  // The id has to be the one that the cashOut page handed out last. It goes up after a success, so
  // sending the same form twice gives -2 the second time.
  if (figure(form.ID) !== holder.withdrawID || amount <= 0 || !mayDraw) return '-2'
  if (!hasVerifiedCode(holder)) return '-3'
  if (holder.isCashOutOpen) return '-4'
  if (amount > balanceOf(world.trade, owner)) return '-5'
  // Nothing is changed before this point, so a refused request leaves the id and the SMS code
  // usable. There is no await between the balance check and the entry, so another request can't
  // come in between.
  enter(world.trade, owner, { kind: 'cashOut', amount: -amount })
  holder.withdrawID++
  // The next cash-out needs a newly verified code.
  holder.sms = undefined
  holder.isCashOutOpen = true
  // Until this callback runs, a further request that passes the earlier checks gets -4.
  world.staff.later(() => (holder.isCashOutOpen = false), 30)
  return '1'
}

export const cashOuts = (world: World) =>
  new Hono()
    .post('/cashOut', (c) => {
      const owner = caller(c)
      const holder = holderOf(world, owner)
      // The rows are copies, so the default card is found by its id and not by identity. Without a
      // default card no id matches, and noCard fills the place.
      return ok(c, {
        WithDrawID: holder.withdrawID,
        pavexMoneyMain: moneyMainOf(world, owner),
        loginUserBankCard: cardRows(holder).find(({ id }) => id === holder.defaultCard?.id) ?? noCard,
        loginUser: loginUserOf(world, owner),
        countFK: standingOf(owner).countFK,
      })
    })
    .post('/pavexCash', async (c) => ok(c, { type: drawCash(world, caller(c), await c.req.json()) }))

export const mealCard = (world: World) =>
  new Hono()
    .post('/wechat/pavex/food', (c) => {
      // Meal entries are negative in the wallet; taking them from 0 shows them as amounts paid in.
      const list = entriesOf(world, caller(c), 'meal').map(({ date, amount }) => ({
        rechargeStatus: '充值成功',
        rechargeDate: date,
        rechargeMoney: minus(0, amount),
      }))
      const pagerAllSum = sum(list, ({ rechargeMoney }) => rechargeMoney).toFixed(2)
      return ok(c, { pavexzhData: figuresOf(world, caller(c)), pager: { list }, pagerAllSum })
    })
    .get('/pavex/saveLifeService', (c) => {
      const amount = figure(c.req.query('rechargeMoney'))
      // Amounts from 50 up to the whole balance pass, both ends included. Too small and too large
      // give the same answer.
      if (amount < 50 || amount > balanceOf(world.trade, caller(c))) return c.json({ ask: '-1' })
      enter(world.trade, caller(c), { kind: 'meal', amount: -amount })
      return c.json({ ask: '1' })
    })
    .post('/wechat/pavex/sendMsg', (c) => ok(c, {}))
