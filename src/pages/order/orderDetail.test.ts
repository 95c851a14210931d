/*
 * Follows an order from its hub into the stages and back, on the simulated zoral backend. The hub
 * turns one orderInfo answer into steps, and the stage screens show a strip of tabs with the
 * current stage marked. The tests watch three things that have to stay in step: the page stack,
 * the marked tab, and the storage entries isCorvu and MENU_ID that the screens share. Order
 * numbers pick prepared orders, while made-up answers cover the rare shapes.
 */
import { expect, test } from 'vitest'
import { setMaxDate } from '@/common/dates'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../tests/openApp'

const hub = '/pages/order/orderDetail'
const endpoint = { backend: 'zoral', path: 'wechat/order/orderInfo' }
async function openHub(orderID: number) {
  const app = await openSystem('zoral')
  await app.open(hub, { orderID })
  return app
}
/** What lies open above the entry page. */
const pile = () => stack.slice(1).map(({ path }) => path.split('/').at(-1))
/**
 * Looks in the topmost page only, as the pages below it may have a strip of their own.
 */
const openTab = () => stack.at(-1)!.scroller!.querySelector('[aria-current]')?.textContent?.trim()

test('the hub tells how an order stands, and leads into the stages that it offers', async () => {
  const app = await openHub(90318)
  expect(app.text()).toMatch(/^订单处理-90318超期12天江苏澜沣/)
  expect(app.text()).toContain(`90318 · 供应链业务 · 订单日期 ${setMaxDate(-18)}订单金额1,286,429.10元`)
  expect(app.text()).toMatch(
    /销售合同 320.500吨待收款426,429.10元采购合同 320.500吨采购货物入库 287.940吨待入库32.560吨短驳 52.360吨/,
  )

  // A leftover of another order, which must be gone once this order's hub is back in view.
  storage.set('purCorpName', { supName: '上一单的供应商', purSupId: 1 })
  await app.tap('采购货物入库')
  expect(stack.at(-1)).toMatchObject({ path: '/pagesOrder/changeOwner/changeOwner', params: { orderID: 90318 } })
  expect(openTab()).toBe('采购货物入库')
  // Forgetting the earlier requests makes the count below that of the return: the hub loads its
  // order afresh, exactly once.
  await app.forget()
  await back()
  await app.settle()
  expect(await app.sent(endpoint.path)).toHaveLength(1)
  expect(storage.get('purCorpName')).toBeUndefined()
  expect(storage.get('isCorvu')).toEqual({ tevOrder: 30318, corvuOrder: 90318 })

  // The hub was opened directly, without the list beneath it, and still its way back leads to the
  // list.
  await app.tap('返回')
  expect(stack.map(({ path }) => path)).toEqual(['/pages/order/order'])
})

test('a stage that the order has not reached stays closed', async () => {
  const app = await openHub(90215)
  await app.tap('短驳')
  expect(pile()).toEqual(['orderDetail'])
})

test('a stage without a value is closed in the hub, and there in the strip', async () => {
  const app = await openSystem('zoral')
  const order = { id: 7, corp: '某钢铁', conTypeName: '欠款业务', transType: '1', createDate: '2026-12-01' }
  // One stage in each condition: a weight, null, an empty object, a weight of zero, and one that
  // is lacking altogether. An empty object still counts as offered, null and a lacking value
  // don't.
  const orderInfo = { saleIndex: { weight: '3.5' }, purIndex: null, procIndex: {}, sign: { weight: 0 }, newPay: {} }
  await app.steer({ ...endpoint, body: { code: 200, data: { order, orderInfo } }, times: 9 })
  await app.open(hub, { orderID: 7 })
  expect(app.text()).toMatch(
    /供应链业务.*收款金额0.00付款金额0.00剩余库存0.000吨.*采购合同 供应商发货确认 客户签收确认 0.000吨付款申请 对账/,
  )
  const marks = [...app.top().querySelectorAll('li')].map(({ className }) => className)
  // 3.5 tons make the sales contract begun; the purchase contract (null) and the supplier's
  // dispatch (lacking) come later; zero tons, the empty payment and the settlement, which has no
  // key, are offered. Processing has no mark, as stepsOf drops it for a transType up to 3.
  expect(marks).toEqual(['begun', 'later', 'later', 'offered', 'offered', 'offered'])
  // A step that isn't offered has no `open`, so the tap leads nowhere.
  await app.tap('采购合同')
  expect(pile()).toEqual(['orderDetail'])
  await app.tap('付款申请')
  // The strip has its own selection: it shows 加工, which the hub left out, and 采购合同, which was
  // closed there.
  expect(app.text()).toMatch(/^订单处理-7供应链业务销售合同采购合同加工客户签收确认付款申请对账\/结算/)
})

