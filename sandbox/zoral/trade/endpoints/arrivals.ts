/*
 * Books the goods of an approved short transport into the depot that received them. The list route
 * passes over settled orders and fully booked bills, and the form route shows either the lines
 * still to be booked or, once none is open, the applications already filed. Both submit routes run
 * through one routine that checks the whole form before it files anything. They differ only in how
 * a row becomes a line: by its typed weight or by a picked bundle.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure, times } from '../../../exact.ts'
import type { World } from '../../../world.ts'
import { bundlesAt, type Depot } from '../../depots.ts'
import { approved, billsOf, file, findBill, isLive } from '../bills.ts'
import { isSettled } from '../figures.ts'
import { rowsOf } from '../forms.ts'
import {
  bagCodesOf,
  booksTwice,
  bundleLine,
  entryLineRow,
  entryRow,
  feesOf,
  isCounted,
  placed,
} from '../goods/entries.ts'
import { filesOf, slots, takeProof } from '../goods/files.ts'
import { isOut, ladingLineRow, ladingRow, receivingDepotOf, releaseOf } from '../goods/ladings.ts'
import { billWith, drawnOn, drawOn, following, purIDOf, untouched } from '../goods/trail.ts'
import { arrival, shortLading } from '../kinds/goods.ts'
import type { Bill, BillLine, Fields, FiledLine, Order, Trade } from '../model.ts'

const arrivalsFor = (order: Order, bill: Bill) => following(order, bill, arrival).filter(isLive)
/** All of a bill's lines, unless some were deleted from its application. */
const linesToBook = (order: Order, bill: Bill) => untouched(bill.lines, arrivalsFor(order, bill))
/**
 * Counts approved arrivals, whereas linesToBook goes by the live ones. A bill can therefore have
 * nothing left to book and still be listed.
 */
const isBooked = (order: Order, bill: Bill) => !untouched(bill.lines, approved(order, arrival)).length

function arrivalForm(trade: Trade, order: Order, bill: Bill) {
  const open = linesToBook(order, bill)
  // Filed lines are looked up only when nothing is open, so inLines stays empty as long as goods
  // can still be booked.
  const filed = open.length ? [] : arrivalsFor(order, bill)
  return {
    pickBillMain: ladingRow(order, bill),
    pickBillLines: (open.length ? open : bill.lines).map((line) => ladingLineRow(order, bill, line)),
    inLines: filed.flatMap((one) => one.lines.map((line) => entryLineRow(order, one, line))),
    isCanTJ: Number(!open.length),
    isOut: Number(isOut(order, bill)),
    isJM: Number(bundlesAt(receivingDepotOf(order, bill)?.depotID).length > 0),
    isIn0: 0,
    purID: purIDOf(order, bill),
    fileGuid: `arrival-${bill.id}`,
    billFlowFiles: filesOf(trade, bill.id),
  }
}

/** Makes a line of a form's row; `out` is the same line as it left the other depot. */
type LineOf = (row: Fields, line: FiledLine, out: FiledLine, depot: Depot) => BillLine | undefined

const typedLine: LineOf = (row, line, out, depot) => {
  const weight = figure(row.weight)
  // The typed weight may differ by a fifth from what left the other depot, limits included: for 10
  // sent out, 8 to 12 passes. Anything else gives undefined, which makes book refuse the whole
  // form.
  if (weight < times(out.weight, 0.8) || weight > times(out.weight, 1.2)) return undefined
  return drawOn(line, { weight, quantity: figure(row.quantity), goods: { ...out.goods, ...placed(depot) } })
}
const matchedLine: LineOf = (row, line, _, depot) => bundleLine(line, depot, row.wareHourseInLineID)

function book(trade: Trade, form: Fields, list: string, read: LineOf, by: Account) {
  // Keyed by line, so of two rows for the same line the later one counts.
  const rows = new Map(rowsOf(form, list).map((row) => [Number(row.pickBillLineID), row]))
  // The first row alone decides which bill is meant.
  const [firstID] = rows.keys()
  const order = trade.orders.find((one) => billWith(one, firstID))
  const bill = order && billWith(order, firstID)
  if (!order || bill?.kind !== shortLading) return '短驳提单不存在'
  if (!isOut(order, bill)) return '该短驳提单尚未出库'
  const open = linesToBook(order, bill)
  if (!open.length) return '该短驳提单已经有入库申请'

  const depot = receivingDepotOf(order, bill)!
  const release = releaseOf(order, bill)!
  // Lines come from the bill and not from the form. An open line without a row is read as an empty
  // row, so it meets the same checks instead of being left out.
  const lines = open.map((line) => read(rows.get(line.id) ?? {}, line, drawnOn([release], line)[0]!, depot))
  if (!lines.every((line): line is BillLine => !!line && isCounted(line))) return '入库明细有误'
  if (booksTwice(trade, lines)) return '该捆包号已入库，请勿重复提交'

  const { corp, corpID } = depot
  const details = { ...placed(depot), ...feesOf(form) }
  const draft = { by, corp, corpID, sourceID: bill.id, lines, details, remark: bagCodesOf(lines).join() }
  // The bill is filed while the arguments are evaluated, before the proof is taken, so every
  // refusal has to come earlier.
  takeProof(trade, purIDOf(order, bill), slots.arrivalProof, file(trade, order, arrival, draft))
  return 'success'
}

/** The goods of a short transport are booked into the depot that they went to. */
export const arrivalEndpoints = (world: World) =>
  new Hono()
    .get('/wechat/shortTrans/dbInLine', (c) => {
      const orders = world.trade.orders.filter((order) => !isSettled(order))
      const pickBillMains = orders.flatMap((order) =>
        approved(order, shortLading).flatMap((bill) => (isBooked(order, bill) ? [] : ladingRow(order, bill))),
      )
      const inMains = orders.flatMap((order) => billsOf(order, arrival).map((bill) => entryRow(order, bill)))
      return c.json({ code: 200, data: { pickBillMains, inMains } })
    })
    .post('/wechat/shortTrans/showdbLine', (c) => {
      const found = findBill(world.trade, c.req.query('pickBillMain.id'), shortLading)
      if (!found) return c.json({ code: 500, msg: '短驳提单不存在' })
      return c.json({ code: 200, data: arrivalForm(world.trade, found.order, found.bill) })
    })
    .get('/storage/addInLineDB', (c) =>
      c.json({ msg: book(world.trade, c.req.query(), 'inLines', typedLine, caller(c)) }),
    )
    .get('/storage/addInLineJM', (c) =>
      c.json({ msg: book(world.trade, c.req.query(), 'inLineList', matchedLine, caller(c)) }),
    )
