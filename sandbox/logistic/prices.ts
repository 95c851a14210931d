/*
 * Quotes freight prices for one known way and transport type; anything else gets an empty list
 * with code 200, not an error. The dates are worked out once, when the module loads.
 */
import { Hono } from 'hono'
import { dayText } from '../days.ts'

const prices = [
  { createDate: dayText(-2), transPrice: 95 },
  { createDate: dayText(-5), transPrice: 102.5 },
]

/** What carriers charge for a way; anybody may ask. */
export const freightPrices = () =>
  new Hono().post('/transSearch', async (c) => {
    const { transTypeName, startAddr, endPlace } = await c.req.json()
    const known = transTypeName === '配车' && startAddr === '上海市宝山区' && endPlace === '江苏省苏州市昆山市'
    return c.json({
      code: 200,
      msg: '操作成功',
      data: known ? prices.map((price) => ({ transTypeName, startAddr, endPlace, ...price })) : [],
    })
  })
