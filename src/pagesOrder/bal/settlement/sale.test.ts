/*
 * Drives the sale settlement form through its dialogs and checks what reaches the back-end. The
 * tests answer the questions in the order in which `admit` puts them, then read `filed` or `sent`
 * to see how far a submission got. An empty `isExist` list shows that it ended before the back-end
 * was asked about earlier applications.
 */
import { describe, expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { even, filed, hub, openForm, steer } from '../../../../tests/openSettlements'

describe('a sale', () => {
  test('whose freight the platform has paid leads to its difference, or goes on to the confirmation', async () => {
    const app = await openForm('saleBal', 9016451)
    await app.tap('提交')
    expect(app.text()).toContain('代付运费')
    await app.tap('去补差')
    expect(stack.at(-1)).toMatchObject({ path: '/pagesOrder/bal/saleDif', params: { id: 9016451, orderID: 90164 } })
    expect(await app.sent('isExist')).toEqual([])

    // The form is still open below the difference page, so the same submission can be tried again
    // with the other answer.
    void back()
    await app.settle()
    await app.tap('提交')
    await app.tap('继续结算')
    expect(app.text()).toContain('是否确定结算该合同')
    await app.tap('确定')
    expect(await filed(app)).toHaveLength(1)
  })

  test('goes no further when the question about its freight is closed with the back button', async () => {
    const app = await openForm('saleBal', 9016451)
    await app.tap('提交')
    // Closing the dialog is not the same as "继续结算": `admit` goes on only when the answer is
    // exactly false.
    history.back()
    await app.pass(500)
    expect(app.text()).toContain('业务差额')
    expect(await app.sent('isExist')).toEqual([])
  })

  test('is voided on credit only when both questions are confirmed', async () => {
    const app = await openForm('saleBal', 9017251)
    await app.type('结算说明', '客户退单')
    // The check at the top of a round covers the round before it: declining at the credit
    // question, or at the last one, has filed nothing.
    for (const answers of [['取消'], ['确定', '取消'], ['确定', '确定']]) {
      expect(await filed(app)).toEqual([])
      await app.tap('提交')
      expect(app.text()).toContain('Tevrin白条80000元，确认作废？')
      for (const answer of answers) await app.tap(answer)
    }
    expect(await filed(app)).toMatchObject([{ 'applyBalMain.billType': 72, 'applyBalMain.balPayMoney': '80000.00' }])
    expect(await app.sent('checkRealNameApplyStatus')).toEqual([])
  })

  test('is settled after the warning about a missing letter', async () => {
    const app = await openForm('saleBal')
    await steer(app, 'public/checkRealNameApplyStatus', { body: { applyRealName: { isRealName: 1, sqsTakeBack: 0 } } })
    await app.tap('提交')
    expect(app.text()).toContain('请尽快收回')
    await app.tap('确定')
    await app.tap('确定')
    expect(app.toast()).toBe('申请成功')
  })

  test('is not sent with figures that a late load has replaced', async () => {
    const app = await openForm('saleBal')
    await app.open(hub, { orderID: 90162 })
    const data = { saleBillMain: { id: even.saleBal, gashMoney: 5, outMoney: 9 } }
    await steer(app, 'wechat/bal/saleBal', { body: { code: 200, data } })
    const release = app.hold('wechat/bal/saleBal')
    void back()
    await app.settle()
    // Coming back makes the form load again. The tap falls before the held reply, so the last
    // question is still open when the figures change.
    await app.tap('提交')
    await release()
    await app.tap('确定')
    expect(app.text()).toContain('合同信息已更新')
    expect(await filed(app)).toEqual([])
  })
})
