/*
 * Walks through the consent prompt as a user on Android might: refuses, taps to leave, then
 * agrees, and checks that no page opens before that.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openApp } from '../../tests/openApp'
import { stack } from './pages'
import { storage } from './storage'

const dialog = () => document.querySelector('.van-dialog')
const tap = (text: string) =>
  [...dialog()!.querySelectorAll('button')].find((button) => button.textContent === text)!.click()

test('on Android nothing opens before the user has agreed, and a clear doesn’t ask again', async () => {
  vi.stubGlobal('navigator', { userAgent: 'Linux; Android 10' })
  onTestFinished(() => void vi.unstubAllGlobals())
  // Not awaited yet: it can't finish until the prompt is accepted below.
  const opening = openApp()
  await vi.waitFor(() => expect(dialog()?.textContent).toContain('感谢您使用Tevrin网APP'))
  expect(stack).toHaveLength(0)
  const leave = vi.spyOn(location, 'replace').mockReturnValue()
  tap('不同意')
  // This second tap comes before Vue has redrawn, and must not count as leaving.
  tap('不同意')
  await vi.waitFor(() => expect(dialog()?.textContent).toContain('否则将退出应用'))
  expect(leave).not.toHaveBeenCalled()
  tap('退出应用')
  expect(leave).toHaveBeenCalled()
  tap('同意并继续')
  await opening
  expect(stack).toHaveLength(1)
  expect(dialog()).toBeNull()

  storage.clear()
  expect(storage.get('phone.consent')).toBeTruthy()
})
