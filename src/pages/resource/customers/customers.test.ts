/*
 * Checks the texts built from a customer and its review, then the customer list and the pages it
 * leads to. The tables feed partial records to the rules, since back-end fields may be missing,
 * null or of another type. The page tests read the visible text and compare the queries sent,
 * which shows that what is on screen and what was asked for belong together.
 */
import { expect, test, vi } from 'vitest'
import type { Customer, CustomerReview } from '@/api/reviews/customers'
import { openSystem, seeListEnds } from '../../../../tests/openApp'
import { creditTip, reviewSections } from './rules'

// A missing figure reads XXX while 0 stays 0, the time of day is cut from the review date, and `<`
// is escaped because the tip is markup.
test.each([
  [{ positionmoney: 500, creditterm: 30, permitDate: '2026-03-18 14:20', expireDate: '2027-03-17' }, '500', '30'],
  [{ positionmoney: null, creditterm: null, permitDate: '2026-03-18', expireDate: '2027-03-17' }, 'XXX', 'XXX'],
  [{ positionmoney: '<img>', creditterm: 0, permitDate: '2026-03-18', expireDate: '2027-03-17' }, '&#60;img>', '0'],
])('the credit of %o', (customer, limit, days) => {
  const lines = [`额度：${limit}万元`, `账期：${days}天`, '评审通过时间：2026-03-18', '评审到期时间：2027-03-17']
  expect(creditTip(customer as Customer).split('<br>')).toEqual(lines)
})

// An empty `regCapital` in the application falls back to the customer's 50, but a filled one, 80,
// wins over it. Missing codes have defaults as well: no `isWarrant` reads 单位, no `isRelated` reads
// 有.
test.each<[CustomerReview, { [label: string]: unknown }]>([
  [{}, { 额度: '--万元', 注册资金: '--万元', 是否为外商投资: '否', 担保方式: '单位', 有无关联企业: '有' }],
  [
    { applySale: { regCapital: '', isWarrant: '1' }, customer: { regCapital: 50 } },
    { 注册资金: '50万元', 担保方式: '无' },
  ],
  [
    { applySale: { regCapital: 80, isWarrant: 2 }, customer: { regCapital: 50 } },
    { 注册资金: '80万元', 担保方式: '个人' },
  ],
  [
    { applySale: { isForeign: true, isWarrant: 3 }, customer: null },
    { 是否为外商投资: '是', 担保方式: '单位' },
  ],
  [
    { applySale: { isForeign: '0' }, applySaleLine: { isRelated: '0' } },
    { 是否为外商投资: '否', 有无关联企业: '无' },
  ],
  [
    { applySale: {}, customer: { custType: '贸易', addr: '1路' } },
    { 注册类型: '贸易', 联系地址: '1路' },
  ],
])('a review with %o says %o', (review, facts) => {
  // The facts of all sections are merged into one object, which works because no label occurs in
  // two sections. Labels a row does not name are not compared.
  expect(Object.assign({}, ...reviewSections(review).map((section) => section.facts))).toMatchObject(facts)
})

test('a search starts over, and the pages after it are those of what was searched for', async () => {
  seeListEnds()
  const app = await openSystem('zoral')
  await app.open('/pages/resource/customerS')
  await vi.waitFor(() => expect(app.top().querySelectorAll('.card')).toHaveLength(13))
  await app.forget()
  const path = 'wechat/review/customerList'
  // The delay keeps the search loading while other text is typed into the field.
  await app.steer({ backend: 'zoral', path, delay: 30, times: 2 })
  await app.type('请输入单位名称', '公司')
  app.field('请输入单位名称').dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
  // Typed without Enter, so this text must not reach any query: all three pages still ask for 公司.
  await app.type('请输入单位名称', '没有搜索过')
  await vi.waitFor(() => expect(app.top().querySelectorAll('.card')).toHaveLength(11))
  expect((await app.sent(path)).map(({ query }) => query)).toEqual(
    ['1', '2', '3'].map((pageNum) => ({ 'searchCond.corp': '公司', 'pager.pageNum': pageNum })),
  )
})

test('a customer shows its figures, its credit, its orders and its review', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/resource/customerS')
  // The first card is skipped; the expectations are about the second and the third.
  const [, second, third] = [...app.top().querySelectorAll('.card')].map(({ textContent }) => textContent)
  expect(second).toMatch(/A&B钢铁#1厂.*历史成交量0.000吨历史成交额\(元\)0.00账户余额\(元\)0.00/)
  expect(third).toMatch(/共享客户.*现款业务.*账户余额\(元\)--/)

  // The position counts from 0, so this taps the second 供应链业务 on the page.
  await app.tap('供应链业务', 1)
  expect(app.text()).toContain('额度：XXX万元')
  await app.tap('关闭')

  await app.tap('订单信息', 1)
  expect(app.text()).toMatch(
    /热轧卷板 · Q235B · 岑北钢厂4.75\*1500\*C订单重量52.360吨采购单价\(元\)3,820.00.*?订单号90318/,
  )
  // The query arrives as strings, and an empty company type is sent along rather than left out.
  expect((await app.sent('custOrderList'))[0]!.query).toEqual({
    'searchCond.corpID': '3002',
    'searchCond.corpTypeName': '',
    'pager.pageNum': '1',
  })
  await app.tap('返回')

  await app.tap('A&B钢铁#1厂')
  expect(app.text()).toMatch(/^评审信息 ?A&B钢铁#1厂.*可用额度5,000,000.00元.*注册资金--万元.*联系人宋知夏/)
  await app.tap('营业执照.jpg')
  // The browser percent-encodes the Chinese file name in `src`, so it is decoded before matching.
  expect(decodeURI(app.top().querySelector('img')!.src)).toMatch(/\/sandbox\/files\/sample\/营业执照\.jpg$/)
})
