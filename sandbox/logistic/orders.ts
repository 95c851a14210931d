/*
 * Leads an awarded bill through dispatch and pick-up to its signing. Each step looks the order up
 * in the one state it may start from, so repeating a step or skipping one is refused. Signing is
 * left to the staff's queue, after a pick-up or when the last documents arrive.
 */
import { Hono } from 'hono'
import { allOf, answer, byID, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { detailOf, ok, paged, refused, rowOf, seenBy } from './replies.ts'
import { advance, carOf, orderStates, sign } from './state.ts'

export function orders(world: World) {
  /** In one state, or with 0 in any. */
  const ordersIn = (form: Form, state = 0) =>
    seenBy(form, world.carrier.bills).filter(
      ({ orderTransType }) => orderTransType && [0, orderTransType].includes(state),
    )

  // Without a state in the form, 0 stands for all orders; bills that have no state yet aren't
  // orders and stay out.
  const list = answer((form) => paged(form, ordersIn(form, Number(form.orderTransType ?? 0)).map(rowOf), 20))

  const detail = answer((form) => {
    const order = byID(ordersIn(form), form.id)
    return order ? ok([detailOf(order)]) : refused('订单不存在')
  })

  const dispatch = answer((form) => {
    const order = byID(ordersIn(form, orderStates.toDispatch), form.id)
    // Undefined for an empty list, an unknown vehicle or a repeated one: "801,801" names two ids
    // but finds one vehicle.
    const vehicles = allOf(world.carrier.vehicles, form.transCarIDs)
    if (!order) return refused('该订单不是待派车状态')
    if (!vehicles) return refused('所选车辆不存在，请重新选择')
    advance(world.carrier, [order], { orderTransType: orderStates.toPickUp, transCars: vehicles.map(carOf) })
    return ok()
  })

  const pickUp = answer((form) => {
    const order = byID(ordersIn(form, orderStates.toPickUp), form.id)
    if (!order) return refused('该订单不是待提货状态')
    advance(world.carrier, [order], { orderTransType: orderStates.onItsWay })
    world.staff.later(() => sign(world.carrier, order))
    return ok()
  })

  return new Hono()
    .post('/orderList', list)
    .post('/queryLine', detail)
    .post('/saveCarList', dispatch)
    .post('/savePickType', pickUp)
}

/** An order is signed once each of its bills of lading has its documents. */
export function documentsArrived({ carrier, staff }: World, key: string) {
  // The key is the id of a bill of lading; one that belongs to no order is passed over.
  const order = carrier.bills.find(({ pickBillMains }) => byID(pickBillMains, key))
  if (order?.pickBillMains.every(({ id }) => carrier.pictures.has(String(id)))) staff.later(() => sign(carrier, order))
}
