import { rounded, times } from '../exact.ts'
import { billType, charge, numbered, takeFrom, totalOf, type Bill, type Plant, type Receipt } from './state.ts'

const weighing = '4'
const delivered = 2

export const isPickUp = (bill: Bill) => bill.billType === billType.pickUp
const lastPermit = (bill: Bill) => (isPickUp(bill) ? 5 : 3)
export const hasLeft = (bill: Bill) => bill.permit === lastPermit(bill)
/** A bill whose lines have all been cancelled is on no list. */
export const listedBills = ({ bills }: Plant) => bills.filter(({ lines }) => lines.length)
export const outDateOf = ({ lines }: Bill) =>
  lines
    .flatMap(({ outDate }) => outDate ?? [])
    .toSorted()
    .at(-1)

/** By the tonne, so that a cancelled line costs nothing. */
export function feesOf(bill: Bill) {
  const rates = {
    吊费: isPickUp(bill) && 20,
    转库费: !isPickUp(bill) && 8,
    仓储费: 5,
    过磅费用: bill.outRequire.split(',').includes(weighing) && 2,
    运输费: bill.shiprequirement === delivered && 45,
  }
  const { weight } = totalOf(bill.lines)
  return Object.entries(rates).flatMap(([feeTypeName, rate]) =>
    rate && weight ? { feeTypeName, feeSum: rounded(times(weight, rate)) } : [],
  )
}

/** The goods of a forecast come in, and it becomes a receipt. */
export function receive(plant: Plant, receipt: Receipt, moment: string) {
  receipt.inDate = moment
  receipt.billNo = numbered('RK', receipt.id)
  for (const { bundle } of receipt.lines) bundle.inDate = moment
  charge(plant, receipt, receipt.fees, moment)
}

/** Goods leave the depot or change hands. With the last of them the bill is finished and its fees fall due. */
export function ship(plant: Plant, bill: Bill, moment: string, lines = bill.lines) {
  if (hasLeft(bill) || !bill.lines.length) return
  for (const line of lines.filter(({ outDate }) => !outDate)) {
    if (!line.bundle.inDate) {
      const forecast = plant.receipts.find((one) => one.lines.some(({ bundle }) => bundle === line.bundle))!
      receive(plant, forecast, moment)
    }
    takeFrom(line.bundle, line)
    line.outDate = moment
  }
  if (bill.lines.some(({ outDate }) => !outDate)) return
  bill.permit = lastPermit(bill)
  charge(plant, bill, feesOf(bill), moment)
}
