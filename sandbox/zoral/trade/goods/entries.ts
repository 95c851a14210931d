/*
 * Works out what part of a purchase can still be booked into a depot, builds the lines for it, and
 * shapes entries and arrivals into list rows. No remainder is stored: it is recomputed from the
 * entries whose `sourceID` is the purchase, so an entry that stops being live gives its weight
 * back. The row functions walk the trail back to the purchase, so they need a bill whose source is
 * filed in the same order.
 */
import { figure, minus, rounded, sum, times } from '../../../exact.ts'
import { bundlesAt, type Depot } from '../../depots.ts'
import { isLive, live, objectionTo, quantityOf, weightOf } from '../bills.ts'
import { total, unpaid } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { arrival, entry } from '../kinds/goods.ts'
import type { Bill, BillLine, Fields, FiledLine, Order, Trade } from '../model.ts'
import { goodsOf } from '../orders.ts'
import { billHead, goodsRow } from './rows.ts'
import { drawnOn, drawOn, following, linesOf, purIDOf, sourceOf, trailOf } from './trail.ts'

/** Up to 30 % more than was bought may be entered. */
export const ceilingOf = (contract: Bill) => rounded(times(contract.weight, 1.3), 4)
export const entriesFor = (order: Order, contract: Bill) => following(order, contract, entry).filter(isLive)
export const enteredWeight = (order: Order, contract: Bill) => weightOf(linesOf(entriesFor(order, contract)))

/** What is left of a purchase's lines. */
export function linesToEnter(order: Order, contract: Bill) {
  const entries = entriesFor(order, contract)
  return contract.lines.flatMap((line) => {
    // One line may be entered in parts, so this gathers the lines of all live entries that draw on
    // it.
    const entered = drawnOn(entries, line)
    const weight = minus(line.weight, weightOf(entered))
    // Weight alone decides whether a line is still open. Of 10 pieces weighing 20, an entry of 10
    // pieces weighing 18 leaves weight 2 and quantity 0, which is raised to 1 so that the rest can
    // still be booked.
    return weight > 0 ? [{ ...line, weight, quantity: Math.max(1, minus(line.quantity, quantityOf(entered))) }] : []
  })
}

export const bagCodesOf = (lines: BillLine[]) => lines.map(({ goods }) => text(goods?.bagCode))
export const placed = ({ depot, depotID }: Depot) => ({ depot, depotID })
export const isCounted = ({ quantity, weight }: BillLine) => Number.isInteger(quantity) && quantity > 0 && weight > 0

/** The line that books one of a depot's own bundles. */
export function bundleLine(source: FiledLine | undefined, depot: Depot, bundleID: unknown) {
  // An id that isn't a number becomes NaN, which equals no bundle's id, so the result is
  // undefined.
  const bundle = bundlesAt(depot.depotID).find(({ id }) => id === Number(bundleID))
  if (!source || !bundle) return undefined
  const { id, weight, quantity, bagCode } = bundle
  // The depot and bag code come last so that they win over what `goodsOf` gives. `drawOn` then
  // lays these goods over the source's, while price and `lineID` stay the source's.
  const goods = { ...goodsOf(bundle), ...placed(depot), bagCode }
  return drawOn(source, { weight, quantity, goods, details: { wareHourseInLineID: id } })
}

/** Whether one of a depot's own bundles is among the lines twice, or booked already for any order. */
export function booksTwice({ orders }: Trade, lines: BillLine[]) {
  // The lines passed in must not be on a live bill yet, or each would meet itself here.
  const booked = linesOf(orders.flatMap((order) => live(order)))
  // Lines without a bundle id drop out, so that two of them don't pass for duplicates. Ids 7, 8, 7
  // make a set of 2 out of 3, which is a double booking.
  const ids = [...booked, ...lines].flatMap(({ details }) => details?.wareHourseInLineID ?? [])
  return new Set(ids).size < ids.length
}

export function feesOf(form: Fields) {
  const waitFees = rowsOf(form, 'waitFees')
  return { waitFees, feePrice: sum(waitFees, ({ feePrice }) => figure(feePrice)) }
}

const billTypeOf = ({ kind }: Bill) =>
  kind === arrival ? { billType: 59004, billTypeName: '短驳入库单' } : { billType: 88001, billTypeName: '采购入库' }

/** An entry or an arrival. */
export function entryRow(order: Order, bill: Bill) {
  const source = sourceOf(order, bill)!
  // A trail starts at its root, so its first step is the purchase, whether the source is the
  // purchase itself or a later bill.
  const contract = trailOf(order, source.lines[0]?.id)[0]?.bill
  return {
    ...billHead(order, bill),
    ...billTypeOf(bill),
    depot: bill.details.depot,
    depotID: bill.details.depotID,
    allBillID: contract?.id,
    allBillNo: contract?.billNo,
    backReason: objectionTo(bill),
  }
}

export function entryLineRow(order: Order, bill: Bill, line: FiledLine) {
  // Real quantity and weight stay null until the bill is approved. The line's details are spread
  // last and replace fields of the same name.
  const isIn = bill.permit === 1
  return {
    ...goodsRow(order, line),
    ...billTypeOf(bill),
    mainID: bill.id,
    allBillID: purIDOf(order, bill),
    dtLinkID: line.sourceID,
    unitName: line.goods?.unitName ?? '件',
    permit: bill.permit,
    isIn: Number(isIn),
    realQuantity: isIn ? line.quantity : null,
    realWeight: isIn ? line.weight : null,
    backReason: objectionTo(bill),
    isGather: Number(total(order, 'gatherMoney') > 0 && !unpaid(order)),
    futuresFlag: 1,
    futuresPermit: null,
    surplusWeight: 0,
    ...line.details,
  }
}