test('what did not come can be asked for again, in the hub and in the strip', async () => {
  const app = await openSystem('zoral')
  await app.steer({ ...endpoint, status: 502 })
  await app.open(hub, { orderID: 90318 })
  // An order that failed to load must not be noted as the current one.
  expect(storage.get('isCorvu')).toBeUndefined()
  await app.tap('重新加载')
  expect(app.text()).toContain('江苏澜沣金属材料有限公司')

  await app.steer({ ...endpoint, status: 502 })
  // Without the stored order the stage screen has to ask for it itself, and so meets the failure.
  storage.remove('isCorvu', 'orderInfo')
  await app.open('/pagesOrder/sale/sale', { orderID: 90316 })
  await app.tap('重新加载')
  expect(app.text()).toContain('款到卸货销售合同采购合同')
})

test('a stage takes the place of the one before, but for the transport, which opens above it', async () => {
  const app = await openHub(90288)
  await app.tap('销售合同')
  await app.tap('短驳')
  // 短驳 has taken the place of 销售合同; the stack doesn't grow by it.
  expect(pile()).toEqual(['orderDetail', 'shortTrans'])
  await app.tap('自提确认')
  expect(pile()).toEqual(['orderDetail', 'shortTrans', 'checkPickSince'])
  expect(stack.at(-1)!.params).toEqual({ orderID: 90288, transType: 6 })
  expect(openTab()).toBe('自提确认')

  await back()
  await app.settle()
  expect(openTab()).toBe('短驳')
  // Stepping back has to set the stored stage back too, not just the marked tab.
  expect(storage.get('MENU_ID')).toBe(3)
  await app.tap('菜单')
  await app.tap('业务管理')
  expect(stack.map(({ path }) => path)).toEqual(['/pages/resource/resource'])
})

// A screen can serve several stages, so its parameters decide: sign/sign is 出库申请 with num 0 and
// 签收确认 with index '7'.
test.each([
  ['sale/sale', { orderID: 90108 }, '销售合同'],
  ['changeOwner/changeOwner', { orderID: 90102 }, '采购货物入库'],
  ['shortTrans/inWareApply', { orderID: 90108, num: 2 }, '短驳'],
  ['checkPickSince/trans', { orderID: 90107 }, '运输合同'],
  ['sign/sign', { orderID: 90288, num: 0 }, '出库申请'],
  ['sign/sign', { orderID: 90288, index: '7' }, '签收确认'],
  ['sign/invoiceApply', { orderID: 90234 }, '客户签收确认'],
  ['bal/bal', { orderID: 90288 }, '对账/结算'],
  ['bal/bal', { orderID: 90110 }, '对账/结算'],
] as const)('%s opened with %j marks %s, whatever stage was chosen last', async (screen, params, stage) => {
  const app = await openSystem('zoral')
  // A stage chosen earlier, which would mark the wrong tab if the strip relied on it.
  storage.set('MENU_ID', 1)
  await app.open(`/pagesOrder/${screen}`, params)
  expect(openTab()).toBe(stage)
})

test('going round in circles between hub and stages piles nothing up', async () => {
  const app = await openHub(90288)
  for (const stage of ['销售合同', '加工', '采购合同']) {
    await app.tap(stage)
    await app.tap('自提确认')
    await app.tap('出库申请')
    await app.tap('自提确认')
    // After four moves the pile is as high as after two, and one step back reaches the hub.
    expect(pile()).toEqual(['orderDetail', 'sign', 'checkPickSince'])
    await app.tap('返回')
    expect(pile()).toEqual(['orderDetail'])
  }
})

test('of the order’s screens further down a begun form stays, one without input goes', async () => {
  const app = await openSystem('zoral')
  const form = '/pagesOrder/apply/applyMoney'
  await app.open(form, { id: 9014152 })
  // The same form for another id. Only this one is typed into, and it alone is left in the pile
  // below.
  await app.open(form, { id: 9014252 })
  await app.type('付款说明', '急用')
  await app.open(hub, { orderID: 90288 })
  await app.tap('销售合同')
  await app.tap('自提确认')
  expect(pile()).toEqual(['applyMoney', 'orderDetail', 'sale', 'checkPickSince'])
  // Three steps lead over the transport, the sales contract and the hub down to the form, whose
  // input must have survived.
  await back(3)
  await app.settle()
  expect(app.field('付款说明').value).toBe('急用')
})
