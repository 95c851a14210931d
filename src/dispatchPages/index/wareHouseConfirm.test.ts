/*
 * Checks the list on which a clerk confirms collections and returns of requisitions. A card is
 * unfolded by a tap on its state, its button opens a question, and agreeing sends the update,
 * after which the list loads again from page 1. The tests hold or spoil the answer to that update
 * to see that nothing is sent twice, that a failure can be repeated, and that a list opened in the
 * meantime doesn't stay outdated.
 */
import { expect, test } from 'vitest'
import { back } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

async function openList() {
  const app = await openSystem('dispatch', '13800000002')
  // The home lies below the list, so that going back has a screen to return to.
  await app.open('/dispatchPages/index/index')
  await app.open('/dispatchPages/index/wareHouseConfirm')
  const cards = () => [...app.top().querySelectorAll('.card')].map(({ textContent }) => textContent.trim())
  return { ...app, cards }
}

test('a collection is asked about, sent once, and the list begins again with closed cards', async () => {
  const app = await openList()
  expect(app.cards().slice(0, 3)).toEqual([
    expect.stringMatching(/^LL\d+-\d\d-\d\d待领料$/),
    expect.stringMatching(/待退回$/),
    expect.stringMatching(/^LL\d+-\d\d-\d\d$/),
  ])
  await app.tap('待领料')
  // The lookahead makes sure that a collection has no column for returned quantities.
  expect(app.cards()[0]).toMatch(/商品名称商品规格预领用数量(?!退回数量)/)
  await app.tap('待退回')
  await app.forget()
  await app.tap('确认领料')
  expect(app.text()).toContain('确认领料吗？')
  await app.tap('取消')
  expect(await app.sent()).toEqual([])

  const answer = app.hold('updateAcceMainType')
  // The first tap opens the question and the second agrees to it. The tap on the return comes
  // while the answer is held, so it must send nothing.
  await app.tap('确认领料')
  await app.tap('确认领料')
  await app.tap('确认退回')
  await answer()
  // An array has to match in length too: one update, then one reload.
  expect(await app.sent()).toMatchObject([
    { path: 'wechat/accessoriesOut/updateAcceMainType', query: { id: '3101' } },
    { body: { 'pager.pageNum': 1, 'pager.pageSize': 15 } },
  ])
  expect(app.cards()[0]).not.toContain('待领料')
  expect(app.text()).not.toContain('商品名称')
})

test('a return that is refused or gets no answer says so and can be sent again', async () => {
  const app = await openList()
  const path = 'wechat/accessoriesOut/updateAccessoriesOutMainAndStock'
  async function confirmReturn() {
    await app.tap('确认退回')
    expect(app.text()).toContain('你确定此商品出库吗？')
    await app.tap('确认退回')
  }
  await app.tap('待退回')
  const before = app.cards()
  expect(before[1]).toMatch(/退回数量打包钢带32\*0.9\s*5卷\s*1卷/)

  await app.steer({ backend: 'dispatch', path, body: { code: 400, message: '库存已锁定' } })
  await confirmReturn()
  expect([app.toast(), app.cards()]).toEqual(['库存已锁定', before])

  // After a 504 it is unknown whether the return was booked, so the message has to say that it may
  // have been.
  await app.steer({ backend: 'dispatch', path, status: 504 })
  await confirmReturn()
  expect(app.text()).toContain('可能已经提交')
  await app.tap('确定')

  await confirmReturn()
  // This time the return went through: its card has left the list and the one that was third is
  // now second.
  expect(app.cards()[1]).toBe(before[2])
})

test('a list that was opened again while a confirmation was on its way loads once more when that is through', async () => {
  const app = await openList()
  await app.tap('待领料')
  const answer = app.hold('updateAcceMainType')
  await app.tap('确认领料')
  await app.tap('确认领料')
  await back()
  // The same requisition as it stood before the confirmation, which the list opened anew receives
  // while the update is still on its way.
  const list = [{ id: 3101, billNo: 'LL1', type: 0 }]
  const body = { code: 200, data: { pager: { list, totalPage: 1 } } }
  await app.steer({ backend: 'dispatch', path: 'wechat/accessoriesOut/receiverConfirmWe', body })
  await app.open('/dispatchPages/index/wareHouseConfirm')
  expect(app.cards()[0]).toContain('待领料')
  // The answer belongs to a screen that has been left, yet the open one has to reload and lose the
  // state.
  await answer()
  expect(app.cards()[0]).toMatch(/^LL\d+-\d\d-\d\d$/)
})
