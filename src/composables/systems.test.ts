/*
 * Drives the whole app through signing in, entering each system and changing over between them.
 * After each step the tests compare the page on top of the stack together with the back-end that
 * requests go to, because a way in has to move both or neither. Accounts differ in what the
 * back-ends answer them, which decides between a system's home, another page and a message. The
 * last tests cover an attempt that was called off and what a hand-off leaves in storage.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import type { Stored } from '@/store/stored'
import { useUrl } from '@/store/url'
import { openApp, openSystem, type OpenedApp } from '../../tests/openApp'
import type { System } from './systems'

const entry = '/pages/home/home'
const merchant = '/pages/index/index'
const plant = '/procPages/index/index'
const dispatch = '/dispatchPages/index/index'
const wallet = '/pavexPages/index/pavexIndex'
const carrier = '/logisticPages/index/tarBarIndex'
const prices = '/pages/home/searchPrice'
const guide = '/pages/guide/zoralGuid'

/** The page that the user is on, and the back-end that the next request goes to. */
const place = () => `${stack.at(-1)!.path} ${useUrl().userType}`

async function signIn(app: OpenedApp, account: string) {
  await app.tap('请登录')
  await app.type('手机号', account)
  await app.type('登录密码', 'Steel2024')
  await app.tap('同意并接受')
  await app.tap('登录')
}

// Outcomes stand in the order in which the names are tapped below. One that starts with a slash is
// a page and its back-end, any other is a text to be seen. A refused attempt puts back the earlier
// back-end, which is why the guide goes with dispatch here but with proc in the next table, where
// the user starts from proc.
test.each([
  ['13800000001', [`${merchant} zoral`, `${plant} proc`, `${wallet} pavex`, `${carrier} logistic`]],
  ['13800000002', [`${guide} dispatch`, `${dispatch} dispatch`, `${wallet} pavex`, `${prices} transPrice`]],
  [
    '13800000003',
    [`${guide} dispatch`, '请登录Tevrin网(www.tevrin.example)完善公司信息', `${wallet} pavex`, `${prices} transPrice`],
  ],
  [
    '13800000004',
    [`${merchant} zoral`, '请登录Tevrin网(www.tevrin.example)完善公司信息', '钱包账户已冻结', `${prices} transPrice`],
  ],
  ['13800000005', ['商家资格已停用', '系统繁忙', `${wallet} pavex`, `${prices} logistic`]],
  ['13800000007', ['系统繁忙', `${plant} proc`, '系统繁忙', '系统繁忙']],
  ['13800000008', [`${merchant} zoral`, `${plant} proc`, `${wallet} pavex`, '系统繁忙']],
])('%s enters the four systems from the entry page: %o', async (account, outcomes) => {
  const app = await openApp()
  await signIn(app, account)
  await vi.waitFor(() => expect(place()).toBe(`${entry} dispatch`))

  for (const [at, name] of ['Zoral商家', 'Tevrin加工', 'TevrinPavex', '找物流'].entries()) {
    await app.tap(name)
    const outcome = outcomes[at]!
    if (outcome.startsWith('/')) {
      expect(place()).toBe(outcome)
      void back()
    } else {
      // A refusal may show as a toast or in the page's text; one that offers 确定 is closed before
      // the next name is tapped.
      expect(app.toast() + app.text()).toContain(outcome)
      if (app.text().includes('确定')) await app.tap('确定')
    }
    // Going back isn't awaited, so this polls. The next entry has to start from the same state:
    // the entry page, the dispatch back-end and no token left from the system just visited.
    await vi.waitFor(() => {
      expect(place()).toBe(`${entry} dispatch`)
      expect((['zoralToken', 'pavexToken', 'dispatchToken', 'logisToken'] as const).filter(storage.get)).toEqual([])
    })
  }
})

test.each([
  ['13800000001', 'Zoral商家', `${merchant} zoral`],
  ['13800000001', 'Tevrin加工', `${plant} proc`],
  ['13800000001', 'TevrinPavex', `${wallet} pavex`],
  ['13800000001', '找物流', `${carrier} logistic`],
  ['13800000001', 'APP首页', `${entry} dispatch`],
  ['13800000002', 'Tevrin加工', `${dispatch} dispatch`],
  ['13800000002', '找物流', `${prices} transPrice`],
  ['13800000004', 'TevrinPavex', `${plant} proc`],
  ['13800000005', 'Zoral商家', `${guide} proc`],
  ['13800000005', 'Tevrin加工', `${plant} proc`],
  ['13800000005', '找物流', `${prices} transPrice`],
  ['13800000007', 'Zoral商家', `${plant} proc`],
])('%s changes over to %s: %s', async (account, name, outcome) => {
  const app = await openSystem('proc', account)
  await app.open(plant)
  await app.tap('切换系统')
  await app.tap(name)
  expect(place()).toBe(outcome)
})

test('a way in that was called off does not end the next one when its answer comes', async () => {
  const app = await openSystem('zoral')
  await app.open(merchant)
  const first = app.hold('loginByGuid')
  await app.tap('切换系统')
  await app.tap('TevrinPavex')
  // Going back aborts the first attempt, which puts zoral back as the back-end and frees the
  // entries for another try.
  history.back()
  await vi.waitFor(() => expect(place()).toBe(`${merchant} zoral`))
  const second = app.hold('loginByGuid')
  await app.tap('切换系统')
  await app.tap('TevrinPavex')
  await first()
  // The late answer finds its own signal aborted and throws. As each attempt has its own
  // controller, the second keeps pavex, though its page opens only once its own answer is there.
  expect(place()).toBe(`${merchant} pavex`)
  await second()
  expect(place()).toBe(`${wallet} pavex`)
})

test.each<[System, string, Partial<Stored>]>([
  ['zoral', '13800000001', { ISYWY: 1, countLine: null, userInfo: expect.objectContaining({ userName: '陈立群' }) }],
  ['zoral', '13800000014', { ISYWY: 0 }],
  ['pavex', '13800000001', { isPerfectInfo: '', sessionUser: expect.objectContaining({ loginCode: '13800000001' }) }],
  ['pavex', '13800000003', { isPerfectInfo: 1 }],
])('%s tells of %s: %o', async (system, account, told) => {
  await openSystem(system, account)
  // Compares just the keys that the row names; other stored values don't matter here.
  for (const [key, value] of Object.entries(told)) expect(storage.get(key as keyof Stored)).toEqual(value)
})
