import { Hono } from 'hono'
import type { World } from '../../../world.ts'
import { cancel, findBill } from '../bills.ts'
import { reviewOf } from '../customers.ts'

/** What can be done with a bill of any kind. */
export const billEndpoints = (world: World) =>
  new Hono()
    .get('/cancel', (c) => {
      const found = findBill(world.trade, c.req.query('vID'))
      return c.json({ message: found ? cancel(world.trade, found.bill) : '单据不存在' })
    })
    .get('/public/showBillLogsForWeChat', (c) => {
      const found = findBill(world.trade, c.req.query('billFlowLog.billID'))
      if (!found) return c.json({ message: '单据不存在' })
      const { log } = found.bill
      const applySale = reviewOf(world.trade, found.order.customer)
      return c.json({ code: 200, message: 'OK', data: { billFlowLogs: log, billFlowLogNew: log.at(-1), applySale } })
    })
