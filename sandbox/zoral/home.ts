/*
 * Fills a merchant's start page with the first five trade orders, read on each request, and with
 * fixed figures for the month.
 */
import { Hono } from 'hono'
import type { World } from '../world.ts'
import { orderRow } from './trade/figures.ts'

const figures = {
  weight: '1862.35',
  salePrice: '7425680.50',
  currentPoints: '1260.00',
  profit: '86420.75',
  payMoney: '3200.00',
  payGross: '21605.19',
  leftMoneyZJ: '850.00',
  leftMoneyJL: '1500.00',
  sumMoney: '28415.19',
}

/** What a merchant sees first. */
export const merchantHome = (world: World) =>
  new Hono()
    .post('/wechat/index/index', (c) => {
      const orderList = world.trade.orders.slice(0, 5).map((order) => ({ ...orderRow(order), orderID: order.id }))
      // Unlike the orders, the month's figures below travel as JSON text inside the JSON answer,
      // so the receiver has to parse them a second time.
      return c.json({ code: 200, data: { orderList, noVoiceCount: 3 } })
    })
    .get('/index/grossMonth', (c) => c.json({ code: 200, pavexMoneyMainLog: JSON.stringify(figures) }))
