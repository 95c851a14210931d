import { expect, test, vi } from 'vitest'
import { purIndex, submitPur } from '@/api/order/purchase'
import { getDate, setMaxDate } from '@/common/dates'
import { back, stack } from '@/shell/pages'
import { hasCode, type Values } from '@/shell/request'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../tests/openApp'

const path = '/pagesOrder/pur/pur'

/** As the supplier choice leaves it. */
function storeSupplier(purSupId: number, { percent = 0, custMapID = purSupId * 10 + 1, supfaxNo = '0510-2' } = {}) {
  storage.setAll({
    purCorpName: { supName: `供应商${purSupId}`, purSupId, levelType: 1 },
    purCustInfo: {
      custMapID,
      supContracter: '钱思远',
      contracterMobil: '13700001001',
      gongFangTelNo: '0510-1',
      contactTel: '0510-3',
      supEmail: 'a@steel.example',
      supfaxNo,
    },
    purUsedPavex: { supUsedPavex: percent ? 1 : 0, supPavexPercent: percent },
  })
}

/** 90213 has 10 t to buy at 3800 and is paid in cash; 90214 has 10 t and 5 t, on credit. */
async function openPurchase(orderID: number, supplier?: Parameters<typeof storeSupplier>) {
  const app = await openSystem('zoral')
  if (supplier) storeSupplier(...supplier)
  await app.open(path, { orderID })
  const page = stack.at(-1)!
  const fire = async (label: string, event: string) => {
    app.field(label).dispatchEvent(new Event(event))
    await app.settle()
  }
  async function pick(label: string, name: string) {
    await fire(label, 'focus')
    await app.tap(name)
  }
  return {
    ...app,
    fire,
    pick,
    value: (label: string) => app.field(label).value,
    async pullDown() {
      await page.fire('pullDown')
      await app.settle()
    },
    async goBack() {
      await back()
      await app.settle()
    },
    async fillIn(payType = '全款') {
      for (const choice of ['现货', '需方自理']) await app.tap(choice)
      await app.tap(payType, payType === '全款' ? 1 : 0) // the sale's facts say 全款 too
      await pick('仓库', '沣南库')
    },
    /** Goes on to the confirmation list, and gives the form that it would send. */
    async handOver(questions = 1) {
      await app.tap('提交')
      for (let asked = 0; asked < questions; asked++) await app.tap('确定')
      expect(stack.at(-1)!.path).toBe('/pagesOrder/pur/zoral_cgList')
      return stack.at(-1)!.params.form as { [field: string]: unknown }
    },
  }
}

test('a contract is sent once and as it was shown; then the form is new, with the supplier of before', async () => {
  const app = await openPurchase(90214, [5001, { supfaxNo: '' }])
  await app.fillIn()
  await app.tap('选择热轧卷板 4.75*1500*C')
  await app.tap('编辑')
  await app.pick('仓库', '岑北钢厂成品库')
  await app.tap('理算')
  await app.type('数量', '12.5')
  await app.type('重量', '2.2509吨')
  await app.type('采购单价', '３１００。5x')
  await app.tap('付款方式 电汇')
  await app.tap('电子银行承兑汇票')
  await app.tap('代运')
  await app.type('详细地址', '澜沣路8号')
  await app.tap('自提', 1)
  await app.type('备注', '加急')
  await app.tap('提交')
  expect(app.text()).toContain('采购付款时需要扣除担保度：6976.125元')
  await app.tap('确定')
  expect(app.text()).toMatch(/￥3,100.50.*合计数量125合计重量2.250吨总金额6,976.13元/)

  const answer = app.hold('pur/submitPur')
  await app.tap('确认提交采购合同')
  app.top().querySelector<HTMLElement>('.van-button--primary')!.click()
  await answer()
  expect(app.toast()).toContain('该供应商的传真号尚未完善')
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
    'needStockList[0].orderQuantity': '125',
    'needStockList[0].orderWeight': 2.25,
    'needStockList[0].supQuotePrice': 3100.5,
    'needStockList[0].measure': 14007,
    'needStockList[0].depot': '岑北钢厂成品库',
  })
  expect(sent!.body).not.toHaveProperty(['needStockList[1].id'])

  await vi.waitFor(() => expect(app.text()).toContain('审核中'), 4000)
  expect(stack.slice(1).map((page) => page.path)).toEqual([path])
  expect([app.value('供应商'), app.value('备注'), app.value('仓库')]).toEqual(['供应商5001', '', ''])
  expect(app.text()).toContain('已选 2 条')
})

