import { describe, expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { dividendOf, planOf, taxOn } from './rules'

const product = '/pavexPages/business/pavexproduct'
const orders = '/pavexPages/business/chooseOrders'
const assets = '/pavexPages/business/businessDetails'
await loadScreens(product, orders, assets, '/pagesOrder/payment/paySuccess', '/pagesOrder/payment/payErr')
await import('@/shell/layers/SandboxCashier.vue')

const topPath = () => stack.at(-1)!.path
async function goBack(app: OpenedApp) {
  void stack.at(-1)!.close()
  await app.settle()
}
async function pass(app: OpenedApp, ms: number) {
  await vi.advanceTimersByTimeAsync(ms)
  await app.settle()
}
async function openProduct(account?: string, index = 2) {
  const app = await openSystem('pavex', account)
  await app.open(product, { index })
  return app
}
/** With 10000 typed and an order chosen; from here on the test moves the timers. */
async function openOrders(account?: string) {
  const app = await openProduct(account)
  await app.type('充值金额', '10000.00')
  await app.tap('下一步')
  await app.tap('选择订单 91001')
  holdTimers()
  return app
}

test.each([
  [10000, 2, 73.8],
  [10000, 3, 270.9],
  [438000, 2, 3240],
  // Exactly 2.97 a day, which binary fractions take for 2.9699…
  [12045, 2, 89.1],
])('%d in product %d earns %d', (amount, index, dividend) => {
  expect(dividendOf(amount, planOf(index))).toBe(dividend)
})

test('the tax follows its scale', () => {
  const incomes = [799, 800, 1000, 4000, 20000, 25000, 30000, 62500, 100000]
  expect(incomes.map(taxOn)).toEqual([0, 0, 40, 640, 3200, 4000, 5200, 13000, 25000])
})

describe('the product', () => {
  test.each([
    [2, 'Velbrook业务订单', '20,000.00', '73.80', '2031-01-15', '254.76'],
    [3, 'Marnith业务订单', '30,000.00', '270.90', '2031-04-15', '294.18'],
  ])('%d shows its own figures', async (index, name, invested, dividend, payDay, tax) => {
    const app = await openSystem('pavex')
    const log = { allSelfmoneyvbk: 20000, allSelfmoneymrn: 30000 }
    const data = { log, isStatus: 0, thisMonth: '2031-01-15', Three: '2031-04-15' }
    await app.steer({ backend: 'pavex', path: 'wechat/index/pavexproduct', body: { code: 200, data } })
    await app.steer({ backend: 'pavex', path: 'pavex/sumTotalinterest', body: { sumTotalinterest: 2000 } })
    await app.open(product, { index })
    expect(app.text()).toContain(`${name}充值金额(元)${invested}`)
    expect(app.text()).toContain(`${payDay.slice(5, 7)}月累计预缴个税：0.00元`)
    await app.type('充值金额', '１００００')
    expect(app.text()).toContain(`预计业务分红：${dividend}元`)
    expect(app.text()).toContain(`个税：${tax}元`)
    expect(await app.sent('sumTotalinterest')).toMatchObject([{ query: { 'tzLog.createDate': payDay } }])
  })

  test('shows the tax of the newest input, and none when that request fails', async () => {
    const app = await openProduct()
    await app.steer({ backend: 'pavex', path: 'pavex/sumTotalinterest', body: { sumTotalinterest: 9000 } })
    const answer = app.hold('sumTotalinterest')
    await app.type('充值金额', '1000')
    await app.type('充值金额', '10000')
    await answer()
    expect(app.text()).toContain('个税：54.76元')

    await app.steer({ backend: 'pavex', path: 'pavex/sumTotalinterest', status: 500 })
    await app.type('充值金额', '20000')
    expect(app.text()).toContain('个税：--元')
    await app.type('充值金额', '')
    expect(app.text()).toContain('个税：40.00元')
  })

  test('estimates no tax where none is withheld', async () => {
    const app = await openProduct('13800000005')
    await app.type('充值金额', '900000')
    expect(app.text()).toContain('个税：0.00元')
    expect(await app.sent('sumTotalinterest')).toEqual([])
  })

  test.each([
    ['', '请先输入投资金额!', ''],
    ['.', '请输入正确的投资金额', ''],
    ['9999.99', 'Velbrook业务订单金额不能低于10000', '9999.99'],
  ])('refuses the amount "%s"', async (typed, told, left) => {
    const app = await openProduct()
    await app.type('充值金额', typed)
    await app.tap('下一步')
    expect([app.toast(), app.field('充值金额').value, topPath()]).toEqual([told, left, product])
  })

  test('takes the whole balance; a cent more leads to the assets, and back to the typed amount', async () => {
    const app = await openProduct()
    await app.type('充值金额', '100000.01')
    await app.tap('下一步')
    expect(app.text()).toContain('您的Ostrel不足')
    await app.tap('去充值')
    expect(topPath()).toBe(assets)
    await goBack(app)
    expect(app.field('充值金额').value).toBe('100000.01')
    expect(await app.sent('pavexproduct')).toHaveLength(2)

    await app.type('充值金额', '100000')
    await app.tap('下一步')
    expect(topPath()).toBe(orders)
  })

  test.each([
    [{ isPerfectInfo: 1, custMap: { sale_flag: 4 } }, '请先完善个人信息'],
    [{ custMap: { sale_flag: '4' } }, '您当前未注册Zoral商家'],
  ])('stops a holder with %j', async (data, told) => {
    const app = await openSystem('pavex')
    const body = { code: 200, data: { ...data, isCanTZ: 1, availablePavexMoney: 50000 } }
    await app.steer({ backend: 'pavex', path: 'wechat/index/pavexproduct', body })
    await app.open(product)
    await app.type('充值金额', '10000')
    await app.tap('下一步')
    expect(app.text()).toContain(told)
    expect(topPath()).toBe(product)
  })

  test('has no way on for a holder who may not invest', async () => {
    const app = await openProduct('13800000011')
    expect(app.text()).toContain('预计业务分红')
    expect(app.text()).not.toContain('下一步')
  })
})

describe('investing from the balance', () => {
  const invest = async (app: OpenedApp) => {
    await app.tap('立即充值')
    await app.tap('确定')
  }

  test('needs an order and a yes', async () => {
    const app = await openSystem('pavex')
    await app.open(orders, { billtype: '32', selfMoney: '10000.5' })
    expect((await app.sent('chooseOrders'))[0]!.body).toEqual({ 'tzLog.billtype': 32, 'tzLog.selfMoney': 10000.5 })
    await app.tap('立即充值')
    expect(app.toast()).toBe('请先选择订单号!')
    await app.tap('选择订单 91001')
    await app.tap('立即充值')
    expect(app.text()).toContain('大侠您充值的金额为10000.5，是否确定?')
    await app.tap('取消')
    expect(await app.sent('pavex/tz')).toEqual([])
  })

  test('books the order chosen last once, however slow the reply, and leaves no filled form', async () => {
    const app = await openOrders()
    await app.tap('选择订单 91003')
    const answer = app.hold('pavex/tz')
    await invest(app)
    await pass(app, 20_000)
    await app.tap('立即充值')
    expect(app.text()).not.toContain('是否确定')
    await answer()
    expect(app.toast()).toBe('投资成功')
    await app.tap('立即充值')
    await pass(app, 2000)

    expect((await app.sent('pavex/tz')).map(({ query }) => query)).toEqual([
      {
        'tzLog.billtype': '31',
        'tzLog.selfMoney': '10000',
        'tzLog.orderID': '91003',
        'tzLog.pavexTypeName': expect.stringMatching(/^[^,]+,91003,[\d.]+,--,[^,]+,[^,]+$/),
      },
    ])
    expect(topPath()).toBe(assets)
    await goBack(app)
    expect(app.field('充值金额').value).toBe('')
    expect(app.text()).toContain('可用余额：90,000.00元')
    expect(await app.sent('sumTotalinterest')).toHaveLength(3)
  })

  test('refuses another while one that was left is unanswered', async () => {
    const app = await openOrders()
    await app.steer({ backend: 'pavex', path: 'pavex/tz', status: 504 })
    const answer = app.hold('pavex/tz')
    await invest(app)
    await goBack(app)
    await app.tap('下一步')
    expect([app.toast(), topPath()]).toEqual(['上一笔投资正在处理中，请勿重复操作', product])

    await app.open(orders, { billtype: 32, selfMoney: 20000 })
    await app.tap('选择订单 91002')
    await app.tap('立即充值')
    expect(app.text()).not.toContain('是否确定')
    await answer()
    await invest(app)
    expect(app.toast()).toBe('投资成功')
  })

  test.each([
    ['-2', '数据异常，请稍后再试!'],
    [-3, '账户余额不足，请先充值!'],
    [0, '投资失败,请联系Tevrin客服!'],
  ])('can be tried again after the refusal %s', async (body, told) => {
    const app = await openOrders()
    await app.steer({ backend: 'pavex', path: 'pavex/tz', body })
    await invest(app)
    expect(app.toast()).toBe(told)
    await invest(app)
    expect(app.toast()).toBe('投资成功')
  })

  test.each([{ status: 504 }, { body: '' }, { body: { code: 500 } }])('calls %j unconfirmed', async (lost) => {
    const app = await openOrders()
    await app.steer({ backend: 'pavex', path: 'pavex/tz', booked: true, ...lost })
    await invest(app)
    expect(app.text()).toContain('结果尚未确认')
    await app.tap('确定')
    expect(topPath()).toBe(assets)
    await goBack(app)
    expect(app.field('充值金额').value).toBe('')
    expect(app.text()).toContain('可用余额：90,000.00元')
  })

  test('has nothing unconfirmed when the sign-in has expired', async () => {
    const app = await openOrders()
    await app.steer({ backend: 'pavex', path: 'pavex/tz', body: { code: 401, msg: '请重新登录' } })
    await invest(app)
    expect(app.toast()).toBe('请重新登录')
    expect(app.text()).not.toContain('结果尚未确认')
  })

  test.each([
    [{ body: 1 }, '投资成功'],
    [{ status: 504 }, '结果尚未确认'],
  ])('tells %j to a holder who has left, and opens nothing', async (reply, told) => {
    const app = await openOrders()
    await app.steer({ backend: 'pavex', path: 'pavex/tz', booked: true, ...reply })
    const answer = app.hold('pavex/tz')
    await invest(app)
    await goBack(app)
    await answer()
    expect(app.toast()).toContain(told)
    await pass(app, 3000)
    expect([topPath(), app.field('充值金额').value]).toEqual([product, ''])
    expect(app.text()).toContain('可用余额：90,000.00元')
  })
})

describe('investing by Alipay', () => {
  const holder = '13800000002'

  test('orders once, and gives way to the assets when the success page is left', async () => {
    const app = await openOrders(holder)
    const answer = app.hold('aliPay')
    await app.tap('立即充值')
    await app.tap('立即充值')
    await answer()
    await app.tap('付款成功')
    expect(await app.sent('checkPayLog')).toHaveLength(1)
    await app.tap('立即充值')
    await app.decide()
    await pass(app, 3000)
    expect(app.text()).toContain('您已成功充值')
    await app.tap('确定')

    expect(topPath()).toBe(assets)
    expect((await app.sent('aliPay')).map(({ query }) => query)).toMatchObject([
      { amount: '10000', rechargeType: '1', userName: '周志远', userID: '602' },
    ])
    expect(await app.sent('pavex/tz')).toEqual([])
    await goBack(app)
    expect(app.field('充值金额').value).toBe('')
  })

  test('keeps the chosen order after a cancelled payment', async () => {
    const app = await openOrders(holder)
    await app.tap('立即充值')
    await app.tap('取消付款')
    await app.tap('重新支付')
    await app.tap('立即充值')
    expect(app.text()).toContain('付款成功')
  })

  test('gives way to the assets when nothing confirms the payment', async () => {
    const app = await openOrders(holder)
    await app.tap('立即充值')
    await app.tap('付款成功')
    for (let round = 0; round < 14; round++) await pass(app, 3000)
    expect(app.text()).toContain('结果尚未确认')
    await app.tap('确定')
    expect(topPath()).toBe(assets)
    expect(await app.sent('aliPay')).toHaveLength(1)
  })

  test('opens no cashier once the page is left', async () => {
    const app = await openOrders(holder)
    const answer = app.hold('aliPay')
    await app.tap('立即充值')
    await goBack(app)
    await answer()
    expect(app.field('充值金额').value).toBe('10000.00')
  })

  test('asks no more and opens nothing when the page is left after paying', async () => {
    const app = await openOrders(holder)
    await app.tap('立即充值')
    await app.tap('付款成功')
    await goBack(app)
    expect(app.toast()).toContain('结果尚未确认')
    await app.decide()
    await pass(app, 9000)
    expect([topPath(), app.field('充值金额').value]).toEqual([product, ''])
    expect(await app.sent('checkPayLog')).toHaveLength(1)
  })
})
