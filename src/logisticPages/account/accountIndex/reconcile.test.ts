/*
 * Follows reconciliation from the sums on the 结算 tab to the list of trade bills and on to 已对账. The
 * tests tick bills, send them and check which ticks, amounts and rows survive a success, a refusal
 * or an answer that got lost. Since a submit also loads the list again, several tests steer both
 * requests to set their outcomes apart. Paging is tested by letting the end of the list count as
 * seen, so that further pages load without scrolling.
 */
import { expect, test, vi } from 'vitest'
import { back } from '@/shell/pages'
import { openSystem, seeListEnds, type OpenedApp } from '../../../../tests/openApp'

const bodies = async (app: OpenedApp, path: string) => (await app.sent(path)).map(({ body }) => body)
const steer = (app: OpenedApp, path: string, reply: object) =>
  app.steer({ backend: 'logistic', path: `trans/${path}`, ...reply })
const isAllTicked = (app: OpenedApp) => app.top().querySelector('.all')!.getAttribute('aria-checked') === 'true'
/**
 * Counts the boxes on the cards alone, leaving out the one of 多选.
 */
const ticked = (app: OpenedApp) => app.top().querySelectorAll('.card [aria-checked=true]').length

async function openTab(fees?: object) {
  const app = await openSystem('logistic')
  await app.open('/logisticPages/index/tarBarIndex')
  // Has to be steered before the tab is tapped, because the tap asks for the sums.
  if (fees) await steer(app, 'feeList', fees)
  await app.tap('结算')
  return app
}
async function openTrade() {
  const app = await openSystem('logistic')
  await app.open('/logisticPages/account/accountIndex/shopsAccount')
  return app
}

test('the tab adds the two rounded amounts, and leaves a missing one empty', async () => {
  // 0.005 becomes 0.01 and 1.005 becomes 1.01, which makes 1.02; adding first would give 1.01. A
  // null leaves the bare ￥, while 0 shows as ￥0.00.
  const data = { moneySum1: 0.005, moneySum7: '1.005', moneySum2: 1234.5, moneySum3: null, moneySum4: 0, moneySum5: 5 }
  const app = await openTab({ body: { code: '200', data } })
  // The two parts of 待对账 stay folded away until it is tapped.
  expect(app.text()).not.toContain('贸易待对账')
  await app.tap('待对账')
  expect(app.text().replace(/ /g, '')).toContain(
    '￥5.00待付款（元）￥已付款（元）对账管理待对账￥1.02加工待对账￥1.01贸易待对账￥0.01已对账￥1,234.50开票管理待开票￥已开票￥0.00',
  )
})

test('sums that failed to load say why and can be asked for again; a later failure keeps them', async () => {
  const app = await openTab({ body: { code: 400, msg: '正在结账' } })
  expect(app.text()).toContain('正在结账')
  expect(app.text()).not.toMatch(/￥\d/)
  await app.tap('重新加载')
  const [sums] = app.text().match(/对账管理.*/)!
  expect(sums).toMatch(/待对账\s*￥\d/)

  await app.tap('已对账')
  await steer(app, 'feeList', { status: 500 })
  await back()
  await app.settle()
  expect(app.text()).toContain(sums)
  // The failed load, the one asked for by 重新加载 and the one on return, which fails but leaves the
  // earlier sums in place.
  expect(await app.sent('feeList')).toHaveLength(3)
})

test('trade bills are reconciled once, in the order of the list, and then stand under 已对账', async () => {
  const app = await openTab()
  await app.tap('待对账')
  await app.tap('贸易待对账')
  expect(app.text()).toContain('订单号：97403')
  // 7402 is ticked before 7401, but the request below has them in the order of the list.
  await app.tap('选择 HT267402')
  await app.tap('运单号：YD267401')
  // Each card shows 1,055.93.
  expect(app.text()).toContain('已选金额：￥2,111.85')

  const answer = app.hold('insertClearApplyMng')
  await app.tap('提交对账')
  // A second tap while the first is still unanswered must not send the bills again.
  app.top().querySelector<HTMLElement>('.van-button--primary')!.click()
  await answer()
  expect(await bodies(app, 'insertClearApplyMng')).toEqual([{ id: '7401,7402', transCorpID: 501 }])
  expect(app.toast()).toBe('提交成功')
  expect(app.text()).not.toContain('HT267401')
  // The ticks went with the bills, so there is nothing left to send.
  await app.tap('提交对账')
  expect(app.toast()).toBe('请选择订单')

  await back()
  await app.settle()
  await app.tap('已对账')
  expect(app.text()).toMatch(/\d{4}-\d\d-\d\d\s*订单号：HT267401.*?运单号：YD267401\s*￥1,055\.93/)
})

