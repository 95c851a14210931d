/*
 * Checks which amounts an account record shows, then drives the account and coupon screens through
 * a test system. The screens and the cashier layer are loaded once at the top, before a page is
 * opened. The screen tests each open their own system, so steered answers and held calls are set
 * up per test. A call held with hold is answered when the test calls the function it got back,
 * which fixes the order in which answers arrive.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, seeListEnds } from '../../../../tests/openApp'
import { amountsOf } from './records'

const account = '/procPages/info/account/index'
await loadScreens(account, '/procPages/info/account/detail', '/pagesOrder/payment/paySuccess')
await loadScreens('/procPages/coupon/coupon', '/procPages/coupon/usageDetails')
await import('@/shell/layers/SandboxCashier.vue')

/**
 * Only receiveMoney is zero here, so a row sets just the flag it is about. With isBalance true the
 * movements are [-200, 0], and the zero is dropped, which leaves [-200].
 */
const amounts = { balance: -200, receiveMoney: 0, remainBalance: '-30', realPayMoney: 150 }
test.each([
  [{ isBalance: true }, [-200]],
  [{ isRemainBalance: 1 }, [-30, -200]],
  [{ isCoupon: '1', receiveMoney: -20 }, [-20, -30]],
  [{ isBalance: '0' }, [150]],
  [{ receiveMoney: 5 }, [5]],
])('a record with %j shows %j', (fields, shown) => expect(amountsOf({ ...amounts, ...fields })).toEqual(shown))

test('a record tells its review, or leads to its lines', async () => {
  const app = await openSystem('proc')
  await app.open(account)
  await app.tap('已退回')
  expect(app.toast()).toBe('已退回,收款账户户名不符')
  await app.tap('余料代售')
  expect(await app.sent('myAccountOfYLDetail')).toMatchObject([{ query: { id: '9305' } }])
  expect(app.text()).toContain('实付金额1234.6')
})

test('a recharge is sent as typed; afterwards the sheet is closed and the balance is new', async () => {
  const app = await openSystem('proc')
  await app.open(account)
  holdTimers()
  await app.tap('充值')
  // 0.0 is typed text but no amount, so confirming it only brings the prompt back.
  await app.type('请输入充值金额', '0.0')
  await app.tap('确定')
  expect(app.toast()).toBe('请输入充值金额')

  await app.type('请输入充值金额', '0.08')
  await app.tap('确定')
  await app.tap('付款成功')
  await app.decide()
  await vi.advanceTimersByTimeAsync(3000)
  await app.settle()
  await app.tap('确定')
  // The array must match in length too, so this also proves that the refused 0.0 was never sent.
  expect(await app.sent('scanCodeBankAccReg')).toMatchObject([{ query: { realMoney: '0.08' } }])
  expect(app.text()).toContain('账户余额(元)58,620.58')
  expect(app.text()).not.toContain('充值金额(元)')
})

test.each(['取消', 'back'])(
  'a recharge sheet that is closed by %s before there is an order opens no cashier',
  async (way) => {
    const app = await openSystem('proc')
    await app.open(account)
    const order = app.hold('scanCodeBankAccReg')
    await app.tap('充值')
    await app.type('请输入充值金额', '100')
    await app.tap('确定')
    if (way === 'back') history.back()
    else await app.tap('取消')
    // history.back() takes effect later, so the sheet has to be waited for before the order is
    // answered.
    await vi.waitFor(() => expect(app.text()).not.toContain('充值金额(元)'))
    await order()
    expect(app.text()).not.toContain('付款成功')
  },
)

test('a late balance leaves the newer one alone', async () => {
  const app = await openSystem('proc')
  const late = app.hold('myAccount')
  await app.open(account)
  const body = { code: 200, data: { corpMoney: { leftMoney: 7.5 }, pager: { list: [], totalPage: 1 } } }
  // The first load is still held, so this answer serves the refresh, and 7.50 has to survive the
  // older answer released by late().
  await app.steer({ backend: 'proc', path: 'api/account/myAccount', body })
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  await late()
  expect(app.text()).toContain('账户余额(元)7.50')
})

test('the uses of coupons grow page by page, and lead to their fees', async () => {
  seeListEnds()
  const app = await openSystem('proc')
  await app.open('/procPages/coupon/coupon')
  await app.tap('已使用')
  expect(app.text().match(/结余/g)!.length).toBeGreaterThan(10)
  await app.tap('-20.00')
  expect(app.text()).toContain('合计优惠券：¥20.00')
})
