/*
 * Plays through downloads that fail: no network, files that are gone, and error pages sent in
 * place of a script or style. Each test routes the built files under `assets` to one of the small
 * handlers below, checks what the screen says, then lifts or replaces the route and expects the
 * app to recover. The last test fails nothing, but watches when scripts are fetched ahead of their
 * use.
 */
import type { Route } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
// The page is shared, so a route left behind would also answer the reload that comes before the
// next test.
afterEach(() => opened.page.unrouteAll())
const shown = (text: string) => opened.page.getByText(text).locator('visible=true').first()

/**
 * Matches the built files except the two named here: assets/login-1.js is caught,
 * assets/index-1.js goes through.
 */
const afterFirstLoad = /assets\/(?!index-|rolldown-runtime-)/
const noNetwork = (route: Route) => route.abort()
/** Most browsers never ask again for a script that has failed once; the one of these tests may. */
const remembered = (route: Route) => (route.request().resourceType() === 'script' ? route.abort() : route.continue())
const notFound = (route: Route) => route.fulfill({ status: 404 })
const html = (status: number) => (route: Route) => route.fulfill({ status, contentType: 'text/html', body: '<p>' })

test('a screen and its table come after a moment without network, also where the error names no address', async () => {
  // An init script stays with its page, so this test works on a page of its own and closes it at
  // the end.
  const page = await opened.page.context().newPage()
  // Vite hands every error of an import to this listener first. WebKit's reads like this.
  await page.addInitScript(() =>
    addEventListener('vite:preloadError', (event) => {
      Object.assign(Reflect.get(event, 'payload'), { message: 'Importing a module script failed.' })
    }),
  )
  await page.route('**/assets/pages-*.js', noNetwork)
  await page.route('**/assets/searchRkd-*.js', noNetwork)
  await page.goto(opened.address)
  await page.getByText('入库单查询').click()
  // The route added last wins, so each pass frees one file. After the first, searchRkd still
  // fails, and the same message has to come a second time.
  for (const file of ['pages', 'searchRkd']) {
    await page.getByText('页面没有打开，请检查网络').waitFor()
    await page.route(`**/assets/${file}-*.js`, remembered)
    await page.getByText('重新打开').click()
  }
  await page.getByText('货主单位').waitFor()
  await page.close()
})

test('the plate keys need no network once their screen is there', async () => {
  const { page } = opened
  await shown('入库单查询').click()
  await shown('货主单位').waitFor()
  // From here on a key can appear only if its code was loaded together with the screen.
  await page.route('**/assets/*', noNetwork)
  await page
    .getByRole('button', { name: /^车牌号/ })
    .first()
    .click()
  await page.getByRole('button', { name: '沪', exact: true }).click()
})

test('the entry page stands with its first download; slides and check-out come by themselves when the network is back', async () => {
  const { page } = opened
  await page.evaluate(() => localStorage.setItem('token', '"T"'))
  await page.route(afterFirstLoad, noNetwork)
  await page.reload({ waitUntil: 'networkidle' })
  // The first download draws all that a driver waits for.
  for (const text of ['整车、包车、配车运价查询', '收发货安排', '提货单查询']) await shown(text).waitFor()
  // It takes precedence over the route above. Nothing is pressed after it, so the missing parts
  // have to ask again on their own, and by another way than a script tag.
  await page.route(afterFirstLoad, remembered)
  await shown('车牌号拍照上传').waitFor()
  await page.locator('.banner .van-swipe').waitFor()
})

test.each([
  ['js', '404', notFound, '应用已更新'],
  ['css', '404', notFound, '应用已更新'],
  ['{js,css}', 'the app’s page', html(200), '应用已更新'],
  ['js', 'a gateway’s error page', html(502), '请检查网络'],
  ['css', 'nothing', noNetwork, '请检查网络'],
])('a screen whose %s is answered with %s says why it doesn’t open', async (kind, _, answer, told) => {
  const { page } = opened
  await page.route(`**/assets/login-*.${kind}`, answer)
  await shown('请登录').click()
  await shown(told).waitFor()
  await page.unrouteAll()
  await page.getByRole('button', { name: /重启应用|重新打开/ }).click()
  // A restart ends on the entry page, so the login has to be opened again. After 502 or no
  // network, the button opens the login itself.
  if (told === '应用已更新') await shown('请登录').click()
  await shown('记住密码').waitFor()
})

test('a dialog whose file is gone offers a restart, and counts as cancelled', async () => {
  const { page, open } = opened
  await open('/gallery/gallery?name=Pages')
  await shown('提问').waitFor()
  await page.route('**/assets/*', notFound)
  await shown('提问').click()
  await shown('稍后再说').click()
  await page.locator('.van-cell', { hasText: /提问\s*否/ }).waitFor()
  // Without this wait, the check after the second question could be met by the first message while
  // it is still closing.
  await shown('应用已更新').waitFor({ state: 'hidden' })
  await shown('提问').click()
  await shown('应用已更新').waitFor()
  await page.unrouteAll()
  await shown('重启应用').click()
  await shown('hi,陈立群').waitFor()
})

test('the screens that follow an order’s hub come by themselves, but none while a request is out', async () => {
  const { page, open, control } = opened
  const path = 'wechat/order/orderInfo'
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  const hasBegun = () => asked.some((address) => address.includes('/assets/addWarehouse-'))
  await control('replies', { backend: 'zoral', path, delay: 3500 })
  // Listening starts before the screen opens; otherwise the request could be gone before anyone
  // waits for it.
  const question = page.waitForRequest((request) => request.url().includes(path))
  await open('/pages/order/orderDetail')
  await question
  // The reply takes 3500 ms. At 2500 ms it is still out, so the script may not have been asked for
  // yet; about a second later it may.
  await page.waitForTimeout(2500)
  expect(hasBegun()).toBe(false)
  await expect.poll(hasBegun).toBe(true)
})
