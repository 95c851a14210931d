/*
 * Lets a merchant search its own stock page by page and turn chosen items into order lines. The
 * stock is built once and nothing is struck off it. What has been used is worked out at each
 * search from the `stockID` of the lines in the world's orders, so cancelling an order frees its
 * items without further bookkeeping.
 */
import { Hono } from 'hono'
import { pageOf } from '../pager.ts'
import type { World } from '../world.ts'

const measures: { [code: string]: string } = { 14003: '抄码', 14002: '过磅', 14001: '理算' }
const depots = ['昱衡仓储园3号库', '沣南库', '内蒙古呼伦贝尔澜沣昱衡重型装备制造集团北区仓库']
const goods = [
  { steName: '热轧卷板', steSort: '热卷', steQuality: 'Q235B', steArea: '岑北钢厂', measure: 14003, price: 3820 },
  { steName: '中厚板', steSort: '中板', steQuality: 'Q355B', steArea: '沣南钢铁', measure: 14001, price: 4015.5 },
  { steName: '镀锌板卷', steSort: '涂镀', steQuality: 'DX51D+Z', steArea: '昱衡钢铁', measure: 14002, price: 4630 },
]
/**
 * One row for each of `goods`, in the same order, as both are read with the same index.
 */
const specs = [
  ['4.75*1500*C', '3.0*1250*C', '5.75*1500*C', '2.75*1250*C'],
  ['16*2200*10000', '20*2500*12000', '12*2000*8000'],
  ['1.2*1250*C', '0.8*1000*C'],
]

const lots: [weight: number, quantity: number][] = [
  [26.18, 1],
  [24.965, 1],
  [1204.385, 46],
  [8.1, 9],
  [25.4, 1],
]

/** What lies in a merchant's own stock, as coils and plates arrive: several alike from one order. */
const seededStock = () =>
  Array.from({ length: 30 }, (_, at) => {
    // Of five items in a row three are hot coil, then one plate and one galvanised coil. `lots`
    // has five entries as well, so the plate gets the lot of 9 pieces each time.
    const kind = at % 5 < 3 ? 0 : (at % 5) - 2
    const { price, ...name } = goods[kind]!
    const [weight, quantity] = lots[at % lots.length]!
    // Three neighbours share a former order: at 0 to 2 give 90288, at 3 to 5 give 90281. From at
    // 22 on the day is 0 or less, which Date.UTC carries back into the month before.
    return {
      id: 60210 + at,
      ...name,
      steSpec: specs[kind]![at % specs[kind]!.length]!,
      unitPrice: price + (at % 4) * 15,
      weight,
      quantity,
      measureName: measures[name.measure],
      formerOrderID: 90288 - Math.floor(at / 3) * 7,
      checkTypeName: at % 4 ? '备货入库' : '成品验收',
      inDate: new Date(Date.UTC(2026, 11, 22 - at)).toISOString().slice(0, 10),
      depot: depots[Math.floor(at / 2) % depots.length]!,
    }
  })
type Stock = ReturnType<typeof seededStock>[number]

/** Somebody else is about to take this one. */
const locked = 60213

const asLine = (stock: Stock) => ({
  ...stock,
  stockID: stock.id,
  steSortID: 11,
  steNameID: 21,
  steSpecID: 31,
  steAreaID: 41,
  unit: 15006,
  unitName: '吨',
  preOrderID: stock.formerOrderID,
  preOrderLineID: stock.id + 100000,
  orderNumber: 1,
})

/** A merchant's own stock, and what of it goes into an order. It has left once the order is saved. */
export const ownStock = ({ orders }: World) => {
  const stock = seededStock()
  // Ids are compared as strings, since those in `stockIdStr` arrive as text.
  const inOrders = () =>
    orders
      .filter(({ isCancel }) => !isCancel)
      .flatMap(({ lines }) => lines.flatMap((line) => ('stockID' in line ? String(line.stockID) : [])))

  return new Hono()
    .post('/wechat/order/kcStock', async (c) => {
      const { 'pager.pageNum': pageNum, ...search } = await c.req.json<{ [field: string]: string }>()
      // A search field left out becomes '', which `includes` finds in any text, so it doesn't
      // narrow the result. `checkTypeName` differs: it has to be 全部 or an exact type, or nothing
      // is found.
      const asked = (field: string) => search[`stock.${field}`] ?? ''
      const taken = [...asked('stockIdStr').split(','), ...inOrders()]
      const found = stock.filter(
        (item) =>
          !taken.includes(String(item.id)) &&
          String(item.formerOrderID).includes(asked('orderID')) &&
          item.steName.includes(asked('steName')) &&
          item.steSpec.includes(asked('steSpec')) &&
          item.depot.includes(asked('depot')) &&
          (!asked('weight') || item.weight === Number(asked('weight'))) &&
          ['全部', item.checkTypeName].includes(asked('checkTypeName')),
      )
      return c.json({ code: 200, data: { pager: pageOf(pageNum, found) } })
    })
    .post('/resource/selectStockList.html', (c) => {
      const ids = (c.req.query('idstr') ?? '').split(',')
      // One locked id refuses the whole request. Item 60213 is at 3, so kind 1 with the first
      // spec, which is the plate that the message names.
      if (ids.includes(String(locked))) return c.json({ code: 500, msg: '中厚板 16*2200*10000 已被其它订单占用' })
      return c.json({ code: 200, stocklist: stock.filter(({ id }) => ids.includes(String(id))).map(asLine) })
    })
}
