/*
 * Opens the list of bills and the truck search in the running app and checks where a tap leads and
 * which requests go out. The list's replies are steered before the screen that loads them is
 * opened, then the test taps or types and reads the page stack, the visible text or the sent
 * bodies.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

// Both `'0'` and `''` count as nothing owed, so the type of the bill, as a number or as text,
// chooses the screen. With 0.01 owed the type no longer matters: the tap stays on the list and
// gives a toast.
test.each([
  [{ moneySum: '0', createBillType: 1 }, 'shipmentsDetail'],
  [{ moneySum: '', createBillType: '2' }, 'shipmentsDetail1'],
  [{ moneySum: 0.01, createBillType: 2 }, 'shipments'],
])('a tap on a bill with %j ends on %s', async (bill, screen) => {
  const app = await openSystem('dispatch', '13800000002')
  const data = { wareHouseOutMains: [{ id: 6107, billNo: 'TD1', ...bill }], wareHouseOutMain: { finalmax: 1 } }
  const path = 'wechat/wareHouseOutPut/searchWareHouseOutListForWeChat'
  await app.steer({ backend: 'dispatch', path, body: { code: 200, data } })
  await app.open('/dispatchPages/shipments/shipments')
  const owes = screen === 'shipments'
  expect(app.text().includes('待付款 ￥0.01')).toBe(owes)
  await app.tap('TD1')
  expect(stack.at(-1)!.path).toBe(`/dispatchPages/shipments/${screen}`)
  if (owes) expect(app.toast()).toBe('请到办公室付款后提货！')
  else expect(stack.at(-1)!.params).toEqual({ id: 6107 })
})

test('who comes back from a bill finds those that are waiting now', async () => {
  const app = await openSystem('dispatch', '13800000002')
  const answer = (billNo: string) => {
    const data = { wareHouseOutMains: [{ id: 6107, billNo }], wareHouseOutMain: { finalmax: 1 } }
    const path = 'wechat/wareHouseOutPut/searchWareHouseOutListForWeChat'
    return app.steer({ backend: 'dispatch', path, body: { code: 200, data } })
  }
  await answer('TD1')
  await app.open('/dispatchPages/shipments/shipments')
  await app.tap('TD1')
  // The new reply has to be in place before `back()`, because the return itself makes the list
  // load again.
  await answer('TD2')
  await back()
  await app.settle()
  expect(app.text()).toContain('TD2')
  expect(app.text()).not.toContain('TD1')
})

test('the truck search sends a truck number only for typing, also an emptied one', async () => {
  const app = await openSystem('dispatch', '13800000002')
  await app.open('/dispatchPages/shipments/searchPage')
  await app.type('货主单位', '苏E')
  // Waiting for the narrowed list keeps the two searches apart, so that both are among the
  // requests compared below.
  await vi.waitFor(() => expect(app.text()).not.toContain('沪A88888'))
  await app.type('货主单位', '')
  await vi.waitFor(() => expect(app.text()).toContain('沪A88888'))
  // The opening request has `permit` 0 and no `truckNo` key at all. Once something was typed, an
  // empty field still sends the key, as `''`, and `permit` stays 1.
  expect((await app.sent()).map(({ body }) => body)).toEqual([
    { 'wareHouseOutMain.permit': 0 },
    { 'wareHouseOutMain.permit': 1, 'wareHouseOutMain.truckNo': '苏E' },
    { 'wareHouseOutMain.permit': 1, 'wareHouseOutMain.truckNo': '' },
  ])
})
