/*
 * These tests move money from the wallet to the meal card, and check above all that it is booked
 * once and that the holder hears the right outcome. An outcome is a success, a refusal that moved
 * nothing, or unknown; the last two differ in whether the amount stays in the field. The rules for
 * the amount are tested directly, the rest through the page by way of open and recharge. The
 * balance starts at 100,000 for the account used by default.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { amountProblem, cleanAmount } from './rules'

await loadScreens('/pavexPages/info/food', '/pavexPages/info/recharge')

const save = { backend: 'pavex', path: 'pavex/saveLifeService' } as const

async function open(account = '13800000001') {
  const app = await openSystem('pavex', account)
  await app.open('/pavexPages/info/food')
  holdTimers()
  return app
}
async function recharge(app: OpenedApp, amount = '100') {
  await app.type('充值金额', amount)
  await app.tap('提交')
  await app.tap('确定')
}

// The minimum is checked before the format, so -60 counts as too little. 1e2 is 100 and abc is no
// number at all, so neither is below 50, and both fail only as not being plain digits. 00 is cut
// to 0, and a lone blank to nothing.
test.each([
  [' ', '不能为空'],
  ['49', '小于50元'],
  ['00', '小于50元'],
  ['-60', '小于50元'],
  ['50.5', '格式不正确'],
  ['1e2', '格式不正确'],
  ['abc', '格式不正确'],
])('"%s" is refused: %s', (typed, problem) => {
  expect(amountProblem(cleanAmount(typed))).toContain(problem)
})

test('a recharge is booked once, however often it is tapped, and stands in the records', async () => {
  const app = await open()
  const answer = app.hold('saveLifeService')
  // Without the blanks and with a plain 5 this is 050, and without its leading zero 50.
  await app.type('充值金额', ' 0５ 0')
  await app.tap('提交')
  expect(app.text()).toContain('您将使用Ostrel向饭卡中充值50元 。')
  await app.tap('确定')
  // The button is tapped again while the request is on its way, and once more after the success,
  // before the timers have moved on. One booking must come of it.
  await app.tap('提交中')
  await app.steer({ backend: 'pavex', path: 'wechat/pavex/sendMsg', status: 500 })
  await answer()
  expect(app.toast()).toBe('充值成功')
  await app.tap('提交中')
  await vi.advanceTimersByTimeAsync(2000)
  await app.settle()

  expect(await app.sent('saveLifeService')).toMatchObject([
    { query: { rechargeMoney: '50', rechargeMoneyTypeName: '100000' } },
  ])
  expect(await app.sent('sendMsg')).toMatchObject([{ body: { 'pavexLifeServiceLog.rechargeMoney': '50' } }])
  // 100,000 less 50 leaves 99,950, and the new entry stands in the records.
  expect(app.text()).toMatch(/99,950\.00元.*所有合计：¥650\.00.*¥50\.00/)
  expect(app.field('充值金额').value).toBe('')
})

test('the success neither waits for the SMS about it nor gives way to its failure', async () => {
  const app = await open()
  await app.steer({ backend: 'pavex', path: 'wechat/pavex/sendMsg', status: 504 })
  // The SMS request is held beyond the success, so the toast and the new balance below can't have
  // waited for it. When it fails at last, its error must not reach the holder.
  const failSms = app.hold('sendMsg')
  await recharge(app)
  expect(app.toast()).toBe('充值成功')
  await vi.advanceTimersByTimeAsync(2000)
  await app.settle()
  expect(app.text()).toContain('99,900.00元')
  await failSms()
  expect(app.toast()).not.toBe('网关超时!')
  expect(await app.sent('sendMsg')).toHaveLength(1)
})

test('too little money leads to the recharge; the way back loads the balance and keeps the amount', async () => {
  const app = await open('13800000013')
  await recharge(app, '81')
  expect(stack.at(-1)!.path).toBe('/pavexPages/info/recharge')
  // The balance now equals the amount left in the field, 81, and that is enough for the
  // confirmation to open.
  const data = { pavexzhData: { pavexincrbalance: 81 } }
  await app.steer({ backend: 'pavex', path: 'wechat/pavex/food', body: { code: 200, data } })
  void back()
  await app.settle()
  await app.tap('提交')
  expect(app.text()).toContain('向饭卡中充值81元')
  await app.tap('取消')
  expect(await app.sent('saveLifeService')).toEqual([])
})

// The reload is under way when the amount is submitted, and brings 60, which would be too little
// for 100. The check and the request must both keep to the 100,000 that the holder saw.
test('a balance that comes late is neither checked nor sent for the one that was shown', async () => {
  const app = await open()
  const answer = app.hold('pavex/food')
  const data = { pavexzhData: { pavexincrbalance: 60 } }
  await app.steer({ backend: 'pavex', path: 'wechat/pavex/food', body: { code: 200, data } })
  void stack.at(-1)!.fire('return')
  await app.type('充值金额', '100')
  await app.tap('提交')
  await answer()
  await app.tap('确定')
  expect(await app.sent('saveLifeService')).toMatchObject([{ query: { rechargeMoneyTypeName: '100000' } }])
})

// Both answers say plainly that nothing was booked, so the amount stays for another try and no SMS
// is sent.
test.each([
  [{ ask: '-1' }, '操作失败，请联系Tevrin客服!'],
  [{ code: 401, msg: '登录已过期' }, '登录已过期'],
])('the answer %j has moved no money and keeps the amount', async (body, toast) => {
  const app = await open()
  await app.steer({ ...save, body })
  await recharge(app)
  expect(app.toast()).toBe(toast)
  expect(app.field('充值金额').value).toBe('100')
  expect(await app.sent('sendMsg')).toEqual([])
})

// A lost answer, an unfamiliar ask and an empty body say nothing certain. Here the money did move,
// as booked has it, so the field is emptied and the balance reloaded: 100,000 - 100 = 99,900. A
// kept amount would invite a second payment.
test.each([{ status: 504 }, { body: { ask: '0' } }, { body: '' }])('%j is an unknown outcome', async (reply) => {
  const app = await open()
  await app.steer({ ...save, ...reply, booked: true })
  await recharge(app)
  expect(app.text()).toContain('结果尚未确认')
  await app.tap('确定')
  expect(app.field('充值金额').value).toBe('')
  expect(app.text()).toContain('99,900.00元')
  expect(await app.sent('saveLifeService')).toHaveLength(1)
  expect(await app.sent('sendMsg')).toEqual([])
})

test.each([
  [undefined, '充值成功'],
  [504, '结果尚未确认'],
])('whoever has left is told the outcome and stays where they are (status %s)', async (status, toast) => {
  const app = await open()
  if (status) await app.steer({ ...save, status, booked: true })
  const answer = app.hold('saveLifeService')
  await recharge(app)
  void back()
  await app.settle()
  // A copy, because the stack itself changes as pages open and close. Comparing it after two
  // seconds shows that the late outcome moved nobody to another page.
  const pages = [...stack]
  await answer()
  expect(app.toast()).toContain(toast)
  await vi.advanceTimersByTimeAsync(2000)
  expect([...stack]).toEqual(pages)
  expect(await app.sent('saveLifeService')).toHaveLength(1)
})
