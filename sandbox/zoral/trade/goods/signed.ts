import { figure, minus, plus, rounded, times } from '../../../exact.ts'
import { approved, live } from '../bills.ts'
import { delivery, signOff } from '../kinds/goods.ts'
import type { BillLine, FiledLine, Order } from '../model.ts'
import { goodsRow } from './rows.ts'
import { drawOn, linesOf, untouched } from './trail.ts'

/*
 * A line that has gone to the customer notes in its details what came back (`backWeight`) and by how much its price
 * has changed since (`difPrice`). Sign-offs and invoices draw on it, neither waiting for the other.
 */

export const deliveredLines = (order: Order) => linesOf(approved(order, delivery))
export const linesToSign = (order: Order) => untouched(deliveredLines(order), live(order, signOff))

/** The line of a sign-off or of an invoice keeps these figures as they were. */
export const drawOnDelivered = (line: FiledLine) => drawOn(line, { details: { ...line.details } })

const backWeightOf = ({ details }: BillLine) => figure(details?.backWeight)
const difPriceOf = ({ details }: BillLine) => figure(details?.difPrice)
export const keptWeightOf = (line: BillLine) => minus(line.weight, backWeightOf(line))
export const finalPriceOf = (line: BillLine) => plus(line.price, difPriceOf(line))
/** What the customer is charged for a line, to the cent. */
export const chargeOf = (line: BillLine) => rounded(times(keptWeightOf(line), finalPriceOf(line)))

export const signedRow = (order: Order, line: FiledLine) => ({
  ...goodsRow(order, line),
  outQuantity: line.quantity,
  outWeight: line.weight,
  backWeight: backWeightOf(line),
  difPrice: difPriceOf(line),
  applyWeight: keptWeightOf(line),
  applyMoney: chargeOf(line),
})
/** The back-end leaves these lists out when they are empty. */
export const signedRows = (order: Order, lines: FiledLine[]) =>
  lines.length ? lines.map((line) => signedRow(order, line)) : null
