/*
 * Walks through the entry screen as a driver, as a user who signs in by hand and as one whose
 * account comes with the address. The checks go by the visible page, the browser's history and
 * what the app has stored.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
const shown = (text: string) => opened.page.locator('.page:visible').getByText(text, { exact: true })

test('a driver finds the look-ups on the first screen, and the way back up from its end', async () => {
  const { page } = opened
  for (const name of ['提货单查询', '入库单查询', '找物流']) {
    const { y, height } = (await shown(name).first().boundingBox())!
    expect(y + height).toBeLessThan(740 - 56)
  }
  const top = () => page.locator('.scroller').evaluate(({ scrollTop }) => scrollTop)
  await page.setViewportSize({ width: 360, height: 400 })
  await page.locator('.scroller').evaluate((scroller) => (scroller.scrollTop = 9999))
  // The browser cuts 9999 down to the farthest position there is, so this reads how far the page
  // really scrolls.
  expect(await top()).toBeGreaterThan(425)
  await expect.poll(async () => (await shown('请登录').boundingBox())!.y).toBeLessThan(72)
  await shown('首页').click()
  await expect.poll(top).toBe(0)
  await page.setViewportSize({ width: 360, height: 740 })
})

test('a user signs in, goes from system to system, and back leads to no system left before', async () => {
  const { page } = opened
  await shown('请登录').click()
  // The typing below has no target of its own and goes wherever the focus is, so the field must
  // have it first.
  await expect.poll(() => page.evaluate(() => (document.activeElement as HTMLInputElement).name)).toBe('mobile')
  await page.keyboard.type('13800000002')
  await page.getByPlaceholder('登录密码').fill('Steel2024')
  await shown('同意并接受').click()
  await page.getByPlaceholder('登录密码').press('Enter')
  await shown('hi,周志远').waitFor()

  await shown('TevrinPavex').click()
  await page.getByLabel('切换系统').click()
  await page.getByRole('dialog').getByText('Tevrin加工').click()
  await shown('加工收发').waitFor()
  await page.goBack()
  await shown('hi,周志远').waitFor()
  // The step back before this one passed over the system that was switched away from. This one
  // must leave the app altogether.
  await page.goBack()
  expect(page.url()).toBe('about:blank')
})

test('a screen that is opened by its address has its user signed in', async () => {
  const { page, open } = opened
  await open('/pavexPages/index/pavexIndex?account=13800000003')
  await page.getByLabel('切换系统').waitFor()
  expect(await page.evaluate(() => localStorage.getItem('pavexUserInfo'))).toContain('13800000003')
})
