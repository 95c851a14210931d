import { Hono } from 'hono'
import { dayOf, daysAgo, newestFirst } from '../days.ts'
import { answer } from '../forms.ts'
import type { World } from '../world.ts'
import { billRow } from './bills.ts'
import { orderRow } from './processing.ts'
import { awaitsConfirmation } from './products.ts'
import { ok, paged } from './replies.ts'
import { hasLeft, listedBills, outDateOf } from './shipping.ts'
import { orderPermit, type Bill, type Order } from './state.ts'

/** A finished bill stays in sight until the end of the next day. */
const isCurrentBill = (bill: Bill) => !hasLeft(bill) || outDateOf(bill)! >= dayOf(daysAgo(1))
const isCurrentOrder = (order: Order) =>
  order.doneDate ? awaitsConfirmation(order) : order.permit !== orderPermit.cancelled

/** Bills and processing orders that are still on their way. */
export function toDo({ plant }: World) {
  const list = answer((form) => {
    const rows = [
      ...listedBills(plant).filter(isCurrentBill).map(billRow),
      ...plant.orders.filter(isCurrentOrder).map(orderRow),
    ]
    return ok(
      paged(
        form,
        newestFirst(rows, (row) => row.createDate),
      ),
    )
  })
  return new Hono().post('/selectProcOrderIndexForPage', list)
}
