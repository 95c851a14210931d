/*
 * Opens the payment and settlement histories in a test app and follows applications through
 * countdown, withdrawal, receipts and approval log. A test sets the backend's replies with `steer`
 * before the step that needs them, acts with `tap`, and then reads the cards, the toast or the
 * requests that were sent. The last two tables call amountOf and stateOf directly, with no screen.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Application } from '@/api/bal/records'
import { holdTimers, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { amountOf, stateOf } from '../../bal/hub/records'

const files = { backend: 'zoral', path: 'wechat/bal/showBillFile' }
const withdrawal = { backend: 'zoral', path: 'public/cancelPayMain' }
const logs = { backend: 'zoral', path: 'public/showBillLogsForWeChat' }

/**
 * By default a record is under review, because permit is 0, so it can be withdrawn. The id in its
 * subSortTypeName tells the cards apart.
 */
const record = (id: number, given: Partial<Application> = {}): Application => ({
  id,
  subSortType: 59,
  subSortTypeName: `加工结算${id}`,
  createDate: '2026-03-02 09:00:00',
  permit: 0,
  countFile: 0,
  ...given,
})
const openPayments = (app: OpenedApp, list: Application[]) => app.open('/pagesOrder/apply/applyHistory', { list })
const openSettlements = (app: OpenedApp, applyBalMainList: Application[], tab = 1) =>
  app.open('/pagesOrder/bal/applyHistory', { applyBalMainList, tab })
const cards = (app: OpenedApp) => [...app.top().querySelectorAll('section.card')].map((card) => card.textContent)

test('each waiting application counts down its own window, also after another is withdrawn', async () => {
  const app = await openSystem('zoral')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], now: new Date(2026, 2, 2, 9, 30) })
  onTestFinished(() => void vi.useRealTimers())
  await openPayments(app, [
    record(1, { subSortType: '115' }),
    record(2),
    record(3),
    record(4, { createDate: '2026-03-02 07:30:00' }),
    record(5, { permit: 2 }),
  ])
  // At 9:30, kind 115 has 30 minutes left of its hour, and kind 59 has 60 left of its hour and a
  // half. The application from 7:30 ran out at 9:00 and shows no time.
  const times = () => cards(app).map((text) => /剩余 ([\d:]+)/.exec(text)?.[1])
  expect(times()).toEqual(['00:30:00', '01:00:00', '01:00:00', undefined, undefined])
  // Permit 2 still reads as under review, but it has neither a countdown nor a cancel button.
  expect(cards(app)[4]).toContain('审核中')
  expect(cards(app)[4]).not.toContain('取消')

  await app.steer({ ...withdrawal, body: '1' })
  // Counted from 0, this is the second cancel button, which belongs to record 2.
  await app.tap('取消', 1)
  expect((await app.sent('cancelPayMain'))[0]!.query).toEqual({ vID: '2', subSortType: '59' })
  // The next card has moved up under the finger.
  expect(document.body.classList).toContain('van-toast--unclickable')
  await vi.advanceTimersByTimeAsync(2000)
  // Record 3 is now the second card and keeps its own time, two seconds less than before. A
  // countdown tied to the position would show another card's time here.
  expect(times()).toEqual(['00:29:58', '00:59:58', undefined, undefined])
  expect(app.text()).not.toContain('加工结算2')
})

// After a 504 the withdrawal may have gone through, so the toast asks the user to check first
// instead of calling it failed.
test.each([
  [{ body: '-2' }, '加工结算1已经在审核中，不能取消!'],
  [{ body: { code: 1 } }, '操作失败,请联系Tevrin客服!'],
  [{ status: 504 }, '没有收到结果，操作可能已经完成，请先核对'],
])('a withdrawal answered with %o says %s and can be tried again', async (reply, toast) => {
  const app = await openSystem('zoral')
  await openPayments(app, [record(1)])
  await app.steer({ ...withdrawal, ...reply })
  await app.tap('取消')
  expect(app.toast()).toBe(toast)
  // Success is the number 1 here and the text '1' in other tests; both have to be accepted.
  await app.steer({ ...withdrawal, body: 1 })
  await app.tap('取消')
  expect([app.toast(), app.text()]).toEqual(['取消成功!', expect.stringContaining('暂无信息')])
})

test('a withdrawn settlement stays for a moment, in which it isn’t withdrawn again', async () => {
  const app = await openSystem('zoral')
  await openSettlements(app, [record(1), record(2)])
  holdTimers()
  await app.steer({ ...withdrawal, body: '1' })
  // Fetched before the tap, so that the second click hits the same button while its card is still
  // on show.
  const button = app.top().querySelector<HTMLElement>('.card .van-button')!
  await app.tap('取消')
  button.click()
  await app.settle()
  // Both cards are still there, and the second click has sent no request.
  expect([cards(app).length, (await app.sent('cancelPayMain')).length]).toEqual([2, 1])
  await vi.advanceTimersByTimeAsync(1500)
  expect(cards(app)).toEqual([expect.stringContaining('加工结算2')])
})

