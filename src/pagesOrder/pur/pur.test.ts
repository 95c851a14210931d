/*
 * Follows a purchase contract beyond the form: through confirmation and sending, and through what
 * is left to buy once contracts or stock have changed the order. Tests fill in a form, hand it
 * over, then hold or steer the back-end's answers to see whether the form survives, starts anew or
 * is sent again. Requests recorded by `sent` show what really went out, and the page stack shows
 * where the merchant ended up. The simulated back-end keeps what it has filed, so later weights
 * depend on earlier steps.
 */
import { expect, test } from 'vitest'
import { submitPur } from '@/api/order/purchase'
import { getDate, setMaxDate } from '@/common/dates'
import { stack } from '@/shell/pages'
import type { Values } from '@/shell/request'
import { holdTimers } from '../../../tests/openApp'
import { openPurchase, path } from '../../../tests/openPurchase'

test('a contract is sent once and as it was shown; then the form is new, with the supplier of before', async () => {
  const app = await openPurchase(90214, [5001, { supfaxNo: '' }])
  await app.fillIn()
  await app.tap('选择热轧卷板 4.75*1500*C')
  await app.tap('编辑')
  await app.pick('仓库', '岑北钢厂成品库')
  await app.tap('理算')
  // Input is tidied rather than refused: 12.5 becomes 12, '2.2509吨' is cut to 2.250, and
  // full-width digits with '。' as the point give 3100.5. The total is 2.25 × 3100.5 = 6976.125,
  // shown as 6,976.13.
  await app.enter('数量', '12.5')
  await app.type('重量', '2.2509吨')
  await app.type('采购单价', '３１００。5x')
  await app.tap('付款方式 电汇')
  await app.tap('电子银行承兑汇票')
  await app.tap('代运')
  await app.type('详细地址', '澜沣路8号')
  // The address was typed for 代运; it stays and is sent although 自提 is chosen afterwards.
  await app.tap('自提', 1)
  await app.type('备注', '加急')
  await app.tap('提交')
  expect(app.text()).toContain('采购付款时需要扣除担保度：6,976.13元')
  await app.tap('确定')
  expect(app.text()).toMatch(/￥3,100.50.*合计数量12合计重量2.250吨总金额6,976.13元/)

  // The answer is held back so that the button can be clicked again while the first request is
  // still under way.
  const answer = app.hold('pur/submitPur')
  // Timers are held before sending, so the step that follows a success waits until the 2000 ms are
  // passed below.
  holdTimers()
  await app.tap('确认提交采购合同')
  app.top().querySelector<HTMLElement>('.van-button--primary')!.click()
  await answer()
  expect(app.toast()).toContain('该供应商的传真号尚未完善')
  // Anything beyond the first request would land in `again`, so this proves that the second click
  // sent nothing.
  const [sent, ...again] = await app.sent('submitPur')
  expect(again).toEqual([])
  expect(sent!.query).toMatchObject({ ids: '0,' })
  expect(sent!.body).toMatchObject({
    orderID: 90214,
    delIDate: setMaxDate(5),
    cust: '钱思远-13700001001',
    supPavexMoney: 0,
    'order.transType': 4,
    'order.custNameE': '江苏澜沣金属材料有限公司',
    'tempPurContractMain.supID': 5001,
    'tempPurContractMain.supTel': '0510-3',
    'tempPurContractMain.stockType': '2002',
    'tempPurContractMain.payType': '29002',
    'tempPurContractMain.clearingForm': '40010',
    'tempPurContractMain.clearingFormName': '电子银行承兑汇票',
    'tempPurContractMain.deliMode': '3001',
    'tempPurContractMain.arrstation': '澜沣路8号',
    'tempPurContractMain.bussTypeName': '需方自理',
    'tempPurContractMain.isDirectShipment': '0',
    'tempPurContractMain.endDeliDate': getDate(),
    'tempSaleBillMain.saleRemark': '加急',
    'needStockList[0].orderLineID': 9021402,
    'needStockList[0].orderQuantity': '12',
    'needStockList[0].orderWeight': 2.25,
    'needStockList[0].supQuotePrice': 3100.5,
    'needStockList[0].measure': 14007,
    'needStockList[0].depot': '岑北钢厂成品库',
  })
  // The first line was deselected, so the second went out as number 0 and there is no number 1.
  expect(sent!.body).not.toHaveProperty(['needStockList[1].id'])

  await app.pass(2000)
  expect(app.text()).toContain('审核中')
  // One form is left above the first page; the confirmation is gone, so going back can't lead to a
  // contract already sent.
  expect(stack.slice(1).map((page) => page.path)).toEqual([path])
  // The supplier is kept, while remark and depot are empty and both lines are selected again.
  expect([app.value('供应商'), app.value('备注'), app.value('仓库')]).toEqual(['供应商5001', '', ''])
  expect(app.text()).toContain('已选2条')
})

test('a refusal, a failure and the way back keep the form; a contract that was filed unseen ends it', async () => {
  const app = await openPurchase(90213, [5006])
  await app.fillIn()
  await app.type('重量', '4')
  await app.handOver()
  // A refusal by the back-end comes as a `msg` within an answer that did arrive, so nothing was
  // filed and the form stays open for changes.
  await app.steer({ backend: 'zoral', path: 'pur/submitPur', body: { data: { msg: '额度已冻结' } } })
  await app.tap('确认提交采购合同')
  expect([app.toast(), app.value('重量')]).toEqual(['额度已冻结', '4'])
  await app.handOver()
  // A timeout leaves open whether the contract was filed, so the merchant is told that it may have
  // been and the form is kept.
  await app.steer({ backend: 'zoral', path: 'pur/submitPur', status: 504 })
  await app.tap('确认提交采购合同')
  expect(app.text()).toContain('采购合同可能已经提交')
  await app.tap('确定')
  expect([app.value('重量'), app.value('仓库')]).toEqual(['4', '沣南库'])

  await app.handOver()
  await app.tap('确认提交采购合同')
  // The merchant leaves before the success step has run. The form must still start anew: of 10 t,
  // 4 are bought, so 6 are left.
  await app.goBack()
  expect([app.value('重量'), app.value('仓库')]).toEqual(['6', ''])
})

