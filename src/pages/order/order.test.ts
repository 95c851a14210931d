/*
 * Runs the order list against the simulated zoral backend: cards, dialogs, the way into an order,
 * cancelling, searching, paging and coming back. Tests steer or hold single answers of the
 * backend, act on the page by its visible labels, and then compare the text, the page stack and
 * the queries that were sent. A steered answer has to be set before the action that asks for it.
 * The helpers below reduce the page to order numbers and the requests to their queries, so that
 * paging and searching can be compared as plain lists.
 */
import { expect, test, vi } from 'vitest'
import { setMaxDate } from '@/common/dates'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { holdTimers, openSystem, seeListEnds, type OpenedApp } from '../../../tests/openApp'

const list = { backend: 'zoral', path: 'wechat/order/orderList' }
const openList = async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/order/order')
  return app
}
/**
 * The operator's ID is blanked because toEqual treats an undefined key as absent; expectations
 * then name only paging and search.
 */
const queries = async (app: OpenedApp) =>
  (await app.sent('orderList')).map(({ query }) => ({ ...query, 'order.operatorID': undefined }))
/**
 * Takes '90318' or 'Y30255-1' from in front of the order date, in the order of the cards. A list
 * without cards gives an empty array instead of null.
 */
const numbers = (app: OpenedApp) => app.text().match(/Y?\d+(-1)?(?= · 订单日期)/g) ?? []
const topPath = () => stack.at(-1)!.path
async function search(app: OpenedApp, text: string) {
  await app.type('单位名称', text)
  // Key code 13 is Enter: typing alone doesn't search, the key press does.
  app.field('单位名称').dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
}

test('a card tells which order it is, what is overdue and what is unpaid', async () => {
  const app = await openList()
  expect(await queries(app)).toEqual([{ 'pager.pageNum': '1' }])
  // The figures hang together: 1,286,429.10 less the 860,000.00 received leaves 426,429.10 unpaid.
  // Dates are reckoned from today, so that the 12 days overdue fit the due date whenever the test
  // runs.
  expect(app.text()).toContain(
    `执行中超期12天江苏澜沣金属材料有限公司90318 · 订单日期 ${setMaxDate(-18)}订单金额1,286,429.10收款金额860,000.00未收金额426,429.10付款金额1,102,300.00签收金额1,021,716.30开票金额860,000.00剩余库存32.560吨单据2/4应收日期${setMaxDate(-12)} 供应链业务 · 固定式分红跟进状态`,
  )
  expect(app.text()).toMatch(/90316 · .*?剩余库存1,204.385吨单据2\/3/)
  // An order without figures shows zeros for its money and '--' for the due date.
  expect(app.text()).toMatch(/90311 · \S+ \S+收款金额0未收金额0.00.*?应收日期--/)
  expect(app.text()).toContain('[寄售] 供应链业务')
  expect(numbers(app)).toContain('Y30255-1')
})

test('receipts, papers and follow-ups open over the list', async () => {
  const app = await openList()
  await app.tap('860,000.00')
  expect(app.text()).toContain(`${setMaxDate(-8)}430,000.00`)
  await app.tap('关闭')
  await app.tap('3/4')
  expect(app.text()).toContain('自提委托书---否')
  await app.tap('关闭')
  await app.tap('跟进状态')
  expect(app.text()).toMatch(
    /状态 付款承诺中.*担保责任：是.*付款承诺函 ?付款承诺函.pdf.*状态 正常.*担保责任：否.*销售合同 ?销售合同盖章件.pdf ?签收单 ?操作人：周志远.*备注：--/,
  )
  await app.tap('关闭')
  // The record says in both rounds that the letter for collecting goods is back; returnedPapers
  // lets it through for outType 3001 alone.
  for (const outType of [3001, 3002]) {
    const data = { listStatus: [{ id: 1, isSinceBack: 1 }], pointOrder: { outType } }
    await app.steer({ backend: 'zoral', path: 'wechat/order/orderShow', body: { code: 200, data } })
    await app.tap('跟进状态')
    expect(app.text().includes('自提委托书')).toBe(outType === 3001)
    await app.tap('关闭')
  }
  // When the receipts can't be fetched, no dialog with an empty table may open.
  await app.steer({ backend: 'zoral', path: 'wechat/order/gatherDetail', status: 502 })
  await app.tap('860,000.00')
  expect(app.text()).not.toContain('收款日期')
})

