/*
 * These tests drive the recharge page through the opened app, from the typed amount over the order
 * and the sandbox cashier to the question whether the money has come. Each test opens the page
 * anew through openRecharge, which leaves the timers on hold, so that time passes only when a test
 * moves it. What the tests check is the requests that went out, the page on top of the stack, the
 * toast and the balance. Paying takes two steps here: the tap in the cashier, and app.decide,
 * after which the payment counts as made.
 */
import { expect, test, vi } from 'vitest'
import { inform } from '@/shell/dialogs'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import type { Steered } from '../../../sandbox/app'
import { holdTimers, loadScreens, openSystem } from '../../../tests/openApp'

const path = '/pavexPages/business/wxrecharge'
await loadScreens(
  path,
  '/pavexPages/business/businessDetails',
  '/pagesOrder/payment/paySuccess',
  '/pagesOrder/payment/payErr',
)
// Loaded up front like the screens, before a test puts the timers on hold.
await import('@/shell/layers/SandboxCashier.vue')

const shown = () => stack.at(-1)!.path
const field = '请输入投资金额'

/**
 * The reply has to be steered before the page opens, because opening it already sends the first
 * requests. The timers are held only afterwards, so that the first load runs at its own pace.
 */
async function openRecharge(steered?: Steered) {
  const app = await openSystem('pavex')
  if (steered) await app.steer(steered)
  await app.open(path)
  holdTimers()
  // Time moves one second at a time and the app settles after each, so that a question sent by one
  // timer can be answered and set the next timer. A single jump of 30 seconds would leave no room
  // for the answers in between.
  async function seconds(count: number) {
    for (let passed = 0; passed < count; passed++) {
      await vi.advanceTimersByTimeAsync(1000)
      await app.settle()
    }
  }
  async function fill(amount: string) {
    await app.type(field, amount)
    await app.tap('我已阅读并同意')
  }
  return { ...app, seconds, fill }
}

test('a holder pays once, and comes back to an empty amount and the new balance', async () => {
  const app = await openRecharge()
  expect(await app.sent(/authorize/)).toMatchObject([
    { query: { token: storage.get('token') } },
    { path: expect.stringContaining('authorized') },
  ])
  // Full-width digits, outer blanks and six decimals: the order below must carry 500.2500, in
  // plain digits and with four decimals.
  await app.fill(' ５００.250009 ')
  const answer = app.hold('aliPay')
  await app.tap('确认')
  // A second click on the button itself while the first order is still unanswered. The list of one
  // order below would fail if it sent another, as toMatchObject also compares the length of
  // arrays.
  app.top().querySelector<HTMLElement>('.action-bar button')!.click()
  await answer()
  expect(await app.sent('aliPay')).toMatchObject([
    {
      authorization: storage.get('pavexToken'),
      query: { amount: '500.2500', rechargeType: '2', systemType: '1', call: '1', userName: '陈立群', userID: '601' },
    },
  ])

  await app.tap('付款成功')
  await app.decide()
  // Nothing is asked in the first two seconds; the question comes with the third, and its answer
  // opens the success page.
  await app.seconds(2)
  expect(await app.sent('checkPayLog')).toEqual([])
  await app.seconds(1)
  expect(shown()).toBe('/pagesOrder/payment/paySuccess')

  await app.tap('确定')
  expect(app.field(field).value).toBe('')
  // 100,000.00 before the payment plus 500.25.
  expect(app.text()).toMatch(/可用余额：100,500.25元/)
})

test('the agreement is asked for first, and only a plain amount above 0 passes', async () => {
  const app = await openRecharge()
  await app.tap('确认')
  expect(app.toast()).toBe('请先勾选同意《Pavex共融共享产品服务协议》')
  await app.tap('我已阅读并同意')
  // 0.00009 is above 0, but nothing is left of it after four decimals. 2e4 and 0x10 are numbers to
  // JavaScript and still no plain amounts. The typed text must stay in the field after each
  // refusal.
  for (const typed of ['', '0', '0.00', '0.00009', '.', 'abc', '2e4', '0x10', '-5', '1..5', '1,000']) {
    await app.type(field, typed)
    await app.tap('确认')
    expect([app.toast(), app.field(field).value]).toEqual(['请输入正确的充值金额!', typed])
  }
  expect(await app.sent('aliPay')).toEqual([])

  // A trailing point is let through, and goes out as it was typed.
  await app.type(field, '100.')
  await app.tap('确认')
  expect(await app.sent('aliPay')).toMatchObject([{ query: { amount: '100.' } }])
})

test.each(['付款失败', '取消付款'])('after %s nothing is asked, and the amount can be paid again', async (end) => {
  const app = await openRecharge()
  await app.fill('300')
  await app.tap('确认')
  await app.tap(end)
  // Four seconds go past the third, in which a payment that was made would have been asked about.
  await app.seconds(4)
  expect(app.text()).toContain('用户取消支付')
  expect(await app.sent('checkPayLog')).toEqual([])
  await app.tap('重新支付')
  await app.tap('确认')
  expect(app.text()).toContain('付款 300')
})

