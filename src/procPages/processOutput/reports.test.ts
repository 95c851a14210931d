/*
 * Checks the report of bills in and out of the warehouse, and the search page that leads to the
 * receipts. The report sends two requests per search, one for the list and one for the totals, and
 * the tests look at how both keep in step with filter and tab. Most of them clear the recorded
 * requests first, so that only what the next taps cause is compared.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { getDate } from '@/common/dates'
import { stack } from '@/shell/pages'
import { openSystem, seeListEnds } from '../../../tests/openApp'

const inbound = 'api/procMain/selectOrderWareHouseinMainDetailForReport'
const outbound = 'api/procMain/selectOrderWareHouseOutMainDetailForReport'
/**
 * Without `navAction` the inbound report opens; '2' opens the outbound one.
 */
async function openReport(navAction?: string) {
  const app = await openSystem('proc')
  await app.open('/procPages/processOutput/myOutList', { navAction })
  return {
    ...app,
    title: () => app.top().querySelector('h1')!.textContent,
    cards: () => [...app.top().querySelectorAll('.card')].map(({ textContent }) => textContent.trim()),
    foot: () => app.top().querySelector('.sums')!.textContent,
  }
}
beforeEach(() => void vi.unstubAllGlobals()) // the ends of lists are out of view again

test('a search finds what stands on page 1, with its totals; 重置 waits for 确定; pulling down starts over', async () => {
  seeListEnds()
  const app = await openReport()
  // The whole list has to be in before the requests are forgotten, or a late page would be counted
  // with the search.
  await vi.waitFor(() => expect(app.text()).toContain('没有更多了'))
  const whole = app.foot()
  await app.forget()
  await app.tap('查询')
  await app.type('捆包号', 'H26A03101')
  await app.tap('确定')
  // The pattern matches the path of the list and that of its totals, hence two equal rows for one
  // search.
  expect((await app.sent(/ForReport/)).map(({ body }) => [body.bagCode, body.page.pageNum])).toEqual([
    ['H26A03101', '1'],
    ['H26A03101', '1'],
  ])
  expect([app.title(), app.foot()]).toEqual(['入库报表', '数量合计：1重量合计：12.360吨'])
  // A card starts folded, without its bundle number; the tap on the bill unfolds it.
  expect(app.cards()).toEqual([expect.not.stringContaining('捆包号')])
  await app.tap('RK10005301')
  expect(app.cards()[0]).toMatch(/热轧卷板 · 岑北钢厂 · Q235B.*捆包号：H26A03101.*重量：12\.360吨/)

  await app.forget()
  await app.tap('查询')
  await app.tap('重置')
  // Resetting clears the field but sends nothing, so the filter in force is still the old one.
  expect([app.field('捆包号').value, await app.sent()]).toEqual(['', []])
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  // Pulling down therefore repeats the search for the old bundle and folds the cards again.
  expect(await app.sent(inbound)).toMatchObject([{ body: { bagCode: 'H26A03101', page: { pageNum: '1' } } }])
  expect(app.cards()).toEqual([expect.not.stringContaining('捆包号')])
  await app.tap('确定')
  // The emptied form takes effect with 确定, which brings back the first totals.
  expect(app.foot()).toBe(whole)
})

test('the other tab begins without the filter, and never with the totals of the one before', async () => {
  const app = await openReport('2')
  expect([app.title(), app.foot()]).toEqual(['出库报表', expect.stringMatching(/合计：\d+重量合计：[\d,.]+吨/)])
  // Holds back the outbound totals, so that they can arrive after the tab has changed.
  const late = app.hold(`${outbound}OfSum`)
  await app.tap('查询')
  await app.tap('宝山钢材仓储园')
  await app.type('起始重量', '5')
  // A lone point is no number and goes out as an empty limit.
  await app.type('终止重量', '.')
  await app.tap('确定')
  expect((await app.sent(outbound)).at(-1)!.body).toMatchObject({ depotID: 21, startWeight: '5', endWeight: '' })

  // With the inbound totals failing, any figure in the foot could come from nowhere but the other
  // tab. Dashes prove that the late answer was dropped.
  await app.steer({ backend: 'proc', path: `${inbound}OfSum`, status: 500 })
  await app.tap('入库报表')
  await late()
  expect(await app.sent(inbound)).toMatchObject([{ body: { depotID: '', startWeight: '' } }])
  expect([app.title(), app.foot(), app.field('起始重量').value]).toEqual(['入库报表', '数量合计：--重量合计：--吨', ''])
})

test('a search may have only an end', async () => {
  const app = await openReport()
  await app.forget()
  // The first 确定 closes the choice of the date, the second starts the search.
  for (const text of ['查询', '结束时间', '确定', '确定']) await app.tap(text)
  expect((await app.sent(/ForReport/)).map(({ body }) => body)).toMatchObject([
    { createDateEnd: getDate() },
    { createDateEnd: getDate() },
  ])
})

test('a bill is named by its own number where it has no other, and by its type where that is known', async () => {
  const app = await openReport()
  // The first bill has no type and counts as 全部; type 5 is unknown, so its card shows no tag.
  const list = [
    { allBillNo: null, billNo: 'RK1' },
    { allBillNo: 'WEO2', billNo: 'RK2', inType: '72006' },
    { allBillNo: 'RK3', inType: 5 },
  ]
  await app.steer({ backend: 'proc', path: inbound, body: { data: { list, totalPage: 1 } } })
  // The page had loaded before the answer was replaced, so it has to ask again.
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  expect(app.cards()).toEqual(['RK1全部', 'WEO2转货入库', 'RK3'])
})

// `data` is JSON text: its type "1" arrives as the number 1, and text that cannot be parsed is
// ignored. A plain orderID needs no tap.
test.each([
  [{}, ['完成'], {}],
  [{}, ['否', '完成'], { type: 0 }],
  [{ data: '{"type":"1","orderID":"H26"}' }, ['完成'], { orderID: 'H26', type: 1 }],
  [{ data: '{' }, ['完成'], {}],
  [{ orderID: 'A&B' }, [], { orderID: 'A&B' }],
])('the search page with %j and %j gives way to the receipts of %j', async (params, taps, search) => {
  const app = await openSystem('proc')
  await app.open('/procPages/processOutput/inventorySearch', params)
  for (const text of taps) await app.tap(text)
  // One page above the root means that the search page was replaced and going back does not return
  // to it.
  expect(stack.slice(1).map(({ path }) => path)).toEqual(['/pagesOrder/gatherList/gatherList'])
  expect({ ...stack.at(-1)!.params }).toEqual(search)
})
