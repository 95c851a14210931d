/*
 * These tests cover the wallet's home: its product cards, the tabs and the way out. They read the
 * stack of pages to tell whether a tap opened a page, replaced one or was refused. Each test opens
 * the app afresh through openHome or openSystem.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { loadScreens, openSystem } from '../../../tests/openApp'

const home = '/pavexPages/index/pavexIndex'
const assets = '/pavexPages/business/businessDetails'
const mine = '/pavexPages/info/index'
await loadScreens(home, assets, mine, '/pavexPages/business/pavexproduct')

const paths = () => stack.map(({ path }) => path)
async function openHome(account?: string) {
  const app = await openSystem('pavex', account)
  await app.open(home)
  return app
}

test.each([
  [0, 2, 'Velbrook业务订单订单周期30天'],
  [1, 3, 'Marnith业务订单订单周期90天'],
])('card %i opens the product %i', async (nth, index, card) => {
  const app = await openHome()
  expect(app.text()).toContain(card)
  await app.tap('查看', nth)
  expect(stack.at(-1)).toMatchObject({ path: '/pavexPages/business/pavexproduct', params: { index } })
})

// The flag may be the number 1 or the string '1', and both must close the products.
test.each([1, '1'])('with isPerfectInfo %j the products stay closed', async (flag) => {
  const app = await openHome()
  storage.set('isPerfectInfo', flag)
  await app.tap('查看')
  await app.tap('查看', 1)
  expect(app.toast()).toBe('为保证您的资金安全，请先完善个人信息,再进行操作!')
  expect(paths().at(-1)).toBe(home)
})

test("the tabs take one another's place, and the open one loads afresh", async () => {
  const app = await openHome()
  await app.tap('首页')
  // Two loads: one from opening the page, one from the tap on the tab that was already open.
  expect(await app.sent('wechat/index/index')).toMatchObject([{ backend: 'pavex' }, { backend: 'pavex' }])
  for (const [tab, path] of [
    ['资产', assets],
    ['我的', mine],
    ['首页', home],
  ] as const) {
    await app.tap(tab)
    // The stack stays two deep after each tab, since a tab replaces the open one instead of lying
    // on top of it.
    expect(paths()).toEqual(['/pages/home/home', path])
    expect(app.top().querySelector('.van-tabbar-item--active')?.textContent.trim()).toBe(tab)
  }
})

test('the arrow leaves the wallet, whatever lies below the home', async () => {
  // Two wallet pages lie above the app's home here. One tap on the arrow must close both and drop
  // the wallet's token.
  const app = await openSystem('pavex')
  await app.open(assets)
  await app.open(home)
  await app.tap('返回')
  expect(paths()).toEqual(['/pages/home/home'])
  expect(storage.get('pavexToken')).toBeUndefined()
})
