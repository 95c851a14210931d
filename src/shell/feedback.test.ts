/*
 * Checks what pickers answer from their starting values, and that ending the loading sign spares a
 * newer toast.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openApp } from '../../tests/openApp'
import { pickDay, pickMonth, pickRegion } from './dialogs'
import { hideLoading, showLoading, showToast } from './toast'

test.each([
  ['what was chosen before', () => pickDay({ value: '2026-3-2' }), '2026-03-02'],
  ['today', () => pickDay(), '2026-12-26'],
  ['this month', () => pickMonth(), '2026-12'],
  ['the earliest day', () => pickDay({ value: '2026-12-01', min: new Date(2027, 0, 5) }), '2027-01-05'],
  ['the latest day', () => pickDay({ value: '2026-12-01', max: new Date(2026, 10, 5) }), '2026-11-05'],
])('a date picker starts at %s', async (_, pick, day) => {
  // Only Date is faked, so real timers still run while the app settles. Month 11 is December,
  // hence the expected 2026-12-26.
  vi.useFakeTimers({ now: new Date(2026, 11, 26, 9), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const app = await openApp()
  const picked = pick()
  await app.settle()
  // Confirmed untouched, so the answer is the starting day: 2026-12-01 lies before the earliest
  // day 2027-01-05 and is moved up to it.
  await app.tap('确定')
  expect(await picked).toBe(day)
})

test('a region is found by its names', async () => {
  const app = await openApp()
  const picked = pickRegion({ names: ['上海市', '上海市', '宝山区'] })
  await app.settle()
  // One tap is enough: the city found by its names stays, and the district changes.
  await app.tap('嘉定区')
  expect(await picked).toEqual({ names: ['上海市', '上海市', '嘉定区'] })
})

test('ending the loading sign leaves the toast that has taken its place', async () => {
  const app = await openApp()
  showLoading()
  showToast('操作失败!')
  hideLoading()
  await app.settle()
  expect(app.toast()).toBe('操作失败!')
})
