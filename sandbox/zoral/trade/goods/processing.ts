import { figure, minus } from '../../../exact.ts'
import { approved, isLive, quantityOf, weightOf } from '../bills.ts'
import { products } from '../kinds/goods.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, FiledLine, Order } from '../model.ts'
import { billHead, stockRow } from './rows.ts'
import { drawnOn, following, linesOf } from './trail.ts'

/** What is to be made of an input. A processing order's line has these as `details.planned`. */
export interface Planned extends Fields {
  steName: string
  steSpec: string
  quantity: number
  weight: number
}

export const acceptancesOf = (order: Order, bill: Bill) => following(order, bill, products).filter(isLive)
export const acceptedOf = (order: Order, bill: Bill, input: FiledLine) => drawnOn(acceptancesOf(order, bill), input)

export function processingRow(order: Order, bill: Bill) {
  const accepted = linesOf(acceptancesOf(order, bill))
  return {
    emPermit: 0,
    emCheckFlag: 0,
    isCheckCon: 0,
    ...billHead(order, bill),
    procCorp: bill.corp,
    procCorpID: bill.corpID,
    planProcWeight: bill.weight,
    trueCheckWeight: weightOf(accepted),
    isTJYS: Number(accepted.length > 0),
  }
}

/** The same order as the plant has it. */
export const plantRow = ({ details, permit }: Bill) => ({
  balanceTypeName: details.balanceTypeName,
  notice: details.notice,
  outRequireMent: details.procRequireMent,
  permit,
})

/** An input with all that is to be made of it. */
export function inputRow(order: Order, bill: Bill, line: FiledLine) {
  const accepted = acceptedOf(order, bill, line)
  const input = {
    standardName: null,
    standardID: null,
    ...stockRow(order, line),
    mainID: bill.id,
    mainBillNo: bill.billNo,
    orderID: order.id,
    orderBillNo: approved(order, sale)[0]?.billNo,
    orderLineID: line.lineID,
    linkCode: String(line.id),
  }
  const planned = (line.details?.planned ?? []) as Planned[]
  return {
    ...input,
    yjCheckQuantity: quantityOf(accepted),
    yjCheckWeight: weightOf(accepted),
    products: planned.map((product, at) => ({ ...input, ...product, id: line.id * 100 + at + 1, locationCode: null })),
  }
}

/** An input with what is still to come of it. A product that was planned without a weight comes until its first part has. */
export function openInputRow(order: Order, bill: Bill, line: FiledLine) {
  const row = inputRow(order, bill, line)
  const accepted = acceptedOf(order, bill, line)
  const open = row.products.flatMap((product) => {
    const parts = accepted.filter(({ details }) => figure(details?.productID) === product.id)
    const weight = minus(product.weight, weightOf(parts))
    const quantity = Math.max(0, minus(product.quantity, quantityOf(parts)))
    return parts.length && weight <= 0 ? [] : [{ ...product, weight, quantity }]
  })
  return { ...row, products: open }
}
