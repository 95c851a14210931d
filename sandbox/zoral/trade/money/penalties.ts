import { sum } from '../../../exact.ts'
import { approved } from '../bills.ts'
import { fees, penalty } from '../kinds/money.ts'
import type { Kind, Order } from '../model.ts'

/** By the `penaltyType` with which each is written off. */
export const penaltyKinds = new Map<unknown, Kind>([
  ['1001', penalty],
  ['1002', fees.penaltyInterest],
  ['1003', fees.discountFee],
])

export const openCharges = (order: Order, kind: Kind) => approved(order, kind).filter(({ details }) => !details.isPaid)

/** What the customer is charged beside the goods and hasn't paid. */
export function penaltiesOf(order: Order) {
  const open = (kind: Kind) => sum(openCharges(order, kind), ({ amount }) => amount)
  const penaltyMoney = open(penalty)
  const penaltyInterest = open(fees.penaltyInterest)
  const isPenalty = Number(penaltyMoney > 0 || penaltyInterest > 0)
  return { isPenalty, penaltyMoney, penaltyInterest, difcountfee: open(fees.discountFee) }
}
