/*
 * Withdraws a bill or shows its log, finding it by id without asking for a kind. The two cancel
 * routes share one routine and differ only in where the id comes from: the vID of the query or the
 * id of a JSON body.
 */
import { Hono } from 'hono'
import type { World } from '../../../world.ts'
import { cancel, findBill } from '../bills.ts'
import { reviewOf } from '../customers.ts'
import type { Fields, Trade } from '../model.ts'

function withdraw(trade: Trade, id: unknown) {
  const found = findBill(trade, id)
  return { message: found ? cancel(trade, found.bill) : '单据不存在' }
}

/** What can be done with a bill of any kind. */
export const billEndpoints = (world: World) =>
  new Hono()
    .get('/cancel', (c) => c.json(withdraw(world.trade, c.req.query('vID'))))
    .post('/public/cancel', async (c) => c.json(withdraw(world.trade, (await c.req.json<Fields>()).id)))
    .get('/public/showBillLogsForWeChat', (c) => {
      const found = findBill(world.trade, c.req.query('billFlowLog.billID'))
      if (!found) return c.json({ message: '单据不存在' })
      const { log } = found.bill
      const applySale = reviewOf(world.trade, found.order.customer)
      // The latest log entry is sent twice, within the list and alone.
      return c.json({ code: 200, message: 'OK', data: { billFlowLogs: log, billFlowLogNew: log.at(-1), applySale } })
    })
