/*
 * Creates cashier payments for fees and recharges, and lets the client ask for their state or
 * cancel them. Nothing is entered in the books when an order is made: the callback given to
 * `orderPayment` does that once the money arrives. Since time passes in between, the callback for
 * fees looks again at what is still open.
 */
import { Hono, type Context } from 'hono'
import { now } from '../../days.ts'
import { figure, minus, rounded } from '../../exact.ts'
import { answer, byID } from '../../forms.ts'
import { orderPayment } from '../../services/pay.ts'
import type { World } from '../../world.ts'
import { ok } from '../replies.ts'
import { enter, entryKind, feeSumOf, settle } from './books.ts'
import { payable } from './fees.ts'

/** Fees and recharges that are paid at the cashier. */
export function alipay(world: World) {
  const books = world.plantBooks
  const recharge = (balance: number) => enter(books, { ...entryKind.recharge, createDate: now(), balance })

  function order(amount: number, subject: string, arrive: () => void) {
    const { payment, order: requestPayment } = orderPayment(world, amount.toFixed(2), arrive, subject)
    return { code: 200, requestPayment, traceNo: String(payment.id) }
  }
  function paymentOf(c: Context) {
    const payment = byID(world.payments, c.req.query('traceNo'))
    // Payments with another kind of target are treated as unknown, so they can be neither queried
    // nor cancelled here.
    return typeof payment?.to === 'function' ? payment : undefined
  }

  const orderForFees = answer((_, c) => {
    const asked = payable(world, c.req.query('idsStr'), c.req.query('realMoney'))
    if (typeof asked === 'string') return { code: 400, msg: asked }
    const amount = feeSumOf(asked)
    return order(amount, 'Tevrin网费用结算', () => {
      // What was settled in another way meanwhile is credited to the balance.
      const open = asked.filter(({ isSettled }) => !isSettled)
      if (open.length) settle(books, open, { online: amount }, now())
      // If 2602.5 was ordered for fees of 1860 and 742.5, and the second was paid meanwhile, 1860
      // is settled online and 742.5 is credited.
      if (open.length < asked.length) recharge(minus(amount, feeSumOf(open)))
    })
  })
  const orderRecharge = answer((_, c) => {
    const amount = figure(c.req.query('realMoney'))
    if (amount <= 0 || amount !== rounded(amount)) return { code: 400, msg: '充值金额有误' }
    return order(amount, 'Tevrin网充值', () => recharge(amount))
  })
  const state = answer((_, c) => (paymentOf(c)?.state === 'booked' ? ok() : { code: 201, message: '尚未到账' }))
  const cancel = answer((_, c) => {
    const payment = paymentOf(c)
    // A payment can be cancelled until it is booked, even if the cashier has already taken it.
    if (!payment || payment.state === 'booked') return { code: 400, msg: '该笔支付无法取消' }
    payment.state = 'cancelled'
    return ok()
  })

  return new Hono()
    .post('/scanCodetoPay', orderForFees)
    .post('/scanCodeBankAccReg', orderRecharge)
    .post('/searchTraeNo', state)
    .post('/cancelPayment', cancel)
}
