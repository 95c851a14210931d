/*
 * Drives the three lists through the whole app: bills, processing orders and receipts. A test
 * opens a list on a tab, acts as a user would, and then compares the cards shown with the requests
 * that were sent. Replies can be held back to settle the order in which they arrive, or steered to
 * make a load or a confirmation fail. Clearing the record of requests midway lets a test count
 * just those that its next step causes.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { getDate } from '@/common/dates'
import { back, returnTo, stack } from '@/shell/pages'
import { openSystem, seeListEnds, type OpenedApp } from '../../../../tests/openApp'
import { orderState } from './rules'

const bills = {
  name: '提货单',
  route: '/procPages/orderRecord/billLadingOrder/billLadingOrder',
  path: 'api/procMain/searchAllWareHouseOutMainOrderForInfo',
} as const
const orders = {
  name: '加工单',
  route: '/procPages/orderRecord/processingList/processingList',
  path: 'api/procMain/searchAllProcMainListForInfo',
} as const
const receipts = {
  name: '入库单',
  route: '/procPages/orderRecord/warehousing/warehousing',
  path: 'api/procMain/searchAllWareHouseinMainListForNormalInfo',
} as const
const plant = '昆山石浦板材加工有限公司'

/**
 * Adds asked to the app: the bodies of the requests to this list's own look-up, in the order sent.
 * Requests to other paths, such as the batch, don't show up in it.
 */
async function openList({ route, path }: typeof bills | typeof orders | typeof receipts, navActive: number | string) {
  const app = await openSystem('proc')
  await app.open(route, { navActive })
  return { ...app, asked: async () => (await app.sent(path)).map(({ body }) => body) }
}
/**
 * Reads the top page alone, since lists that lie below it in the stack have cards too.
 */
const cards = (app: OpenedApp) => [...app.top().querySelectorAll('.card')].map(({ textContent }) => textContent)
const card = (app: OpenedApp, billNo: string) => cards(app).find((text) => text.includes(billNo))
const activeTab = (app: OpenedApp) => app.top().querySelector('[role=tab][aria-selected=true]')!.textContent
const chosenChip = (app: OpenedApp) => app.top().querySelector('[role=radio][aria-checked=true]')!.textContent.trim()
const pullDown = (app: OpenedApp) => stack.at(-1)!.fire('pullDown').then(app.settle)
/**
 * The first tap puts the question and the second answers it; a test that needs the question to be
 * refused has to tap by itself.
 */
async function confirmAll(app: OpenedApp) {
  await app.tap('批量确认')
  await app.tap('确定')
}
beforeEach(() => void vi.unstubAllGlobals()) // the ends of lists are out of view again
afterEach(() => void vi.useRealTimers())

test('the menu opens each list on its first tab', async () => {
  const app = await openSystem('proc')
  await app.open('/procPages/orderRecord/selList')
  for (const [entry, tab, first] of [
    ['入库单', '预入库', 'YRK10005201'],
    ['加工单', '待确认', 'JG10007101'],
    ['提货单', '待确认', 'TD10006201'],
  ] as const) {
    await app.tap(entry)
    expect(activeTab(app)).toBe(tab)
    expect(app.text()).toContain(first)
    await back()
  }
  // The whole body is compared here, so a field added to the search of bills has to be added here
  // as well. Later tests look at single fields.
  expect((await app.sent(bills.path))[0]!.body).toEqual({
    orderStatus: '1',
    page: { pageNum: '1', pageSize: '10', totalPage: 0 },
    startDate: '',
    endDate: '',
    procCorpID: '',
    procCorp: '',
    truckNo: '',
    id: '',
    idStr: '',
  })
})

