/*
 * Drives the settlement list and the screens it leads to inside the running app, and judges them
 * by the toast, the text, the screen stack and the requests sent. Tests start from openList or
 * openPayment, steer single backend replies where a failure or special data is needed, and then
 * tap as a user would. Timers are held once the list is open, so delayed steps such as closing a
 * result or asking after a payment need `seconds`. Steering has to come before the tap that sends
 * the request.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, seeListEnds } from '../../../../tests/openApp'

const list = '/procPages/business/settlement/settlement'
const payment = '/procPages/business/settlement/settlementPay'
const success = '/pagesOrder/payment/paySuccess'
await loadScreens(list, payment, success, '/pagesOrder/payment/payErr', '/procPages/coupon/coupon')
await loadScreens('/procPages/repayOther/repayOther')
await import('@/shell/layers/SandboxCashier.vue')

const shown = () => stack.at(-1)!.path
const save = 'saveProcgetMoneyJiaGongByCustomer'

async function openList() {
  seeListEnds()
  const app = await openSystem('proc')
  await app.open(list)
  holdTimers()
  // Goes second by second and lets the app settle in between, so that what one timer sets off,
  // such as a request and its reply, is in place before the next second passes.
  async function seconds(count: number) {
    for (let passed = 0; passed < count; passed++) {
      await vi.advanceTimersByTimeAsync(1000)
      await app.settle()
    }
  }
  async function taps(...texts: string[]) {
    for (const text of texts) await app.tap(text)
  }
  async function goBack() {
    void stack.at(-1)!.close()
    await app.settle()
  }
  // The path may be just a part of the address, as the calls below show.
  const bodies = async (path: string) => (await app.sent(path)).map(({ body }) => body)
  return { ...app, seconds, taps, goBack, bodies }
}
/**
 * Without numbers it ticks two fees that come to 2602.50. The requests of the list's first load
 * are forgotten, so later checks see just what the payment screen and its return cause.
 */
async function openPayment(...numbers: string[]) {
  const app = await openList()
  await app.taps(...(numbers.length ? numbers : ['JG10008001', 'JG10008002']), '确定')
  await app.forget()
  return app
}

// The 200 coupon is of the other kind than the 50 one and is refused, while the 30 one joins it:
// 50 + 30 = 80. srealMoney stays at the full 2602.5, with the coupons sent beside it.
test('two fees are paid once, with coupons of one kind and the balance, and are then settled', async () => {
  const app = await openPayment()
  await app.taps('优惠券', '选择 ¥50.00', '选择 ¥200.00')
  expect(app.toast()).toBe('共享优惠券与独享优惠券不能同时使用！')
  await app.taps('选择 ¥30.00', '确定', '账户余额')
  expect(app.text()).toContain('使用优惠券80.00元')

  // Held before the tap, so that the same button can be clicked again while the first payment is
  // under way. The single body expected below shows that the second click sends nothing.
  const button = app.top().querySelector<HTMLElement>('footer button')!
  await app.tap('确定')
  button.click()
  await app.seconds(2)
  expect(await app.bodies(save)).toMatchObject([
    { idsStr: '88001,88002', srealMoney: 2602.5, type: '1', isCoupon: 1, couponSum: 80, couponidsStr: '9201,9202' },
  ])
  expect(app.text()).toMatch(/自主结算-已结算.*JG10008001/)
})

// 全选 stops at fee 20, which has another title, and passes fee 10. Fee 40 was ticked by hand before
// and must stay: 10 + 40 = 50. Fee 20 isn't among them, so the own means are still offered.
test('when 全选 stops halfway, a fee ticked further down is in both the amount and the ids', async () => {
  const app = await openList()
  const fee = (id: number, more = {}) => ({
    id,
    owner: '澜沣',
    mainBillNo: `JG${id}`,
    feeSum: id,
    invoiceFeeCorp: '',
    ...more,
  })
  const fees = [fee(10), fee(20, { isInVoiced: 1, invoiceFeeCorp: '恒岳', isreg: 1 }), fee(40)]
  const body = { code: 200, data: { pager: { list: fees, totalPage: 1 } } }
  await app.steer({ backend: 'proc', path: 'api/gather/paymentForBalOfCustomer', body })
  // Tapping the tab that is showing does nothing, so the list goes to the other tab and back to
  // load the steered fees.
  await app.taps('已结算', '待结算', 'JG40', '全选', '确定')
  expect(stack.at(-1)!.params.info).toMatchObject({ idsStr: '10,40', allPrice: 50 })
  expect(app.text()).toContain('支付宝')
})

