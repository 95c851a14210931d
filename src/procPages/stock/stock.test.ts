/*
 * Checks the state labels of `statesOf` directly, then the stock screen in the opened app. The
 * screen asks for the list and for its totals in separate requests, and the tests compare what was
 * sent with what is shown.
 */
import { expect, test } from 'vitest'
import { openSystem, seeListEnds } from '../../../tests/openApp'
import { statesOf } from './rules'

// A pick-up lock hides an offer, as in the second case, and a 1 sent as text counts as one. The
// price of nines means that the offer is off the market, whatever decimals follow.
test.each([
  [{ isPickLock: 1, isConsignee: 0, isProcLock: 1 }, '提货中,加工中'],
  [{ isPickLock: '1', isConsignee: 1, mainID: 7, unitPrice: '3900' }, '已代售'],
  [{ mainID: 7, unitPrice: '3900.00' }, '挂牌中'],
  [{ mainID: 7, unitPrice: '999999999.00' }, '仓储中'],
  [{ mainID: 7, unitPrice: '0' }, '仓储中'],
  [{ mainID: null, unitPrice: '3900' }, '仓储中'],
])('%j is %s', (bundle, texts) => {
  const states = statesOf(bundle).map(({ text }) => text)
  expect(states.join()).toBe(texts)
})

async function openStock() {
  const app = await openSystem('proc')
  await app.open('/procPages/stock/index')
  return app
}

test('all pages come, with days in place of times, and the totals once', async () => {
  seeListEnds()
  const app = await openStock()
  const asked = await app.sent(/stock\/myStockList/)
  const pages = asked.filter(({ path }) => path.endsWith('myStockList'))
  expect(pages[0]!.body).toEqual({ page: { pageNum: 1, pageSize: 10, totalPage: 0 } })
  expect(pages.at(-1)!.body).toEqual({ page: { pageNum: pages.length, pageSize: 10, totalPage: pages.length } })
  // The pattern also matches `myStockListOfSum`, which is the one request beyond the pages.
  expect(asked).toHaveLength(pages.length + 1)
  expect(app.text()).toMatch(/H26A03101.*仓储中\d{4}-\d\d-\d\d ?H26A03102.*没有更多了/)
})

test('list and totals follow the search, and 重置 shows everything again', async () => {
  const app = await openStock()
  await app.tap('查询')
  await app.tap('宝山钢材仓储园')
  await app.tap('原料')
  await app.type('捆包号', 'L26B0720')
  await app.type('起始重量', '4')
  await app.tap('确定')
  expect(app.text()).toMatch(/宝山钢材仓储园 · 原料 · L26B0720.*数量合计：3000重量合计：5\.000吨/)
  expect(app.text()).not.toContain('L26B07202')

  await app.tap('查询')
  await app.tap('重置')
  expect((await app.sent('myStockListOfSum')).at(-1)!.body).toMatchObject({
    depotID: '',
    oddmentsCode: '',
    bagCode: '',
  })
  expect(app.text()).toContain('H26A03101')
})

test('the totals of an earlier search never stand below a new one', async () => {
  const app = await openStock()
  // Steered only after the screen has opened, so the first totals are there and the failing
  // request is the search's.
  await app.steer({ backend: 'proc', path: 'api/stock/myStockListOfSum', status: 500 })
  await app.tap('查询')
  await app.type('捆包号', 'P26C01501')
  await app.tap('确定')
  expect(app.text()).not.toContain('重量合计')
  await app.tap('重新加载')
  expect(app.text()).toContain('数量合计：4重量合计：10.000吨')
})

test('the empty product field offers products; typed names are looked up and count as they are', async () => {
  const app = await openStock()
  await app.tap('查询')
  app.field('品名').focus()
  await app.settle()
  expect(await app.sent('querySteNameInfo1')).toHaveLength(1)
  await app.tap('冷轧板', 0)
  expect(app.field('品名').value).toBe('冷轧板')

  // A product's code is looked up in capitals, a quality's as typed.
  for (const [label, path, memoCode] of [
    ['品名', 'querySteNameInfoTop', 'XY'],
    ['牌号', 'querySteQualityInfo', 'xy'],
  ] as const) {
    app.field(label).focus()
    await app.type(label, 'xy')
    await expect.poll(async () => (await app.sent(path)).at(-1)?.body).toMatchObject({ memoCode })
  }
  await app.tap('确定')
  // No suggestion was picked, so the filter has the typed text, not the capitals of the look-up.
  expect((await app.sent('myStockListOfSum')).at(-1)!.body).toMatchObject({ steName: 'xy', steQuality: 'xy' })
})
