/*
 * Checks the screen with the tabs for a short transport's bills: which state and button each bill
 * gets, when each tab asks the back-end, and where the buttons lead. Bills are mostly steered in
 * through the loader of the tab, so that a test can choose their codes, and the page on top of the
 * stack is then compared together with its parameters.
 */
import { expect, test } from 'vitest'
import { returnTo, stack } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

const path = '/pagesOrder/shortTrans/inWareApply'
const orderID = 90108
const top = () => ({ path: stack.at(-1)!.path, ...stack.at(-1)!.params })
/**
 * The loader is the last part of the path, dbOut for the bills that leave and dbInLine for those
 * that arrive.
 */
const bills = (loader: string, ...pickBillMains: object[]) => ({
  backend: 'zoral',
  path: `wechat/shortTrans/${loader}`,
  body: { data: { pickBillMains } },
})

// The codes come as numbers or as strings and must mean the same. The last column is the status
// with which the next page opens: 1 to apply, 0 to add files, 2 to look.
test.each([
  [0, 0, '可出库', '出库申请', 1],
  [0, -1, '退回', '出库申请', 1],
  ['0', '1', '待确认', '出库附件上传', 0],
  [1, 0, '已出库', '查看 >', 2],
])('a bill with isOut %j and outPermit %j is %s, and offers %s', async (isOut, outPermit, state, button, status) => {
  const app = await openSystem('zoral')
  // The bill of sort 22 is there to be filtered out, which is why one card is expected from two
  // bills.
  await app.steer(bills('dbOut', { id: 1, sortType: 22 }, { id: 9010860, sortType: '11', isOut, outPermit }))
  await app.open(path, { orderID, num: 1 })
  const cards = app.top().querySelectorAll('.card')
  expect([cards.length, cards[0]!.querySelector('.tag')!.textContent]).toEqual([1, state])
  cards[0]!.querySelectorAll('button').forEach((one) => one.textContent.includes(button) && one.click())
  await app.settle()
  expect(top()).toEqual({ path: '/pagesOrder/shortTrans/outWareApply', id: orderID, status, pickBillMainId: 9010860 })
})

test('each arriving bill says why it can’t be booked in, and is allowed until that is known', async () => {
  const app = await openSystem('zoral')
  await app.steer(bills('dbInLine', { id: 9010860 }, { id: 9010867 }, { id: 9010865 }, { id: 7 }))
  // The answers are held back until answer() is called, so the cards can be examined while it is
  // still unknown whether the goods have left.
  const answer = app.hold('showdbLine')
  await app.open(path, { orderID, num: '2' })
  const feet = () => [...app.top().querySelectorAll('.foot')].map(({ textContent }) => textContent.trim())
  // Before any answer, the second bill is already known to have an entry. The first is offered for
  // now and loses its button once the answer says that its goods are still in the warehouse.
  expect(feet()).toEqual(['入库申请', '该短驳提单已经有入库申请', '入库申请', '入库申请'])
  await answer()
  expect(feet()[0]).toBe('该短驳提单尚未出库，请等待出库后再申请入库')
  expect(app.text()).not.toContain('申请记录')

  await app.tap('入库申请')
  expect(top()).toEqual({ path: '/pagesOrder/shortTrans/dbInLine', orderID, pickBillMainId: 9010865 })
})

test('a tab loads when it is chosen or returned to, and the first step takes the screen’s place', async () => {
  const app = await openSystem('zoral')
  const loads = async () => [(await app.sent('dbOut')).length, (await app.sent('shortTrans/dbInLine')).length]
  await app.open(path, { orderID, num: 2 })
  // Opening on the arrivals and then choosing the other tab makes two requests for dbOut and one
  // for dbInLine. Coming back to the arrivals below adds one to the second count alone.
  await app.tap('出库')
  expect(await loads()).toEqual([2, 1])

  await app.tap('查看 >')
  await returnTo(path, { orderID, num: 2 })
  await app.settle()
  expect(app.text()).toMatch(/申请记录.*已退回/)
  expect(await loads()).toEqual([2, 2])

  // A stack of two shows that the new page has replaced this one instead of lying on top of it.
  await app.tap('开提单')
  expect([stack.length, top()]).toEqual([2, { path: '/pagesOrder/shortTrans/shortTrans', orderID }])
})

test('the arriving bills are asked about only once their tab shows', async () => {
  const app = await openSystem('zoral')
  await app.open(path, { orderID, num: 1 })
  expect(await app.sent('showdbLine')).toEqual([])
  await app.tap('入库')
  expect(app.text()).toContain('该短驳提单尚未出库')
})
