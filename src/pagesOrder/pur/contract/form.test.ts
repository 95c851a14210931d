/*
 * Drives the purchase form as a merchant would and checks fields, toasts, page text and the form
 * that is handed to the confirmation list. Each test opens an order through openPurchase, mostly
 * with a stored supplier; fillIn supplies what the case leaves aside, and steer sets what a
 * back-end path answers. What handOver gives is the flat form, with keys such as
 * 'needStockList[0].depot'. Steps within a test build on the state left by the ones before, so
 * their order matters.
 */
import { expect, test } from 'vitest'
import { purIndex } from '@/api/order/purchase'
import { hasCode } from '@/shell/request'
import { storage } from '@/shell/storage'
import { openPurchase, storeSupplier } from '../../../../tests/openPurchase'

test('a deposit ratio may begin with 0 and be emptied; it is judged when the field is left', async () => {
  const app = await openPurchase(90213, [5001])
  const deposit = () => [app.value('定金比例'), app.value('定金金额')]
  await app.fillIn('定金')
  // The contract comes to 38,000 yuan, so 0.5% is 190.00. '0' and '0.' raise no toast, as either
  // may be the start of a valid ratio.
  for (const text of ['0', '0.', '0.5']) await app.type('定金比例', text)
  expect([...deposit(), app.toast()]).toEqual(['0.5', '190.00', ''])
  await app.type('定金比例', '')
  expect(deposit()).toEqual(['', '190.00'])
  // Leaving the emptied ratio works it out again from the amount that stayed: 190 of 38,000 is
  // 0.50%.
  await app.fire('定金比例', 'blur')
  expect(deposit()).toEqual(['0.50', '190.00'])
  await app.type('定金比例', '0')
  // A ratio of 0 is refused on blur and empties both fields, while the 'x' typed next is refused
  // without waiting for blur.
  await app.fire('定金比例', 'blur')
  expect([...deposit(), app.toast()]).toEqual(['', '', '请输入正确的定金比例!'])
  await app.type('定金比例', 'x')
  expect([...deposit(), app.toast()]).toEqual(['', '', '定金比例存在非法数字!'])

  await app.type('定金比例', '10')
  // Both deposit figures depend on the total, so entering the price field empties them.
  await app.fire('采购单价', 'focus')
  expect(deposit()).toEqual(['', ''])
  // 1000 of 38,000 is 2.6316%, cut to two decimals as 2.63; the amount is then taken from that
  // ratio, so 999.40 goes out instead of the 1000 typed.
  await app.type('定金金额', '1000')
  expect(await app.handOver()).toMatchObject({
    'tempPurContractMain.payType': '29001',
    'tempPurContractMain.percentMoney': '2.63',
    'tempPurContractMain.frontMoney': '999.40',
  })
})

test('a typed depot goes out without the id of the one chosen before; a line that lacks something opens', async () => {
  const app = await openPurchase(90214, [5001])
  await app.fillIn()
  await app.type('仓库', '自有库')
  await app.fire('仓库', 'blur')
  await app.type('重量', '十')
  await app.tap('编辑')
  await app.tap('提交')
  // Weights are checked before depots, so the first line's weight is named although the second
  // line still has no depot.
  expect([app.toast(), app.value('仓库')]).toEqual(['请输入重量！', '自有库'])
  await app.type('重量', '10')
  await app.tap('提交')
  // The specification read here is the second line's: the refusal has opened the line that lacks a
  // depot.
  expect([app.toast(), app.value('规格')]).toEqual(['请选择仓库！', '300*300*10*15'])
  await app.pick('仓库', '沣南库')
  await app.tap('提交')
  expect([app.toast(), app.text()]).toEqual(['', expect.stringContaining('确认提交该申请？')])
  await app.tap('取消')
  expect(await app.handOver()).toMatchObject({
    'needStockList[0].depot': '自有库',
    'needStockList[0].depotID': '',
    'needStockList[1].depotID': expect.any(Number),
  })
})

test('only a pickled product can be renamed, and only by a choice', async () => {
  const app = await openPurchase(90213, [5001])
  expect(() => app.field('品名')).toThrow('no field')
  // The real reply is changed and steered back, so the refresh below loads a line whose name
  // contains 酸洗, which is what makes it renameable.
  const reply = await purIndex(90213)
  if (hasCode(reply, 200)) Object.assign(reply.data!.needStockList![0]!, { id: 1, steName: '酸洗卷板' })
  await app.steer({ backend: 'zoral', path: 'wechat/pur/purIndex', body: reply })
  await app.pullDown()
  await app.tap('编辑')
  await app.fillIn()
  // Text that is typed but not chosen leaves the line with neither name nor id, which the submit
  // refuses.
  await app.type('品名', '冷')
  await app.fire('品名', 'blur')
  await app.tap('提交')
  expect(app.toast()).toBe('请选择品名!')
  await app.pick('品名', '冷轧卷板')
  expect((await app.handOver())['needStockList[0].steNameID']).toBe(1002)
})

