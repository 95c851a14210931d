/*
 * Follows a recharge from typing the amount, through the sandbox's cashier, to the success page
 * and the new balance. After paying, the app asks checkPayLog again and again until the outcome is
 * known, so the tests set when the payment is decided and let time pass in steps. openPayment
 * gives a page that can have its amount filled in and the agreement ticked.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { onEvent } from '@/shell/events'
import { back, stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem } from '../../../tests/openApp'

await loadScreens('/pagesOrder/payment/payment', '/pagesOrder/payment/paySuccess', '/pagesOrder/payment/payErr')
await import('@/shell/layers/SandboxCashier.vue')

const shown = () => stack.at(-1)!.path
const field = '请输入充值金额'

async function openPayment(amount?: string) {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/payment/payment')
  // Held only once the page is open. From here on time moves through seconds or not at all.
  holdTimers()
  if (amount) {
    await app.type(field, amount)
    await app.tap('我已阅读并同意')
  }
  async function seconds(count: number) {
    // Goes second by second and lets the app settle after each. A timer that is set only when an
    // answer arrives would start too late if the whole time passed in one jump.
    for (let passed = 0; passed < count; passed++) {
      await vi.advanceTimersByTimeAsync(1000)
      await app.settle()
    }
  }
  return { ...app, seconds }
}

test('the amount is cleaned while it is typed, and written out in capitals', async () => {
  const app = await openPayment()
  // A second point is dropped, decimals past the fourth are cut and not rounded (1.23456 gives
  // 1.2345), and leading zeros go. A lone 0 has no capitals yet while 0.00 has, and a number that
  // is too large empties the box.
  for (const [typed, kept, capitals] of [
    ['12a.3.4', '12.34', '壹拾贰元叁角肆分'],
    ['1.23456', '1.2345', '壹元贰角叁分肆厘伍毫'],
    ['００７。５', '7.5', '柒元伍角'],
    ['0', '0', ''],
    ['0.00', '0.00', '零元'],
    ['1000000000000000', '', ''],
  ] as const) {
    await app.type(field, typed)
    expect([app.field(field).value, app.top().querySelector('.capitals')!.textContent]).toEqual([kept, capitals])
  }
  expect(app.toast()).toBe('超出最大处理数字!')

  await app.type(field, '5')
  await app.tap('清空')
  expect(app.field(field).value).toBe('')
})

test('the amount is asked for before the agreement', async () => {
  const app = await openPayment()
  // A 0 counts as no amount. The agreement isn't ticked either, so the toast shows which of the
  // two is asked for first.
  await app.type(field, '0')
  await app.tap('立即充值')
  expect(app.toast()).toBe('请输入充值金额')
  await app.type(field, '5')
  await app.tap('立即充值')
  expect(app.toast()).toBe('请先阅读并勾选同意《Pavex充值协议》')
  expect(await app.sent('aliPay')).toEqual([])
})

test('a merchant pays once, and comes back to an empty amount and the new balance', async () => {
  const app = await openPayment('2500.5')
  expect(app.text()).toContain('100,000.00')
  const answer = app.hold('aliPay')
  await app.tap('立即充值')
  // A second click while the answer to the first is held back. Just one order may reach the
  // gateway.
  app.top().querySelector<HTMLElement>('.action-bar button')!.click()
  await answer()
  const [order, ...more] = await app.sent('aliPay')
  expect(more).toEqual([])
  // The order carries no authorization; the query names the user instead.
  expect(order!.authorization).toBeFalsy()
  expect(order!.query).toMatchObject({ amount: '2500.5', rechargeType: '1', userName: '陈立群', userID: '601' })

  await app.tap('付款成功')
  expect(await app.sent('checkPayLog')).toMatchObject([{ backend: 'zoral', method: 'GET', query: { dat: '1' } }])
  expect(app.toast()).toBe('查询充值状态中....')
  // The first question found the payment undecided. It is decided only now, so it takes a later
  // question, within the 3 seconds, to bring the success page.
  await app.decide()
  await app.seconds(3)
  expect(app.text()).toContain('您已成功充值')

  await app.tap('继续充值')
  await app.seconds(6)
  expect(app.field(field).value).toBe('')
  expect(app.text()).toContain('102,500.50')
  // Still two after 6 more seconds: the asking ends with the success.
  expect(await app.sent('checkPayLog')).toHaveLength(2)
})

// The order can fail by HTTP status, by a code given as text or number, or by a success without a
// tradeMsg. Each reply is used up by one tap, so the second tap reaches the cashier with the
// amount still in place.
test.each([
  [{ status: 502 }, '网络错误'],
  [{ body: { code: '500', msg: '金额有误' } }, '金额有误'],
  [{ body: { code: 401, msg: '未授权' } }, '未授权'],
  [{ body: { code: 200, msg: '成功', tradeMsg: null } }, '系统繁忙'],
])('without an order from the gateway (%j) the amount stays', async (reply, reason) => {
  const app = await openPayment('300')
  await app.steer({ backend: 'pay', path: 'tevPay/aliPay', ...reply })
  await app.tap('立即充值')
  expect([app.toast(), app.field(field).value]).toEqual([reason, '300'])
  await app.tap('立即充值')
  expect(app.text()).toContain('付款 300')
})

test('a payment that nobody confirms is neither a success nor a failure', async () => {
  const app = await openPayment('300')
  await app.tap('立即充值')
  await app.tap('付款成功')
  await app.seconds(30)
  expect(app.text()).toContain('结果尚未确认')
  // After 30 seconds the page has asked eleven times and calls the result unconfirmed.
  expect(await app.sent('checkPayLog')).toHaveLength(11)

  // The money arrives after the page has stopped asking. Confirming the message still loads the
  // balance, 100,000 plus 300, and empties the amount so that it isn't paid twice by habit.
  await app.decide()
  await app.tap('确定')
  await app.seconds(1)
  expect(app.field(field).value).toBe('')
  expect(app.text()).toContain('100,300.00')
})

test('whoever leaves after paying hears of the success, and the page below shows the new balance', async () => {
  const app = await openPayment()
  // A second payment page on top of the first, so that going back leaves one below whose balance
  // can be watched.
  await app.open('/pagesOrder/payment/payment')
  await app.type(field, '300')
  await app.tap('我已阅读并同意')
  await app.tap('立即充值')
  await app.tap('付款成功')
  void back()
  await app.seconds(1)
  expect([app.toast(), app.text()]).toEqual(['', expect.stringContaining('100,000.00')])
  await app.decide()
  await app.seconds(3)
  expect([app.toast(), app.text()]).toEqual([
    expect.stringMatching(/：支付成功$/),
    expect.stringContaining('100,300.00'),
  ])
})

test('a question that fails after the money has arrived says nothing over the success page', async () => {
  const app = await openPayment('300')
  await app.tap('立即充值')
  await app.steer({ backend: 'zoral', path: 'wechat/pavex/checkPayLog', status: 504 })
  // The first question stays open and will end in a 504, while a later one learns of the success.
  // The late failure must not put its toast over the success page.
  const answer = app.hold('checkPayLog')
  await app.tap('付款成功')
  await app.decide()
  await app.seconds(4)
  expect(shown()).toBe('/pagesOrder/payment/paySuccess')
  await answer()
  expect(app.text()).toContain('您已成功充值')
  expect(app.toast()).not.toBe('网关超时!')
})

// The value comes from the address as text. Only 'true' leads home and sends the event; the two
// clicks come without a pause, and the event is still counted once.
test.each([
  [undefined, '/pagesOrder/payment/payment', 0],
  ['', '/pagesOrder/payment/payment', 0],
  ['true', '/pages/home/home', 1],
])('with isSettlement %j a double tap on the success page leads to %s', async (isSettlement, below, events) => {
  const app = await openPayment()
  const refresh = vi.fn()
  // The listener is set up outside a component, so a scope of its own holds it, and stopping that
  // scope keeps it out of the next case.
  const scope = effectScope()
  scope.run(() => onEvent('refreshSettlementData', refresh))
  await app.open('/pagesOrder/payment/paySuccess', { isSettlement })
  const button = app.top().querySelector<HTMLElement>('.van-button--primary')!
  button.click()
  button.click()
  await app.settle()
  scope.stop()
  expect(shown()).toBe(below)
  expect(refresh).toHaveBeenCalledTimes(events)
})
