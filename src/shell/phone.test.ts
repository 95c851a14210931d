/*
 * Runs payment, position, place search and code scanning through the opened app, with replies
 * steered and phone or Alipay interfaces stubbed where a case needs it. Calls that open a layer
 * are started without `await`, the layer is then worked like a user would, and only afterwards is
 * the promise awaited. Stubbed globals are undone when their test finishes.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { servers } from '@/servers'
import { openApp } from '../../tests/openApp'
import { pay } from './pay'
import { addressOf, findPlaces, getPosition, pickPlace } from './position'
import { direct } from './request'
import { scanCodes } from './scan'

test('a search without a hit differs from one that failed', async () => {
  const app = await openApp()
  expect(await findPlaces('宝山钢材')).toMatchObject([{ name: '宝山钢材仓储园', latitude: 31.4131 }])
  expect(await findPlaces('nowhere')).toEqual([])
  const fail = (reply: object) => app.steer({ backend: 'map', path: 'ws/place/v1/suggestion', ...reply })
  await fail({ status: 500 })
  expect(await findPlaces('宝山钢材')).toBeUndefined()
  // This reply does arrive, but only a body with status 0 counts as an answer. `findPlaces` asks
  // once and doesn't wait for the line, so both failures come back at once.
  await fail({ body: { status: 120, message: '此key每秒请求量已达到上限' } })
  expect(await findPlaces('宝山钢材')).toBeUndefined()
})

test('the phone’s position is turned into the map’s, and is missing without permission', async () => {
  await openApp()
  const getCurrentPosition = vi.fn()
  // Spreading copies own properties only, and the browser's are getters on the prototype, so
  // `userAgent` has to be given here.
  vi.stubGlobal('navigator', { ...navigator, userAgent: '', geolocation: { getCurrentPosition } })
  onTestFinished(() => void vi.unstubAllGlobals())
  getCurrentPosition.mockImplementationOnce((found) => found({ coords: { latitude: 31.41, longitude: 121.43 } }))
  const position = await getPosition()
  expect(position).toEqual({ latitude: 31.408, longitude: 121.4345 })
  expect(await addressOf(position!)).toBe('上海市宝山区蕴川路2000号')
  // A refusal resolves to undefined before any translation is asked for.
  getCurrentPosition.mockImplementationOnce((_, refused) => refused({ code: 1 }))
  expect(await getPosition()).toBeUndefined()
})

test('a place is found by typing', async () => {
  const app = await openApp()
  const place = pickPlace()
  await app.settle()
  await app.type('地址', '锡山')
  // Hits come some time after typing, so the tap is repeated until it succeeds.
  await vi.waitFor(() => app.tap('西城钢材市场'))
  expect(await place).toMatchObject({ name: '西城钢材市场', address: '江苏省无锡市锡山区东港大道5号' })
})

test('without a camera the user types the code', async () => {
  const app = await openApp()
  const code = scanCodes()
  await app.settle()
  expect(app.text()).toContain('没有打开相机')
  await app.type('手动输入', 'KB-01')
  await app.tap('确定')
  expect(await code).toEqual([{ text: 'KB-01', isQR: false }])
})

test.each([
  ['付款成功', 'paid'],
  ['付款失败', 'failed'],
  ['取消付款', 'cancelled'],
])('%s at the sandbox’s cashier means %s', async (choice, payment) => {
  const app = await openApp()
  const query = { amount: '100.5', userID: 1 }
  const ordered: any = await direct.GET(`${servers.payServerBase}tevPay/aliPay`, query)
  const paid = pay(ordered.tradeMsg.body)
  await app.settle()
  expect(app.text()).toContain('100.5 元')
  await app.tap(choice)
  expect(await paid).toBe(payment)
})

// Codes come as text or number; as object keys, '9000' and 9000 are the same. 4000 isn't listed
// and falls back to `failed`.
test.each([
  ['9000', 'paid'],
  [8000, 'paid'],
  [6004, 'paid'],
  ['6001', 'cancelled'],
  ['4000', 'failed'],
])('Alipay’s %s means %s', async (resultCode, payment) => {
  // `pay` reads the mode at each call, so stubbing it after the import still selects Alipay.
  vi.stubEnv('MODE', 'production')
  const call = vi.fn((_name, _order, done) => done({ resultCode }))
  vi.stubGlobal('AlipayJSBridge', { call })
  onTestFinished(() => {
    vi.unstubAllEnvs()
    vi.unstubAllGlobals()
  })
  expect(await pay('a=1&b=2')).toBe(payment)
  expect(call.mock.calls[0]!.slice(0, 2)).toEqual(['tradePay', { orderStr: 'a=1&b=2' }])
})
