/*
 * Plays whole submissions on the sale screen and checks which wallet fields go out, or that
 * nothing does. `complete` fills the contract in before 提交 is tapped, and the dialogs are then
 * answered in the order in which they appear. `changeRecord` alters the back-end's record, which
 * the screen takes over only with its next load, hence the `pullDown` or `back` that follows it.
 */
import { expect, test } from 'vitest'
import type { Sale } from '@/api/order/sale'
import { layers } from '@/shell/layers'
import { back } from '@/shell/pages'
import { openSale } from '../../../tests/openSale'

const wallet = (form: { [key: string]: unknown }) => [form['order.isPavex'], form['order.pavexMoney'], form.psPavex]

// A row has the order, the deposit shown, the answers, the wallet fields sent and the balance
// left. For 90203, 40,000 and 6,000 leave the wallet, so 100,000.00 becomes 54,000.00.
test.each([
  [90202, '10% / 6,000.00元', ['确定', '确定', '确定'], [33, 0, 6000], '94,000.00'],
  [90203, '10% / 10,000.00元', ['确定', '确定', '立即使用', '确定'], [22, 40000, 6000], '54,000.00'],
  [90204, '10% / 4,000.00元', ['确定', '确定'], [33, 0, 4000], '96,000.00'],
])('the wallet pays for order %d', async (orderID, shown, answers, sent, balance) => {
  const app = await openSale(orderID)
  await app.complete()
  expect(app.text()).toContain(shown)
  // The last answer is held back, to show that no form goes out before it.
  await app.taps('提交', ...answers.slice(0, -1))
  expect(await app.forms()).toEqual([])
  await app.tap('确定')
  expect((await app.forms()).map(wallet)).toEqual([sent])
  await app.startsAfresh()
  expect(app.text()).toContain(`Pavex钱包余额${balance}元`)
})

test('nothing of a refused wallet decision goes out with the next contract', async () => {
  const app = await openSale(90203)
  await app.complete()
  await app.steer('sale/apply', { body: { code: -10 } })
  await app.taps('提交', '确定', '确定', '立即使用', '确定')
  expect(app.toast()).toBe('该销售客户可用授信额度不足，不能提交合同!')
  await app.type('重量', '10')
  await app.taps('提交', '确定', '确定', '确定')
  // The refused form is listed too. The second one has values of its own because `settleWallet`
  // decides anew in each submission: with the weight at 10 there is no 立即使用 to tap and no 40000 to
  // send.
  expect((await app.forms()).map(wallet)).toEqual([
    [22, 40000, 6000],
    [33, 0, 4000],
  ])
})

test('a deposit that the wallet can’t cover is refused', async () => {
  const app = await openSale(90202)
  await app.complete()
  await app.changeRecord((record) => (record.availablePavexMoney = 100))
  await app.pullDown()
  await app.taps('提交', '确定', '确定', '确定')
  expect(app.toast()).toBe('可用余额为100.00元，需使用Pavex支付6,000.00元,请先充值!')
  // `settleWallet` returns `send` even after it has refused a shortage, so this also checks that
  // such a decision has nothing to send.
  expect(await app.forms()).toEqual([])
})

/** At the credit-limit prompt with too little in the wallet, and on to the recharge page. */
async function toRecharge() {
  const app = await openSale(90203)
  await app.complete()
  await app.changeRecord((record) => (record.availablePavexMoney = 100))
  await app.pullDown()
  expect(app.text()).toContain('去充值')
  await app.taps('提交', '确定', '确定', '立即使用')
  // 46,000.00 is the 40,000 and the deposit of 6,000 together. The refusal doesn't end the
  // submission: `offerWallet` loops and leaves the prompt open for the return from the recharge
  // page.
  expect(app.toast()).toBe('Pavex可用余额为100.00元，需使用Pavex支付46,000.00元,请先充值!')
  await app.tap('Pavex充值')
  return app
}
test('after a recharge the prompt goes on with the new balance, also when that comes late', async () => {
  const app = await toRecharge()
  // The load on coming back fails, so 立即使用 has to repeat it through `isFresh`. Its answer is held
  // until after the tap, and the question must still name the new balance.
  await app.steer('wechat/sale/saleIndex', { status: 502 })
  await back()
  await app.settle()
  const load = app.hold('saleIndex')
  await app.tap('立即使用')
  await load()
  expect(app.text()).toContain('Pavex可用余额为100,000.00元，使用Pavex支付46,000.00元')
  await app.tap('确定')
  expect((await app.forms()).map(wallet)).toEqual([[22, 40000, 6000]])
})
// A new weight leaves the prompt open, so it has to be answered. Enough credit closes it by
// itself, which counts as a no, and therefore that row has no answers. The notice still comes,
// since the forms are compared before it matters whether there is a wallet decision.
test.each<[string, (record: Sale) => unknown, string[]]>([
  ['a weight', (record) => (record.orderDetails![0]!.realWeight = 26), ['立即使用', '确定']],
  ['the credit', (record) => (record.applySale!.leftMoney = 1e6), []],
])('a contract in which %s has changed since the checks is not sent', async (_, change, answers) => {
  const app = await toRecharge()
  await app.changeRecord(change)
  await back()
  await app.settle()
  await app.taps(...answers)
  expect(app.text()).toContain('订单信息有更新')
  await app.taps('确定', '提交')
  expect(app.text()).toContain('是否确认提交?')
  expect(await app.forms()).toEqual([])
})

test('a notice that is closed with the back button ends the submission', async () => {
  const app = await openSale(90202)
  await app.complete()
  await app.taps('提交', '确定')
  expect(app.text()).toContain('客户担保额度')
  // Answering with no value is what the back button does. `inform` then gives nothing truthy, and
  // `settleWallet` stops at that notice.
  layers.at(-1)!.answer()
  await app.settle()
  expect(app.text()).toContain('订单明细')
  expect(await app.forms()).toEqual([])
})
