import type { Account } from '../../accounts.ts'
import { minus, plus, sum } from '../../exact.ts'
import { approved, live, objectionTo, weightOf, type Draft } from './bills.ts'
import type { Customer } from './customers.ts'
import { overDaysOf, total } from './figures.ts'
import { chargeOf, deliveredLines, drawOnDelivered, keptWeightOf } from './goods/signed.ts'
import { drawnOn } from './goods/trail.ts'
import { fees, invoice, type Fee } from './kinds/money.ts'
import { purchase } from './kinds/purchase.ts'
import { sale } from './kinds/sale.ts'
import type { Bill, Fields, FiledLine, Order } from './model.ts'
import { cash } from './terms.ts'

/** What is left of the delivered lines. */
export function linesToInvoice(order: Order) {
  const invoices = live(order, invoice)
  return deliveredLines(order)
    .map((line) => ({ ...line, weight: minus(line.weight, weightOf(drawnOn(invoices, line))) }))
    .filter((line) => keptWeightOf(line) > 0)
}

/** An invoice notes in `details.fees` how much of each it has. */
export type Fees = { [fee in Fee]?: number }

export function feesToInvoice(order: Order): Fees {
  const invoiced = (fee: Fee) => sum(live(order, invoice), ({ details }) => (details.fees as Fees)[fee])
  const charged = (fee: Fee) => sum(approved(order, fees[fee]), ({ amount }) => amount)
  return Object.fromEntries((Object.keys(fees) as Fee[]).map((fee) => [fee, minus(charged(fee), invoiced(fee))]))
}

export function invoiceDraft(order: Order, lines: FiledLine[], by: Account, taken: Fees = {}, details: Fields = {}) {
  return {
    by,
    corp: order.customer.corpName,
    corpID: order.customer.corpID,
    lines: lines.map(drawOnDelivered),
    weight: sum(lines, keptWeightOf),
    amount: plus(sum(lines, chargeOf), ...Object.values(taken)),
    details: { ...details, fees: taken },
  } satisfies Draft
}

export const invoiceRow = (order: Order, bill: Bill) => ({
  id: bill.id,
  orderID: order.id,
  createDate: bill.createDate,
  contact: bill.by.contact,
  applyWeight: bill.weight,
  applyMoney: bill.amount,
  permit: bill.permit,
  voiceNO: bill.details.voiceNO ?? null,
  remark: objectionTo(bill),
})

/** The customer's default title for invoices. */
export const titleOf = ({ corpID, corpName, taxNo, address, bank, accountNo, mobile }: Customer) => ({
  id: corpID + 4000,
  corpName,
  taxNo,
  addr: address,
  bankAccount: bank,
  accountNo,
  tel: mobile,
})

/** The sale is on credit but asks for the money before the invoice, and not all that was signed for has been paid. */
export const awaitsPayment = (order: Order) =>
  order.terms.conType !== cash &&
  Number(approved(order, sale)[0]?.details.inVoiceType) === 1 &&
  total(order, 'gatherMoney') < total(order, 'signedMoney')

/** 0: it may be invoiced; -1: the customer is overdue; -6: only if a supplier's invoice is in by the month's end. */
export function admissionOf(order: Order) {
  if (overDaysOf(order) > 0) return -1
  return approved(order, purchase).some(({ details }) => details.isVoiceBack === 0) ? -6 : 0
}
