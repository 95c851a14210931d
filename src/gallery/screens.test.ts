import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { packages } from '@/pageTable'
import { back, stack } from '@/shell/pages'
import { routes } from '@/shell/routes'
import { storage } from '@/shell/storage'
import { openApp } from '../../tests/openApp'
import { emptyHeadings } from '../../tests/openEach'
import { openAddress } from './openAddress'

const openPaths = () => stack.map(({ path }) => path)

test('the screens of each package are opened, in a file of their own', () => {
  const files = readdirSync('src/gallery/opening').map((file) => file.replace('.test.ts', ''))
  expect(files.sort()).toEqual(Object.keys(packages).sort())
})

test('the file of each screen lies at its path', () => {
  const tables = readdirSync('src/pageTable').map((file) => readFileSync(`src/pageTable/${file}`, 'utf8'))
  const lines = [...tables.join('').matchAll(/'(\/[^']+)': page\([^@]*@(\/[^']+)\.vue'/g)]
  expect(lines.length).toBeGreaterThan(240)
  expect(lines.filter(([, path, file]) => path !== file)).toEqual([])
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
  expect(await openAddress('/pages/order/order?account=13800009999')).toBe(false)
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
