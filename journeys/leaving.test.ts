/*
 * Checks what happens when a screen is left while it waits, throws while it opens, or holds
 * unsaved input. The tests share one browser, and openBrowser puts the app back on its entry page
 * before each of them. Lookups go through the visible page, so hidden pages can't answer in its
 * place.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
const top = () => opened.page.locator('.page:visible')
const tap = (text: string) => top().getByText(text, { exact: true }).first().tap()

test('a page that is left while it waits neither locks the page below nor leads on from there', async () => {
  const { page, open } = opened
  await open('/pages/order/order')
  // The reply to findCredit hangs on this promise, so the page is left while its request is still
  // open.
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/findCredit', (route) => released.then(() => route.fulfill({ json: false })))
  await tap('90318')
  await page.locator('.van-toast--loading').waitFor()
  await page.goBack()
  await tap('入库单查询')

  release()
  // The time lets a late step forward show itself. A poll would not do here: the address is right
  // already, so it would pass at once.
  await page.waitForTimeout(2500)
  expect(page.url()).toContain('#/pages/home/searchRkd')
  await page.unrouteAll()
})

// A built app tells where an error comes from otherwise than one under development.
test.each([
  ['set up', 'export default { setup() { throw new Error() } }'],
  ['drawn', 'export default { setup: () => () => { throw new Error() } }'],
])('a screen that throws while it is %s keeps its header and says so', async (_, body) => {
  const { page } = opened
  await page.route('**/assets/searchRkd-*.js', (route) => route.fulfill({ body, contentType: 'text/javascript' }))
  await tap('入库单查询')
  await top().getByText('页面出错了，没有显示出来').waitFor()
  await top().getByLabel('返回').tap()
  await top().getByText('请登录').waitFor()
  await page.unrouteAll()
})

test('a form with a tick is left only after its question, and a second step back only answers that', async () => {
  const { page, open } = opened
  await open('/pagesOrder/process/process')
  await top().getByRole('checkbox').first().tap()
  await page.waitForTimeout(100) // no thumb is faster
  await page.goBack()
  await page.getByText('放弃填写？').waitFor()
  await page.goBack()
  await expect.poll(() => page.getByText('放弃填写？').count()).toBe(0)
  // The tick must outlive the cancelled question. The header's button then asks again, and this
  // time the answer is to leave.
  expect(await top().getByRole('checkbox').first().getAttribute('aria-checked')).toBe('true')
  await top().getByLabel('返回').tap()
  await page.getByText('离开', { exact: true }).tap()
  await expect.poll(() => page.url()).toContain('#/pages/order/orderDetail')
})
