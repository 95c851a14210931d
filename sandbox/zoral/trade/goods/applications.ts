import { figure, times } from '../../../exact.ts'
import { approved, weightOf } from '../bills.ts'
import { isSettled } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, Order, Trade } from '../model.ts'
import { billHead, depotOf, sortTypeOf } from './rows.ts'
import { billWith, drawOn, following, freeLines, linesOf, pickedFrom } from './trail.ts'

export const isRunning = (order: Order) => approved(order, sale).length > 0 && !isSettled(order)

/** A form has a row for every line that it shows; those with a `stockID` are ticked. */
const tickedRows = (form: Fields) => rowsOf(form, 'stocks').filter(({ stockID }) => text(stockID))

/** Some forms don't name their order. */
export function orderOfStock({ orders }: Trade, form: Fields) {
  const [first] = tickedRows(form)
  return first && orders.find((order) => billWith(order, first.stockID))
}

/** The lines that a form takes from the stock, or why it can't: -1 one isn't free or has no weight, -4 too heavy. */
export function takeStock(order: Order, form: Fields) {
  const rows = tickedRows(form)
  const ids = rows.map(({ stockID }) => stockID)
  const held = pickedFrom(freeLines(order), ids)
  if (!held) return -1
  const lines = held.map((line, at) => drawOn(line, { weight: figure(rows[at]!.weight) }))
  if (lines.some(({ weight }) => weight <= 0)) return -1
  return weightOf(lines) > times(weightOf(held), 1.1) ? -4 : lines
}

/** A transport or a short transport. */
export const transportRow = (order: Order, bill: Bill) => ({
  payMoney: null,
  ...billHead(order, bill),
  sortType: sortTypeOf(order, bill),
  transCorp: bill.corp,
  transCorpID: bill.corpID,
  startAddr: depotOf(bill.lines)?.depotAddress ?? null,
  type: 5,
  pickWeight: weightOf(linesOf(following(order, bill))),
  isCalApplyDel: Number(bill.permit === 1 && !isSettled(order) && !linesOf(following(order, bill)).length),
})

export const pickUpRow = (order: Order, bill: Bill) => ({
  ...billHead(order, bill),
  corp: bill.corp,
  isPickBillMain: Number(following(order, bill).length > 0),
})