describe.each([
  { ...bills, list: bills, tab: 3, status: { orderStatus: '3' }, number: '加工单号', from: 'startDate' },
  { ...orders, list: orders, tab: 3, status: { orderStatus: '3' }, number: '加工单号', from: 'createDateStart' },
  { ...receipts, list: receipts, tab: 1, status: {}, number: '入库单号', from: 'createDateStart' },
])('$name', ({ list, tab, status, number, from }) => {
  test('a search and 重置 start at page 1 and keep the tab, whatever page was reached', async () => {
    // With the end of the list in view, page after page is loaded until the list says that there
    // are no more.
    seeListEnds()
    const app = await openList(list, tab)
    await vi.waitFor(() => expect(app.text()).toContain('没有更多了'))
    const all = cards(app)
    // The first page is asked for as the text '1', the following ones as numbers.
    expect((await app.asked()).slice(0, 3).map(({ page }) => page.pageNum)).toEqual(['1', 2, 3])
    // The second request carries the page count; above 2 it proves that the list had gone past its
    // first pages before the search.
    expect((await app.asked())[1].page.totalPage).toBeGreaterThan(2)

    // Takes the number out of the first card's text: capitals, then 1000 and four digits, as in
    // TD10006201.
    const billNo = all[0]!.match(/[A-Z]+1000\d{4}/)![0]
    await app.forget()
    await app.tap('查询')
    await app.type(number, billNo)
    await app.tap('确定')
    // Matching a list also compares its length, so this allows exactly one request.
    expect(await app.asked()).toMatchObject([{ ...status, billNo, page: { pageNum: '1' } }])
    expect(cards(app)).toEqual([all[0]])

    await app.forget()
    await app.tap('查询')
    await app.tap('重置')
    await vi.waitFor(() => expect(cards(app)).toEqual(all))
    // Just the first request is looked at, because the list then loads its further pages again.
    expect((await app.asked())[0]).toMatchObject({ ...status, page: { pageNum: '1' } })
    expect(app.field(number).value).toBe('')
  })

  test('another tab drops the filter, in the request and in the drawer', async () => {
    const app = await openList(list, tab)
    await app.tap('查询')
    await app.tap(plant)
    // The first 确定 after this takes the date that the picker offers, which is today; the second
    // applies the drawer with company and date.
    await app.tap('起始时间')
    await app.tap('确定')
    await app.tap('确定')
    // The date goes out under a name that differs by list: startDate for bills, createDateStart
    // for the other two.
    expect((await app.asked()).at(-1)).toMatchObject({ procCorpID: 602, [from]: getDate() })
    expect(app.text()).toContain(`${plant} · ${getDate()}起`)

    await app.forget()
    await app.tap(list === receipts ? '成品入库' : '全部提单')
    // Orders leave empty fields out while bills and receipts send empty texts; the fallback to ''
    // makes them comparable. Since all requests are counted, this also shows that changing the tab
    // loads once.
    expect((await app.sent()).map(({ body }) => [body.procCorpID || '', body[from] || ''])).toEqual([['', '']])
    await app.tap('查询')
    expect(chosenChip(app)).toBe('全部')
    expect(app.text()).toContain('起始时间')
  })
})

// Orders set pullShowsAll and lose their filter when pulled down; bills don't set it and keep the
// company chosen, 602.
test.each([
  { list: bills, kept: 602, chip: plant },
  { list: orders, kept: undefined, chip: '全部' },
])('pulling $list.name down asks for page 1, and the drawer shows $chip', async ({ list, kept, chip }) => {
  seeListEnds()
  const app = await openList(list, 4)
  await app.tap('查询')
  await app.tap(plant)
  await app.tap('确定')
  await vi.waitFor(() => expect(app.text()).toContain('没有更多了'))
  // Typed but not applied with 确定, so this text must not reach the request that the pull sends.
  await app.type('加工单号', '还没有确定')
  await app.forget()
  await pullDown(app)
  const [{ procCorpID, billNo, page }] = await app.asked()
  expect([procCorpID, billNo, page.pageNum, chosenChip(app)]).toEqual([kept, undefined, '1', chip])
})

test('a late answer of the tab that was left is dropped, and a failed load can be tried again', async () => {
  const app = await openList(bills, 1)
  // The answer for 提货中 stays out while the next tab's load is refused with 500. Any card seen
  // after late() could therefore come only from the tab that was left.
  const late = app.hold(bills.path)
  await app.tap('提货中')
  await app.steer({ backend: 'proc', path: bills.path, body: { code: 500, data: null } })
  await app.tap('已出库')
  await late()
  expect(cards(app)).toEqual([])
  await app.tap('重新加载')
  expect(card(app, 'TD10006206')).toBeDefined()
})

// The second row opens with the text '4' and expects the number 4: the detail gets the tab's own
// value, not the parameter as it came. Receipts pass no tab on, and raw material adds number and
// depot to the id.
test.each([
  [bills, 1, 'TD10006201', 'billWhether', { id: 6201, navActive: 1 }],
  [bills, '4', 'WEO10006251', 'transferOrderConfirmation', { id: 6251, navActive: 4 }],
  [orders, 2, 'JG10007103', 'processingOrderConfirmed', { id: 7103, navActive: 2 }],
  [receipts, 0, 'YRK10005202', 'preLoading', { id: 5202 }],
  [receipts, 1, 'RK10005301', 'prewarehousingdetails', { id: 5301, billNo: 'RK10005301', library: '宝山钢材仓储园' }],
  [receipts, 2, 'JG10007121', 'preDetails', { id: 7121 }],
])('%#: a card opens its detail', async (list, tab, billNo, detail, params) => {
  // The transfer's card is waited for while the further pages load.
  if (billNo.startsWith('WEO')) seeListEnds()
  const app = await openList(list, tab)
  await vi.waitFor(() => expect(app.text()).toContain(billNo))
  await app.tap(billNo)
  expect([stack.at(-1)!.path, { ...stack.at(-1)!.params }]).toEqual([`/procPages/orderRecord/${detail}`, params])
})

