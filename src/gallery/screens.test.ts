import { expect, onTestFinished, test, vi } from 'vitest'
import { back, relaunch, stack } from '@/shell/pages'
import { routes } from '@/shell/routes'
import { storage } from '@/shell/storage'
import { allHoles, makeHoles, strayTexts } from '../../tests/holes'
import { openApp, seeListEnds } from '../../tests/openApp'
import { allScreens } from './allScreens'
import { openAddress } from './openAddress'

const paths = (await allScreens()).map(({ path }) => path)
const openPaths = () => stack.map(({ path }) => path)

const emptyHeadings = () =>
  [...document.querySelectorAll('h1, h2, h3, h4, h5, h6')]
    .filter(({ textContent }) => !textContent.trim())
    .map(({ outerHTML }) => outerHTML)

/** Collects what is thrown or logged from here on, and the requests that the sandbox doesn't know. */
function watchFaults() {
  const faults: string[] = []
  const note = (...told: unknown[]) => void faults.push(told.slice(0, 3).map(String).join(' '))
  // Vue tells of a missing prop, and of what a screen throws, in a warning.
  const logs = [vi.spyOn(console, 'error').mockImplementation(note), vi.spyOn(console, 'warn').mockImplementation(note)]
  process.on('unhandledRejection', note)
  onTestFinished(() => {
    process.off('unhandledRejection', note)
    for (const log of logs) log.mockRestore()
  })

  const send = fetch
  vi.stubGlobal('fetch', async (url: URL | string, init?: RequestInit) => {
    const response = await send(url, init)
    if (response.status === 404) note('unknown to the sandbox:', url)
    return response
  })
  return faults
}

test.each(paths)('%s opens with its example, also when the replies have holes', async (path) => {
  const app = await openApp()
  const faults = watchFaults()
  let start = async () => {}
  expect(await openAddress(path, (route, example) => (start = () => relaunch(route, example)))).toBe(true)
  const open = async () => {
    await app.forget()
    await start()
    await app.settle()
  }
  await open()
  const asks = (await app.sent()).length > 0

  // Frames, pictures and videos load nothing here by themselves.
  const sources = [...app.top().querySelectorAll('[src*="/sandbox/"]')].map((node) => node.getAttribute('src')!)
  await Promise.all(sources.map((source) => fetch(new URL(source, location.href))))
  expect(faults).toEqual([])
  expect([...(await strayTexts(app)), ...emptyHeadings()]).toEqual([])
  expect(app.top().querySelectorAll('main')).toHaveLength(1)

  if (!asks) return
  seeListEnds()
  for (const holes of allHoles) {
    const mend = makeHoles(holes)
    await open()
    expect([...faults, ...(await strayTexts(app)), ...emptyHeadings()], holes).toEqual([])
    expect(app.top().querySelector('.van-skeleton'), `${holes}: still loading`).toBeNull()
    mend()
  }
})

test('the grey rows of a list that is loading hold no empty heading', async () => {
  const app = await openApp()
  app.hold('wechat/order/orderList')
  await openAddress('/pages/order/order')
  await app.settle()
  expect(app.top().querySelector('.ghost')).not.toBeNull()
  expect(emptyHeadings()).toEqual([])
})

test.each([
  ['', '13800000001', { orderID: 90316 }],
  ['?account=13800000004', '13800000004', { orderID: 90316 }],
  ['?orderID=90318&account=13800000004', '13800000004', { orderID: '90318' }],
])('an address with "%s" signs %s in and opens with %j', async (query, mobile, params) => {
  const app = await openApp()
  await openAddress(`/pages/order/orderDetail${query}`)
  await app.settle()
  expect(storage.get('mobile')).toBe(mobile)
  expect(stack[0]!.params).toEqual(params)
})

test('a screen stays closed when the sandbox gives no example for it', async () => {
  const app = await openApp()
  await app.steer({ backend: 'zoral', path: 'wechat/profit/profitIndex', status: 500 })
  expect(await openAddress('/pages/resource/tradesSee')).toBe(false)
  expect(openPaths()).toEqual(['/pages/home/home'])
})

test('the list links every route, and each link opens in its own system', async () => {
  const app = await openApp()
  await openAddress('/gallery/screens')
  await app.settle()
  expect([...routes.keys()].filter((path) => !app.top().querySelector(`a[href="#${path}"]`))).toEqual([])

  await app.tap('/pages/resource/tradesSee')
  expect(app.text()).toContain('90311')
  await back()
  await app.tap('/pages/home/outProcConfirm')
  expect(app.text()).toContain('TD261226001')
  expect(openPaths()).toEqual(['/gallery/screens', '/pages/home/outProcConfirm'])
})
