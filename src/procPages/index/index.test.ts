/*
 * Opens the home screen for different accounts, menu strings and replies, and checks what it
 * shows, stores and requests, and where its entries lead. What is put into storage must be there
 * before the screen opens.
 */
import { expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../tests/openApp'

const home = '/procPages/index/index'

// The stored user is removed first, so finding it again afterwards shows that the home has fetched
// and saved it.
test('the home shows company, stock and balance, and loads once', async () => {
  const app = await openSystem('proc')
  storage.remove('procUserInfo')
  await app.open(home)
  expect(app.text()).toMatch(/江苏澜沣金属材料有限公司.*我的库存\(吨\)\d+\.\d{3}.*58,620\.50/)
  expect(storage.get('procUserInfo')).toMatchObject({ id: 8801 })
  expect(storage.get('hideRecharge')).toBeUndefined()
  expect(app.top().querySelector('.dimmed')).toBeNull()
  expect(await app.sent('myAccount')).toMatchObject([{ body: { pageNum: 1, pageSize: 10 } }])

  await app.tap('查明细')
  expect(stack.at(-1)!.path).toBe('/procPages/info/account/index')
  await back()
  await app.settle()
  // The second was the account screen's.
  expect(await app.sent('myAccount')).toHaveLength(2)
})

test('a listed company is marked, and an account without a menu is told whom to ask', async () => {
  const app = await openSystem('proc', '13800000012')
  await app.open(home)
  expect(storage.get('hideRecharge')).toBe(true)
  expect(app.top().querySelector('.dimmed')?.textContent).toBe('出入库报表')
  await app.tap('申请提货')
  expect(app.toast()).toBe('您没有该菜单权限,请联系主账号13800000001申请开通')
  expect(stack.at(-1)!.path).toBe(home)
})

// A code's mere presence isn't enough: 103 opens 申请提货 in '1,103' but not in '103,104' or ',103'.
// 结算开票 opens with either of two codes, and 待办事项 needs no menu at all.
test.each([
  ['申请提货', '103,104', home],
  ['申请提货', ',103', home],
  ['申请提货', '1,103', '/procPages/output/output'],
  ['查库存', '100,103', home],
  ['查库存', '100,104', '/procPages/stock/index'],
  ['结算开票', '100,105', '/procPages/business/business'],
  ['结算开票', '100,106', '/procPages/business/business'],
  ['出入库报表', '100,1080', '/procPages/processOutput/myOutList'],
  ['出入库报表', null, home],
  ['待办事项', null, '/procPages/remind/remind'],
])('%s with the menus %s ends on %s', async (entry, menuID, path) => {
  const app = await openSystem('proc')
  storage.set('permissions', { menuID })
  await app.open(home)
  await app.tap(entry)
  expect(stack.at(-1)!.path).toBe(path)
  if (path === home) expect(app.toast()).toBe('您没有该菜单权限,请联系主账号申请开通')
})

// A failed balance shows dashes, since a zero would pass for a real figure. Reloading repeats the
// failed request alone, hence one request after forget.
test('what has failed shows no figure, and alone is asked for again', async () => {
  const app = await openSystem('proc')
  await app.steer({ backend: 'proc', path: 'api/account/myAccount', status: 500 })
  await app.open(home)
  expect(app.text()).toContain('账户余额(元)--')
  await app.forget()
  await app.tap('重新加载')
  expect(app.text()).toContain('58,620.50')
  expect(await app.sent()).toHaveLength(1)
})