test('reconciled bills are gone even when the list fails to load again', async () => {
  const app = await openTrade()
  await app.tap('多选')
  // Hits the load that follows the successful submit. The sent bills must not stay on show just
  // because no new rows arrived.
  await steer(app, 'clearApplyMng', { status: 500 })
  await app.tap('提交对账')
  expect(app.text()).not.toContain('订单号')
  expect(app.text()).toContain('已选金额：￥0.00')
  expect(isAllTicked(app)).toBe(false)
  await app.tap('重新加载')
  expect(app.text()).toContain('HT267411')
  expect(ticked(app)).toBe(0)
})

test('a refusal keeps the ticks, and so does a lost answer, which may have been a success', async () => {
  const app = await openTrade()
  await app.tap('HT267401')
  await steer(app, 'insertClearApplyMng', { body: { code: 400, msg: '不行' } })
  // The list is loaded again after a refusal too. When that fails as well, the rows and the tick
  // must remain.
  await steer(app, 'clearApplyMng', { status: 502 })
  await app.tap('提交对账')
  expect(app.toast()).toBe('不行')
  // What hadn't loaded again does so when the user scrolls.
  await app.forget()
  app.top().querySelector('.scroller')!.dispatchEvent(new Event('scroll'))
  await vi.waitFor(async () => expect(await app.sent('clearApplyMng')).not.toEqual([]))
  await app.settle()
  expect(ticked(app)).toBe(1)

  // With a 504 the bill may have been reconciled, so the page says so and leaves the tick for the
  // user to decide.
  await steer(app, 'insertClearApplyMng', { status: 504 })
  await app.tap('提交对账')
  expect(app.text()).toContain('对账可能已经提交')
  await app.tap('确定')
  expect(ticked(app)).toBe(1)
})

test('多选 follows the taps, and stays ticked when further pages come unticked', async () => {
  seeListEnds()
  const app = await openSystem('logistic')
  // Both pages are held so that the ticking happens between their arrivals.
  const firstPage = app.hold('clearApplyMng')
  const secondPage = app.hold('clearApplyMng')
  await app.open('/logisticPages/account/accountIndex/shopsAccount')
  await firstPage()
  await app.tap('多选')
  await app.tap('HT267401')
  // The first page has ten bills. Unticking one leaves nine and clears 多选, and ticking it again
  // restores both.
  expect([isAllTicked(app), ticked(app)]).toEqual([false, 9])
  await app.tap('HT267401')
  await secondPage()
  expect(app.text()).toContain('HT267422')
  // The second page brings bills without ticks, yet 多选 stays on. The next tap therefore clears all
  // ticks instead of adding the new bills.
  expect([isAllTicked(app), ticked(app)]).toEqual([true, 10])
  await app.tap('多选')
  expect([isAllTicked(app), ticked(app)]).toEqual([false, 0])
})

test('a bill that a newer one has pushed on to the next page is listed, summed and sent once', async () => {
  seeListEnds()
  const app = await openSystem('logistic')
  const page = (pageCount: number, ...ids: number[]) => {
    const transBillMains = ids.map((id) => ({ id, allBillNo: `HT${id}`, transPrice: 100, weight: 1.5 }))
    return { body: { code: 200, data: { pageCount, transBillMains } } }
  }
  // Bill 2 ends the first page and starts the second. Counted once, the three bills make 3 × 100 ×
  // 1.5 = 450.00; counted twice it would be 600.00.
  await steer(app, 'clearApplyMng', page(2, 1, 2))
  await steer(app, 'clearApplyMng', page(2, 2, 3))
  await app.open('/logisticPages/account/accountIndex/shopsAccount')
  await app.tap('多选')
  expect(app.text()).toContain('已选金额：￥450.00')
  await app.tap('提交对账')
  expect(await bodies(app, 'insertClearApplyMng')).toMatchObject([{ id: '1,2,3' }])
})
