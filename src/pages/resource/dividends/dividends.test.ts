/*
 * Checks how a dividend's payout and taxes are worded, then the list, its search and the page of
 * one order. The tables start from one paid bill and change single fields, so each row shows which
 * field decides. The page tests compare the page numbers and search terms sent, and look at what
 * remains on screen when an answer brings no list.
 */
import { expect, test, vi } from 'vitest'
import type { Dividend } from '@/api/reviews/dividends'
import { setMaxDate as inDays } from '@/common/dates'
import { openSystem, seeListEnds } from '../../../../tests/openApp'
import { payoutOf, taxBreakdown } from './rules'

/**
 * A paid bill of order type 1; `more` is spread last, so a row can also set a default to null or
 * 0.
 */
const bill = (more: Partial<Dividend>) => ({ payGross: 1200, isGrossEnd: 1, orderType: 1, ...more }) as Dividend

// The length of `linkOrderIDs` decides whether there is an explanation: 903110 has six characters
// and gets none, 9031100 has seven and gets one. Type 1 without any number gives an empty object,
// whereas type 2 shows the amount without looking at the numbers.
test.each([
  [{ linkOrderIDs: '903110' }, { value: '1,200.00' }],
  [{ linkOrderIDs: '9031100' }, { value: '1,200.00', explanation: '分红关联订单：9031100' }],
  [{ linkOrderIDs: '<b>9031' }, { value: '1,200.00', explanation: '分红关联订单：&#60;b>9031' }],
  [{ linkOrderIDs: null }, {}],
  [{ linkOrderIDs: null, orderType: '2' }, { value: '1,200.00' }],
  [{ linkOrderIDs: '9031100', isGrossEnd: 0 }, { value: '---' }],
  [{ orderType: 2, isGrossEnd: 0 }, { value: '---' }],
  [{ orderType: 3 }, { value: '---' }],
])('an order with %o pays out %o', (more, payout) => {
  expect(payoutOf(bill(more), '---')).toEqual(payout)
})

const taxes = { addRatel: '0.5', elseRatel: 2, printRatel: 3, companyRatel: 4, personRatel: 5 }
// An unpaid bill hides only the personal tax. Zero, empty, null and missing amounts all read as
// dashes: three for the first four taxes, two for the personal one.
test.each([
  [taxes, ['0.50元', '2.00元', '3.00元', '4.00元', '5.00元']],
  [{ ...taxes, isGrossEnd: 0 }, ['0.50元', '2.00元', '3.00元', '4.00元', '--']],
  [{ addRatel: 0, elseRatel: '', printRatel: null, personRatel: 0 }, ['---', '---', '---', '---', '--']],
])('of %o the taxes read %o', (more, amounts) => {
  // The em spaces must be the same as the indent in `taxBreakdown`, or the lines differ.
  const names = ['\u2003\u2003增值税', '\u2003\u2003附加税', '\u2003\u2003印花税', '企业所得税', '个人所得税']
  const lines = names.map((name, at) => `${name}：${amounts[at]}`)
  expect(taxBreakdown(bill({ ...more, linkOrderIDs: '903110' })).split('<br>')).toEqual(lines)
  const note = '该税金由当前订单与关联订单合并计算得出,分红时只扣除一次'
  expect(taxBreakdown(bill({ ...more, linkOrderIDs: '9031100' })).split('<br>')).toEqual([...lines, note])
})

test('dividends are listed page by page, searched, explained and opened', async () => {
  seeListEnds()
  const app = await openSystem('zoral')
  await app.open('/pages/resource/tradeS')
  await vi.waitFor(() => expect(app.text()).toContain('没有更多了'))
  // The second page is the last, and no third request may follow it.
  expect((await app.sent('profitIndex')).map(({ query }) => query)).toEqual([
    { 'pager.pageNum': '1' },
    { 'pager.pageNum': '2' },
  ])
  await app.tap('---')
  expect(app.text()).toContain('当前订单或关联订单未结算，暂无税金')
  await app.tap('关闭')

  await app.forget()
  await app.type('请输入订单号搜索', '90311')
  app.field('请输入订单号搜索').dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
  await app.settle()
  // The first request of a search carries the order number alone, without a page number.
  expect((await app.sent('profitIndex')).map(({ query }) => query)).toEqual([{ 'grossProfit.orderID': '90311' }])
  expect(app.text()).toMatch(new RegExp(`^贸易分红已结算90311订单日期${inDays(-12)}销售单位上海稷川供应链管理有限公司`))

  await app.tap('90311')
  expect(app.text()).toMatch(/固定式分红.*税金\(元\)6,813.98.*收款金额 ?1,286,400.00元.*超出重量 ?0.360吨/)
  // The linked numbers 90311,90297 make eleven characters, more than six, so the payout can be
  // tapped for its explanation.
  await app.tap('21,701.21')
  expect(app.text()).toContain('分红关联订单：90311,90297')
})

test('only an answer with the number 200 fills the list, and a search without a list leaves it as it was', async () => {
  const app = await openSystem('zoral')
  const path = 'wechat/profit/profitIndex'
  const pager = { list: [{ orderID: 90001 }], totalPage: 1 }
  // The code is the string '200' here. The list does not take it, although the answer holds a row.
  await app.steer({ backend: 'zoral', path, body: { code: '200', data: { pager } } })
  await app.open('/pages/resource/tradeS')
  expect(app.text()).toContain('暂无信息')

  // The two answers are used in order: the first search gets the row 90001, the second a success
  // without a `pager`.
  await app.steer({ backend: 'zoral', path, body: { data: { pager } } })
  await app.steer({ backend: 'zoral', path, body: { code: 200, data: {} } })
  const field = app.field('请输入订单号搜索')
  const search = () => field.dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
  await app.type('请输入订单号搜索', '9')
  search()
  await vi.waitFor(() => expect(app.text()).toContain('90001'))
  search()
  await app.settle()
  // The old row stays, with the failure and the reload below it.
  expect(app.text()).toMatch(/90001.*系统繁忙重新加载/)
})
