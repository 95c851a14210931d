/*
 * Walks the entry page and the user's own page: notices, the ways into each system, signing out
 * and cancelling an account. The account digit given to `as` goes into both token and mobile, and
 * the tests rely on accounts that behave differently when they enter a system or sign out. Besides
 * the page text, the tests look at the page stack, the user type in the url store and local
 * storage, because an action has to leave all of them in agreement.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import type { Stored } from '@/store/stored'
import { useUrl } from '@/store/url'
import { holdTimers, openApp } from '../../../tests/openApp'

/**
 * as(7), for example, gives the token 'proc.13800000007.now' and the mobile '13800000007'. Here 1
 * signs in and out normally, 7 is refused its sign-out, and 8 and 9 have expired sessions.
 */
const as = (account: number, more: Partial<Stored> = {}): Partial<Stored> => ({
  token: `proc.1380000000${account}.now`,
  mobile: `1380000000${account}`,
  loginInfo: { contact: '陈立群' },
  isZoral: true,
  ...more,
})
const kept = { tokenCopy: 'proc.13800000001.kept', rememberPassword: true }

test('the entry page stands without any answer, and its notice leads on once it has come', async () => {
  const app = await openApp()
  await app.steer({ backend: 'dispatch', path: 'wechat/index/searchTevApiNotices', status: 500 })
  await app.tap('首页')
  await app.tap('Tevrin公告')
  expect(stack.at(-1)!.path).toBe('/pages/home/notice')
  await app.tap('返回')
  // Going back takes effect on the stack a little later, so the next tap has to wait until only
  // the entry page is left.
  await vi.waitFor(() => expect(stack).toHaveLength(1))
  await app.tap('首页')
  await app.tap('收发货安排')
  expect(stack.at(-1)).toMatchObject({ path: '/pages/home/showNotice', params: { id: 301 } })
})

// The look-ups open at once with their own user type, while the two systems that need an account
// lead to the login page as proc.
test.each([
  ['提货单查询', '/pages/home/searchWareHouse dispatch'],
  ['入库单查询', '/pages/home/searchRkd dispatch'],
  ['备货直通车', '/pages/index/myServe dispatch'],
  ['找物流', '/pages/home/searchPrice transPrice'],
  ['Zoral商家', '/pages/login/login proc'],
  ['TevrinPavex', '/pages/login/login proc'],
])('without an account %s leads to %s', async (text, place) => {
  const app = await openApp()
  await app.tap(text)
  expect(`${stack.at(-1)!.path} ${useUrl().userType}`).toBe(place)
})

test('two systems tapped at once: the first is entered', async () => {
  const app = await openApp(as(1))
  // Both taps start before either is awaited, so the second one falls into the entering of the
  // first. Only zoral may be asked for a login.
  await Promise.all([app.tap('Zoral商家'), app.tap('TevrinPavex')])
  await app.settle()
  expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home', '/pages/index/index'])
  expect((await app.sent('loginByGuid')).map(({ backend }) => backend)).toEqual(['zoral'])
})

test('a page that opens while a system is being entered stays, with the right back-end', async () => {
  const app = await openApp(as(1))
  // The login answer is held back until answer() is called. Meanwhile the user type is already
  // zoral, and the page opened in between sets it to dispatch. The late answer must then neither
  // open the system's home nor store its token.
  const answer = app.hold('loginByGuid')
  await app.tap('Zoral商家')
  expect(useUrl().userType).toBe('zoral')
  await app.tap('入库单查询') // takes no touch
  expect(stack).toHaveLength(1)
  await app.open('/pages/home/searchRkd')
  expect(useUrl().userType).toBe('dispatch')
  await answer()
  expect(stack.at(-1)!.path).toBe('/pages/home/searchRkd')
  expect(storage.get('zoralToken')).toBe(undefined)
})

test('an expired sign-in ends on the entry page, signed out', async () => {
  const app = await openApp(as(9))
  holdTimers()
  await app.tap('TevrinPavex')
  expect(app.toast()).toBe('用户登录过期，请重新登录')
  await app.pass(2000)
  expect(app.text()).toContain('请登录')
  expect(await app.sent('loginByGuid')).toEqual([])
})

// The number is the id that frontExit must receive, 1 with a remembered password and 0 without.
// The last column is what stays in storage besides ENV and the mobile number.
test.each<[string, Partial<Stored>, 0 | 1, Partial<Stored>]>([
  ['without a remembered password', as(1), 0, {}],
  ['with one', as(1, kept), 1, kept],
  ['when the session had expired', as(8), 0, {}],
])('sign-out %s leaves the number and what is remembered', async (_, stored, id, left) => {
  const app = await openApp(stored)
  await app.tap('我的')
  await app.tap('安全退出')
  await app.tap('取消')
  expect(await app.sent('frontExit')).toEqual([])
  await app.tap('安全退出')
  // Timers are held only from here, so the steps before run in real time and pass(2000) covers the
  // delay after the confirmation.
  holdTimers()
  await app.tap('确定')
  await app.pass(2000)
  expect(app.text()).toContain('请登录')
  expect((await app.sent('frontExit'))[0]!.body).toEqual({ id })
  // The url store is taken out because only its user type matters. The rest is compared as a
  // whole, so a token or login record left behind would fail the test.
  const { url, ...rest } = { ...localStorage }
  expect(JSON.parse(url!).userType).toBe('dispatch')
  expect(Object.fromEntries(Object.entries(rest).map(([key, value]) => [key, JSON.parse(value)]))).toEqual({
    ENV: true,
    mobile: stored.mobile,
    ...left,
  })
})

test('a refused sign-out signs nobody out', async () => {
  const app = await openApp(as(7))
  await app.tap('我的')
  await app.tap('安全退出')
  await app.tap('确定')
  expect(app.toast()).toBe('退出失败，请联系管理员!')
  expect(storage.get('token')).toBe(as(7).token)
  // The question can be opened again, which shows that the refusal has not left the page stuck.
  await app.tap('安全退出')
  expect(app.text()).toContain('您确定要退出登录？')
})

test('cancelling an account asks first, and then sends the user to the platform’s staff', async () => {
  const app = await openApp(as(1))
  await app.tap('我的')
  await app.tap('账号注销')
  holdTimers()
  await app.tap('确定')
  expect(app.toast()).toBe('账号注销中')
  await app.pass(2000)
  expect(app.text()).toContain('请收回单据后再注销账号！')
  // Called without a name, sent() is not narrowed to one request: the account is not cancelled by
  // the app itself.
  expect(await app.sent()).toEqual([])
})
