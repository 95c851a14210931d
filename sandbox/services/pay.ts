import { Hono } from 'hono'
import { accounts, userOf, type Account } from '../accounts.ts'
import { figure } from '../exact.ts'
import { byID } from '../forms.ts'
import type { World } from '../world.ts'
import { enter } from '../zoral/trade/wallet.ts'

/** A payment is ordered by a back-end, made by the user at the cashier, and then asked for by its number. */
export interface Payment {
  id: number
  amount: string
  /** Whose wallet it goes to, or what else becomes of the money. */
  to: string | (() => void)
  state: 'open' | 'paid' | 'failed' | 'cancelled' | 'booked'
}

/** `order` is the text that the app hands to the phone's payment. */
export function orderPayment(world: World, amount: string, to: Payment['to'], subject = 'Tevrin网充值') {
  const payment: Payment = { id: 7001 + world.payments.length, amount, to, state: 'open' }
  world.payments.push(payment)
  const content = { out_trade_no: String(payment.id), total_amount: amount, subject }
  return { payment, order: new URLSearchParams({ biz_content: JSON.stringify(content), sign: 'sandbox' }).toString() }
}

const payerOf = ({ to }: Payment) => accounts.find((account) => String(userOf(account).userID) === to)

function credit(world: World, payment: Payment) {
  // The back-end that ordered it may have called it off meanwhile.
  if (payment.state !== 'paid') return
  const payer = payerOf(payment)
  if (typeof payment.to === 'function') payment.to()
  else if (payer) enter(world.trade, payer, { kind: 'recharge', amount: figure(payment.amount) })
  else return
  payment.state = 'booked'
}

/** Nobody is told of another's payment. */
export function hasArrived(world: World, asker: Account, logID: unknown) {
  const payment = world.payments.find(({ id }) => id === figure(logID))
  return payment?.state === 'booked' && payerOf(payment) === asker
}

export const pay = (world: World) =>
  new Hono()
    .get('/tevPay/aliPay', (c) => {
      const { amount = '', userID } = c.req.query()
      if (!(Number(amount) > 0) || !userID) return c.json({ code: '400', msg: '充值金额或用户有误' })
      const { payment, order } = orderPayment(world, amount, userID)
      return c.json({ code: '200', msg: '成功', tradeMsg: { body: order }, aliPayLogID: payment.id })
    })
    /** The stand-in cashier tells what the user did. */
    .post('/cashier', async (c) => {
      const { id, state } = await c.req.parseBody<{ id: string; state: Payment['state'] }>()
      const payment = byID(world.payments, id)
      if (payment?.state !== 'open') return c.json({ code: '404' }, 404)
      payment.state = state
      if (state === 'paid') world.staff.later(() => credit(world, payment), 4)
      return c.json({ code: '200' })
    })
