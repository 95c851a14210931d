/*
 * Drives the list of transport bills in the opened app and checks what its buttons lead to. The
 * first test runs once for each kind: it compares the params that the buttons hand on, then
 * cancels a bill twice, first without and then with an answer. The second opens the list by itself
 * for an order whose customer owes too much.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { openSystem } from '../../../../tests/openApp'
import { openForm, pile } from '../../../../tests/transportForm'
import { kinds } from './kinds'

test.each([
  { kind: 'carrier', orderID: 90107, open: 9010759, billType: '5', balType: 2 },
  { kind: 'short', orderID: 90108, open: 9010858, billType: '4', balType: 1 },
] as const)('the $kind list leads on, and is left after a cancel only if that was answered', async (expected) => {
  const { kind, orderID } = expected
  const app = await openForm(kind, orderID)
  await app.tap('申请记录')
  expect(app.text()).toContain('未报价')
  // Goes back after reading the params, so that the next button is again looked for on the list.
  async function paramsBehind(button: string) {
    await app.tap(button)
    const { params } = stack.at(-1)!
    await app.goBack()
    return params
  }
  expect(app.text().match(/开提单(?=作废|打印)/g)).toHaveLength(1)
  expect(await paramsBehind('开提单')).toEqual({ orderID, mid: expected.open })
  expect(await paramsBehind('作废')).toEqual({ id: expected.open, fromType: 2, balType: expected.balType })
  expect(await paramsBehind('提单查看')).toMatchObject({ type: 5, orderID, purID: orderID * 100 + 52 })

  // Status 500 leaves the outcome open, so the list stays on the form; the answered cancel then
  // uncovers the form.
  await app.steer({ backend: 'zoral', path: 'cancel', status: 500 })
  await app.tap('取消')
  await app.tap(`取消${kinds[kind].texts.bill}`)
  expect([app.toast(), pile().length]).toEqual(['没有收到结果，操作可能已经完成，请先核对', 2])
  await app.tap('取消')
  await app.tap(`取消${kinds[kind].texts.bill}`)
  expect(await app.lastQuery('cancel')).toMatchObject({ billType: expected.billType, orderID: String(orderID) })
  expect(app.toast()).toContain('成功')
  expect(stack.slice(1).map(({ path }) => path)).toEqual([kinds[kind].form])
})

test('no bill of lading is opened for a customer who owes too much', async () => {
  const app = await openSystem('zoral')
  await app.open(kinds.carrier.list, { orderID: 90114 })
  await app.tap('开提单')
  expect(app.text()).toContain('该客户累计交易欠款额度已达50万元')
  expect(pile()).toHaveLength(1)
})
