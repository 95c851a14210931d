/*
 * Drives the purchase settlement form through the running app, from opening it to the request sent
 * and the page reached. One test follows a refund with its compulsory note, the other a contract
 * of a linked order whose reply carries a refusal.
 */
import { describe, expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { apply, chips, filed, hub, openForm, signIn, steer } from '../../../../tests/openSettlements'

describe('a purchase', () => {
  test('that is paid and has no goods is refunded, with a note', async () => {
    const app = await openForm('purBal', 9016352)
    expect(chips(app, '结算原因')).toEqual(['*正常结算', '无货退款'])
    await app.tap('无货退款')
    // Spaces alone must count as no note, or the refund would go out unexplained.
    await app.type('结算说明', '  ')
    await app.tap('提交')
    expect(app.text()).toContain('请先填写结算说明')
    await app.tap('确定')
    await app.type('结算说明', '钢厂无货')
    await apply(app, 'purBal')
    expect(app.toast()).toBe('提交成功')
    // Type 51 is the refund, and the sum is what the supplier has to give back.
    expect(await filed(app)).toMatchObject([{ 'applyBalMain.billType': 51, 'applyBalMain.balGatherMoney': 76000 }])
  })

  test('of a linked order is asked for without an order, and leads to the hub of the own one', async () => {
    const app = await signIn()
    // The own order is kept in storage, apart from the linked one in the page's parameters.
    storage.set('isCorvu', { corvuOrder: 90213 })
    await app.open('/pagesOrder/bal/purBal', { id: 7021601, fromType: 2, corvuOrder: 70216 })
    // The linked order must not be part of the query, which names only the contract and fromType.
    expect((await app.sent('bal/purBal'))[0]!.query).toEqual({ 'applyBalMain.allBillID': '7021601', fromType: '2' })
    expect(app.text()).toContain('订单号：70216(转)')
    await app.type('结算说明', '退单')
    // The code says success while the text refuses, so the text has to reach the user.
    await steer(app, 'bal/addPurBal', { body: { code: 200, msg: '不能作废' } })
    await apply(app, 'purBal')
    expect(app.toast()).toBe('不能作废')
    // The form leaves only after the toast's four seconds.
    await app.pass(4000)
    expect(stack.at(-1)).toMatchObject({ path: hub, params: { orderID: 90213 } })
  })
})
