/*
 * Opens both guide routes with and without a stored token, reads the numbered headings off the top
 * page, and taps the button of each section to see which address is opened.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { openApp } from '../../../tests/openApp'

// A stored token drops the registration step and renumbers what is left, so '02 实名认证' becomes '01
// 实名认证'.
test.each([
  ['/pages/guide/guide', {}, ['01 注册Tevrin网账号', '02 实名认证', '03 承运商评审']],
  ['/pages/guide/guide', { token: 'T' }, ['01 实名认证', '02 承运商评审']],
  ['/pages/guide/zoralGuid', {}, ['01 注册Tevrin网账号', '02 Zoral商家申请']],
  ['/pages/guide/zoralGuid', { token: 'T' }, ['01 Zoral商家申请']],
] as const)('%s with %o has the sections %o, and each leads to the web site', async (route, stored, sections) => {
  const app = await openApp(stored)
  const opened = vi.fn()
  vi.stubGlobal('open', opened)
  await app.open(route)
  // Other bold text on the page has no "0, digit, space" start; its null match becomes an empty
  // array, which flatMap drops.
  expect(
    [...app.top().querySelectorAll('strong')].flatMap(({ textContent }) => /^0\d .+/.exec(textContent) ?? []),
  ).toEqual(sections)
  for (const at of sections.keys()) {
    await app.tap('立即前往', at)
    expect(opened.mock.lastCall![0]).toBe(settings.platformSiteUrl)
  }
  expect(opened).toHaveBeenCalledTimes(sections.length)
})
