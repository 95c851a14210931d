import { Hono } from 'hono'
import type { World } from '../world.ts'

/** A payment is ordered by a back-end, made by the user at the cashier, and then asked for by its number. */
export interface Payment {
  id: number
  amount: string
  state: 'open' | 'paid' | 'failed' | 'cancelled'
}

/** `order` is the text that the app hands to the phone's payment. */
export function orderPayment(world: World, amount: string) {
  const payment: Payment = { id: 7001 + world.payments.length, amount, state: 'open' }
  world.payments.push(payment)
  const content = { out_trade_no: String(payment.id), total_amount: amount, subject: 'Tevrin网充值' }
  return { payment, order: new URLSearchParams({ biz_content: JSON.stringify(content), sign: 'sandbox' }).toString() }
}

export const pay = (world: World) =>
  new Hono()
    .get('/tevPay/aliPay', (c) => {
      const { amount = '', userID } = c.req.query()
      if (!(Number(amount) > 0) || !userID) return c.json({ code: '400', msg: '充值金额或用户有误' })
      const { payment, order } = orderPayment(world, amount)
      return c.json({ code: '200', msg: '成功', tradeMsg: { body: order }, aliPayLogID: payment.id })
    })
    /** The stand-in cashier tells what the user did. */
    .post('/cashier', async (c) => {
      const { id, state } = await c.req.parseBody<{ id: string; state: Payment['state'] }>()
      const payment = world.payments.find((known) => String(known.id) === id)
      if (payment?.state !== 'open') return c.json({ code: '404' }, 404)
      payment.state = state
      return c.json({ code: '200' })
    })