test('a refusal, a failure and the way back keep the form; a contract that was filed unseen ends it', async () => {
  const app = await openPurchase(90213, [5006])
  await app.fillIn()
  await app.type('重量', '4')
  await app.handOver()
  await app.steer({ backend: 'zoral', path: 'pur/submitPur', body: { data: { msg: '额度已冻结' } } })
  await app.tap('确认提交采购合同')
  expect(app.toast()).toBe('额度已冻结')
  expect(app.text()).toContain('该供货商未提交盖章实名注册授权书')
  await app.steer({ backend: 'zoral', path: 'pur/submitPur', status: 504 })
  await app.tap('确认提交采购合同')
  expect(app.text()).toContain('采购合同可能已经提交')
  await app.tap('确定')
  await app.goBack()
  expect([app.value('重量'), app.value('仓库')]).toEqual(['4', '沣南库'])

  await app.handOver()
  await app.tap('确认提交采购合同')
  await app.goBack()
  expect([app.value('重量'), app.value('仓库')]).toEqual(['6', ''])
})

test('a contract that is filed only after its confirmation was left ends the form then', async () => {
  const app = await openPurchase(90213, [5001])
  await app.fillIn()
  await app.type('重量', '4')
  await app.handOver()
  const goOn = app.hold('pur/searchPermit')
  await app.tap('确认提交采购合同')
  await app.goBack()
  expect(app.value('重量')).toBe('4')
  await goOn()
  expect(app.text()).toContain('审核中')
  expect([app.value('重量'), app.value('仓库')]).toEqual(['6', ''])
})

test('a form that is sent again keeps its id, so that a back-end which was slow files it once', async () => {
  const app = await openPurchase(90213, [5001])
  await app.fillIn()
  await app.type('重量', '4')
  const first = await app.handOver()
  await app.steer({ backend: 'zoral', path: 'pur/submitPur', status: 504 })
  await app.tap('确认提交采购合同')
  await app.tap('确定')
  await app.goBack()
  await submitPur('0,', first as Values) // it gets through after all

  await app.handOver()
  await app.tap('确认提交采购合同')
  expect(app.toast()).toBe('该采购合同已提交，请勿重复提交')
  await app.goBack()
  await app.fillIn()
  await app.handOver()
  await app.tap('确认提交采购合同')
  expect(app.toast()).toBe('采购合同已提交成功!')
})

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
  expect([app.value('重量'), app.value('采购单价')]).toEqual([left, '3750'])
})

test('a deposit ratio may begin with 0 and be emptied; it is judged when the field is left', async () => {
  const app = await openPurchase(90213, [5001])
  const deposit = () => [app.value('定金比例'), app.value('定金金额')]
  await app.fillIn('定金')
  for (const text of ['0', '0.', '0.5']) await app.type('定金比例', text)
  expect([...deposit(), app.toast()]).toEqual(['0.5', '190.00', ''])
  await app.type('定金比例', '')
  expect(deposit()).toEqual(['', '190.00'])
  await app.fire('定金比例', 'blur')
  expect(deposit()).toEqual(['0.50', '190.00'])
  await app.type('定金比例', '0')
  await app.fire('定金比例', 'blur')
  expect([...deposit(), app.toast()]).toEqual(['', '', '请输入正确的定金比例!'])
  await app.type('定金比例', 'x')
  expect([...deposit(), app.toast()]).toEqual(['', '', '定金比例存在非法数字!'])

  await app.type('定金比例', '10')
  await app.fire('采购单价', 'focus')
  expect(deposit()).toEqual(['', ''])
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
  expect([app.toast(), app.value('仓库')]).toEqual(['请输入重量！', '自有库'])
  await app.type('重量', '10')
  await app.tap('提交')
  expect([app.toast(), app.value('规格')]).toEqual(['请选择仓库！', '300*300*10*15'])
  await app.pick('仓库', '沣南库')
  expect(await app.handOver()).toMatchObject({
    'needStockList[0].depot': '自有库',
    'needStockList[0].depotID': '',
    'needStockList[1].depotID': expect.any(Number),
  })
})

