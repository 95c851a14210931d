/*
 * Makes the pages for printed documents. The app first asks for an address, which leads back to
 * '/print' with the same type and IDs, and then opens it. The page looks the bill up in
 * `world.trade` and still appears, with fewer facts, if there is none.
 */
import { Hono } from 'hono'
import { html } from 'hono/html'
import type { World } from '../world.ts'
import { findBill } from './trade/bills.ts'
import { lading, pickUp, shortLading, shortTransport, transport } from './trade/kinds/goods.ts'

/**
 * A type is the position in this list counted from one, '3' being '运输指令', so the order must stay.
 */
const kinds = ['销售合同', '采购合同', '运输指令', '加工单', '提货单', '码单', '自提委托书', '货权转移证明']

/** Older versions of these are asked for with other types. */
const goodsBills = new Map([
  [transport, '运输指令'],
  [shortTransport, '短驳运输指令'],
  [pickUp, '自提委托书'],
  [lading, '提货单'],
  [shortLading, '短驳提货单'],
])

/** There is no page for this document yet. */
const unprinted = '903253'

/**
 * Hono's `html` escapes the title and values, and shows a missing value as nothing.
 */
export const sheet = (title: string, facts: { [label: string]: string | undefined }) =>
  html`<!doctype html><meta charset="utf-8" /><meta name="viewport" content="width=device-width" />
    <h1>${title}</h1>
    ${Object.entries(facts).map(([label, value]) => html`<p>${label}：${value}</p>`)}`

/** Documents to be printed: pages that the app shows as they are. */
export const documents = (world: World) =>
  new Hono()
    .get('/wechat/index/goPrintDanJuByID', (c) => {
      const { type = '', id = '', orderID = '' } = c.req.query()
      const url = `/sandbox/zoral/print?${new URLSearchParams({ type, id, orderID })}`
      // A type outside the list gives no address: an empty one becomes 0 and looks at index -1.
      const printed = kinds[Number(type) - 1] && id !== unprinted
      return c.json({ code: 200, data: printed ? { url: new URL(url, c.req.url).href } : {} })
    })
    .get('/print', (c) => {
      const { type, id, orderID } = c.req.query()
      const bill = findBill(world.trade, id)?.bill
      // The kind of the bill found goes before the type asked for, which serves the other
      // documents.
      const title = (bill && goodsBills.get(bill.kind)) ?? kinds[Number(type) - 1] ?? '单据'
      const facts = bill && { 单据号: bill.billNo, 单位: bill.corp, 重量: `${bill.weight}吨` }
      return c.html(sheet(title, { 单据编号: id, 订单编号: orderID, ...facts }))
    })
    .get('/customer/guaranteeLetter', (c) => {
      const { corpName, letterType } = c.req.query()
      return c.html(sheet('担保函', { 被担保单位: corpName, 担保人: letterType === '2' ? '单位' : '个人' }))
    })