// The third value is the raw answer about the credit report. An empty one marks the order at the
// threshold, 90255, for which no report may be asked. The cancelled rows show that the report is
// judged before the state: with one the list stays, without one the way leads to the credit page.
test.each<[string, object, string, string]>([
  ['an order up to the threshold', { id: 90255 }, '', '/pages/order/orderDetail'],
  ['a newer one with a report', { id: 90256 }, 'true', '/pages/order/orderDetail'],
  ['a newer one without', { id: 90256 }, 'false', '/pages/resource/creditInfo'],
  ['a cancelled one', { id: 90256, executeStatus: '5' }, 'true', '/pages/order/order'],
  ['a cancelled one without a report', { id: 90256, executeStatus: '5' }, 'false', '/pages/resource/creditInfo'],
  ['a newer one when the session is over', { id: 90256 }, '{"code":401}', '/pages/home/home'],
])('%s leads where it should', async (_, order, report, path) => {
  const app = await openSystem('zoral')
  const row = { corp: '某钢铁', conTypeName: '现款业务', createDate: '2026-12-01', executeStatus: '2', ...order }
  await app.steer({ ...list, body: { code: '200', data: { pager: { list: [row], totalPage: 1 } } } })
  await app.open('/pages/order/order')
  if (report) await app.steer({ backend: 'zoral', path: 'wechat/established/established/findCredit', body: report })
  // With the timers held, the toast can be read before app.pass(2000) lets a delayed change of
  // page happen.
  holdTimers()
  // Two taps at once must not ask for the report twice.
  await Promise.all([app.tap('某钢铁'), app.tap('某钢铁')])
  expect(await app.sent('findCredit')).toHaveLength(report ? 1 : 0)
  if (report === 'false') expect(app.toast()).toContain('您尚未上传个人征信，或征信已过期')
  await app.pass(2000)
  expect(topPath()).toBe(path)
})

test('without an answer about the credit report the order stays closed, and nobody is told to file one', async () => {
  const app = await openList()
  await app.steer({ backend: 'zoral', path: 'wechat/established/established/findCredit', status: 502 })
  await app.tap('江苏澜沣金属材料有限公司')
  expect(app.toast()).toBe('网关错误!')
  expect(topPath()).toBe('/pages/order/order')
  // The steered failure served one request only, so the second tap gets the usual answer and opens
  // the order.
  await app.tap('江苏澜沣金属材料有限公司')
  expect(topPath()).toBe('/pages/order/orderDetail')
})

test('whoever steps back while the credit report is looked for is not called back', async () => {
  const app = await openList()
  // Holding the answer lets the user leave first; the late reply must not open the order over the
  // home page.
  const answer = app.hold('findCredit')
  await app.tap('江苏澜沣金属材料有限公司')
  await back()
  await answer()
  expect(topPath()).toBe('/pages/home/home')
})

// Codes come as numbers or strings, since cancelRefusal looks them up as text. -7 has no entry of
// its own there and gets the fallback. A 401 shows the message of the backend, and a 500 leaves
// open whether the order was cancelled.
test.each<[object, string]>([
  [{ body: { code: -1 } }, '取消不成功,请联系Tevrin管理员!'],
  [{ body: { code: '-2' } }, '该订单存在有效的销售合同不能取消!'],
  [{ body: { code: -3 } }, '该订单存在有效的采购合同不能取消!'],
  [{ body: { code: -4 } }, '该订单存在有效的运输合同不能取消!'],
  [{ body: { code: -5 } }, '该订单存在有效的短驳合同不能取消!'],
  [{ body: { code: -6 } }, '该订单存在有效的加工合同不能取消!'],
  [{ body: { code: -7 } }, '您尚有其他业务合同在执行,不能取消订单!'],
  [{ body: { code: -8 } }, '该订单尚有应收或应付款,无法取消订单!'],
  [{ body: { code: 401, msg: '登录已失效' } }, '登录已失效'],
  [{ status: 500 }, '没有收到结果，操作可能已经完成，请先核对'],
])('a cancellation that is answered with %o says %s, and the order stays', async (reply, toast) => {
  const app = await openList()
  await app.steer({ backend: 'zoral', path: 'order/deleteOrder', ...reply })
  await app.tap('取消订单')
  expect(app.text()).toContain('是否确认取消订单无锡祁衡板材加工厂 90297')
  // The question's button has the same label as the one on the card, so this second tap is the
  // confirmation.
  await app.tap('取消订单')
  expect(app.toast()).toBe(toast)
  // The order may have changed meanwhile. Without a session nothing is asked.
  expect(await queries(app)).toHaveLength(toast === '登录已失效' ? 1 : 2)
  expect(numbers(app)).toContain('90297')
})

