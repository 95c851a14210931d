/*
 * Works out what a depot is owed for an entry or an arrival, and shapes such a bill like a
 * contract row so that payments naming it as their source add up through `paidOn`. The price is
 * kept twice in the bill's details: `waitFees` holds the parts and `feePrice` their sum, which
 * `feeOf` multiplies by the weight. `setFees` writes both together, so they agree.
 */
import { figure, rounded, sum, times } from '../../../exact.ts'
import { live } from '../bills.ts'
import { text } from '../forms.ts'
import { arrival, entry } from '../kinds/goods.ts'
import type { Bill, Fields, Order } from '../model.ts'
import { passesWarehouse } from '../terms.ts'
import { paidOn } from './accounts.ts'

/* A depot charges for each entry and each arrival. That bill stands for the contract when the fee is paid. */

export const storagesOf = (order: Order) => live(order).filter(({ kind }) => kind === entry || kind === arrival)
export const feePriceOf = ({ details }: Bill) => figure(details.feePrice)
export const feeOf = (bill: Bill) => rounded(times(bill.weight, feePriceOf(bill)))
/**
 * An order that passes the warehouse lists its approved storages even at a price of 0; any other
 * order lists only those with a price.
 */
export const chargedStorages = (order: Order) =>
  storagesOf(order).filter((bill) => bill.permit === 1 && (passesWarehouse(order.terms) || feePriceOf(bill) > 0))

export const feeTypeOf = ({ kind }: Bill) => (kind === arrival ? '短驳入库' : '转货权')

export const feeRow = (order: Order, bill: Bill) => ({
  paytype: 2,
  contype: feeTypeOf(bill),
  id: bill.id,
  billNo: bill.billNo,
  conWeight: bill.weight,
  conMoney: feeOf(bill),
  signWeight: bill.weight,
  signMoney: feeOf(bill),
  prepayMoney: paidOn(order, bill),
  difCount: 0,
  balCount: 0,
  depotName: bill.details.depot,
  depotID: bill.details.depotID,
  fileGuid: String(bill.id),
})

/** A fee that isn't itemised is all for taking the goods out. */
export function feeLinesOf(order: Order, bill: Bill) {
  const { waitFees = [{ feeType: '1', feePrice: feePriceOf(bill) }], depot } = bill.details
  // The last digit of a fee line's id is its position: the second fee of bill 9012156 is 90121561.
  // This holds for ten fees at most.
  return (waitFees as Fields[]).map(({ feeType, feePrice }, at) => ({
    id: bill.id * 10 + at,
    feeType: text(feeType),
    feePrice: figure(feePrice),
    orderID: order.id,
    depot,
  }))
}
/**
 * Undoes the id of `feeLinesOf`: 90121561 gives 9012156.
 */
export const storageIDOf = (feeLineID: unknown) => Math.floor(Number(feeLineID) / 10)

export function setFees(order: Order, bill: Bill, prices: Map<number, number>) {
  // A fee that `prices` leaves out keeps its price, and a given 0 counts as a price.
  const waitFees = feeLinesOf(order, bill).map(({ id, feeType, feePrice }) => ({
    feeType,
    feePrice: prices.get(id) ?? feePrice,
  }))
  Object.assign(bill.details, { waitFees, feePrice: sum(waitFees, ({ feePrice }) => feePrice) })
}