test('whoever leaves the confirmation during its check has called the contract off', async () => {
  const app = await openPurchase(90213, [5001])
  await app.fillIn()
  await app.type('重量', '4')
  await app.handOver()
  // The permit check comes before sending; holding it gives the merchant time to leave in between.
  const goOn = app.hold('pur/searchPermit')
  await app.tap('确认提交采购合同')
  await app.goBack()
  expect(app.value('重量')).toBe('4')
  await goOn()
  // Even though the check then passes, no contract goes out, and the form keeps its weight.
  expect([await app.sent('submitPur'), app.value('重量')]).toEqual([[], '4'])
  expect(app.toast()).toContain('已离开页面，操作没有完成')
})

test('a form that is sent again keeps its id, so that a back-end which was slow files it once', async () => {
  const app = await openPurchase(90213, [5001])
  await app.fillIn()
  await app.type('重量', '4')
  const first = await app.handOver()
  await app.steer({ backend: 'zoral', path: 'pur/submitPur', status: 504 })
  await app.tap('确认提交采购合同')
  await app.tap('确定')
  // Sends the very form that timed out, as if the first request had reached the back-end late.
  await submitPur('0,', first as Values) // it gets through after all

  await app.handOver()
  // The form handed over again carries the same id, so it is recognised as a duplicate instead of
  // being filed twice.
  await app.tap('确认提交采购合同')
  expect(app.toast()).toBe('该采购合同已提交，请勿重复提交')
  // After that the form has a new id: an equal contract is filed as one of its own.
  await app.fillIn()
  await app.handOver()
  await app.tap('确认提交采购合同')
  expect(app.toast()).toBe('采购合同已提交成功!')
})

// 60 - 26.18 = 33.82 t are still needed. A typed 55 exceeds that and is lowered; a typed 20 still
// fits and stays. The price is kept in both cases.
test.each([
  ['55', '33.82'],
  ['20', '20'],
])('%s t were typed before 26.18 t of 60 came from stock: %s t are to be bought', async (typed, left) => {
  const app = await openPurchase(90218)
  await app.type('重量', typed)
  await app.type('采购单价', '3750')
  for (const step of ['卖库存', '选择库存', '26.180', '提交', '确定']) await app.tap(step)
  await app.goBack()
  await app.tap('买新货')
  expect([app.value('重量'), app.value('采购单价')]).toEqual([left, '3,750.00'])
})

test('a cancelled contract gives its weight back and keeps what was typed; voiding goes by values', async () => {
  const app = await openPurchase(90216)
  expect(app.value('重量')).toBe('70')
  await app.type('采购单价', '3750')
  await app.tap('取消')
  holdTimers({ shouldAdvanceTime: true })
  await app.tap('取消合同')
  await app.pass(2000)
  // The cancelled contract gives back 10 t, so the untouched weight rises from 70 to 80, while the
  // typed price stays.
  expect(app.value('重量')).toBe('80')
  expect(app.value('采购单价')).toBe('3,750.00')
  await app.tap('返回')
  await app.tap('继续填写')

  await app.tap('作废')
  expect(stack.at(-1)!.params).toEqual({ id: 9021654, orderID: 90216, fromType: 2, balType: 1 })
  await app.goBack()
  // The second 作废 button belongs to another entry and opens its page with a different set of
  // values, compared here in full.
  await app.tap('作废', 1)
  expect(stack.at(-1)!.params).toEqual({ id: 7021601, fromType: 2, corvuOrder: 70216 })
})

test('once everything is bought, no form asks to be sent', async () => {
  const app = await openPurchase(90316)
  // The text has to end with 展开: until that is tapped, no form follows. Once unfolded, the terms
  // can be read, but there is no bar to send them with.
  expect(app.text()).toMatch(/没有待采购的货物 展开$/)
  await app.tap('展开')
  expect(app.text()).toContain('采购类型')
  expect(app.top().querySelector('.action-bar')).toBeNull()
})

test('after a stock sale, both the stock list and the lines to buy know of it', async () => {
  const app = await openPurchase(90218)
  await app.tap('卖库存')
  await app.tap('选择库存')
  expect(stack.at(-1)!.params).toEqual({ id: 9021801, custName: '昆山沣南精密机械有限公司' })
  await app.tap('26.180')
  await app.tap('提交')
  await app.tap('确定')
  await app.goBack()
  expect(app.text()).toContain('已匹配库存：26.180吨')
  // The lines must be loaded anew on switching over, or they would still ask for the full 60 t.
  await app.tap('买新货')
  expect(app.value('重量')).toBe('33.82')

  // The answer has code 200 and even a line, yet its `msg` has to win: the text is shown and no
  // button to pick stock is offered.
  const body = { code: 200, data: { needStockList: [{ id: 1 }], msg: '销售合同尚未审核通过' } }
  await app.steer({ backend: 'zoral', path: 'wechat/pur/stockResource', body })
  await app.tap('卖库存')
  expect(app.text()).toContain('销售合同尚未审核通过')
  expect(app.top().querySelector('.foot button')).toBeNull()
})