test("the wallet's share follows the lines from the start, and has to be there", async () => {
  const app = await openPurchase(90213, [5005, { percent: 5 }])
  expect(app.text()).toContain('5% / 1,900.00元')
  await app.fillIn()
  // 9 t at 3800 is 34,200, and 5% of that is 1,710.00. The refresh that follows must not undo the
  // typed weight.
  await app.type('重量', '9')
  await app.pullDown()
  await app.tap('提交')
  expect(app.text()).toContain('Pavex可用余额为100,000.00元，使用Pavex支付1,710.00元,确认提交吗？')
  await app.tap('取消')
  expect(await app.handOver(2)).toMatchObject({ supUsedPavex: 1, supPavexPercent: 5, supPavexMoney: '1710.00' })

  // 300% of 34,200 is 102,600, more than the balance of 100,000, so the submit is refused without
  // a question.
  storeSupplier(5005, { percent: 300 })
  await app.goBack()
  await app.tap('提交')
  expect(app.toast()).toBe('Pavex可用余额为100,000.00元，需使用Pavex支付102,600.00元,请先充值。')
})

test('direct shipment is on only for the supplier that was verified', async () => {
  const app = await openPurchase(90214)
  const isOn = () => app.top().querySelector('[aria-label=是否供应商直发货]')!.getAttribute('aria-checked') === 'true'
  async function switchOn() {
    await app.tap('是否供应商直发货', 1)
    await app.tap('确定')
  }
  async function choose(supplier: number, custMapID?: number) {
    await app.tap('供应商')
    storeSupplier(supplier, { custMapID })
    await app.goBack()
  }
  // With no supplier chosen there is nobody to verify: the switch stays off and no request goes
  // out.
  await switchOn()
  expect([isOn(), await app.sent('searchPermit')]).toEqual([false, []])

  await choose(5001)
  // A failed check counts as not verified. The failure is used up by one request, so the second
  // try succeeds.
  await app.steer({ backend: 'zoral', path: 'pur/searchPermit', status: 500 })
  await switchOn()
  expect(isOn()).toBe(false)
  await switchOn()
  expect(isOn()).toBe(true)

  // Choosing another supplier turns the switch off again, as the check was for the one before.
  await choose(5006)
  expect(isOn()).toBe(false)
  await switchOn()
  expect(app.text()).toContain('该单位尚未进行有效实名认证')
  await app.tap('确定')
  expect(isOn()).toBe(false)

  // This supplier is on the exempt list, so it may ship directly without being authorised.
  await choose(77700)
  await switchOn()
  await app.fillIn()
  await app.tap('选择H型钢 300*300*10*15')
  expect((await app.handOver())['tempPurContractMain.isDirectShipment']).toBe(1)
})

test("no check passes for want of an answer, and the margin is this order's own", async () => {
  const app = await openPurchase(90213, [5001])
  await app.fillIn()
  await app.type('采购单价', '3990')
  // A margin with zero rates and 90,000 put up would let the contract through, so the refusal at
  // the end shows that the order's own margin was fetched.
  storage.set('qkywmlv', { k: 0, x: 0, pavexMoney: 90_000 })
  // Each answer stops one submit: a failed check, a supplier that is refused, a reply without
  // `msg`, and an order that could not be loaded.
  for (const [steered, said] of [
    [{ path: 'pur/checkSupSceneType', status: 500 }, '服务器内部错误!'],
    [{ path: 'pur/checkSupSceneType', body: { msg: 2 } }, '供应商信息有误请核实!'],
    [{ path: 'pur/checkSupSceneType', body: {} }, '请联系管理员!'],
    [{ path: 'wechat/order/orderInfo', status: 500 }, '订单信息没有加载成功，请重试'],
  ] as const) {
    await app.steer({ backend: 'zoral', ...steered })
    await app.tap('提交')
    expect(app.toast()).toBe(said)
  }
  await app.tap('提交')
  expect([app.toast(), app.value('采购单价')]).toEqual(['订单毛利不足，无法提交采购合同！', '3,990.00'])
})