test('when every question fails the outcome is unknown, and the balance loads again', async () => {
  const app = await openRecharge()
  // All ten questions fail, and at one every three seconds they fill the 30 seconds below. The
  // payment itself is decided, so the money has come although the page can't learn of it: 100,000
  // + 300 = 100,300.
  await app.steer({ backend: 'pavex', path: 'wechat/pavex/checkPayLog', status: 504, times: 10 })
  await app.fill('300')
  await app.tap('确认')
  await app.tap('付款成功')
  await app.decide()
  await app.seconds(30)
  expect(app.text()).toContain('结果尚未确认')
  await app.tap('确定')
  await app.seconds(4)
  expect(app.field(field).value).toBe('')
  expect(app.text()).toMatch(/可用余额：100,300.00元/)
  expect([(await app.sent('aliPay')).length, (await app.sent('checkPayLog')).length]).toEqual([1, 10])
})

test('no cashier opens for a holder who left before the order came', async () => {
  const app = await openRecharge()
  await app.fill('300')
  // The order is held so that the holder can leave between the tap and the answer. When the answer
  // comes, it must neither open the cashier nor change the page.
  const answer = app.hold('aliPay')
  await app.tap('确认')
  void back()
  await answer()
  expect(shown()).toBe('/pages/home/home')
  expect(app.text()).not.toContain('付款成功')
})

test('a holder who leaves after paying hears of the success, and sees the new balance', async () => {
  const app = await openRecharge()
  // Opened first so that going back lands on a page of the same system that shows the balance.
  await app.open('/pavexPages/business/businessDetails')
  await app.open(path)
  await app.fill('300')
  await app.tap('确认')
  await app.tap('付款成功')
  void back()
  // The first question comes before the payment is decided, so it brings neither a toast nor a new
  // balance. The second, three seconds after the decision, brings both, and the next 30 seconds
  // must add no third.
  await app.seconds(3)
  expect([app.toast(), await app.sent('checkPayLog')]).toMatchObject(['', [{ body: { type: 1 } }]])
  expect(app.text()).toContain('100,000.00')

  await app.decide()
  await app.seconds(3)
  expect([app.toast(), shown()]).toEqual(['支付宝充值（300.00元）：支付成功', '/pavexPages/business/businessDetails'])
  expect(app.text()).toContain('100,300.00')
  await app.seconds(30)
  expect(await app.sent('checkPayLog')).toHaveLength(2)
})

test('a holder who goes on to another system after paying is told not to pay again', async () => {
  const app = await openRecharge()
  await app.fill('300')
  await app.tap('确认')
  await app.tap('付款成功')
  // Here the page below belongs to another system. No question is sent from there, and the warning
  // against paying again takes the place of the outcome.
  void back()
  await app.seconds(3)
  expect([app.toast(), shown()]).toEqual([expect.stringContaining('请勿重复操作'), '/pages/home/home'])
  await app.seconds(30)
  expect(await app.sent('checkPayLog')).toEqual([])
})

test('while the payment is asked for, a dialog can be answered', async () => {
  const app = await openRecharge()
  await app.fill('300')
  await app.tap('确认')
  await app.tap('付款成功')
  const sign = '查询充值状态中....'
  expect(app.toast()).toBe(sign)
  void inform('新版本')
  // Seven seconds span two rounds of three, and in neither may the waiting sign cover the open
  // dialog. It returns once the dialog is answered.
  await app.seconds(7)
  expect(app.toast()).toBe('')
  await app.tap('确定')
  await app.seconds(3)
  expect(app.toast()).toBe(sign)
})

test('without a redirect nothing is fetched', async () => {
  // This body is no address to go on to, so the authorized call is left out, while the balance
  // still loads.
  const app = await openRecharge({ backend: 'pavex', path: 'wechat/pavex/authorize', body: 'error' })
  expect(await app.sent()).toHaveLength(2)
  expect(app.text()).toContain('可用余额')
})

test('nobody hears of a redirect that leads nowhere', async () => {
  const app = await openRecharge({ backend: 'pavex', path: 'wechat/pavex/authorized', status: 404 })
  expect(await app.sent('authorized')).toHaveLength(1)
  expect(app.toast()).toBe('')
})

test('a failed load can be tried again', async () => {
  // Only the first load fails, so the retry gets a normal answer.
  const app = await openRecharge({ backend: 'pavex', path: 'wechat/pavex/realWxrecharge', status: 500 })
  expect(app.text()).not.toContain('可用余额')
  await app.tap('重新加载')
  expect(app.text()).toContain('可用余额')
})
