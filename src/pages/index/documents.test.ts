/*
 * Tests the list of an order's documents: searching, paging, clearing, asking again after a
 * failure, and opening a document in print. openList enters the zoral system and adds `queries`,
 * which gives the query of each list request recorded so far. Tests call forget() before a step to
 * count only the requests that follow it. Whole queries are compared through queryOf, so a filter
 * left over from an earlier search would show.
 */
import { expect, test, vi } from 'vitest'
import { getDate } from '@/common/dates'
import { stack } from '@/shell/pages'
import { openSystem, seeListEnds } from '../../../tests/openApp'

/**
 * An empty string stands for a filter that is not set, and the page number is text like the rest
 * of the query. The field names must stay exactly as spelled here, 'loginUser.endDatee' included.
 */
const queryOf = (orderID = '', typess = '', startDate = '', pageNum = 1) => ({
  'loginUser.orderID': orderID,
  'loginUser.startDate': startDate,
  'loginUser.endDatee': '',
  'loginUser.typess': typess,
  'loginUser.corp': '',
  'pager.pageNum': String(pageNum),
})
async function openList() {
  const app = await openSystem('zoral')
  await app.open('/pages/index/billLeterrShow')
  return { ...app, queries: async () => (await app.sent('printListView')).map(({ query }) => query) }
}

test('pulling down clears the search before the list asks anew', async () => {
  const app = await openList()
  await app.tap('订单号、单位名称')
  await app.tap('加工单')
  await app.tap('完成')
  await app.forget()
  // The pull-down is fired on the top page itself. The single query after it must already be
  // empty, so the search is cleared before the request is built.
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  expect(await app.queries()).toEqual([queryOf()])
  expect(app.text()).toContain('订单号、单位名称、日期、单据类型90325')
})

test('the documents of an order open in print, but for those without a name', async () => {
  const app = await openList()
  await app.tap('90324')
  expect(app.text()).toMatch(/^订单号90324单据信息已结算出库码单/)
  await app.tap('返回')
  await app.tap('90325')
  expect(app.text()).toMatch(/^订单号90325单据信息短驳提单DJ9032501查看DJ9032502出库码单DJ9032503查看加工单/)
  // This document has no 查看 beside its number, and tapping it asks for no print.
  await app.tap('DJ9032502')
  expect(await app.sent('goPrintDanJuByID')).toEqual([])
  await app.tap('DJ9032504')
  expect((await app.sent('goPrintDanJuByID')).map(({ query }) => query)).toEqual([
    { type: '4', id: '903253', wid: '903253', orderID: '90325' },
  ])
})

test('documents are searched for, page after page, until the search is cleared', async () => {
  const app = await openList()
  expect(await app.queries()).toEqual([queryOf()])
  const hint = '订单号、单位名称、日期、单据类型'

  await app.forget()
  await app.tap(hint)
  // Full-width digits and outer spaces are normalised: ' ９０３ ' is sent, and shown, as '903'.
  await app.type('请输入订单号、单位名称', ' ９０３ ')
  await app.tap('出库码单')
  // List ends count as seen only from here, which is why opening the list above asked for a single
  // page.
  seeListEnds()
  await app.tap('完成')
  await vi.waitFor(() => expect(app.text()).toMatch(/^单据信息903出库码单90325.*90324.*没有更多了$/))
  expect(app.text()).not.toContain('90323')
  expect(await app.queries()).toEqual([queryOf('903', '2')])

  await app.tap('903')
  // Confirming the date chooser untouched picks today. The end stays open, so the page shows the
  // date followed by a bare dash.
  await app.tap('开始时间')
  await app.tap('确定')
  await app.tap('加工单')
  await app.steer({ backend: 'zoral', path: 'wechat/index/printListView', body: { code: 500 } })
  await app.tap('完成')
  expect(app.text()).toMatch(new RegExp(`^单据信息903${getDate()} -加工单系统繁忙重新加载`))
  await app.tap('重新加载')
  // The first entry is the earlier search. The failed request and its repetition must carry the
  // same filters and page.
  expect((await app.queries()).slice(1)).toEqual([queryOf('903', '3', getDate()), queryOf('903', '3', getDate())])

  await app.forget()
  await app.tap('清除')
  // Cleared of filters, the list holds 25 cards, and the queries below show that they came in
  // three pages.
  await vi.waitFor(() => expect(app.top().querySelectorAll('.card')).toHaveLength(25))
  expect(app.text()).toContain(hint)
  expect(await app.queries()).toEqual([1, 2, 3].map((page) => queryOf('', '', '', page)))
})
