/*
 * Lists, shows, cancels and enters orders, all kept in world.trade. Lookups read the order id from
 * the query under a name that differs per route, and their rows come from the shared functions in
 * figures. Entering is the one route here that builds data: it matches the customer, turns the
 * form into terms and hands both to enterOrder with the detail rows. An unknown order is an error
 * for the hub, but yields empty lists for the follow-ups and the receipts.
 */
import { Hono } from 'hono'
import { accounts, caller } from '../../../accounts.ts'
import { dayText } from '../../../days.ts'
import { fieldsOf } from '../../../forms.ts'
import { pagerOf } from '../../../pager.ts'
import type { World } from '../../../world.ts'
import { approved } from '../bills.ts'
import { marginOf, orderRow, stagesOf } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { receipt } from '../kinds/money.ts'
import type { Fields } from '../model.ts'
import { cancelOrder, enterOrder, findOrder } from '../orders.ts'

/**
 * transType is taken from the first detail row and then holds for the whole order, so the caller
 * must have made sure that there is a row. A blank delivery date falls back to dayText().
 */
const termsOf = (order: Fields, firstRow: Fields) => ({
  conType: Number(order.conType),
  conTypeName: text(order.conTypeName),
  transType: Number(firstRow.transType),
  priceType: Number(order.priceType),
  priceTypeName: text(order.priceTypeName),
  clearingFormName: text(order.clearingFormName),
  costs: text(order.costs),
  delIDate: text(order.delIDateCustomer) || dayText(),
  payDate: text(order.payDate),
  percentDate: text(order.percentDate),
  detailAreas: text(order.detailAreas),
})

/** The list of orders, the hub, and the entry of a new one. */
export const orderEndpoints = (world: World) =>
  new Hono()
    .get('/wechat/order/orderList', (c) => {
      // An id takes precedence and must match exactly, in which case the company name is ignored.
      // Without either, corp is an empty string, which every name includes, so the full list is
      // paged.
      const { 'order.id': id, 'order.corp': corp = '' } = c.req.query()
      const found = world.trade.orders.filter((one) =>
        id ? String(one.id) === id : one.customer.corpName.includes(corp),
      )
      const pager = pagerOf(c, found)
      // Rows are built after paging, so orderRow runs only for the orders on the requested page.
      return c.json({ code: 200, data: { pager: { ...pager, list: pager.list.map(orderRow) } } })
    })
    .get('/wechat/order/orderInfo', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      const data = { order: orderRow(order), orderInfo: stagesOf(order), qkywmlv: marginOf(order) }
      return c.json({ code: 200, data })
    })
    .get('/order/deleteOrder', (c) =>
      c.json({ code: cancelOrder(findOrder(world.trade, c.req.query('orderIndex.orderID'))) }),
    )
    .get('/wechat/order/orderShow', (c) => {
      // An unknown order still answers 200, with no follow-ups and without pointOrder.
      const order = findOrder(world.trade, c.req.query('orderStatus.orderID'))
      return c.json({ code: 200, data: { listStatus: order?.followUps ?? [], pointOrder: order && orderRow(order) } })
    })
    .get('/wechat/order/gatherDetail', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      // Only approved receipts count as money received, and an unknown order gives an empty list.
      const gatherList = (order ? approved(order, receipt) : []).map(({ createDate, amount }) => ({
        receiveDate: createDate.slice(0, 10),
        realPayMoney: amount,
      }))
      return c.json({ code: 200, data: { gatherList } })
    })
    .post('/wechat/established/established/findCredit', (c) => c.json(caller(c) !== accounts[3]))
    .post('/customized/saveOrderNew', async (c) => {
      const { trade } = world
      const form = await c.req.json<Fields>()
      // Customers are matched by custMapID as text. Code 0 covers both an unknown customer and a
      // form without detail rows.
      const customer = trade.customers.find(({ custMapID }) => custMapID === text(form['custMap.id']))
      const rows = rowsOf(form, 'orderDetails')
      if (!customer || !rows[0]) return c.json({ code: 0 })
      const terms = termsOf(fieldsOf(form, 'order.'), rows[0])
      // The new id is one above that of the first order in the list: 5120 is followed by 5121.
      // This relies on the list not being empty and on its first order having the highest id.
      const { id } = enterOrder(trade, trade.orders[0]!.id + 1, customer, terms, rows)
      return c.json({ code: 1, data: id })
    })
