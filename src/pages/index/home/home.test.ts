/*
 * Tests the home of the zoral system with its orders, monthly figures and review counts, and the
 * pages it leads to. Answers are held or steered before the page opens or a month is picked, so
 * that late, failed and empty replies can be told apart. The review counts reach the business page
 * through storage, while the ENV and ISYWY values there decide whether business content is shown.
 * The stack shows whether a page was added, replaced or left.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'

// Awaited at the top level, so loading is over before the first test is registered.
await loadScreens(
  '/pages/index/index',
  '/pages/order/order',
  '/pages/order/orderDetail',
  '/pages/resource/resource',
  '/pagesReview/review/reviewList',
  '/pagesReview/addReview/addVipReview',
  '/pagesGuarantee/guarantee/totalApply',
)

/**
 * Kept in alphabetical order, because the paths that were sent are sorted before they are compared
 * with this list.
 */
const requests = [
  'index/grossMonth',
  'wechat/index/index',
  'wechat/index/noticeList',
  'wechat/review/searchReviewCountLine',
]
const openHome = async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/index/index')
  return app
}
const topPath = () => stack.at(-1)!.path

test('the home stands before any answer, with all that it asks for on its way', async () => {
  const app = await openSystem('zoral')
  // All four answers are held before the page opens. That the four requests are out nevertheless
  // shows that none of them waits for another.
  const answers = requests.map(app.hold)
  await app.open('/pages/index/index')
  expect(app.text()).toMatch(/采购发票登记用印申请.*Tevrin公告.*最新订单.*业绩.*收入.*业务管理/)
  expect(app.text()).not.toContain('90318')
  expect((await app.sent()).map(({ path }) => path).toSorted()).toEqual(requests)

  await Promise.all(answers.map((answer) => answer()))
  await vi.waitFor(() => expect(app.text()).toMatch(/3采购发票登记.*盘点期间.*90318.*7,425,680.50/))
})

test('the first three orders tell what they are, and lead on unless they are cancelled', async () => {
  const app = await openHome()
  // The cancelled order 90311 must be followed directly by its date and the figures, so a fourth
  // order would break the match.
  expect(app.text()).toMatch(/90318 超 · 供应链业务 · 团队分红.*90316 · 外贸.*90311 · 供应链业务已取消[-\d]+业绩/)
  await app.tap('上海稷川供应链管理有限公司')
  expect(topPath()).toBe('/pages/index/index')
  await app.tap('江苏澜沣金属材料有限公司')
  expect(stack.at(-1)).toMatchObject({ path: '/pages/order/orderDetail', params: { orderID: 90318 } })
})

test('orders and figures that did not come can be asked for again; without any there is no card', async () => {
  const app = await openSystem('zoral')
  await app.steer({ backend: 'zoral', path: 'wechat/index/index', status: 502 })
  await app.steer({ backend: 'zoral', path: 'index/grossMonth', status: 502 })
  await app.open('/pages/index/index')
  // Both cards offer 重新加载. Index 1 is the one of the figures, and after it succeeds only the
  // button of the orders remains.
  await app.tap('重新加载', 1)
  expect(app.text()).toMatch(/最新订单.*重新加载.*收入.*28,415.19/)
  // An empty list removes the whole card, and a count of 0 shows no number before 采购发票登记.
  await app.steer({ backend: 'zoral', path: 'wechat/index/index', body: { data: { orderList: [], noVoiceCount: 0 } } })
  await app.tap('重新加载')
  expect(app.text()).not.toContain('最新订单')
  expect(app.text()).not.toMatch(/\d采购发票登记/)
})

async function pickMonth(app: OpenedApp, month: string) {
  // The chooser is found by the current year, whichever month it shows.
  await app.tap(`${new Date().getFullYear()}-`)
  await app.tap(month)
  await app.tap('确定')
}

test('a month is asked for without its year, and a late answer does not take the place of a newer one', async () => {
  const app = await openHome()
  await app.forget()
  // The figures are a JSON text inside the JSON answer and are parsed on their own, so '<html>'
  // below is a request that succeeds with figures that cannot be read.
  const steerMonth = (pavexMoneyMainLog: string) =>
    app.steer({ backend: 'zoral', path: 'index/grossMonth', body: { code: 200, pavexMoneyMainLog } })
  // The answer for May is held and released only after March has been shown. 1,250.00 is March's
  // weight and must stay.
  const answer = app.hold('grossMonth')
  await pickMonth(app, '05')
  await steerMonth('{"weight":"1250","salePrice":".5","currentPoints":"12.30","profit":"86420.75"}')
  await pickMonth(app, '03')
  await answer()
  expect(app.text()).toContain('成交重量1,250.00成交金额00.5当前积分12.30')
  expect((await app.sent('grossMonth')).map(({ query }) => query)).toEqual([{ month: '05' }, { month: '03' }])

  // April brings nothing usable, so the figures of March stay and the page names both months.
  await steerMonth('<html>')
  await pickMonth(app, '04')
  expect(app.text()).toMatch(/没有取到\d+-04的数据，以下为\d+-03成交重量1,250/)
  // Blank weight and sale price take away the 业绩 part, while the income part still shows its own
  // sums.
  await steerMonth('{"weight":"","salePrice":"","payGross":"21605.19","sumMoney":"28415.19"}')
  await pickMonth(app, '02')
  expect(app.text()).not.toContain('业绩')
  expect(app.text()).toMatch(/收入.*28,415.19.*分红金额21,605.19/)
})

