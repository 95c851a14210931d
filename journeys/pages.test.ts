/*
 * Tests the pile of pages and its tie to the browser's history: going back, going forward,
 * reloading, dialogs, frames and pages that fail to load. Each test starts with openPages, which
 * leaves the gallery's page at depth 1 above the entry page. From there `tap` opens or closes
 * pages, and `reach` waits until the visible page shows the expected depth, which has to happen
 * before the next step.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

/** A page of the gallery that can open itself again, on top of the entry page. */
async function openPages() {
  const { page, address } = opened
  // A change after the # alone would not load the app again. The blank page forces a fresh start,
  // and is where going back from the entry page ends.
  await page.goto('about:blank')
  await page.goto(`${address}#/gallery/gallery?name=Pages`)
  const top = page.locator('.page:visible')
  const tap = (text: string) => top.getByText(text, { exact: true }).dispatchEvent('click') // a real one would scroll to it first
  const depth = () => top.locator('strong').first().textContent()
  const reach = (at: number) => expect.poll(depth).toBe(`第${at}层`)
  await reach(1)
  return { page, top, tap, reach }
}

test('twelve pages deep and back again, each page is as it was left', async () => {
  const { page, top, tap, reach } = await openPages()
  const input = top.getByPlaceholder('返回后仍在')
  const scroller = top.locator('.scroller')

  // Each page gets a text and a height of its own, such as 文字7 and 70 on the seventh, so a mix-up
  // between pages would show.
  for (let at = 1; at <= 12; at++) {
    await reach(at)
    await input.fill(`文字${at}`)
    await scroller.evaluate((element, height) => (element.scrollTop = height), at * 10)
    if (at < 12) await tap('再开一页')
  }
  for (let at = 11; at >= 1; at--) {
    // Odd depths are reached by the phone's back and even ones by the page's button, so both ways
    // of closing alternate over one history.
    if (at % 2) await page.goBack()
    else await tap('关闭')
    await reach(at)
    expect(await input.inputValue()).toBe(`文字${at}`)
    expect(await scroller.evaluate((element) => element.scrollTop)).toBe(at * 10)
  }
  await page.goBack()
  await expect.poll(() => page.url()).toContain('#/pages/home/home')
  await page.goBack()
  expect(page.url()).toBe('about:blank') // from the entry page, back leaves the app
})

test('the phone’s back button closes an open dialog first, as cancelled', async () => {
  const { page, top, tap, reach } = await openPages()
  await tap('再开一页')
  await reach(2)
  await tap('提问')
  await page.getByText('可以吗？').waitFor()
  await page.goBack()
  await page.getByText('可以吗？').waitFor({ state: 'hidden' })
  expect(await top.locator('.van-cell', { hasText: '提问' }).textContent()).toContain('否')
  // Going back used up the dialog and not the page; the next step back is the one that closes page
  // 2.
  await reach(2)
  await page.goBack()
  await reach(1)
})

test('closed pages come back neither by the forward button nor by loading the app again', async () => {
  const { page, tap, reach } = await openPages()
  for (const at of [2, 3, 4]) {
    await tap('再开一页')
    await reach(at)
  }
  await page.goBack()
  await reach(3)
  await page.goForward()
  // This may pass before a late change. The step back below would tell: from a reopened fourth
  // page it would end at 3 and not at 2.
  await reach(3)
  await page.goBack()
  await reach(2)
  await page.reload()
  await expect.poll(() => page.url()).toContain('#/pages/home/home')
  // One step back leaves the app, so the reload has left no closed page in the history.
  await page.goBack()
  expect(page.url()).toBe('about:blank')
})

test('a page in which a web page was browsed closes like any other', async () => {
  const { page, top, tap, reach } = await openPages()
  await tap('再开一页')
  await reach(2)
  await top.evaluate((element, address) => {
    const frame = document.createElement('iframe')
    frame.src = address
    element.append(frame)
  }, `${opened.address}version.json?first`)
  await expect.poll(() => page.frames().length).toBe(2)
  // A frame that moves on before it has loaded replaces its entry in the history, and the case
  // under test would not arise.
  await page.frames()[1]!.waitForLoadState()
  // The move adds an entry to the history that the frame shares with the app, so a single step
  // back would undo only this move.
  await page.frames()[1]!.evaluate(() => void (location.search = 'second'))
  await expect.poll(() => page.frames()[1]!.url()).toContain('second')
  await tap('关闭')
  await reach(1)
  // The screen can be back at depth 1 before the history is. The next page is opened only once
  // both agree.
  await expect.poll(() => page.evaluate(() => history.state.depth), { timeout: 5000 }).toBe(1)
  await tap('再开一页')
  await reach(2)
  await page.goBack()
  await reach(1)
})

test('a page that could not be loaded opens once the network is back, and nothing below it is lost', async () => {
  const { page, top, tap, reach } = await openPages()
  // The text shows later that this page was kept and not drawn anew.
  await top.getByPlaceholder('返回后仍在').fill('打了一半')
  await page.context().setOffline(true)
  await tap('打开没来过的页面')
  await top.getByText('页面没有打开，请检查网络').waitFor()
  await page.context().setOffline(false)
  await tap('重新打开')
  await top.getByText('隐私政策').first().waitFor()
  await page.goBack()
  await reach(1)
  expect(await top.getByPlaceholder('返回后仍在').inputValue()).toBe('打了一半')
})