// The second tap on JG10008011 unticks it. No title is left then for JG10008012 to clash with, and
// its company is filled in as the one to pay.
test('the company is forgotten once nothing is ticked', async () => {
  const app = await openList()
  await app.taps('JG10008011', 'JG10008012')
  expect(app.toast()).toBe('所选的结算明细不是同一结算单位，无法结算！')
  await app.taps('JG10008011', 'JG10008012', '确定', '找人代付', '确定')
  expect(app.field('代付单位').value).toBe('苏州恒岳机械制造有限公司')
})

// The refused fee leaves the earlier tick alone, so 确定 goes on with 88012 by itself.
test('a fee that another company has been asked for does not go with one that has to be', async () => {
  const app = await openList()
  await app.taps('JG10008012', 'JG10008014')
  expect(app.toast()).toBe('其中有费用已找人代付，有费用还须找人代付，请分开结算！')
  await app.tap('确定')
  expect(stack.at(-1)!.params.info).toMatchObject({ idsStr: '88012', repayOther: true })
})

// However the foreign fee came to be out of the selection, its title must not linger: it would bar
// the company from paying the remaining fees with its balance.
test.each([
  ['unticked', ['JG10008012', 'JG10008012', 'JG10008001']],
  ['unticked, and others stay', ['JG10008012', 'JG10008001', 'JG10008012']],
  ['refused', ['JG10008011', 'JG10008012']],
  ['ticked in a list that starts over', ['JG10008012', '已结算', '待结算', 'JG10008001']],
])('a fee for another company that was %s leaves the own means to the others', async (_, taps) => {
  const app = await openList()
  await app.taps(...taps, '确定', '账户余额', '确定')
  expect(await app.bodies(save)).toMatchObject([{ type: '1', idsStr: taps.includes('JG10008011') ? '88011' : '88001' }])
})

// With the fee unticked, its company must not be filled in either, and confirming the empty field
// sends no request.
test('a company whose fee was unticked is not asked to pay the others', async () => {
  const app = await openList()
  await app.taps('JG10008012', 'JG10008001', 'JG10008012', '确定', '找人代付', '确定')
  expect(app.field('代付单位').value).toBe('')
  await app.tap('确认')
  expect([app.toast(), await app.sent('agencyConfim')]).toEqual(['请选择代付单位！', []])
})

// Leaving the coupon screen by going back, without 确定, must add nothing to the payment.
test('coupons that were only looked at are not ticked', async () => {
  const app = await openPayment()
  await app.tap('优惠券')
  await app.goBack()
  await app.taps('账户余额', '确定')
  expect(await app.bodies(save)).toMatchObject([{ type: '1', isCoupon: 0, couponSum: 0, couponidsStr: '' }])
  expect(app.toast()).toBe('支付成功')
})

// The chosen feeType goes out with the first tab's search. A tap on the other tab starts from the
// full filter again, so its request carries the pager alone.
test('the drawer sends what was chosen, and the other tab starts without it', async () => {
  const app = await openList()
  await app.forget()
  await app.tap('查询')
  await app.tap('全部', 1)
  await app.taps('其他费用', '确定', '已结算')
  const pager = { pageNum: 1, pageSize: 10, resultCount: 0, totalPage: 0 }
  expect((await app.bodies('paymentForBalOfCustomer'))[0]).toEqual({ pager, diffBizDateFlag: '', feeType: 3 })
  expect((await app.bodies('findGatherListForBalMent'))[0]).toEqual({ pager })
})

// 支付宝 unticks both balances, and its second tap unticks itself, so nothing is chosen. If 账户余额 were
// still remembered, the later payment would go out as the group of both balances instead of type
// '2'.
test('balances that another way has unticked are not named', async () => {
  const app = await openPayment()
  await app.taps('账户余额', '余料款余额', '支付宝', '支付宝', '确定')
  expect(app.toast()).toBe('请选择支付方式！')
  await app.taps('优惠券', '选择 ¥50.00', '确定', '余料款余额', '确定')
  expect(await app.bodies(save)).toMatchObject([{ type: '2', isGroup: 0, couponSum: 50 }])
})

