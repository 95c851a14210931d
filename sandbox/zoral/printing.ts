/*
 * Serves 25 generated orders and the documents each one has for printing. An order stores its
 * kinds of documents as a comma-separated text, which the list filters by and the detail request
 * expands into documents.
 */
import { Hono } from 'hono'
import { daysAgo } from '../days.ts'
import { byID } from '../forms.ts'
import { pagerOf } from '../pager.ts'

const corps = ['江苏澜沣金属材料有限公司', '无锡祁衡板材加工厂', '浙江岑岱钢结构有限公司']
/** Which kinds of documents an order has, and which documents a kind stands for. */
const filed = ['1,2,3', '2,4,9', '5,22', '3,10,20', '']
/**
 * A code listed here stands for these documents; any other code becomes one document with that
 * code as its type. '1,2,3' thus gives four documents, and an empty text gives none.
 */
const bills: { [code: string]: object[] } = {
  1: [{ type: 1, sortType: 11 }, { type: 1 }],
  22: [{ type: 1, sortType: 22 }],
}

const orders = Array.from({ length: 25 }, (_, at) => ({
  id: 90325 - at,
  corp: corps[at % corps.length]!,
  createDate: daysAgo(3 + 2 * at),
  isgrossend: at % 4 === 1 ? '1' : 0,
  types: filed[at % filed.length]!,
}))
const documentsOf = (orderID: number, types: string) =>
  types
    .split(',')
    .flatMap((code) => bills[code] ?? (code ? { type: code } : []))
    .map((kind, at) => ({ id: orderID * 10 + at, billNo: `DJ${orderID}0${at + 1}`, orderID, ...kind }))

/** Which documents an order has. */
export const printing = () =>
  new Hono()
    .get('/printListView', (c) => {
      const query = c.req.query()
      const { 'loginUser.orderID': text = '', 'loginUser.typess': type } = query
      const { 'loginUser.startDate': start = '', 'loginUser.endDatee': end } = query
      // Empty filters let everything through. The end date is compared with the day alone, so
      // orders from that day are included.
      const found = orders.filter(
        ({ id, corp, createDate, types }) =>
          `${id}${corp}`.includes(text) &&
          (!type || types.split(',').includes(type)) &&
          createDate >= start &&
          (!end || createDate.slice(0, 10) <= end),
      )
      return c.json({ code: 200, data: { pager: pagerOf(c, found) } })
    })
    .get('/printListViewDetailByOrderID', (c) => {
      const order = byID(orders, c.req.query('orderID'))
      return c.json({ code: 200, data: { pager: { list: order ? documentsOf(order.id, order.types) : [] } } })
    })
