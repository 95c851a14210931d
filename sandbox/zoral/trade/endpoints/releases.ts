/*
 * Releases goods against a bill of lading. The lists and the form show the order's ladings; two
 * small checks judge a typed weight without storing it; the confirmation turns the typed rows into
 * lines drawn on the lading's lines and files them as a release. A release whose sign-off sheet
 * was returned can be put up for review again after a new sheet has been uploaded. Outcomes are
 * short codes, with '1' for success in the confirmation and the resubmission.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure, minus, plus, times } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { file, findBill, review } from '../bills.ts'
import { stateOf } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { bagCodesOf, ceilingOf, enteredWeight, isCounted } from '../goods/entries.ts'
import { filesOf, slots } from '../goods/files.ts'
import {
  inWeightOf,
  ladingLineRow,
  ladingRow,
  ladingsOf,
  releaseDraft,
  releaseKindFor,
  releaseOf,
} from '../goods/ladings.ts'
import { isProcessed } from '../goods/rows.ts'
import { drawOn, findIn, linesOf } from '../goods/trail.ts'
import { firstEntryOf, lading, shortLading } from '../kinds/goods.ts'
import type { Bill, Fields, FiledLine, Order, Trade } from '../model.ts'
import { findOrder } from '../orders.ts'

/**
 * Several lines can stem from one entry bill, so the set names each bill once. The lookup counts
 * on every lading line having a first entry; a line without one would throw here.
 */
const releaseForm = (trade: Trade, order: Order, bill: Bill) => ({
  pickBillMain: ladingRow(order, bill),
  pickBillLines: bill.lines.map((line) => ladingLineRow(order, bill, line)),
  billFlowFiles: filesOf(trade, bill.id),
  orderConTypeName: order.terms.conTypeName,
  inMainIDs: [...new Set(bill.lines.map(({ id }) => firstEntryOf(order, id)!.bill.id))],
})

/** Whether an entry line may be corrected so. 1: yes; 2: its contract would be exceeded by over 30 %; 3: nonsense. */
function checkInWeight(trade: Trade, contractID: unknown, lineID: unknown, weight: number) {
  const found = findBill(trade, contractID)
  const line = found && findIn(linesOf(found.order.bills), lineID)
  if (!line || weight <= 0) return 3
  const { order, bill: contract } = found
  // The line's present weight is taken out before the corrected one goes in, or it would count
  // twice. With 100 entered, 20 of it on this line, a correction to 35 gives 80 + 35 = 115, which
  // is compared with the contract's ceiling; reaching the ceiling exactly is still allowed.
  const others = Math.max(0, minus(enteredWeight(order, contract), line.weight))
  return plus(others, weight) > ceilingOf(contract) ? 2 : 1
}

/**
 * Allows 10 % either way, limits included. For 100 in, 90 and 110 give '1', 111 gives '-1' and 89
 * gives '-3'.
 */
function checkOutWeight(inWeight: number, outWeight: number) {
  if (outWeight > times(inWeight, 1.1)) return '-1'
  return outWeight < times(inWeight, 0.9) ? '-3' : '1'
}

/**
 * A lading line without a row in the form is read as an empty row.
 */
function typedLine(order: Order, line: FiledLine, row: Fields = {}) {
  const rkWeight = figure(row.rkWeight)
  // The entry weight is kept in the details just when it was changed on an unprocessed line. If 10
  // went in, a typed 10 leaves the details empty and 9.8 is stored as `rkWeight`.
  const isCorrected = !isProcessed(order, line) && rkWeight !== inWeightOf(order, line)
  return drawOn(line, {
    weight: figure(row.weight),
    quantity: figure(row.quantity),
    goods: { bagCode: text(row.bagCode) },
    details: isCorrected ? { rkWeight } : {},
  })
}

function apply(trade: Trade, form: Fields, by: Account) {
  const { id, signUser = null, signDate = null, isPersonalSign = null } = fieldsOf(form, 'pickBillMain.')
  const found = findBill(trade, id, lading, shortLading)
  if (!found) return '-9'
  const { order, bill } = found
  if (stateOf(order) === 4) return '-3'
  if (stateOf(order) === 3) return '-2'
  // One release per lading: an earlier one stands in the way unless its permit is -1.
  const earlier = releaseOf(order, bill)
  if (earlier && earlier.permit !== -1) return '-7'

  // Rows are matched by line id, so their order in the form doesn't matter, and rows for lines
  // outside this lading are ignored.
  const rows = new Map(rowsOf(form, 'pickBillLines').map((row) => [Number(row.id), row]))
  const lines = bill.lines.map((line) => typedLine(order, line, rows.get(line.id)))
  // A line without a correction has no `rkWeight`; the 1 stands in so that it passes, while a
  // correction to 0 or less refuses the whole release.
  if (!lines.every(isCounted) || lines.some(({ details }) => figure(details?.rkWeight ?? 1) <= 0)) return '-9'
  // The remark joins the signer and the bag codes with commas. A null signer leaves its place
  // empty, so codes A1 and B2 give ',A1,B2'.
  file(trade, order, releaseKindFor(bill), {
    ...releaseDraft(order, bill, lines, by),
    details: { signUser, signDate, isPersonalSign },
    remark: [signUser, ...bagCodesOf(lines)].join(),
  })
  return '1'
}

/** The sign-off sheet was returned, and another one has been uploaded. */
function resubmit(trade: Trade, id: unknown) {
  const found = findBill(trade, id, lading)
  const release = found && releaseOf(found.order, found.bill)
  // The first test also catches a lading without a release, so `release` is certain to exist
  // below. A flag of -1 alone isn't enough: a file must lie in the sign-off slot.
  if (release?.details.isSureSignFile !== -1 || !filesOf(trade, id, slots.signOffSheet).length) return '-1'
  // The flag is reset before `review` is called, so the review meets the release with its sheet no
  // longer marked as returned.
  release.details.isSureSignFile = 0
  review(trade, found!.order, release)
  return '1'
}

/** The goods of a bill of lading leave their depot. */
export const releaseEndpoints = (world: World) =>
  new Hono()
    .post('/wechat/shortTrans/dbOut', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      return c.json({ code: 200, data: { pickBillMains: ladingsOf(order).map((bill) => ladingRow(order, bill)) } })
    })
    .on('GET', ['/wechat/sign/signOutLine', '/wechat/shortTrans/signOutLine'], (c) => {
      // Two paths share this answer, and it takes ordinary and short ladings alike.
      const found = findBill(world.trade, c.req.query('pickBillMain.id'), lading, shortLading)
      if (!found) return c.json({ code: 500, msg: '提单不存在' })
      return c.json({ code: 200, data: releaseForm(world.trade, found.order, found.bill) })
    })
    .get('/sign/checkTempWeight', (c) => {
      const { dtbillID, fistinlineID, tempWeight } = c.req.query()
      return c.json({ msg: checkInWeight(world.trade, dtbillID, fistinlineID, figure(tempWeight)) })
    })
    .get('/sign/checkData', (c) =>
      c.json({ code: checkOutWeight(figure(c.req.query('oldWeight')), figure(c.req.query('newWeight'))) }),
    )
    .get('/sign/sure', (c) => c.json({ code: apply(world.trade, c.req.query(), caller(c)) }))
    .get('/sign/surePickFile', (c) => c.json({ code: resubmit(world.trade, c.req.query('pickBillMain.id')) }))
