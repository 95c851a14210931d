/*
 * Shows which delivered goods of an order wait for a sign-off, records that sign-off, and reads a
 * recorded one back. The lines offered and the lines accepted both come from linesToSign, so
 * signing works on what the stage has shown. Lookups answer with a code in the body, while signing
 * answers SUCC or FAIL.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { sum } from '../../../exact.ts'
import type { World } from '../../../world.ts'
import { approved, findBill, record } from '../bills.ts'
import { ladingRow, ladingsOf } from '../goods/ladings.ts'
import { billHead, stageOrder } from '../goods/rows.ts'
import { chargeOf, drawOnDelivered, linesToSign, signedRows } from '../goods/signed.ts'
import { billWith, pickedFrom } from '../goods/trail.ts'
import { signOff } from '../kinds/goods.ts'
import type { Order, Trade } from '../model.ts'
import { findOrder } from '../orders.ts'

const stage = (order: Order) => ({
  order: stageOrder(order),
  pickBillMains: ladingsOf(order).map((bill) => ladingRow(order, bill)),
  pickLines: signedRows(order, linesToSign(order)),
  pickMains: approved(order, signOff).map((bill) => billHead(order, bill)),
})

/** The form doesn't name its order. */
function sign(trade: Trade, ids: string[], by: Account) {
  // The first id alone decides the order. All ids must then be among that order's lines to sign,
  // so a mix of two orders fails as a whole and nothing is recorded.
  const order = trade.orders.find((one) => billWith(one, ids[0]))
  const lines = order && pickedFrom(linesToSign(order), ids)
  if (!lines) return 'FAIL'
  const { corpName: corp, corpID } = order.customer
  record(trade, order, signOff, { by, corp, corpID, lines: lines.map(drawOnDelivered) })
  return 'SUCC'
}

/** The bills of lading of an order, and the receipt of their goods on the customer's behalf. */
export const signOffEndpoints = (world: World) =>
  new Hono()
    .post('/wechat/sign/sign', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      return c.json(order ? { code: 200, data: stage(order) } : { code: 500, msg: '订单不存在' })
    })
    .post('/wechat/sign/surePickLineDetail', (c) => {
      const found = findBill(world.trade, c.req.query('applyVoiceMain.id'), signOff)
      if (!found) return c.json({ code: 500, msg: '签收记录不存在' })
      const { lines, weight } = found.bill
      // The weight is read from the bill, but the money is added up from its lines with chargeOf
      // on each request.
      const totals = { detailTotalWeight: weight, detailTotalMoney: sum(lines, chargeOf) }
      return c.json({ code: 200, data: { pickLines: signedRows(found.order, lines), ...totals } })
    })
    .get('/sign/sureApplyPickSteel', (c) =>
      c.json({ message: sign(world.trade, c.req.queries('pickMainIDs') ?? [], caller(c)) }),
    )