// A refusal can come as a code with the reason inside data, or as an HTTP error with the reason in
// its body; both must show the same text.
test.each([
  { body: { code: 0, data: { status: 2, msg: '账户已冻结' } } },
  { status: 409, body: { msg: '账户已冻结' } },
])('a payment refused with %j says why and keeps its means, and the fees their ticks', async (refusal) => {
  const app = await openPayment()
  await app.tap('账户余额')
  // The second round taps 确定 without choosing a means again, which works only if the first refusal
  // has kept the balance ticked.
  for (const times of [1, 2]) {
    await app.steer({ backend: 'proc', path: `api/gather/${save}`, ...refusal })
    await app.tap('确定')
    expect([app.toast(), shown(), (await app.sent(save)).length]).toEqual(['账户已冻结', payment, times])
    await app.seconds(4)
    expect([app.toast(), shown()]).toEqual(['', payment])
  }

  // The reloaded list no longer has 88001, so its tick goes with it. The tick of 88002 survives
  // although its row is new, and the hand-over takes the new token rather than the old one.
  const data = { pager: { list: [{ id: 88002, feeSum: 742.5 }], totalPage: 1 }, corpMoney: 800, tokenID: 'new' }
  await app.steer({ backend: 'proc', path: 'api/gather/paymentForBalOfCustomer', body: { code: 200, data }, times: 6 })
  await app.goBack()
  await app.tap('确定')
  expect(stack.at(-1)!.params.info).toMatchObject({ idsStr: '88002', allPrice: 742.5, tokenID: 'new' })
})

// The failed reload keeps the old rows and their total of 2,602.50 on show. Pulling down is the
// user's own fresh start, and after it nothing may be left ticked.
test('ticks that a failed load has left as they were are gone when the user has the list start over', async () => {
  const app = await openPayment()
  await app.steer({ backend: 'proc', path: `api/gather/${save}`, status: 409 })
  await app.taps('账户余额', '确定')
  await app.steer({ backend: 'proc', path: 'api/gather/paymentForBalOfCustomer', status: 500 })
  await app.goBack()
  expect(app.text()).toContain('2,602.50')
  void stack.at(-1)!.fire('pullDown')
  await app.settle()
  await app.tap('确定')
  expect([app.toast(), shown()]).toEqual(['请选择你要结算的记录!', list])
})

// Here the backend books the payment but the answer doesn't arrive. The app may claim neither
// success nor failure and must not send the payment again; the reloaded list shows what became of
// the fees.
test('a payment whose answer is lost is called unconfirmed, and the fees load again', async () => {
  const app = await openPayment()
  await app.steer({ backend: 'proc', path: `api/gather/${save}`, status: 504, booked: true })
  await app.taps('账户余额', '确定')
  expect(app.text()).toContain('结果尚未确认')
  await app.tap('确定')
  expect(app.text()).toContain('自主结算-待结算')
  expect(app.text()).not.toContain('JG10008001')
  expect(await app.sent(save)).toHaveLength(1)
})

// Paying in the cashier doesn't settle the outcome yet; decide does, and the app learns of it
// while the seconds pass. Both ways out of the success screen must end alike and withdraw nothing.
test.each(['its button', 'going back'])('fees paid by Alipay lead on to 已结算 by %s', async (way) => {
  const app = await openPayment()
  await app.taps('支付宝', '确定', '付款成功')
  await app.decide()
  await app.seconds(3)
  expect(shown()).toBe(success)
  await (way === 'going back' ? app.goBack() : app.tap('确定'))
  expect(app.text()).toMatch(/自主结算-已结算.*JG10008001/)
  expect(await app.sent('cancelPayment')).toEqual([])
})

test.each(['its button', 'going back'])('a recharge ends on 已结算 by %s, which loads once', async (way) => {
  const app = await openPayment()
  await app.tap('充值 >')
  await app.type('请输入充值金额', '5')
  await app.tap('确定', 1)
  await app.tap('付款成功')
  await app.decide()
  await app.seconds(3)
  await (way === 'going back' ? app.goBack() : app.tap('确定'))
  expect(app.text()).toContain('自主结算-已结算')
  // Counts first pages, because the list may go on to ask for further ones. Two of them would mean
  // that leaving the success screen had started the list twice.
  const loads = (await app.bodies('findGatherListForBalMent')) as { pager: { pageNum: number } }[]
  expect(loads.filter(({ pager }) => pager.pageNum === 1)).toHaveLength(1)
})

// Without a msg the reply leads to the general text, with one to that text. After either refusal
// the app stays on the payment screen, and the next 确定 tries again.
test('Alipay does not start without an order, and a cancelled payment is withdrawn', async () => {
  const app = await openPayment()
  await app.steer({ backend: 'proc', path: 'api/gather/scanCodetoPay', body: { code: 400 } })
  await app.taps('支付宝', '确定')
  expect([app.toast(), shown()]).toEqual(['操作失败!', payment])
  await app.steer({ backend: 'proc', path: 'api/gather/scanCodetoPay', body: { code: 400, msg: '账户已冻结' } })
  await app.tap('确定')
  expect([app.toast(), shown()]).toEqual(['账户已冻结', payment])
  await app.taps('确定', '取消付款', '重新支付')
  expect([shown(), (await app.sent('cancelPayment')).length]).toEqual([payment, 1])
})

