/*
 * These tests check which entries of the holder's own page can be opened, and when the meal card
 * is offered. Access hangs on the isPerfectInfo flag in the storage, the offer on a count that the
 * backend sends. Both are tested by tapping through the page and going back to it.
 */
import { expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { loadScreens, openSystem } from '../../../tests/openApp'

const mine = '/pavexPages/info/index'
const gated = [
  ['生活服务', '/pavexPages/info/food'],
  ['银行卡信息', '/pavexPages/info/myBankinfo'],
  ['修改密码', '/pavexPages/info/RetrievePassword'],
] as const
await loadScreens(mine, '/pavexPages/info/additional', ...gated.map(([, path]) => path))

const info = { backend: 'pavex', path: 'wechat/pavex/info' }

test('a new holder gets only to the personal data, and everywhere once they are complete', async () => {
  const app = await openSystem('pavex', '13800000003')
  await app.open(mine)
  expect(app.text()).toContain('林芷若13800000003')
  for (const [entry] of gated) {
    await app.tap(entry)
    expect(stack.at(-1)!.path).toBe(mine)
  }
  expect(app.toast()).toContain('请先完善个人信息')

  await app.tap('账号')
  expect(stack.at(-1)!.path).toBe('/pavexPages/info/additional')
  // The empty flag stands for completed data; the page must heed it at the next tap, without a new
  // sign-in.
  storage.set('isPerfectInfo', '')
  for (const [entry, path] of gated) {
    // Going back comes first, since each round starts with the page that the previous tap opened
    // still on top.
    await back()
    await app.settle()
    await app.tap(entry)
    expect(stack.at(-1)!.path).toBe(path)
  }
})

test('the meal card is offered until a count says otherwise, which is asked on every return', async () => {
  const app = await openSystem('pavex', '13800000005')
  const offered = () => app.text().includes('生活服务')
  const release = app.hold(info.path)
  await app.open(mine)
  expect(offered()).toBe(true)
  await release()
  expect(offered()).toBe(false)

  // The order matters. The failed request comes after a count that withdrew the offer, and must
  // leave it withdrawn instead of returning to the initial state. After that '0' and null offer
  // the card, and 2 takes it away.
  for (const [reply, isOffered] of [
    [{ status: 500 }, false],
    [{ body: { code: 200, data: { count: '0' } } }, true],
    [{ body: { code: 200, data: { count: 2 } } }, false],
    [{ body: { code: 200, data: { count: null } } }, true],
  ] as const) {
    await app.steer({ ...info, ...reply })
    await app.tap('账号')
    await back()
    await app.settle()
    expect(offered(), JSON.stringify(reply)).toBe(isOffered)
  }
})