test('receipts go to the card that asked for them, and those that didn’t come are asked for again', async () => {
  const app = await openSystem('zoral')
  const named = (fileName: string) => ({ data: { billFlowFiles: [{ fileName, fileUrl: 'a.png' }] } })
  await app.steer({ ...files, body: named('甲回单') })
  // The replies are used in turn: record 1 gets its receipt and record 3 gets the 500.
  await app.steer({ ...files, status: 500 })
  const answerFirst = app.hold('showBillFile')
  await openPayments(app, [record(1, { countFile: 1 }), record(2), record(3, { countFile: 1 })])
  await answerFirst()
  await app.steer({ ...files, body: named('丙回单') })
  await app.tap('重新加载')
  expect(cards(app).map((text) => /银行回单附件\s*(--|.回单)/.exec(text)?.[1])).toEqual(['甲回单', '--', '丙回单'])
  // Record 2 has a countFile of 0 and isn't asked about. The reload asks for record 3 alone, since
  // record 1 has its receipt.
  expect((await app.sent('showBillFile')).map(({ body }) => body)).toEqual(
    [1, 3, 3].map((id) => ({ 'billFlowFile.applyID': id })),
  )
})

test.each([
  [openPayments, [{}], true],
  [openPayments, [], false],
  [openSettlements, [], true],
])('the state opens the approval log, a payment’s only when it has steps (%#)', async (open, billFlowLogs, opens) => {
  const app = await openSystem('zoral')
  await open(app, [record(1, { permit: -1 })])
  // This entry comes with each reply, even when billFlowLogs is empty. It is enough to open a
  // settlement's log, but not a payment's.
  const billFlowLogNew = { permitType: 2, remarkToOperator: '金额有误' }
  await app.steer({ ...logs, body: { message: 'OK', data: { billFlowLogs, billFlowLogNew } } })
  await app.tap('审核不通过')
  expect((await app.sent('showBillLogsForWeChat'))[0]!.query).toEqual({
    'billFlowLog.billID': '1',
    'billFlowLog.modelID': '59',
  })
  expect(app.text().includes('金额有误')).toBe(opens)
})

test.each([
  [0, ['销售补差', '运输对账', '其他']],
  [1, ['销售结算', '采购作废', '其他']],
])('tab %s lists %o, and no refund', async (tab, listed) => {
  const app = await openSystem('zoral')
  // The last name belongs to neither tab in particular and is listed under both, while the refund
  // is listed under neither.
  const names = ['销售结算', '采购作废', '采购无货退款', '销售补差', '运输对账', '其他']
  const list = names.map((subSortTypeName, id) => record(id, { subSortTypeName }))
  await openSettlements(app, list, tab)
  // The filter keeps the order of `names`, so this checks which cards are shown, not how they are
  // sorted.
  expect(names.filter((name) => app.text().includes(name))).toEqual(listed)
  expect(app.text()).toContain(tab ? '结算金额' : '补差金额')
})

// The refund is in the list but gets no card, so the note has to go by what is drawn, not by the
// length of the list.
test.each([
  ['only a refund', '采购无货退款', true],
  ['a kind that is listed but not counted', '其他', false],
])('the empty note follows the cards on show: %s', async (_, subSortTypeName, isEmpty) => {
  const app = await openSystem('zoral')
  await openSettlements(app, [record(1, { subSortTypeName })])
  expect(app.text().includes('暂无信息')).toBe(isEmpty)
})

test('the last settlement to be withdrawn leaves the empty note', async () => {
  const app = await openSystem('zoral')
  await openSettlements(app, [record(1)])
  holdTimers()
  await app.steer({ ...withdrawal, body: '1' })
  await app.tap('取消')
  await vi.advanceTimersByTimeAsync(1500)
  expect(app.text()).toContain('暂无信息')
})

test.each([
  [{ billType: 11, subSortType: 72 }, '1.00元(已退)'],
  [{ billType: '11', subSortType: '72', prePayMoney: '0' }, '0.00元'],
  [{ billType: 11 }, '2.00元'],
  [{ billType: 11, signMoney: null }, '0.00元'],
  [{ billType: 22 }, '-3.00元'],
  [{ billType: 72 }, undefined],
])('the amount of %o reads %s', (given, amount) => {
  // The three sums differ, so the text tells which one was read: prePayMoney for billType 11 with
  // subSortType 72, signMoney for 11 otherwise, applyMoney for 22. A prepayment of 0 also loses
  // its refunded mark.
  expect(amountOf(record(1, { prePayMoney: 1, signMoney: 2, applyMoney: -3, ...given }))).toBe(amount)
})

test.each([
  [0, { billType: 72 }, ['审核通过', '审核不通过', '审核中']],
  [0, { subSortType: 72 }, ['已完成', '审核不通过', '待客户确认中']],
  [1, { billType: 72 }, ['客户已同意', '客户不同意', '待客户确认']],
  [1, { billType: 11 }, ['审核通过', '审核不通过', '审核中']],
  [1, { billType: 11, subSortType: 72 }, [undefined, undefined, undefined]],
])('with zyType %s the states of %o read %o', (zyType, given, texts) => {
  // The permits stand in the order approved, refused, waiting. Under zyType 0 a subSortType of 72
  // changes the wording, under 1 a billType of 72 does.
  expect([1, -1, 0].map((permit) => stateOf(record(1, { ...given, permit }), { zyType })?.text)).toEqual(texts)
})