test('the number decides which detail opens, and only 全部提单 names states', async () => {
  const app = await openList(bills, 2)
  // On any tab but 全部提单 the cards carry no state, as the tab's name already tells it.
  expect(card(app, 'TD10006204')).not.toContain('提货中')
  // Both bills have the same confirmation and permit but different types, and their states differ.
  // The detail still goes by the WEO at the start of the number.
  const list = [
    { id: 6251, billNo: 'WEO1', billType: 1, isUserConfirm: 1, permit: 3, feeSum: 1234.5 },
    { id: 6201, billNo: 'TD2', billType: 2, isUserConfirm: 1, permit: 3 },
  ]
  await app.steer({ backend: 'proc', path: bills.path, body: { data: { list, totalPage: 1 } } })
  await app.tap('全部提单')
  expect(cards(app)).toEqual([expect.stringMatching(/提货中.*￥1,234\.50/), expect.stringContaining('已完成')])
  await app.tap('WEO1')
  expect(stack.at(-1)!.path).toMatch(/transferOrderConfirmation$/)
})

test('receipts say whether they are confirmed; products only where that is asked for', async () => {
  const app = await openList(receipts, 1)
  expect(card(app, 'RK10005301')).toMatch(/待确认.*32\.200吨/)
  expect(card(app, 'RK10005302')).toContain('已确认')
  await app.tap('成品入库')
  expect(card(app, 'JG10007121')).toContain('待确认')
  // A product whose oddmentsFlag is not 1 gets no state, so neither 待确认 nor 已确认 may appear.
  expect(card(app, 'JG10007123')).not.toContain('确认')
  await app.tap('预入库')
  expect(app.text()).not.toContain('批量确认')
  await app.tap('提示：')
  // The pattern is tied to both ends, so the text read while the tip is open is the tip and its
  // button and nothing more.
  expect(app.text()).toMatch(/^提示：1\..*自动取消。 ?我知道了$/)
})

// The rows pin which field wins. Permit 5 alone would read 客户取消, but with arrangementStatus '1'
// the order reads 排产中; checkFlag 1 counts only once the order is arranged, so permit 4 with it
// still reads 排产中. An unknown permit gives no state.
test.each([
  [{ permit: 0 }, '审核中'],
  [{ permit: '2', arrangementStatus: '0' }, '审核未通过'],
  [{ permit: 4, checkFlag: 1 }, '排产中'],
  [{ permit: 5, arrangementStatus: '1' }, '排产中'],
  [{ permit: 0, arrangementStatus: 1, checkFlag: 1 }, '加工完成'],
  [{ permit: null }, undefined],
])('an order with %j reads %s', (order, text) => {
  expect(orderState({ id: 1, ...order })?.text).toBe(text)
})