// Leaving the cashier doesn't end the payment. While its outcome is open, a second payment of the
// same fees is turned away before any request; if it stays open for 30 seconds, the payment is
// withdrawn and reported as unconfirmed.
test.each([
  { isConfirmed: true, title: '自主结算-已结算' },
  { isConfirmed: false, title: '自主结算-待结算' },
])('a payment goes on after its screen is left, and holds its fees: %o', async ({ isConfirmed, title }) => {
  const app = await openPayment()
  await app.taps('支付宝', '确定', '付款成功')
  await app.goBack()
  await app.taps('确定', '账户余额', '确定')
  expect([app.toast(), await app.sent(save)]).toEqual(['上一次付款正在处理中，请勿重复操作', []])
  await app.goBack()

  if (isConfirmed) await app.decide()
  await app.seconds(isConfirmed ? 3 : 30)
  expect(app.text()).toContain(title)
  const questions = await app.sent('searchTraeNo')
  // The counts fit one question at the start and one every three seconds: 2 after 3 seconds, 11
  // after 30.
  expect(questions).toHaveLength(isConfirmed ? 2 : 11)
  // Splits off `call`, so that the rest can be compared with the withdrawal, which must name the
  // same traceNo. This `payment` hides the path constant throughout the test, so the path can't be
  // used here.
  const { call, ...payment } = questions[0]!.query
  expect([call, payment]).toEqual(['1', { traceNo: expect.any(String) }])
  expect((await app.sent('cancelPayment')).map(({ query }) => query)).toEqual(isConfirmed ? [] : [payment])
  if (!isConfirmed) expect(app.toast()).toContain('结果尚未确认')
})

// The first two fees are still ticked after going back, so tapping them again unticks them and
// leaves TD10008003. The end of the payment must clear what it paid for, not the newer choice, and
// must not switch tabs.
test('what was ticked after a payment had begun stays ticked when it ends, and what it paid for does not', async () => {
  const app = await openPayment()
  await app.taps('支付宝', '确定', '付款成功')
  await app.goBack()
  await app.taps('JG10008001', 'JG10008002', 'TD10008003', '确定')
  await app.goBack()
  await app.decide()
  await app.seconds(4)
  expect(app.text()).toContain('自主结算-待结算')
  expect(app.text()).not.toContain('JG10008001')
  await app.tap('确定')
  expect(stack.at(-1)!.params.info).toMatchObject({ idsStr: '88003', allPrice: 145.1 })
})

// The user is no longer on the screen that would show the result, so the toast has to say which
// payment it means. A recharge pays for no fees, hence their total stays.
test('a recharge that ends late names its own amount, and leaves the fees ticked', async () => {
  const app = await openPayment()
  await app.tap('充值 >')
  await app.type('请输入充值金额', '5')
  await app.tap('确定', 1)
  await app.tap('付款成功')
  void stack.at(-1)!.close()
  await app.settle()
  await app.decide()
  await app.seconds(4)
  expect(app.toast()).toBe('支付结算（充值5.00元）：支付成功')
  expect(app.text()).toContain('2,602.50')
})

// Typing after a company was picked drops that choice, even though text stands in the field.
// Confirming then sends nothing until a company is picked from the list again.
test('only a chosen company is asked to pay, and the fees are then closed to the payment screen', async () => {
  const app = await openPayment()
  await app.taps('找人代付', '确定', '上海沐川钢铁贸易有限公司')
  await app.type('代付单位', 'szhyjx')
  await app.tap('确认')
  expect([app.toast(), await app.sent('agencyConfim')]).toEqual(['请选择代付单位！', []])

  await app.type('代付单位', 'szhyjx')
  // The suggestions for the typed letters appear after a delay, which has to pass before one can
  // be tapped.
  await app.seconds(1)
  await app.taps('苏州恒岳机械制造有限公司', '确认')
  expect(await app.bodies('agencyConfim')).toEqual([
    { feeCorpID: 701, feeCorp: '苏州恒岳机械制造有限公司', agencyFlag: '1', id: '88001,88002' },
  ])
  // A single step back must reach the list, so the payment screen can't still lie in between.
  await app.goBack()
  await app.settle()
  expect(shown()).toBe(list)
})

