/*
 * Commissions carriers for an order's goods, to the customer or between depots. The stage routes
 * show the goods, the margin and the wallet; both save routes run through commission, where the
 * kind makes the difference. Every check there comes before file, so a refused form files nothing.
 * A transport answers with the bare number, a short transport with the number in a code field.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { dayText } from '../../../days.ts'
import { figure, rounded, sum, times } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { listedCarriers } from '../../carriers.ts'
import { findDepot } from '../../depots.ts'
import { approved, file, live, walletCovers, weightOf } from '../bills.ts'
import { marginOf, shortfallOf } from '../figures.ts'
import { isRunning, orderOfStock, takeStock, transportRow } from '../goods/applications.ts'
import { hasNotPaid, lacksOriginal, mayGetGoods } from '../goods/customer.ts'
import { depotOf, realNameRow, stageOrder, stockByDepot } from '../goods/rows.ts'
import { byDepot, freeLines, unclosed } from '../goods/trail.ts'
import { processing, shortTransport, transport } from '../kinds/goods.ts'
import { payment } from '../kinds/money.ts'
import type { Fields, Kind, Order, Trade } from '../model.ts'
import { findOrder } from '../orders.ts'
import { balanceOf } from '../wallet.ts'
import { coverIn } from './sale.ts'

/** What both stages have. */
const stage = (trade: Trade, order: Order, kind: Kind, merchant: Account) => ({
  transBillMain: {
    bizDate: dayText(),
    startDate: dayText(),
    endDate: dayText(3),
    preTransType: 5001,
    preTransTypeName: '整车',
    startAddr: depotOf(freeLines(order))?.depotAddress ?? null,
  },
  transBillMains: unclosed(order, kind).map((bill) => transportRow(order, bill)),
  qkywmlv: marginOf(order),
  availablePavexMoney: balanceOf(trade, merchant),
  isDJXK: 0,
})

/**
 * A contract's prepayMoney adds up all approved payments to the same corp. Here isSaleBack comes
 * from mayGetGoods, so it can be 1 while isKTD says that the original is still out.
 */
const transportStage = (trade: Trade, order: Order, merchant: Account) => ({
  ...stage(trade, order, transport, merchant),
  order: stageOrder(order),
  orderConTypeName: order.terms.conTypeName,
  saleML: marginOf(order),
  stockMap: stockByDepot(order),
  stockIDStr: freeLines(order)
    .map(({ id }) => id)
    .join(),
  contractInfoList: live(order, processing).map(({ corp, amount }) => ({
    contype: '加工合同',
    signMoney: amount,
    prepayMoney: sum(approved(order, payment), (paid) => (paid.corp === corp ? paid.amount : 0)),
  })),
  isKTD: Number(lacksOriginal(order)),
  isSaleBack: Number(mayGetGoods(trade, order)),
  applyRealName: realNameRow(order),
})

function shortStage(trade: Trade, order: Order, merchant: Account) {
  const common = stage(trade, order, shortTransport, merchant)
  const depotZone = common.transBillMain.startAddr
  return { ...common, depotZone, saleIsCon: Number(isRunning(order)), mapStocks: stockByDepot(order) }
}

/** 1: filed; -2: no running sale; -3: not paid; -4: too heavy; -1: anything else. */
function commission(world: World, kind: Kind, form: Fields, by: Account) {
  const { trade } = world
  // The order is found through the first ticked row of the stock, so a form with nothing ticked
  // ends here with -1.
  const order = orderOfStock(trade, form)
  if (!order) return -1
  // The order of the checks decides the answer: a cash order that is overdue gets -3 even if its
  // goods are too heavy as well.
  if (!isRunning(order)) return -2
  if (hasNotPaid(order)) return -3
  const lines = takeStock(order, form)
  if (typeof lines === 'number') return lines

  const asked = fieldsOf(form, 'transBillMain.')
  const carrier = listedCarriers(world).find(({ corpID }) => corpID === Number(asked.transCorpID))
  // One commission starts from one depot, which also lets depotOf stand for all the lines below.
  if (!carrier || carrier.transporterBanned || byDepot(lines).size > 1) return -1
  const receiving = findDepot(asked.receiveDepotID)
  // Only a short transport needs a known receiving depot, and it must differ from the one where
  // the goods lie.
  if (kind === shortTransport && (!receiving || receiving === depotOf(lines))) return -1

  const transPrice = figure(asked.transPrice) || null
  const amount = rounded(times(transPrice, weightOf(lines)))
  const cover = rounded(coverIn(form))
  // Later entries win: a bizDate among the transport's own fields replaces the contract's date,
  // and the parsed price replaces the typed one.
  const details = { bizDate: form['tempPurContractMain.endDeliDate'], ...asked, transPrice }
  const draft = { by, corp: carrier.cartName, corpID: carrier.corpID, lines, amount, cover, details }
  // The cover must reach the shortfall, and equal is enough: with a shortfall of 448.4, a cover of
  // 448.39 is refused and 448.4 passes. While the margin holds, the shortfall is not above zero
  // and no cover is needed.
  if (amount < 0 || rounded(shortfallOf(order, amount, 'k')) > cover || !walletCovers(trade, draft)) return -1
  file(trade, order, kind, draft)
  return 1
}

/** A carrier takes goods to the customer, or to another depot. */
export const transportEndpoints = (world: World) =>
  new Hono()
    .get('/wechat/trans/trans', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      return c.json({ code: 200, data: transportStage(world.trade, order, caller(c)) })
    })
    .post('/wechat/shortTrans/shortTrans', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      return c.json({ code: 200, data: shortStage(world.trade, order, caller(c)) })
    })
    .get('/trans/saveTrans', (c) => c.json(commission(world, transport, c.req.query(), caller(c))))
    .get('/trans/saveShort', (c) => c.json({ code: commission(world, shortTransport, c.req.query(), caller(c)) }))
