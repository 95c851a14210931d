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
      expect(await form.sent(insert)).toHaveLength(path === insert ? 1 : 0)
    }
    for (const lost of [{ status: 504 }, { body: '<p>页面迷失在茫茫人海</p>' }]) {
      await form.steer({ backend: 'proc', path: insert, ...lost })
      await form.send()
      expect(form.text()).toContain('提货申请可能已经提交')
      await form.tap('确定')
    }
    await form.send()
    await form.pass(2000)
    expect(topPath()).toBe('/procPages/submit/success')
  })

  test('after the reminder of unpaid fees goes on for a user who has left, and leaves their next form alone', async () => {
    const form = await readyPickUp(debtor)
    await form.send()
    expect(form.toast()).toContain('您公司有现结未付款')
    await form.pass(1000)
    expect(await form.sent('insertOutInfo')).toEqual([])

    const answer = form.hold('insertOutInfo')
    await back()
    await form.pass(3000)
    await form.tap('申请提货')
    await form.fillGoods(['H26A03101'])
    await answer()
    expect(form.toast()).toBe('提货申请已提交成功')
    await form.pass(2000)
    expect(topPath()).toBe('/procPages/output/output')
    expect(storage.get('stockGoodsList')).toHaveLength(1)
    expect(await form.sent('insertOutInfo')).toMatchObject([{ backend: 'proc' }])
  })

  test.each([
    ['stays', () => {}],
    ['leaves the plant system meanwhile', () => back()?.then(() => enterAs('zoral'))],
  ])('after the reminder is sent once for a user who %s', async (_, goOn) => {
    const form = await readyPickUp(debtor)
    await form.send()
    await goOn()
    await form.pass(3000)
    expect(await form.sent('insertOutInfo')).toMatchObject([{ backend: 'proc' }])
  })

  test('sends nothing to another system that the user has gone over to during the check, and says so', async () => {
    const form = await readyPickUp(debtor)
    const answer = form.hold('autoCheckStockByOwnerIDForOut')
    await form.send()
    await back()
    await enterAs('zoral')
    await answer()
    await form.pass(3000)
    expect(await form.sent('insertOutInfo')).toEqual([])
    expect(form.toast()).toBe('提货申请没有提交：已离开Tevrin加工')
  })
})