// A refusal means that the fee's state has changed elsewhere, as with a company that has already
// paid, so the list loads again in both cases.
test.each([false, true])('退回代付 ends on the list, loaded again; refused: %s', async (isRefused) => {
  const app = await openPayment('JG10008014')
  const refusal = { code: 400, msg: '代付单位已付款' }
  if (isRefused) await app.steer({ backend: 'proc', path: 'api/gather/cancelFeeAgency', body: refusal })
  await app.taps('退回代付', '确定')
  expect(app.toast()).toBe(isRefused ? refusal.msg : '代付取消成功')
  await app.seconds(2)
  expect(stack.filter(({ path }) => path.includes('settlement')).map(({ path }) => path)).toEqual([list])
  expect(await app.sent('paymentForBalOfCustomer')).not.toEqual([])
})

// The second payment screen holds the same fees with a means already ticked. Left open, it would
// offer to pay them once more.
test('a payment screen that was opened meanwhile closes when the fees turn out to be paid', async () => {
  const app = await openPayment()
  await app.taps('支付宝', '确定', '付款成功')
  await app.goBack()
  await app.taps('确定', '账户余额')
  await app.decide()
  await app.seconds(4)
  expect(shown()).toBe(list)
  expect(app.text()).toMatch(/自主结算-已结算.*JG10008001/)
})

// Ticking both balances puts the coupon aside. Unticking one and looking into the coupon screen
// must not bring it back: neither the screen nor the payment may count its 50.
test('coupons that both balances have put aside are not spent unseen', async () => {
  const app = await openPayment()
  await app.taps('优惠券', '选择 ¥50.00', '确定', '账户余额', '余料款余额', '余料款余额', '优惠券')
  await app.goBack()
  expect(app.text()).not.toContain('50.00元')
  await app.tap('确定')
  expect(await app.bodies(save)).toMatchObject([{ couponSum: 0, couponidsStr: '' }])
})

// Fee 20 ends the first page and begins the second. Counted twice it would make 90 and repeat its
// id; listed once, the sum is 10 + 20 + 40 = 70.
test('a fee that a newer one has pushed on to the next page is listed and paid once', async () => {
  const app = await openList()
  const path = 'api/gather/paymentForBalOfCustomer'
  const page = (...ids: number[]) => ids.map((id) => ({ id, mainBillNo: `JG${id}`, feeSum: id }))
  await app.tap('已结算')
  for (const fees of [page(10, 20), page(20, 40)]) {
    await app.steer({ backend: 'proc', path, body: { code: 200, data: { pager: { list: fees, totalPage: 2 } } } })
  }
  await app.taps('待结算', '全选', '确定')
  expect(stack.at(-1)!.params.info).toMatchObject({ idsStr: '10,20,40', allPrice: 70 })
})

test('a coupon that has slid on to the next page is offered once', async () => {
  const app = await openPayment()
  for (const ids of [
    [10, 20],
    [20, 40],
  ]) {
    // With the same isgx the coupons are of one kind and can be ticked together.
    const data = { couponList: ids.map((id) => ({ id, isgx: 1, leftMoney: id })), totalPage: 2 }
    await app.steer({ backend: 'proc', path: 'api/coupon/myCoupon', body: { code: 200, data } })
  }
  await app.tap('优惠券')
  // Clicks whatever boxes are there, so a repeated coupon 20 would show up in the sum or the ids.
  for (const box of app.top().querySelectorAll<HTMLElement>('[aria-label^="选择 ¥"]')) box.click()
  await app.taps('确定', '账户余额', '确定')
  expect(await app.bodies(save)).toMatchObject([{ couponSum: 70, couponidsStr: '10,20,40' }])
})

// Goes back before the delay after which the screen would close by itself, so the reload can't
// depend on that screen still being open.
test('the list hears of a refused 退回代付 also when the user goes back at once', async () => {
  const app = await openPayment('JG10008014')
  await app.steer({ backend: 'proc', path: 'api/gather/cancelFeeAgency', body: { code: 400, msg: '代付单位已付款' } })
  await app.taps('退回代付', '确定')
  await app.goBack()
  await app.seconds(2)
  expect(await app.sent('paymentForBalOfCustomer')).not.toEqual([])
})

test('after a payment the list is back at its top, where the paid fees are', async () => {
  const app = await openPayment()
  // Taken while the payment screen is on top, so the list is the second from the end. Its place is
  // changed after the payment, and the reset therefore has to work once the list is uncovered.
  const scroller = stack.at(-2)!.scroller!
  await app.taps('账户余额', '确定')
  // A browser keeps the place of a covered page, whatever is set meanwhile.
  scroller.scrollTop = 300
  await app.seconds(3)
  expect([shown(), scroller.scrollTop]).toEqual([list, 0])
})