test('an order is cancelled once, after a question, and the whole list comes again', async () => {
  const app = await openList()
  await search(app, '无锡')
  await app.settle()
  expect(numbers(app)).toEqual(['90297'])
  await app.tap('取消订单')
  // Declining the question must send nothing.
  await app.tap('保留订单')
  expect(await app.sent('deleteOrder')).toHaveLength(0)

  await app.tap('取消订单')
  await Promise.all([app.tap('取消订单'), app.tap('取消订单')])
  expect(app.toast()).toBe('取消成功!')
  expect((await app.sent('deleteOrder')).map(({ query }) => query)).toEqual([{ 'orderIndex.orderID': '90297' }])
  expect(app.field('单位名称').value).toBe('')
  expect(app.text()).toMatch(/已取消无锡祁衡板材加工厂/)
  // The search for 无锡 is dropped after the cancellation: the last query asks for page 1 of all
  // orders.
  expect((await queries(app)).at(-1)).toEqual({ 'pager.pageNum': '1' })
})

test('an order number in wide digits finds its order', async () => {
  const app = await openList()
  // The digits have to be turned into plain ones before pageQuery sees them, as its \d matches 0
  // to 9 only and would take the wide ones for a company's name.
  await search(app, '９０２９７')
  await app.settle()
  expect((await queries(app)).at(-1)).toEqual({ 'order.id': '90297' })
  expect(app.field('单位名称').value).toBe('90297')
})

test('a late page of the list does not get among what was searched for meanwhile', async () => {
  const app = await openSystem('zoral')
  seeListEnds()
  // Page 2 is asked for as soon as the end of the list counts as seen, and stays under way while
  // the search is made.
  const answer = app.hold('pager.pageNum=2')
  await app.open('/pages/order/order')
  expect(numbers(app)).toHaveLength(10)
  await search(app, '山东沣泰')
  await answer()
  // There are ten cards before and after, so the count alone proves little; the next check shows
  // that none of the unfiltered list is among them.
  expect(numbers(app)).toHaveLength(10)
  expect(app.text()).not.toContain('江苏澜沣')
  expect(await queries(app)).toEqual([{ 'pager.pageNum': '1' }, { 'pager.pageNum': '2' }, { 'order.corp': '山东沣泰' }])
})

test('a page that failed is asked for again, none is skipped', async () => {
  const app = await openSystem('zoral')
  seeListEnds()
  // This first entry lets page 1 come as usual, so that the failure set after it hits page 2.
  await app.steer({ ...list, delay: 0 })
  await app.steer({ ...list, body: { code: 500 } })
  await app.open('/pages/order/order')
  expect(numbers(app)).toHaveLength(10)
  await app.tap('重新加载')
  // Counting distinct numbers shows both faults: a skipped page would leave fewer than 97, and a
  // repeated one adds nothing.
  expect(new Set(numbers(app)).size).toBe(97)
})

test('who comes back from an order finds the list as it was left, with fresh figures', async () => {
  const app = await openList()
  await search(app, '昆山')
  await app.settle()
  storage.set('isCorvu', { corvuOrder: 90281 })
  await app.tap('昆山沣南精密机械有限公司')
  const row = { id: 90281, corp: '昆山沣南精密机械有限公司', createDate: '2026-11-10', unGatherMoney: 0 }
  // Clears the record of requests, so that the queries below are those of the return alone.
  await app.forget()
  await app.steer({ ...list, body: { code: 200, data: { pager: { list: [row], totalPage: 1 } } } })
  back()
  await vi.waitFor(() => expect(app.text()).toContain('未收金额0.00'))
  // Coming back asks once, with the search still in it, and doesn't start over with the whole
  // list.
  expect(await queries(app)).toEqual([{ 'order.corp': '昆山' }])
  expect(app.field('单位名称').value).toBe('昆山')
  expect(storage.get('isCorvu')).toBeUndefined()

  await app.open('/pages/resource/creditInfo')
  await app.steer({ ...list, status: 502 })
  back()
  await vi.waitFor(() => expect(app.toast()).toBe('网关错误!'))
  // A refresh that fails leaves the cards that were there.
  expect(numbers(app)).toEqual(['90281'])
})

// Only ENV being true together with an ISYWY of 0 shuts the user out; either one changed lets the
// list open.
test.each([
  [{ ENV: true, ISYWY: 0 }, true],
  [{ ENV: true, ISYWY: 1 }, false],
  [{ ENV: false, ISYWY: 0 }, false],
])('with %o one is sent home: %s', async (stored, sent) => {
  const app = await openSystem('zoral')
  storage.setAll(stored)
  await app.open('/pages/order/order')
  expect(app.text().includes('您暂无操作权限!')).toBe(sent)
  if (!sent) return
  await app.tap('确定')
  // The index page replaces the whole stack, so there is no way back into the list.
  expect(stack.map(({ path }) => path)).toEqual(['/pages/index/index'])
})
