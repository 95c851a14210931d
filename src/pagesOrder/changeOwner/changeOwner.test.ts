/*
 * Opens pages against the zoral backend and checks what a user would see: text, toasts and the
 * page on top of the stack. The stage is followed to the two pages it leads to, then given a
 * steered reply and a failing reload. The records page is opened by itself, with lists of several
 * shapes.
 */
import { expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

const path = '/pagesOrder/changeOwner/changeOwner'
const loader = { backend: 'zoral', path: 'wechat/warehouse/changeOwner' }
/**
 * Path and params are merged, so one toEqual checks both the page reached and the ids handed to
 * it.
 */
const top = () => ({ path: stack.at(-1)!.path, ...stack.at(-1)!.params })

async function openStage(orderID: number, data?: object) {
  const app = await openSystem('zoral')
  // Has to come before the page opens, because opening it already loads the data.
  if (data) await app.steer({ ...loader, body: { data } })
  await app.open(path, { orderID })
  return app
}

test('the stage shows what is left to enter and the applications so far, and leads to both', async () => {
  const app = await openStage(90102)
  expect(app.text()).toMatch(/待入库重量[\d.]+吨/)
  const tags = [...app.top().querySelectorAll('.tag')].map(({ textContent }) => textContent)
  expect(tags).toEqual(expect.arrayContaining(['已入库', '审核中', '退回', '无效']))

  await app.tap('重新提交入库申请')
  expect(top()).toEqual({
    path: '/pagesOrder/changeOwner/storageDetail',
    storeInfo: { 'inMain.id': 9010255, 'inMain.depotID': 801 },
    orderID: 90102,
  })
  await back()

  await app.tap('申请入库', 1)
  expect(top()).toEqual({ path: '/pagesOrder/changeOwner/applyWarehouse', id: 9010252, orderID: 90102 })
})

test('a linked order takes its weight from the other platform’s order, and its contracts are entered there', async () => {
  const list = [{ id: 1, sup: '沣南', isCorvuOrder: '1' }]
  // The steered reply has no weight of its own, so the 40.000 has to come from order 90101.
  const app = await openStage(90111, { pager: { list }, inMains: [], isToCorvu: 1, corvuOrderID: 90101 })
  expect(app.text()).toContain('订单处理-90101(转)')
  expect(app.text()).toContain('待入库重量40.000吨')
  expect(app.text()).not.toContain('申请记录')
  await app.tap('申请入库', 1)
  expect([app.toast(), top().path]).toEqual(['请至Corvu订单申请入库', path])
})

test('a reload that fails keeps the cards and the weight', async () => {
  const app = await openStage(90102)
  const before = app.text()
  // Steered after the first load, so it is the reload that fails.
  await app.steer({ ...loader, status: 500 })
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  expect([app.toast(), app.text()]).toEqual(['服务器内部错误!', before])
})

// The list may come as an array or as JSON text; text that holds no array, or breaks off, counts
// as empty.
test.each([
  [[{ id: 1, depot: '沣南库', status: 1, permit: -1 }], /沣南库.*查看转库明细/],
  ['[{"id":1,"depot":"沣南库","status":0,"permit":-1}]', /退回.*重新提交入库申请/],
  [[], /暂无信息/],
  ['{"id":1}', /暂无信息/],
  ['[{', /暂无信息/],
])('the records page given %j shows %s', async (list, shown) => {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/changeOwner/applyHistory', { list, orderID: 90102 })
  expect(app.text()).toMatch(shown)
})
