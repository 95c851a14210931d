/*
 * Steers the answers for version.json and checks what `checkUpdate` returns, says and opens. The
 * order of the steps matters, because `offered` in the module stays set after the first offer: the
 * answers without news come before it, the repeated checks after it.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../tests/openApp'
import { checkUpdate } from './app'
import { openBrowser } from './outside'

vi.mock(import('./outside'), async (original) => ({ ...(await original()), openBrowser: vi.fn() }))

const newer = { version: '99.0.0', versionCode: 9900, note: '更快', url: 'https://app.example/new.apk' }

test('a newer version is offered once, and again when the user asks', async () => {
  const app = await openApp()
  const answer = (reply: object) => app.steer({ backend: 'files', path: 'version.json', ...reply })
  const check = async (asked: boolean) => {
    const release = await checkUpdate(asked)
    await app.settle()
    return release
  }

  for (const reply of [{ status: 404 }, { body: 'no JSON' }, { body: null }, { body: { versionCode: 1 } }]) {
    await answer(reply)
    expect(await check(false)).toBeUndefined()
  }
  expect(app.toast()).toBe('')
  // JSON without a `versionCode` counts as a failed check too, since its number is NaN.
  for (const reply of [{ status: 404 }, { body: 'no JSON' }, { body: { code: 500 } }]) {
    await answer(reply)
    expect(await check(true)).toBeUndefined()
    expect(app.toast()).toBe('检查更新失败，请稍后再试')
  }
  expect(await check(true)).toBeUndefined()
  expect(app.toast()).toBe('当前已是最新版本')

  await answer({ body: newer, times: 9 })
  expect(await check(false)).toEqual(newer)
  expect(app.text()).toContain('新版本 99.0.0')
  await app.tap('立即更新')
  expect(openBrowser).toHaveBeenCalledWith(newer.url)
  await app.tap('以后再说')
  expect(app.text()).not.toContain('新版本')

  expect(await check(false)).toBeUndefined()
  expect(app.text()).not.toContain('新版本')
  // Both checks were asked for, so the earlier offer doesn't hold them back. Still only one page
  // may open, as a single tap has to clear it.
  await Promise.all([check(true), check(true)])
  await app.tap('以后再说')
  expect(app.text()).not.toContain('新版本')
})
