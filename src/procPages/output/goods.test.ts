/*
 * Follows the goods of an application between the form, the picker and the basket in storage. The
 * first group checks the form: amounts, depot, tabs and the weight limit. The second checks the
 * picker, whose insertions reach the basket step by step and show on the form after the return.
 */
import { describe, expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openForm, readyPickUp, topPath } from '../../../tests/plantApplication'

describe('the goods', () => {
  test('keep their amounts over the camera and the picker; only new lines start full', async () => {
    const form = await openForm()
    await form.fillGoods(['L26B07201'])
    await form.enter('预提数量', '1000')
    // As on coming back from the camera. The lines are matched with the basket again, which holds
    // bundles without the amounts entered.
    document.dispatchEvent(new Event('visibilitychange'))
    await form.take(['P26C01501'])
    // The bundle has 3000 pieces and 5 tons. A piece weighs 0.001667 when rounded to six decimals,
    // so 1000 pieces give 1.667. The new bundle starts with its stock as it came, 4 and 10.
    expect(form.amounts()).toEqual(['1000.000', '1.667', '4', '10'])

    // All pieces again means the bundle's own weight, 5.000, where 3000 times the rounded piece
    // would be 5.001.
    await form.enter('预提数量', '3000')
    expect(form.amounts()).toEqual(['3000.000', '5.000', '4', '10'])
    // A removed bundle loses its amounts. Taken again it counts as new, stands last and starts
    // full.
    await form.tap('删除L26B07201')
    await form.take(['L26B07201'])
    expect(form.amounts()).toEqual(['4', '10', '3000', '5'])
  })

  test.each(['typed', 'composed'])('are not sent in full when the tap refuses an amount just %s', async (how) => {
    const form = await readyPickUp()
    form.field('预提重量').focus()
    // A composition that is begun and not ended, as with an input method. Vue's `v-model` holds
    // its value back in that state, but the amount must be judged all the same.
    if (how === 'composed') form.field('预提重量').dispatchEvent(new Event('compositionstart'))
    await form.type('预提重量', '25')
    await form.tap('提交')
    // 25 exceeds the stock of 10, and the line falls back to 4 and 10. Sending must stop here, or
    // the whole bundle would be filed without the user having asked for it.
    expect(form.text()).not.toContain('提货单位检查')
    expect(form.toast()).toBe('预提重量不能大于库存重量！')
    expect(form.amounts()).toEqual(['4', '10'])
  })

  test('go with another depot, and with the tab, which asks first', async () => {
    const form = await openForm()
    await form.fillGoods()
    // Choosing the depot that is already set keeps the goods; only a different one clears them.
    await form.chooseDepot()
    expect(form.text()).toContain('P26C01501')
    await form.chooseDepot('昆山板材加工配送中心')
    expect(form.text()).toContain('您还未选择货物')
    await form.chooseDepot()
    await form.take(['P26C01501'])
    await form.tap('申请转货')
    await form.tap('继续填写')
    expect(form.text()).toContain('P26C01501')
    await form.tap('申请转货')
    await form.tap('离开')
    expect(stack.at(-1)!.title.value).toBe('申请转货')
    await form.take(['H26A03101', 'H26A03101'])
    expect(form.text()).toContain('H26A03101')
    expect(form.text()).not.toContain('P26C01501')
  })

  test("can't be chosen over the weight limit", async () => {
    const form = await openForm()
    const path = 'api/stock/checkIsOutWeightLimitByOwnerID'
    // The code is 200, so the refusal lies in the message alone, which isn't 'OK'.
    await form.steer({ backend: 'proc', path, body: { code: 200, message: '今日提货已达上限' } })
    await form.tap('请选择 >')
    expect(await form.bodyOf(path)).toEqual({ ownerID: 8801 })
    expect([form.toast(), topPath()]).toEqual(['今日提货已达上限', '/procPages/output/output'])
  })
})

describe('the picker', () => {
  test('without a depot narrows at the first tick, adds in steps, and gives the form its depot', async () => {
    const form = await openForm()
    await form.tap('请选择 >')
    // With no depot given, this tap only narrows the list to the bundle's depot. The bundle isn't
    // ticked yet, which is why 插入 finds nothing to insert and a second tap follows.
    await form.tap('G26D04402')
    expect(form.text()).not.toContain('H26A03101')
    await form.tap('插入')
    expect(form.toast()).toBe('请选择要插入的数据！')

    await form.tap('G26D04402')
    await form.tap('插入')
    expect(await form.bodyOf('ForOutBatch')).toMatchObject({ depotID: 22, idsStr: '540007', 'stock.outType': 1 })
    expect(form.text()).not.toContain('G26D04402')
    // The count covers the present ticks and starts again at 0 after an insertion; what is in the
    // basket is told separately.
    expect(form.text()).toMatch(/数量：0.*已插入 1件/)
    await form.tap('G26D04401')
    expect(form.text()).toContain('数量：1 重量：8.620吨')
    await form.tap('插入')
    await form.tap('返回', 1)
    expect(form.text()).toMatch(/提货仓库昆山板材加工配送中心.*G26D04402.*G26D04401/)
  })

  test("searches the chosen depot, and asks before another one's goods replace the basket", async () => {
    const form = await openForm()
    await form.fillGoods()
    await form.tap('继续选择货物')
    await form.tap('查询')
    await form.type('规格', '2.0')
    await form.tap('确定')
    expect(await form.bodyOf('ForOutBatch')).toMatchObject({ depotID: 21, steSpec: '2.0' })

    await form.tap('查询')
    await form.tap('重置')
    await form.tap('昆山板材加工配送中心')
    await form.tap('确定')
    await form.tap('G26D04401')
    await form.tap('插入')
    // Keeping leaves the basket as it was and the tick in place, so 插入 can be tapped again without
    // choosing anew.
    await form.tap('保留已选货物')
    expect(storage.get('stockGoodsList')).toMatchObject([{ bagCode: 'P26C01501' }])
    await form.tap('插入')
    await form.tap('更换仓库')
    await form.tap('返回', 1)
    expect(form.text()).toMatch(/提货仓库昆山板材加工配送中心.*G26D04401/)
    expect(form.text()).not.toContain('P26C01501')
  })

  test('keeps the ticks and the basket when goods are refused', async () => {
    const form = await openForm()
    await form.fillGoods()
    await form.tap('选库存')
    await form.tap('H26A03101')
    const path = 'api/wareHouseOut/searchAllStockListByStockIDForDelivery'
    await form.steer({ backend: 'proc', path, body: { code: 400, data: '货物已被锁定' } })
    await form.tap('插入')
    expect(form.toast()).toBe('货物已被锁定')
    // The weight of the ticked bundle still counts, so the user can try again. The one bundle in
    // the basket is the earlier one.
    expect(form.text()).toContain('重量：12.360吨')
    expect(storage.get('stockGoodsList')).toHaveLength(1)
  })
})
