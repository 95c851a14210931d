/*
 * Builds the common parts of list rows, which the other goods modules spread into their own: what
 * a line's goods are, where they stand in the stock, and the head of a bill. All of it is read
 * from the order and its trail on each call, and nothing is changed. Lines must be filed in the
 * order, because their origin is found by walking back from their ids.
 */
import { dayOf, daysAfter } from '../../../days.ts'
import { times } from '../../../exact.ts'
import { findDepot } from '../../depots.ts'
import { quantityOf } from '../bills.ts'
import { orderRow, papersOf } from '../figures.ts'
import { text } from '../forms.ts'
import { products, shortLading, shortTransport } from '../kinds/goods.ts'
import type { Bill, BillLine, Fields, FiledLine, Order } from '../model.ts'
import { outTypeOf, pickUp } from '../terms.ts'
import { destinationOf } from './customer.ts'
import { byDepot, freeLines, purIDOf, trailOf } from './trail.ts'

const english: { [name: string]: string } = {
  热轧卷板: 'Hot rolled coil',
  镀锌板卷: 'Galvanized coil',
  过磅: 'Actual weight',
  理算: 'Theoretical weight',
  抄码: 'Tag weight',
}

/**
 * `drawOn` hands `lineID` on from bill to bill, so a line far down the trail still finds its order
 * line. An unknown id gives undefined, and reading a field of it throws.
 */
export const orderLineOf = ({ lines }: Order, { lineID }: BillLine) => lines.find(({ id }) => id === lineID)!
export const saleValueOf = (order: Order, line: BillLine) => times(line.weight, orderLineOf(order, line).salePrice)

/** What every list tells of the goods on a line. */
export function goodsRow(order: Order, line: FiledLine) {
  // Later spreads win: the line's own goods, such as the bag code of a booked bundle, replace what
  // was ordered.
  const goods: Fields = { bagCode: null, ...orderLineOf(order, line).goods, ...line.goods }
  const { orderType } = order.terms
  // Other order types and names that the table lacks both give null.
  const inEnglish = (name: unknown) => (orderType === 2 && english[text(name)]) || null
  return {
    ...goods,
    id: line.id,
    quantity: line.quantity,
    weight: line.weight,
    unitPrice: line.price,
    orderType,
    steEnName: inEnglish(goods.steName),
    measureEnName: inEnglish(goods.measureName),
  }
}

/**
 * The whole trail is searched, so products stay processed goods on every later bill.
 */
export const isProcessed = (order: Order, line: FiledLine) =>
  trailOf(order, line.id).some(({ bill }) => bill.kind === products)

/** A line of the stock, or one that draws on it. */
export function stockRow(order: Order, line: FiledLine) {
  // The stock id is that of the nearest stock line up the trail, the line itself included. A line
  // with no stock behind it, such as a purchase's, would throw.
  const isHaveProc = isProcessed(order, line)
  return {
    ...goodsRow(order, line),
    stockID: trailOf(order, line.id).findLast(({ bill }) => bill.kind.stocks)!.line.id,
    isHaveProc: Number(isHaveProc),
    checkTypeName: isHaveProc ? '成品验收' : '采购入库',
  }
}

export const stockByDepot = (order: Order) =>
  Object.fromEntries(
    [...byDepot(freeLines(order))].map(([depot, lines]) => [depot, lines.map((line) => stockRow(order, line))]),
  )

/** Where the lines lie; those of one bill lie together. */
export const depotOf = (lines: BillLine[]) => findDepot(lines[0]?.goods?.depotID)

/** The order as these stages have it, with the days by which the originals are due. */
export function stageOrder(order: Order) {
  // A `delIDate` of 1 March makes the originals due on 8, 16 and 31 March.
  const due = (days: number) => daysAfter(order.terms.delIDate, days)
  return {
    ...orderRow(order),
    custName: order.customer.corpName,
    detailAreas: destinationOf(order),
    isCanInvoice: order.isCanInvoice ?? 3,
    saleBackDate: due(7),
    pickBackDate: due(15),
    applyVoiceBackDate: due(30),
    sinceBackDate: outTypeOf(order.terms) === pickUp ? due(15) : null,
  }
}
export const realNameRow = (order: Order) => ({ sqsTakeBack: papersOf(order).isSinceBack })

/** 11: short transport, 22: transport, 33: pick-up. */
export function sortTypeOf({ terms }: Order, { kind }: Bill) {
  // This has to come before the terms are looked at, or a short lading in a pick-up order would be
  // sorted as 33.
  if (kind === shortTransport || kind === shortLading) return 11
  return outTypeOf(terms) === pickUp ? 33 : 22
}

/** What all bills of these stages have in common. */
export function billHead(order: Order, bill: Bill) {
  const { id, billNo, createDate, permit, status, weight, lines } = bill
  // The first line stands for the whole bill; without lines or a known depot both depot fields are
  // null. The bill's details may replace the date and version, but not the fields after them.
  const depot = depotOf(lines)
  return {
    bizDate: dayOf(createDate),
    billVersion: 20190604,
    ...bill.details,
    id,
    orderID: order.id,
    purID: purIDOf(order, bill),
    billNo,
    createDate,
    permit,
    status,
    weight,
    quantity: quantityOf(lines),
    depot: depot?.depot ?? null,
    depotID: depot?.depotID ?? null,
  }
}
