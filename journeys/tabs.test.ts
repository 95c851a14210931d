/*
 * Checks what tabs share and what the app does without a working store. Tabs come from one browser
 * context, so they share its storage and a sign-in in one counts in the others. Which system a tab
 * is in is read from the authorization of the requests that reached the sandbox.
 */
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
const shown = (page: Page, text: string) => page.locator('.page:visible').getByText(text).first()
async function newTab() {
  const page = await opened.page.context().newPage()
  onTestFinished(() => page.close())
  return page
}
async function lastRequest(path: string) {
  const sent = (await opened.control('requests')) as { path: string; authorization?: string; query: object }[]
  // Searches from the end, and gives undefined as long as nothing has been sent to the path, which
  // is why the callers poll.
  return sent.findLast((request) => request.path.includes(path))
}

test('a second tab leaves the first in its system, until it signs out', async () => {
  const { page: first, open, address } = opened
  await open('/pages/order/order')
  await first.getByText('跟进状态').first().waitFor()
  const second = await newTab()
  await second.goto(address)
  await shown(second, 'hi,陈立群').waitFor()

  await shown(first, '跟进状态').click()
  // The tap makes the first tab ask again after the second has opened the entry page. Its request
  // must still name the first tab's system.
  await expect.poll(async () => (await lastRequest('orderShow'))?.authorization).toContain('zoral.13800000001')

  await second.getByText('我的', { exact: true }).click()
  await shown(second, '安全退出').click()
  await second.getByRole('button', { name: '确定' }).click()
  await shown(first, '请登录').waitFor()
  expect(await first.locator('.page').count()).toBe(1)
})

test.each([
  [
    'full',
    () => {
      // Reading still works here and writing throws. As the prototype is shared, this goes for
      // sessionStorage too.
      Storage.prototype.setItem = () => {
        throw new DOMException('', 'QuotaExceededError')
      }
    },
  ],
  [
    'denied',
    () => {
      // Here the mere mention of localStorage throws, before any method of it can be called.
      Object.defineProperty(window, 'localStorage', {
        get() {
          throw new DOMException('', 'SecurityError')
        },
      })
    },
  ],
])('with the browser’s store %s a user signs in and enters a system', async (_, spoil) => {
  const page = await newTab()
  await page.addInitScript(spoil)
  await page.goto(opened.address)
  await shown(page, '请登录').click()
  await page.getByPlaceholder('手机号').fill('13800000001')
  await page.getByPlaceholder('登录密码').fill('Steel2024')
  await shown(page, '同意并接受').click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await shown(page, 'hi,陈立群').waitFor()
  await shown(page, 'Zoral商家').click()
  await expect.poll(async () => (await lastRequest('grossMonth'))?.authorization).toContain('zoral.13800000001')
})
