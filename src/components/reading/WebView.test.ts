/*
 * Checks which address the reading pages hand to the object element that shows it, and that a
 * printed document can be opened in the browser. Pages build the address from their parameters or
 * get it from the backend, so the tests open a page and read the result back.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Path } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

const sandbox = 'http://localhost:3000/sandbox'

// Parameters are encoded, so A&B stays one value as A%26B, and an empty type gives no address.
// isOpenUrl takes an https address or a path, but neither a script nor a page of the app itself.
test.each<[Path, object, string | undefined]>([
  ['/pages/index/cakOpen', { id: 7, type: 1, orderID: '90211' }, `${sandbox}/zoral/print?type=1&id=7&orderID=90211`],
  ['/pages/index/cakOpen', { id: 7, type: '', orderID: 1 }, undefined],
  [
    '/pages/index/procpdf',
    { url: 'https://x/receipt', id: 5, trainCarName: '沪A88888' },
    `https://x/receipt?id=5&trainCarName=${encodeURIComponent('沪A88888')}&type=2`,
  ],
  [
    '/pages/resource/dbh',
    { corpName: 'A&B', letterType: 2 },
    `${sandbox}/zoral/customer/guaranteeLetter?corpName=A%26B&letterType=2`,
  ],
  ['/pages/resource/isOpenUrl', { id: 'https://x/?q=1' }, 'https://x/?q=1'],
  ['/pages/resource/isOpenUrl', { id: 'https://x/?q=a.pdf' }, 'https://x/?q=a.pdf'],
  ['/pages/resource/isOpenUrl', { id: '/static/map?addr=1' }, '/static/map?addr=1'],
  ['/pages/resource/isOpenUrl', { id: 'javascript:alert("http://x")' }, undefined],
  ['/pages/resource/isOpenUrl', { id: '/#/pages/home/home' }, undefined],
])('%s with %o shows %s', async (path, params, address) => {
  const app = await openSystem('zoral')
  await app.open(path, params as never)
  // No object gives undefined; one without a src would give null and fail.
  expect(app.top().querySelector('object')?.getAttribute('src')).toBe(address)
})

// The ending counts in capitals too, and with a query behind it.
test.each([
  ['https://x/print?id=7', true],
  ['https://x/contract.PDF?id=7', false],
])('the printed document %s is framed: %s, and opens in the browser', async (url, framed) => {
  const app = await openSystem('zoral')
  // Replaced so that no window opens and the address can be read from the call.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  onTestFinished(() => open.mockRestore())
  await app.steer({ backend: 'zoral', path: 'wechat/index/goPrintDanJuByID', body: { data: { url } } })
  await app.open('/pages/index/cakOpen', { id: 7, type: 1, orderID: 1 })
  expect(Boolean(app.top().querySelector('object[title]'))).toBe(framed)
  await app.tap('在浏览器中打开')
  expect(open.mock.calls[0]![0]).toBe(url)
})