// Outside production the business always shows. In production it takes ISYWY 1, as a number or as
// text; 0 or a missing value hides it.
test.each<[boolean, number | string | undefined, boolean]>([
  [true, 1, true],
  [true, '1', true],
  [true, 0, false],
  [true, undefined, false],
  [false, 0, true],
])('in production %s with ISYWY %o the business shows: %s', async (production, ISYWY, shows) => {
  const app = await openSystem('zoral')
  storage.setAll({ ENV: production, ISYWY })
  await app.open('/pages/index/index')
  expect(app.text().includes('采购发票登记')).toBe(shows)
  expect(app.text().includes('最新订单')).toBe(shows)
  expect(app.text().includes('新商家指引')).toBe(!shows)
  // Hiding the business changes only what is shown: the same four requests go out.
  expect(await app.sent()).toHaveLength(requests.length)
  await app.tap('业务管理')
  expect(app.text().includes('评审中心')).toBe(shows)
  expect(app.text().includes('暂无信息')).toBe(!shows)
})

test('waiting reviews show on the business page, also when they are counted only then', async () => {
  const app = await openSystem('zoral')
  // The count is still on its way when the user moves on, so the business page has to take it up
  // once it arrives.
  const answer = app.hold('searchReviewCountLine')
  await app.open('/pages/index/index')
  await app.tap('业务管理')
  await answer()
  await vi.waitFor(() => expect(app.text()).toContain('4VIP客户评审4供应商评审1加工商评审2承运商评审1仓库评审'))
  await app.tap('承运商评审')
  // The index counts from zero in the order shown, so 承运商评审, the fourth kind, is 3.
  expect(stack.at(-1)).toMatchObject({ path: '/pagesReview/review/reviewList', params: { index: 3 } })
})

test.each([
  [['新增评审', '我已阅读'], '/pagesReview/addReview/addVipReview'],
  [['担保管理'], '/pagesGuarantee/guarantee/totalApply'],
])('the business page leads by %j to %s', async (taps, path) => {
  const app = await openSystem('zoral')
  await app.open('/pages/resource/resource')
  for (const text of taps) {
    // What a tap brings up may take a while, so each text is waited for before it is tapped, for
    // up to 5000 ms.
    await vi.waitFor(() => expect(app.text()).toContain(text), 5000)
    await app.tap(text)
  }
  await vi.waitFor(() => expect(stack.at(-1)!.path).toBe(path), 5000)
})

test('without waiting reviews none are kept; a failed count changes nothing', async () => {
  const app = await openHome()
  expect(storage.get('countLine')).toMatchObject({ vipCount: 4 })
  const path = 'wechat/review/searchReviewCountLine'
  await app.steer({ backend: 'zoral', path, body: { code: 500 } })
  // Tapping this entry has the reviews counted again. A body with code 500 must leave the stored
  // counts as they were.
  await app.tap('Zoral商家', 1)
  expect(storage.get('countLine')).toMatchObject({ vipCount: 4 })
  const none = { transCount: 0, depotCount: 0, procCount: 0, supplierCount: 0, vipCount: 0 }
  await app.steer({ backend: 'zoral', path, body: { code: 200, data: none } })
  await app.tap('Zoral商家', 1)
  // When all five counts are 0, null is stored in place of a record of zeros.
  expect(storage.get('countLine')).toBeNull()
})

test('the places of the system replace one another, and the arrow leaves it', async () => {
  const app = await openHome()
  await app.tap('订单')
  // The order page takes the place of the system's home, so the entry page stays directly beneath
  // it.
  expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home', '/pages/order/order'])
  await app.open('/pages/resource/resource')
  // One step back leaves the whole system, not just the page, and drops its token.
  await app.tap('返回')
  await vi.waitFor(() => expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home']))
  expect(storage.get('zoralToken')).toBeUndefined()
})