test('only a pickled product can be renamed, and only by a choice', async () => {
  const app = await openPurchase(90213, [5001])
  expect(() => app.field('品名')).toThrow('no field')
  const reply = await purIndex(90213)
  if (hasCode(reply, 200)) Object.assign(reply.data!.needStockList![0]!, { id: 1, steName: '酸洗卷板' })
  await app.steer({ backend: 'zoral', path: 'wechat/pur/purIndex', body: reply })
  await app.pullDown()
  await app.tap('编辑')
  await app.fillIn()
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
  await app.type('重量', '9')
  await app.pullDown()
  await app.tap('提交')
  expect(app.text()).toContain('Pavex可用余额为100000元，使用Pavex支付1710元,确认提交吗？')
  await app.tap('取消')
  expect(await app.handOver(2)).toMatchObject({ supUsedPavex: 1, supPavexPercent: 5, supPavexMoney: '1710.00' })

  storeSupplier(5005, { percent: 300 })
  await app.goBack()
  await app.tap('提交')
  expect(app.toast()).toBe('Pavex可用余额为100000元，需使用Pavex支付102600元,请先充值。')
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
  await switchOn()
  expect([isOn(), await app.sent('searchPermit')]).toEqual([false, []])

  await choose(5001)
  await app.steer({ backend: 'zoral', path: 'pur/searchPermit', status: 500 })
  await switchOn()
  expect(isOn()).toBe(false)
  await switchOn()
  expect(isOn()).toBe(true)

  await choose(5006)
  expect(isOn()).toBe(false)
  await switchOn()
  expect(app.text()).toContain('该单位尚未进行有效实名认证')
  await app.tap('确定')
  expect(isOn()).toBe(false)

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
  storage.set('qkywmlv', { k: 0, x: 0, pavexMoney: 90_000 })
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
  expect([app.toast(), app.value('采购单价')]).toEqual(['订单毛利不足，无法提交采购合同！', '3990'])
})

test('a cancelled contract gives its weight back and keeps what was typed; voiding goes by values', async () => {
  const app = await openPurchase(90216)
  expect(app.value('重量')).toBe('70')
  await app.type('采购单价', '3750')
  await app.tap('取消')
  await app.tap('确定')
  await vi.waitFor(() => expect(app.value('重量')).toBe('80'), 3000)
  expect(app.value('采购单价')).toBe('3750')

  await app.tap('作废')
  expect(stack.at(-1)!.params).toEqual({ id: 9021654, orderID: 90216, fromType: 2, balType: 1 })
  await app.goBack()
  await app.tap('作废', 1)
  expect(stack.at(-1)!.params).toEqual({ id: 7021601, fromType: 2, corvuOrder: 70216 })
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
  await app.tap('买新货')
  expect(app.value('重量')).toBe('33.82')

  const body = { code: 200, data: { needStockList: [{ id: 1 }], msg: '销售合同尚未审核通过' } }
  await app.steer({ backend: 'zoral', path: 'wechat/pur/stockResource', body })
  await app.tap('卖库存')
  expect(app.text()).toContain('销售合同尚未审核通过')
  expect(app.top().querySelector('.foot button')).toBeNull()
})
