/*
 * Drives the page on which stock is picked for an order: ticking rows, handing them over, loading
 * further pages and filtering. The footer's count and weight stand for the ticks, and the bodies
 * sent show which filter was in force. Most cases turn on timing, such as two taps at once, a
 * failed page or an answer that comes late, so answers are steered or held before the step that
 * asks for them.
 */
import { expect, test, vi } from 'vitest'
import { openSystem, seeListEnds } from '../../../tests/openApp'

const path = 'wechat/order/kcStock'
/**
 * `answer` is still a promise when it is handed on inside the object, so opening the page does not
 * wait for the user's choice.
 */
async function openStock(stockIds = '') {
  const app = await openSystem('zoral')
  const { answer } = await app.open('/pagesCustomized/kcStock/kcStock', { stockIds })
  return {
    ...app,
    answer,
    // The footer's count and weight; it throws when the page shows no footer.
    foot: () => app.text().match(/\d+条 ?[\d,.]+吨/)![0],
    rows: () => app.top().querySelectorAll('.item').length,
    /** What the newest request asked for. */
    asked: async () => (await app.sent(path)).at(-1)!.body,
  }
}

test('what is ticked goes into the order, once; a refusal keeps the ticks', async () => {
  const app = await openStock('60210,60211')
  expect(await app.asked()).toMatchObject({ 'pager.pageNum': 1, 'stock.stockIdStr': '60210,60211' })
  await app.tap('选择库存')
  expect(app.toast()).toBe('请选择库存!')

  await app.tap('热轧卷板', 0)
  await app.tap('中厚板', 0)
  // The weights are added up: 1,204.385 for the coil and 8.100 for the plate make 1,212.485.
  expect(app.foot()).toBe('2条1,212.485吨')
  await app.tap('选择库存')
  expect(app.toast()).toBe('中厚板 16*2200*10000 已被其它订单占用!')
  expect(app.foot()).toBe('2条1,212.485吨')

  // Unticks the plate that was refused, so only the coil is handed over.
  await app.tap('中厚板', 0)
  await app.forget()
  // Two taps at once may send one request only.
  await Promise.all([app.tap('选择库存'), app.tap('选择库存')])
  expect(await app.answer).toMatchObject([{ stockID: 60212, steName: '热轧卷板', weight: 1204.385 }])
  expect((await app.sent('selectStockList.html')).map(({ query }) => query)).toEqual([{ idstr: '60212' }])
})

test('a failed page is asked for again, and 全选 ticks what is there, not what comes later', async () => {
  seeListEnds()
  const app = await openSystem('zoral')
  // Steered answers are used in order: this one serves the first page, so that the 500 below hits
  // the second.
  await app.steer({ backend: 'zoral', path, delay: 1 })
  await app.steer({ backend: 'zoral', path, status: 500 })
  await app.open('/pagesCustomized/kcStock/kcStock')
  await vi.waitFor(() => expect(app.text()).toContain('重新加载'))
  await app.tap('全选')
  expect(app.text()).toContain('10条')
  await app.tap('筛选')
  // Typed but not confirmed, so the reload and the page after it must still send an empty
  // `stock.steSpec`.
  await app.type('规格', '16*2200')
  await app.tap('重新加载')
  await vi.waitFor(() => expect(app.text()).toContain('没有更多了'))
  const asked = (await app.sent(path)).map(({ body }) => [body['pager.pageNum'], body['stock.steSpec']])
  // Page 2 appears twice: it failed once and was asked for again.
  expect(asked).toEqual([1, 2, 2, 3].map((pageNum) => [pageNum, '']))
  expect(app.top().querySelectorAll('.item[aria-checked=true]')).toHaveLength(10)
  // Only 10 of the 30 rows are ticked by now, so 全选 ticks the rest; with all ticked, the next tap
  // clears them.
  await app.tap('全选')
  expect(app.text()).toContain('30条')
  await app.tap('全选')
  expect(app.text()).toContain('0条0.000吨')
})

test('typed names count without a suggestion; the note that there is none empties the field', async () => {
  const app = await openStock()
  // Clicks the last radio button. The first click chooses 成品验收, and a click on the chosen one goes
  // back to 全部.
  const accepted = () => app.top().querySelector<HTMLElement>('[role=radio]:last-child')!.click()
  await app.tap('筛选')
  await app.type('品名', '镀锌')
  await vi.waitFor(() => expect(app.text()).toContain('收起'))
  await app.type('仓库', '没有这个')
  await vi.waitFor(() => expect(app.text()).toContain('没有数据...'))
  // The note is no suggestion: tapping it clears the typed depot, which is then sent empty.
  await app.tap('没有数据...')
  accepted()
  await app.tap('确定')
  const asked = { 'stock.steName': '镀锌', 'stock.depot': '', 'stock.checkTypeName': '成品验收' }
  expect(await app.asked()).toMatchObject(asked)
  await app.tap('筛选')
  accepted()
  await app.tap('确定')
  expect(await app.asked()).toMatchObject({ ...asked, 'stock.checkTypeName': '全部' })
})

test('a search starts the list anew: a late page of the old one is dropped, and ticks go with their rows', async () => {
  const app = await openStock()
  await app.tap('热轧卷板', 0)
  const answer = app.hold(path)
  await app.tap('筛选')
  await app.tap('确定')
  // Rows and ticks are gone as soon as the search starts, while its answer is still held.
  expect([app.rows(), app.foot()]).toEqual([0, '0条0.000吨'])
  await app.tap('筛选')
  await app.type('规格', '16*2200')
  await app.tap('确定')
  // This lets the first search's answer go after the second search has begun; its rows must not be
  // added to the two found.
  await answer()
  expect(app.rows()).toBe(2)
})