describe('coming back', () => {
  // The columns are the tab the list was opened with, the tab then tapped, if any, the tab it is
  // returned to with, and the name of the tab that must show.
  test.each([
    ['another tab', 1, undefined, 2, '提货中'],
    ['the same tab', '1', undefined, 1, '待确认'],
    ['the tab that it was opened with, after the user has chosen another', 1, '已出库', 1, '待确认'],
  ])('with %s loads once', async (_, opened, chosen, navActive, shown) => {
    const app = await openList(bills, opened)
    if (chosen) await app.tap(chosen)
    // Puts a page on top, so that returnTo has the list below to go back to.
    await app.open('/procPages/orderRecord/selList')
    await app.forget()
    // With the answer held, a second load that started on the way back would still be recorded
    // before the first one ends.
    const answer = app.hold(bills.path)
    void returnTo(bills.route, { navActive })
    await app.settle()
    await answer()
    expect(activeTab(app)).toBe(shown)
    // One entry means one request: showing the page and changing its tab must not both load.
    expect(await app.asked()).toMatchObject([{ orderStatus: String(navActive), page: { pageNum: '1' } }])
  })

  test('shows what was done meanwhile, and keeps the search', async () => {
    const app = await openList(bills, 1)
    await app.tap('查询')
    await app.type('加工单号', 'TD1000620')
    await app.tap('确定')
    expect(card(app, 'TD10006201')).toBeDefined()
    // Opens the same list a second time above the first. The batch is confirmed there, so the list
    // below can learn of it only when it is shown again.
    await app.open(bills.route)
    await confirmAll(app)
    await back()
    await app.settle()
    expect(card(app, 'TD10006201')).toBeUndefined()
    expect(card(app, 'TD10006202')).toBeDefined()
    // TD10006202 is still listed though nothing waits any more, so a card that is left does not
    // bring the button back. The absence of WEO shows that the search for TD1000620 still applies.
    expect(app.text()).not.toMatch(/批量确认|WEO/)
  })

  test('finds that the review time has gone on', async () => {
    // Just the date is faked, so it can be put forward by hand while the page's real timers go on
    // ticking.
    vi.useFakeTimers({ toFake: ['Date'] })
    const app = await openList(orders, 1)
    expect(card(app, 'JG10007102')).toContain('00:25:00')
    await app.tap('JG10007101')
    vi.setSystemTime(Date.now() + 90_000)
    // The new load is held, so the time left has to come from the deadline already known and not
    // from a fresh reply. 25:00 less 90 seconds is 23:30, and the pattern accepts 23:20 to 23:39.
    app.hold(orders.path)
    void back()
    await app.settle()
    await vi.waitFor(() => expect(card(app, 'JG10007102')).toMatch(/00:23:[23]\d/), 2500)
  })
})

describe('confirming all', () => {
  const batch = 'api/procMain/updateWareHouseOutMainForConfirmBatchForOutAndWeo'

  test('bills: asks, sends the applied search once, and the button goes with the last that waited', async () => {
    const app = await openList(bills, 1)
    await app.tap('批量确认')
    expect(app.text()).toContain('你确定要把名下所有待确认的提货单全部确认吗 ?')
    await app.tap('取消')
    await app.tap('查询')
    await app.type('加工单号', '还没有确定')
    // A click beside the drawer closes it without applying the number typed, which is why billNo
    // is expected to be undefined below.
    app.top().querySelector<HTMLElement>('.van-overlay')!.click()
    const answer = app.hold(batch)
    await confirmAll(app)
    // A tap while the first request is under way must not send a second one.
    await app.tap('确认中')
    await answer()
    const sent = await app.sent(batch)
    expect(sent.map(({ body }) => [body.orderStatus, body.billNo])).toEqual([['1', undefined]])
    expect(app.toast()).toBe('批量确认成功!')
    expect(app.text()).not.toMatch(/TD10006201|批量确认/)
  })

  // Raw material has neither askWaiting nor anyWaits, so its button stays and the second try is
  // answered with a toast. For finished products the list's reply tells that none wait, and the
  // button goes.
  test('receipts: raw material keeps its button, finished products lose it', async () => {
    const app = await openList(receipts, 1)
    await confirmAll(app)
    expect(app.toast()).toBe('批量确认成功')
    expect(card(app, 'RK10005301')).toContain('已确认')
    await confirmAll(app)
    expect(app.toast()).toBe('没有可确认的明细')

    await app.tap('成品入库')
    await confirmAll(app)
    expect(card(app, 'JG10007121')).toContain('已确认')
    expect(app.text()).not.toContain('批量确认')
  })

  // The message 'zore' stands for nothing to confirm and 'error' for a plain failure; another
  // message is shown as it is, and without one a general text appears. After a 502 the outcome is
  // unknown, so the list is loaded a second time to show what holds now.
  test.each([
    [{ body: { message: 'zore' } }, '没有可确认的提货单'],
    [{ body: { code: 200, message: 'error' } }, '批量确认失败'],
    [{ body: { code: 400, message: '仓库正在盘点' } }, '仓库正在盘点'],
    [{ body: { code: 200 } }, '操作失败!'],
    [{ status: 502 }, '没有收到结果，操作可能已经完成，请先核对', 2],
  ])('%j says %s and leaves list and button', async (reply, toast, loads = 1) => {
    const app = await openList(bills, 1)
    await app.steer({ backend: 'proc', path: batch, ...reply })
    await confirmAll(app)
    expect(app.toast()).toBe(toast)
    // The first load on opening counts too, hence the default of 1.
    expect(await app.asked()).toHaveLength(loads)
    expect(app.text()).toMatch(/TD10006201.*批量确认/)
  })
})
