/*
 * Signs out through the settings page, first cancelled and then confirmed, and looks at what is
 * left in storage.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../tests/openApp'

test('signing out here forgets the user on this phone, and no more', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/resource/setUpTool')
  await app.tap('安全退出')
  await app.tap('取消')
  // Cancelling the dialog must leave the session alone.
  expect(storage.get('token')).toBeTruthy()
  await app.tap('安全退出')
  await app.tap('确定')
  await vi.waitFor(() => expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home']))
  expect(app.text()).toContain('请登录')
  expect([storage.get('token'), storage.get('userInfo')]).toEqual([undefined, undefined])
  // The phone number and the chosen system outlive the session.
  expect([storage.get('mobile'), storage.get('isZoral')]).toEqual(['13800000001', true])
  expect((await app.sent()).map(({ backend }) => backend)).not.toContain('proc')
})
