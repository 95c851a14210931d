/*
 * Checks where storage keeps a value when the browser refuses it, and what a tab drops once
 * another tab has changed the sign-in. Both tests compare storage with localStorage itself, since
 * reads prefer the copy in memory.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { currentToken } from '@/store/session'
import { getProduction } from '@/store/url'
import { openApp, openSystem } from '../../tests/openApp'
import { stack } from './pages'
import { storage } from './storage'

test('what a full store refuses is kept until it is cleared, and the older value never comes back', async () => {
  await openApp({ mobile: '138', token: 'old' })
  const browsers = localStorage
  const full = vi.spyOn(browsers, 'setItem').mockImplementation(() => {
    throw new DOMException('', 'QuotaExceededError')
  })
  onTestFinished(() => full.mockRestore())
  storage.setAll({ mobile: '139', token: 'new' })
  // write keeps the refused text in memory and removes 'old' from the browser's store, hence the
  // null.
  expect([storage.get('token'), browsers.getItem('token')]).toEqual(['new', null])
  storage.clear('mobile')
  expect([storage.get('token'), storage.get('mobile')]).toEqual([undefined, '139'])

  full.mockRestore()
  // write deletes the copy in memory first; otherwise '139' would go on hiding the new value.
  storage.set('mobile', '137')
  expect([storage.get('mobile'), browsers.getItem('mobile')]).toEqual(['137', '"137"'])
})

test('a tab that slept through another account’s sign-in keeps nothing of the last one', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/order/orderDetail', { orderID: 90318 })
  document.dispatchEvent(new Event('visibilitychange'))
  await app.settle()
  expect(storage.get('orderInfo')).toMatchObject({ id: 90318 })

  // Written past storage, as another tab would, so ownToken still holds the earlier sign-in and
  // signedOutElsewhere can tell the difference.
  localStorage.setItem('token', '"other"')
  document.dispatchEvent(new Event('visibilitychange'))
  await app.settle()
  expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home'])
  expect([currentToken(), storage.get('orderInfo'), getProduction()]).toEqual(['other', undefined, true])
})
