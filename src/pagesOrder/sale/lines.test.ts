/*
 * Checks how the lines of a sale are edited on its page: prices and weights as they are typed,
 * lines being deleted, and goods, grades and depot being changed in the dialog behind 修改信息. The
 * tests open a stored order by its number, work the fields by their labels and compare either what
 * the fields show or the forms that were submitted. Names and ids travel as pairs in those forms,
 * so several tests make sure that one never changes without the other.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { openSale } from '../../../tests/openSale'

test('a sale price may begin with 0, which goes only when it is left alone', async () => {
  const app = await openSale(90201)
  const shown = []
  // Digits beyond the second are cut, not rounded: 0.567 becomes 0.56. The last 0 is there for the
  // blur below, which empties the field.
  for (const text of ['0', '0.567', '0']) {
    await app.type('销售单价', text)
    shown.push(app.input('销售单价').value)
  }
  app.input('销售单价').dispatchEvent(new Event('blur'))
  await app.settle()
  expect([...shown, app.input('销售单价').value]).toEqual(['0.00', '0.56', '0.00', ''])
})

test('only a line that is gone is told as a success, and the last one leads to the orders', async () => {
  const app = await openSale(90202)
  // Asks for the kind of toast, since a refusal is shown as a toast as well and its text alone
  // wouldn't tell them apart.
  const isSuccess = () => Boolean(document.querySelector('.van-toast--success'))
  // The price marks the second line, so that it can be recognised once the first is gone and it
  // has moved up.
  await app.type('销售单价', '4100', 1)
  // The request itself succeeds, but its code reports a refusal, so the line has to stay.
  await app.steer('sale/deleteDetail', { body: { code: 0, msg: '不能删除' } })
  await app.taps('展开', '删除', '确定')
  expect([app.toast(), isSuccess()]).toEqual(['不能删除', false])
  await app.taps('删除', '确定')
  expect([app.toast(), isSuccess(), app.input('销售单价').value]).toEqual(['删除成功', true, '4,100.00'])
  expect(app.text()).toContain('订单重量5.000吨')
  await app.taps('展开', '删除', '确定')
  expect(stack.map(({ path }) => path)).toEqual(['/pages/order/order'])
})

test('goods and depot are changed by choices only, and new grades bring their id', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.taps('修改信息', '去掉Q235B', '保存', '提交')
  expect(app.toast()).toBe('请选择牌号！')

  // The two names are joined with 或 in the form, while only one id goes with them.
  await app.taps('修改信息', '选择牌号', 'Q355B', 'SPHC', '确定')
  await app.search('规格', '5.75')
  await app.tap('5.75*1500*C')
  await app.search('品名', '没有这种')
  await app.tap('保存')
  expect([app.toast(), app.field('品名').value]).toEqual(['请从列表中选择品名', '没有这种'])
  // Emptying the field brings back the name it had before, so the goods can't be saved without
  // one.
  await app.enter('品名', '')
  expect(app.field('品名').value).toBe('热轧卷板')
  await app.tap('保存')
  await app.search('仓库', '沣南')
  await app.tap('沣南库')
  // The first submission is turned down, which keeps the page open for a second one without a
  // depot.
  await app.steer('sale/apply', { body: { code: '-1' } })
  await app.taps('提交', '确定')
  // An emptied depot is allowed, and has to empty its id too.
  await app.search('仓库', '')
  await app.taps('提交', '确定')
  expect(await app.forms()).toMatchObject([
    {
      'orderDetails[0].steName': '热轧卷板',
      'orderDetails[0].steSpec': '5.75*1500*C',
      'orderDetails[0].steQuality': 'Q355B或SPHC',
      'orderDetails[0].steQualityID': 15103,
      'orderDetails[0].depot': '沣南库',
      'orderDetails[0].depotID': expect.any(Number),
    },
    { 'orderDetails[0].depot': '', 'orderDetails[0].depotID': '' },
  ])
})

test('a grade that is taken back takes its id with it', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.taps('修改信息', '选择牌号', 'Q355B', 'SPHC', '确定', '保存')
  // Without the look-up there is no id for the grade that remains, so saving fails and the line
  // keeps both grades.
  await app.steer('data/listSteQualityBySteName', { status: 502 })
  await app.taps('修改信息', '去掉SPHC', '保存')
  expect([app.toast(), app.text()]).toEqual(['网关错误!', expect.stringContaining('Q355B或SPHC')])
  // The first entry merely begins with the grade's name. Only an exact match gives the right id,
  // 8.
  const found = [
    { id: 7, qualityName: 'Q355B-Z15' },
    { id: 8, qualityName: 'Q355B' },
  ]
  await app.steer('data/listSteQualityBySteName', { body: found })
  await app.taps('保存', '提交', '确定')
  expect(await app.forms()).toMatchObject([
    { 'orderDetails[0].steQuality': 'Q355B', 'orderDetails[0].steQualityID': 8 },
  ])
})

test('a weight has two places, or as many as it was ordered with', async () => {
  const app = await openSale(90201)
  await app.type('重量', '12.345')
  expect(app.input('重量').value).toBe('12.34')

  // Ordered with three places, the line now accepts three: 10.456 stays whole, and 11.4567 is cut
  // to 11.456.
  await app.changeRecord(({ orderDetails }) => Object.assign(orderDetails![0]!, { weight: 10.456, realWeight: 10.456 }))
  await app.open('/pagesOrder/sale/sale', { orderID: 90201 })
  const shown = [app.input('重量').value]
  for (const text of ['10.456a', '10.45', '11.4567']) {
    await app.type('重量', text)
    shown.push(app.input('重量').value)
  }
  expect(shown).toEqual(['10.456', '10.456', '10.45', '11.456'])
  await app.complete()
  await app.taps('提交', '确定')
  expect(await app.forms()).toMatchObject([{ 'orderDetails[0].realWeight': '11.456' }])
})

test('goods from the stock keep their weight and their grades', async () => {
  const app = await openSale(90206)
  // The weight of such a line has no field at all, so looking it up throws.
  expect(() => app.field('重量')).toThrow('no field')
  await app.taps('修改信息', '牌号', 'Q235B')
  expect(app.text()).toContain('牌号Q235B')
  // No specifications are asked for either.
  expect(await app.sent('selectKsbSteSpec')).toEqual([])
})
