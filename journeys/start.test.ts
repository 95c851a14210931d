/*
 * Checks how the app starts under bad conditions: built-ins are missing, its script fails, or its
 * page table comes late. The tests that need a browser take a tab of their own and set up init
 * scripts or routes before the first load, as these act on what is loaded afterwards.
 */
import { expect, onTestFinished, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
async function newTab() {
  const page = await opened.page.context().newPage()
  onTestFinished(() => page.close())
  return page
}

test('a phone without the newer built-ins starts, asks its back-end and shows markup', async () => {
  const page = await newTab()
  // An init script runs before the page's own scripts, so the app already finds the methods gone
  // when it starts.
  await page.addInitScript(() => {
    const lacking = new Map<object, string[]>([
      [Array.prototype, ['at', 'findLast', 'findLastIndex', 'toSorted', 'toReversed']],
      [String.prototype, ['at', 'replaceAll']],
      [Object, ['hasOwn']],
      [AbortSignal, ['timeout']],
      [URL, ['canParse']],
    ])
    for (const [owner, names] of lacking) for (const name of names) Reflect.deleteProperty(owner, name)
  })
  const notice = { noticeTitle: '通知', textContext: '<a href="https://x.example/">详情</a>' }
  await opened.control('replies', {
    backend: 'dispatch',
    path: 'wechat/index/searchNoticeDetailByID',
    body: { code: 200, data: { notice } },
  })
  await page.goto(`${opened.address}#/pages/home/showNotice?id=1`)
  await page.locator('a[href="https://x.example/"]').waitFor()
  // In the replacement, $& stands for what was matched, so each point is doubled to '1..(2)..',
  // and the last number below 5 adds the 4.
  expect(await page.evaluate(() => '1.(2).'.replaceAll('.', '$&$&') + [3, 4, 5].findLast((n) => n < 5))).toBe(
    '1..(2)..4',
  )
})

test.each([
  ['doesn’t come', undefined, '请检查网络'],
  ['is too new for the phone', 'const a = 1 ?! 2', '浏览器版本太旧'],
])('when the app’s script %s, the start screen says so and tries again', async (_, body, told) => {
  const page = await newTab()
  await page.route('**/assets/index-*.js', (route) =>
    body ? route.fulfill({ body, contentType: 'text/javascript' }) : route.abort(),
  )
  await page.goto(opened.address)
  await page.getByText(told).waitFor()
  // The routes have to go before the button is tapped, or the second start would fail like the
  // first.
  await page.unrouteAll()
  await page.getByRole('button', { name: '重新打开' }).click()
  await page.getByText('请登录').waitFor()
})

test('a tap that comes before the page table waits for it', async () => {
  const page = await newTab()
  let release = () => {}
  // A promise runs its executor at once, so release is the real resolver before the route can need
  // it.
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/assets/pages-*.js', (route) => released.then(() => route.continue()))
  await page.goto(opened.address)
  await page.getByText('入库单查询').tap()
  await page.locator('.page:visible .waiting').waitFor()
  release()
  await page.getByRole('heading', { name: '入库单查询' }).waitFor()
})

test('the sandbox takes a form that is saved in its address', async () => {
  const reply = await fetch(`${opened.address}sandbox/control/requests?form=${'x'.repeat(100_000)}`)
  expect(reply.status).toBe(200)
})
