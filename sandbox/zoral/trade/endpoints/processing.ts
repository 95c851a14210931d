/*
 * Sends an order's stock to a processing plant and takes the results back into stock. commission
 * files the bill with a plan of products for each input; update then cancels or submits it; and
 * accept records a products bill against it, possibly several times until the inputs are used up.
 * Each step rereads the bill from world.trade and tests its state, so the steps only work in that
 * order. Weights link them: what has been accepted for an input may never exceed what was sent.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure, plus, rounded, times } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { listedPlants, platformCorpID } from '../../plants.ts'
import { close, file, findBill, isLive, live, record, walletCovers, weightOf } from '../bills.ts'
import { marginOf, shortfallOf } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { isRunning, takeStock } from '../goods/applications.ts'
import { hasNotPaid } from '../goods/customer.ts'
import { isCounted } from '../goods/entries.ts'
import {
  acceptancesOf,
  acceptedOf,
  inputRow,
  openInputRow,
  plantRow,
  processingRow,
  type Planned,
} from '../goods/processing.ts'
import { stageOrder, stockRow } from '../goods/rows.ts'
import { drawOn, freeLines, unclosed } from '../goods/trail.ts'
import { processing, products } from '../kinds/goods.ts'
import type { BillLine, Fields, FiledLine, Order, Trade } from '../model.ts'
import { findOrder, lineRow } from '../orders.ts'
import { balanceOf } from '../wallet.ts'
import { coverIn } from './sale.ts'

const stage = (trade: Trade, order: Order, merchant: Account) => ({
  order: stageOrder(order),
  orderDetails: order.lines.map((line) => lineRow(order, line)),
  stocks: freeLines(order).map((line) => stockRow(order, line)),
  weight: null,
  isDJXK: 0,
  saleML: marginOf(order),
  qkywmlv: marginOf(order),
  availablePavexMoney: balanceOf(trade, merchant),
})

/**
 * Shared by the plan and by the acceptance, so both read names and amounts from a form row in the
 * same way.
 */
const productOf = (row: Fields): Planned => ({
  steName: text(row.steName),
  steSpec: text(row.steSpec),
  quantity: figure(row.quantity),
  weight: figure(row.weight),
})

/** "1": filed; "-2": no input; "-3": no product; "-4": wrong plant; "-5": no running sale; "-6": one waits; "-7": not paid. */
function commission(world: World, form: Fields, by: Account) {
  // Tests run from the order to the stock, the plant and finally the money, and the bill is filed
  // only at the end. Two codes need care: "-8" is an unknown order, and "-1" covers both refused
  // stock and money that doesn't suffice.
  const { trade } = world
  const asked = fieldsOf(form, 'procBillMain.')
  const order = findOrder(trade, asked.orderID)
  if (!order) return '-8'
  if (!isRunning(order)) return '-5'
  // One undecided commission blocks the next for the same order.
  if (live(order, processing).some(({ permit }) => permit === 0)) return '-6'
  if (hasNotPaid(order)) return '-7'
  if (!rowsOf(form, 'stocks').length) return '-2'
  const inputs = takeStock(order, form)
  // A number from takeStock is a refusal. It becomes "-1", since its own codes could be confused
  // with those used here.
  if (typeof inputs === 'number') return '-1'

  const rows = rowsOf(form, 'procBillProducts')
  // Product rows name their input by stockID, which is matched as a number with the line's
  // sourceID. An input may have several products, but one without any refuses the whole form.
  const plannedOf = ({ sourceID }: BillLine) => rows.filter(({ stockID }) => Number(stockID) === sourceID)
  if (inputs.some((line) => !plannedOf(line).length)) return '-3'
  const lines = inputs.map((line) => ({ ...line, details: { planned: plannedOf(line).map(productOf) } }))

  const corpID = Number(asked.procCorpID)
  // The plant must be at the depot of every input, so inputs from two depots match no plant and
  // give "-4".
  const plant = listedPlants(world).find(
    (one) => one.corpID === corpID && lines.every(({ goods }) => goods?.depotID === one.depotID),
  )
  // The platform's own company is refused even when it is listed as a plant.
  if (!plant || corpID === platformCorpID) return '-4'

  const procPrice = figure(asked.procPrice)
  // The charge is price times total weight: 40 for 12.5 gives 500.
  const amount = rounded(times(procPrice, weightOf(lines)))
  const cover = rounded(coverIn(form))
  const details = { ...asked, procPrice, isProcJoinDepot: figure(asked.isProcJoinDepot) }
  const draft = { by, corp: plant.corp, corpID, lines, amount, cover, details, remark: text(asked.procRequireMent) }
  // The cover offered must reach the order's shortfall after this charge, and the wallet must hold
  // that cover. A shortfall of 300 with a cover of 250 is refused, while 300 passes this test.
  // Both sides are rounded first, so tiny fractions don't decide it.
  if (amount < 0 || rounded(shortfallOf(order, amount, 'y')) > cover || !walletCovers(trade, draft)) return '-1'
  file(trade, order, processing, draft)
  return '1'
}

