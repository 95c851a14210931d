/*
 * Follows an investment from the chosen order to its outcome, once paid from the balance and once
 * by Alipay. The balance way asks for a yes and sends one request, whose reply is a bare code; the
 * Alipay way opens a cashier and then asks repeatedly whether the payment has arrived. Both must
 * order once however often the button is tapped, clear the product form once money may have moved,
 * and open no page for a holder who has left. The balance starts at 100,000.00, so 90,000.00 shows
 * that 10,000 was booked.
 */
import { describe, expect, test } from 'vitest'
import { openSystem, type OpenedApp } from '../../../../tests/openApp'
import { assets, goBack, openOrders, orders, product, topPath } from '../../../../tests/openProduct'

describe('investing from the balance', () => {
  // Needs a chosen order, which openOrders provides; without one the first tap shows a toast and
  // there is no question to answer.
  const invest = async (app: OpenedApp) => {
    await app.tap('立即充值')
    await app.tap('确定')
  }

  test('needs an order and a yes', async () => {
    const app = await openSystem('pavex')
    // The page's parameters arrive as strings, while the body must carry numbers.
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
    // Even after 20 seconds without a reply the button stays blocked, so the next tap doesn't
    // bring up the question again.
    await app.pass(20_000)
    await app.tap('立即充值')
    expect(app.text()).not.toContain('是否确定')
    await answer()
    expect(app.toast()).toBe('投资成功')
    await app.tap('立即充值')
    // The assets open a moment after the success toast, so the clock has to move on before the
    // path is checked.
    await app.pass(2000)

    // The type name is the line built by summaryOf. This order has no conBillNo, hence the two
    // dashes in fourth place.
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
    // The first investment will end unconfirmed, yet its answer is enough to lift the block for
    // the next one.
    await app.steer({ backend: 'pavex', path: 'pavex/tz', status: 504 })
    const answer = app.hold('pavex/tz')
    await invest(app)
    await goBack(app)
    await app.tap('下一步')
    expect([app.toast(), topPath()]).toEqual(['上一次投资正在处理中，请勿重复操作', product])

    // The block isn't bound to one order: a different amount and order are held up as well.
    await app.open(orders, { billtype: 32, selfMoney: 20000 })
    await app.tap('选择订单 91002')
    await app.tap('立即充值')
    expect(app.text()).not.toContain('是否确定')
    await answer()
    await invest(app)
    expect(app.toast()).toContain('投资成功')
  })

  // Codes count the same as number or string. 0 has no message of its own and gets the general
  // one.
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

  // An empty body and an object are no bare codes, so they settle nothing. The investment was
  // booked all the same, as the balance shows.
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
    // This reply is no bare code either, but an expired sign-in is a plain refusal, so the form
    // needn't be given up.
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
    // Time enough for the move to the assets that follows a success, which must not happen here.
    await app.pass(3000)
    expect([topPath(), app.field('充值金额').value]).toEqual([product, ''])
    expect(app.text()).toContain('可用余额：90,000.00元')
  })
})

describe('investing by Alipay', () => {
  // For this account 立即充值 leads to the cashier, and nothing is sent to pavex/tz.
  const holder = '13800000002'

  test('orders once, and gives way to the assets when the success page is left', async () => {
    const app = await openOrders(holder)
    const answer = app.hold('aliPay')
    await app.tap('立即充值')
    await app.tap('立即充值')
    await answer()
    await app.tap('付款成功')
    // The payment isn't decided yet, so the first check finds nothing. The tap that follows must
    // not create a second order; after the decision the next check, within 3 seconds, succeeds.
    expect(await app.sent('checkPayLog')).toHaveLength(1)
    await app.tap('立即充值')
    await app.decide()
    await app.pass(3000)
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
    // No order is chosen again before this tap, so reaching the cashier proves that the choice was
    // kept.
    await app.tap('立即充值')
    expect(app.text()).toContain('付款成功')
  })

  test('gives way to the assets when nothing confirms the payment', async () => {
    const app = await openOrders(holder)
    await app.tap('立即充值')
    await app.tap('付款成功')
    // Fourteen rounds of 3 seconds, 42 in all, outlast the checks, as the payment is never
    // decided.
    for (let round = 0; round < 14; round++) await app.pass(3000)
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
    // No cashier was opened and nothing paid, so unlike after a payment the typed amount stays.
    expect(app.field('充值金额').value).toBe('10,000.00')
  })

  test('is told when the page was left after paying, and opens nothing', async () => {
    const app = await openOrders(holder)
    await app.tap('立即充值')
    await app.tap('付款成功')
    await goBack(app)
    expect(app.toast()).toBe('')
    await app.decide()
    await app.pass(3000)
    expect(app.toast()).toBe('业务订单充值（10,000.00元）：支付成功')
    // Another 9 seconds bring no third check: asking ends with the first confirmation.
    await app.pass(9000)
    expect([topPath(), app.field('充值金额').value]).toEqual([product, ''])
    expect(await app.sent('checkPayLog')).toHaveLength(2)
  })
})
