/*
 * Lists the requests for quotes and takes the carrier's price for them. The permit separates open
 * requests, 0, from quoted ones, 1. Saving a price moves a bill from 0 to 1 at once, and the award
 * follows later through the staff's queue.
 */
import { Hono } from 'hono'
import { figure, rounded, times } from '../exact.ts'
import { answer, byID } from '../forms.ts'
import type { World } from '../world.ts'
import { detailOf, ok, paged, refused, rowOf, seenBy } from './replies.ts'
import { advance, award, modes, weightOf } from './state.ts'

export function quotes(world: World) {
  const requests = (permit: unknown) => world.carrier.bills.filter((bill) => bill.permit === Number(permit))

  const list = answer((form) => paged(form, seenBy(form, requests(form.permit)).map(rowOf)))

  const detail = answer((form) => {
    const bill = byID(requests(form.permit), form.id)
    return bill ? ok([detailOf(bill)]) : refused('询价单不存在或状态已变更')
  })

  const save = answer((form) => {
    // Looks among open requests alone, so a second quote for the same bill is refused.
    const bill = byID(requests(0), form.id)
    const transPrice = figure(form.transPrice)
    const transTypeName = modes[form.transType]
    if (!bill) return refused('该询价单已报价或不存在')
    if (transPrice <= 0) return refused('单价必须大于0')
    if (!transTypeName || transTypeName !== form.transTypeName) return refused('请选择运输方式')
    // The total is worked out again from the price and the bill's own weight: at 35 and 28.6 it
    // must be 1001, and "1001.00" counts as equal.
    if (figure(form.totalMoney) !== rounded(times(transPrice, weightOf(bill)))) return refused('总金额与单价不符')
    advance(world.carrier, [bill], { permit: 1, transPrice, transTypeName })
    world.staff.later(() => award(world.carrier, bill))
    return ok()
  })

  return new Hono().post('/quote', list).post('/quoteLine', detail).post('/saveQuote', save)
}