/** The merchant cancels an order (-1), or submits one that its plant has confirmed (1). */
function update(trade: Trade, form: Fields) {
  // isCheckCon carries the decision: -1 cancels, 1 submits, and other values are refused.
  const { id, isCheckCon } = fieldsOf(form, 'procBillMain.')
  const found = findBill(trade, id, processing)
  if (!found || found.bill.status === 1) return -1
  const { order, bill } = found
  if (Number(isCheckCon) === -1) {
    // Once products have come back the order can't be cancelled, since they were drawn from its
    // inputs.
    if (acceptancesOf(order, bill).length) return -2
    close(trade, bill)
  } else if (Number(isCheckCon) !== 1 || bill.permit !== 1) return -1
  // Reached after a cancellation as well as a submission, so the details keep -1 or 1 as the last
  // decision.
  bill.details.isCheckCon = Number(isCheckCon)
  return 1
}

/** The products and the remainder that a form has for one input. */
function madeOf(input: FiledLine, form: Fields) {
  // Form rows name their input by lineID, so rows that match no input of the bill are never picked
  // up.
  const rowsFor = (list: string) => rowsOf(form, list).filter(({ lineID }) => Number(lineID) === input.id)
  const made = rowsFor('checkProcLines').map((row) => {
    // Quantity and weight are split off because drawOn takes them apart from the goods' names. A
    // row with isAdd set was not in the plan, so it gets no productID.
    const { quantity, weight, ...names } = productOf(row)
    const goods = { ...names, locationCode: text(row.locationCode) }
    return drawOn(input, { quantity, weight, goods, details: figure(row.isAdd) ? {} : { productID: row.allLinkID } })
  })
  // A row with a blank weight means no remainder and is skipped. Others count as one piece, with
  // only a new location given for the goods.
  const remainders = rowsFor('yjCheckProcLines')
    .filter(({ yjWeight }) => text(yjWeight))
    .map((row) =>
      drawOn(input, { quantity: 1, weight: figure(row.yjWeight), goods: { locationCode: text(row.yjLocationCode) } }),
    )
  return [...made, ...remainders]
}

/** 1: they are stock now; -2: more than an input weighs; -1: anything else. */
function accept(trade: Trade, form: Fields, by: Account) {
  // The bill's id is read from the first remainder row, so the form must carry that row even if
  // its weight is blank.
  const found = findBill(trade, form['yjCheckProcLines[0].allBillID'], processing)
  if (!found || !isLive(found.bill) || found.bill.permit !== 1) return -1
  const { order, bill } = found
  const made = bill.lines.map((input) => ({ input, lines: madeOf(input, form) }))
  const lines = made.flatMap((one) => one.lines)
  // The length test is needed because every is true for an empty list, which would record a bill
  // without lines.
  if (!lines.length || !lines.every(isCounted)) return -1
  // Adds what was accepted earlier to what comes in now. For an input of 10 with 6 accepted,
  // another 4 passes and 4.5 gives -2. Less than the input is fine, so acceptance can be split
  // over several forms.
  const exceeds = ({ input, lines: more }: (typeof made)[number]) =>
    plus(weightOf(acceptedOf(order, bill, input)), weightOf(more)) > input.weight
  // All inputs are tested before anything is recorded, so one excess refuses the whole form and
  // leaves the stock unchanged.
  if (made.some(exceeds)) return -2
  // sourceID ties the products to their commission.
  record(trade, order, products, { by, corp: bill.corp, corpID: bill.corpID, sourceID: bill.id, lines })
  return 1
}

const noOrder = { code: 500, msg: '订单不存在' }
const noBill = { code: 500, msg: '加工单不存在' }

/** Stock goes to a plant at its depot, and comes back as products. */
export const processingEndpoints = (world: World) =>
  new Hono()
    .post('/wechat/proc/procIndex', async (c) => {
      const order = findOrder(world.trade, (await c.req.json<Fields>()).orderID)
      return c.json(order ? { code: 200, data: stage(world.trade, order, caller(c)) } : noOrder)
    })
    .post('/wechat/proc/jgqr', async (c) => {
      const order = findOrder(world.trade, (await c.req.json<Fields>()).orderID)
      if (!order) return c.json(noOrder)
      // Closed commissions are left out. The pager holds the whole list at once, without page
      // numbers.
      const list = unclosed(order, processing).map((bill) => processingRow(order, bill))
      return c.json({ code: 200, data: { pager: { list } } })
    })
    .post('/wechat/proc/procDetail', async (c) => {
      const found = findBill(world.trade, (await c.req.json<Fields>())['procBillMain.id'], processing)
      if (!found) return c.json(noBill)
      const { order, bill } = found
      const procBillLines = bill.lines.map((line) => inputRow(order, bill, line))
      const data = { procBillMain: processingRow(order, bill), procMain: plantRow(bill), procBillLines }
      return c.json({ code: 200, data })
    })
    .get('/wechat/proc/showCheck', (c) => {
      const found = findBill(world.trade, c.req.query('id'), processing)
      if (!found) return c.json(noBill)
      const { order, bill } = found
      const procBillLines = bill.lines.map((line) => openInputRow(order, bill, line))
      return c.json({ code: 200, data: { procBillMain: processingRow(order, bill), procBillLines } })
    })
    .post('/proc/saveProcFinal', async (c) => c.json(commission(world, await c.req.json(), caller(c))))
    .post('/proc/updateProcMain', async (c) => c.json(update(world.trade, await c.req.json())))
    .post('/proc/saveCheckProcMainAndLine', async (c) => c.json(accept(world.trade, await c.req.json(), caller(c))))
