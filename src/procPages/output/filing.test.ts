/*
 * Fills in a pick-up application, sends it, and follows it through the credit check, the reminder
 * of unpaid fees and the filing. Replies are steered or held back to reach each refusal and each
 * moment at which the user may leave. The main measure is how often the insert call was sent,
 * since a second filing or one after leaving would be a real application.
 */
import { describe, expect, test } from 'vitest'
import { enterAs } from '@/gallery/enterAs'
import { back } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { debtor, readyPickUp, topPath } from '../../../tests/plantApplication'

describe('filing', () => {
  test('every refusal says why and keeps the form, which can be sent again', async () => {
    const form = await readyPickUp()
    const check = 'api/stock/autoCheckStockByOwnerIDForOut'
    const insert = 'api/wareHouseOut/insertOutInfo'
    const credit = (type: string, message?: string) => ({ body: { code: 200, message: 'OK', data: { type, message } } })
    // The third entry is what the user must be told. For error5 the back-end's own message is
    // passed over in favour of a fixed text, for error7 it is shown, and error9 without a message
    // falls back to the general one. A 502 counts as a refusal.
    for (const [path, reply, told] of [
      [check, credit('error1'), '致电客服人员400-000-0000'],
      [check, credit('error2'), '请重新登录后操作！'],
      [check, credit('error5', '不显示'), '您公司存在超期未付款'],
      [check, credit('error7', '仓库盘点中'), '仓库盘点中'],
      [check, credit('error9'), '操作失败!'],
      [check, { body: { code: 500, message: '服务繁忙' } }, '服务繁忙'],
      [check, { status: 502 }, '网关错误!'],
      [insert, { body: { code: 200, message: '库存不足' } }, '库存不足'],
    ] as const) {
      await form.forget()
      await form.steer({ backend: 'proc', path, ...reply })
      await form.send()
      expect(form.toast()).toContain(told)
      await form.pass(3000)
      // After a failed check nothing may be filed, not even later: 3000 ms is as long as the
      // reminder of unpaid fees lasts.
      expect(await form.sent(insert)).toHaveLength(path === insert ? 1 : 0)
    }
    // A 504 and a page of HTML both leave open whether the application was filed. The dialog leads
    // to the to-do list, and 返回 must bring back a form that can still be sent.
    for (const lost of [{ status: 504 }, { body: '<p>页面迷失在茫茫人海</p>' }]) {
      await form.steer({ backend: 'proc', path: insert, ...lost })
      await form.send()
      expect(form.text()).toContain('提货申请可能已经提交')
      await form.tap('查看待办事项')
      expect(topPath()).toBe('/procPages/remind/remind')
      await form.tap('返回')
    }
    await form.send()
    await form.pass(2000)
    expect(topPath()).toBe('/procPages/submit/success')
  })

  // `after` is the time spent in the reminder before leaving. With 0 the check is still unanswered
  // when the user goes, and its answer arrives on a closed form.
  test.each([
    ['during the check', 0, () => back()],
    ['during the reminder of unpaid fees', 1000, () => back()],
    ['during the check, for another system', 0, () => back()?.then(() => enterAs('zoral'))],
  ])('is called off by a user who leaves %s', async (_, after, leave) => {
    const form = await readyPickUp(debtor)
    const answer = form.hold('autoCheckStockByOwnerIDForOut')
    await form.send()
    if (after) {
      await answer()
      expect(form.toast()).toContain('您公司有现结未付款')
      await form.pass(after)
    }
    await leave()
    await answer()
    expect([await form.sent('insertOutInfo'), form.toast()]).toEqual([
      [],
      expect.stringContaining('已离开页面，操作没有完成'),
    ])
  })

  test('that has been sent is told about elsewhere, and leaves the next form alone', async () => {
    const form = await readyPickUp()
    const answer = form.hold('insertOutInfo')
    await form.send()
    await back()
    await form.tap('申请提货')
    await form.fillGoods(['H26A03101'])
    await answer()
    expect(form.toast()).toContain('提货申请已提交成功')
    await form.pass(2000)
    expect(topPath()).toBe('/procPages/output/output')
    // The one bundle belongs to the second form. Had the late success emptied the basket, it would
    // be lost.
    expect(storage.get('stockGoodsList')).toHaveLength(1)
  })

  test('is sent once after the reminder of unpaid fees', async () => {
    const form = await readyPickUp(debtor)
    await form.send()
    // The reminder lasts 3000 ms: nothing is filed after 1000, and exactly one application after
    // 2000 more.
    await form.pass(1000)
    expect(await form.sent('insertOutInfo')).toEqual([])
    await form.pass(2000)
    expect(await form.sent('insertOutInfo')).toHaveLength(1)
  })
})
