import { minus, plus, sum } from '../../../exact.ts'
import { approved, billsOf, live, weightOf } from '../bills.ts'
import type { Bill, BillLine, Fields, FiledLine, Kind, Order } from '../model.ts'

/*
 * Goods leave a trail: each line of a bill draws on a line of an earlier one.
 *
 *   purchase → entry → pick-up or transport → bill of lading → delivery → sign-off
 *                                                                       → invoice
 *                    → short transport → bill of lading → departure
 *                                                       → arrival
 *                    → processing → products
 *
 * Entries, arrivals and products are stock, from which the trail goes on. No stock is kept beside the bills.
 */

export const linesOf = (bills: Bill[]) => bills.flatMap(({ lines }) => lines)
export const findIn = (lines: FiledLine[], id: unknown) => lines.find((line) => line.id === Number(id))
/** The lines with these ids, if there are some and each is there, once. */
export function pickedFrom(lines: FiledLine[], ids: unknown[]) {
  const picked = [...new Set(ids.flatMap((id) => findIn(lines, id) ?? []))]
  return picked.length && picked.length === ids.length ? picked : undefined
}
export const billWith = ({ bills }: Order, lineID: unknown) => bills.find(({ lines }) => findIn(lines, lineID))

/** The same goods, for the next bill. */
export function drawOn(line: FiledLine, changes: Partial<BillLine> = {}): BillLine {
  const { id, lineID, weight, quantity, price } = line
  return { lineID, weight, quantity, price, sourceID: id, ...changes, goods: { ...line.goods, ...changes.goods } }
}

export const drawnOn = (bills: Bill[], { id }: FiledLine) => linesOf(bills).filter(({ sourceID }) => sourceID === id)
/** Those of the lines that none of the bills draws on. */
export function untouched(lines: FiledLine[], bills: Bill[]) {
  const taken = new Set(linesOf(bills).map(({ sourceID }) => sourceID))
  return lines.filter(({ id }) => !taken.has(id))
}

export const sourceOf = ({ bills }: Order, { sourceID }: Bill) => bills.find(({ id }) => id === sourceID)
export const following = (order: Order, { id }: Bill, kind?: Kind) =>
  billsOf(order, kind).filter(({ sourceID }) => sourceID === id)

/** The way that a line's goods have come, from the purchase to the line itself. */
export function trailOf(order: Order, lineID: unknown): { bill: Bill; line: FiledLine }[] {
  const bill = billWith(order, lineID)
  const line = bill && findIn(bill.lines, lineID)
  return line ? [...trailOf(order, line.sourceID), { bill, line }] : []
}
/** The purchase that a bill's goods are from. */
export const purIDOf = (order: Order, { lines }: Bill) => trailOf(order, lines[0]?.id)[0]?.bill.id ?? null

const stocked = (order: Order) => linesOf(approved(order).filter(({ kind }) => kind.stocks))
/** A bill that was returned still holds its lines: only closing it frees them. */
export const unclosed = (order: Order, kind?: Kind) => billsOf(order, kind).filter(({ status }) => status === 0)

/** The order's stock that is on no bill. A bill takes a line of it whole, whatever weight it states. */
export const freeLines = (order: Order) => untouched(stocked(order), unclosed(order))

/** What plants still have of the lines that they have begun to give back. A settlement writes that off. */
function unfinishedWeightOf(order: Order) {
  const bills = approved(order)
  const settled = new Set(bills.filter(({ kind }) => kind.role === 'settlement').map(({ sourceID }) => sourceID))
  return sum(linesOf(bills.filter(({ id, kind }) => kind.returnsInParts && !settled.has(id))), (line) => {
    const parts = drawnOn(bills, line)
    return parts.length && minus(line.weight, weightOf(parts))
  })
}

/** What the order owns, in depots, in plants and between them. */
export function stockWeightOf(order: Order) {
  const sources = new Map(linesOf(live(order)).map(({ id, sourceID }) => [id, sourceID]))
  const gone = new Set<number>()
  for (const line of linesOf(approved(order).filter(({ kind }) => kind.stocks || kind.delivers))) {
    for (let id = line.sourceID; id; id = sources.get(id)) gone.add(id)
  }
  return plus(weightOf(stocked(order).filter(({ id }) => !gone.has(id))), unfinishedWeightOf(order))
}

export function byDepot<Line extends { goods?: Fields }>(lines: Line[]) {
  const groups = new Map<string, Line[]>()
  for (const line of lines) {
    const depot = String(line.goods?.depot)
    groups.set(depot, [...(groups.get(depot) ?? []), line])
  }
  return groups
}
