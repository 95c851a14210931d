/*
 * Checks the review lists from the row to the screen it opens: which step and buttons a row shows,
 * which parameters a button hands on, and how search, pull-down and failures change the list. Rows
 * come from the test backend or, through openList, from one steered entry. Some rows are tested by
 * a request, checkIsHavePermitting, whose answer can block a re-review; several tests follow when
 * it is sent and which row its answer is for.
 */
import { expect, test, vi } from 'vitest'
import type { ReviewEntry } from '@/api/reviews/list'
import { stack } from '@/shell/pages'
import { loadScreens, openSystem, seeListEnds, type OpenedApp } from '../../../../tests/openApp'

const list = '/pagesReview/review/reviewList'
const notes = '/pagesReview/reviewNotes/reviewNotes'
await loadScreens(
  list,
  notes,
  '/pages/resource/resource',
  '/pagesReview/review/vipDateUpload',
  '/pagesReview/review/supplierDateUpload',
  '/pagesReview/review/CarrierDateUpload',
  '/pagesReview/review/procLocalDateUpload',
)

const refusal = '该公司有正在评审中的记录，请勿重复提交！'
/**
 * Makes a row ask for a second guarantor. The table below shows its limits: 7 overdays still offer
 * 增信人信息填写, 8 don't, and neither does a row whose isHaveEnhancePerson is already 0.
 */
const wanting = { isHaveAbility: 0, isWarrant: 2, overdays: 7 }

/**
 * Given fields replace those of a default entry, which then is the whole list on one page. The
 * answer has to be steered before the list is opened, since opening asks for it.
 */
async function openList(index: number, only?: Partial<ReviewEntry>) {
  const app = await openSystem('zoral')
  if (only) {
    const entry = { id: 42001, allBillID: 41001, corp: '甲公司', corpID: 1, subSortType: 17, ...only }
    const body = { message: 'OK', data: { pager: { list: [entry], totalPage: 1 } } }
    await app.steer({ backend: 'zoral', path: 'wechat/review/reviewLocal', body })
  }
  await app.open(list, { index })
  return app
}
async function search(app: OpenedApp, text: string) {
  await app.type('请输入单位名称', text)
  // The search starts with the Enter key, code 13; typing alone sends nothing that these tests
  // wait for.
  app.field('请输入单位名称').dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
  await app.settle()
}
async function pullDown(app: OpenedApp) {
  // The handler's result isn't awaited here; settling the app afterwards lets the reload finish.
  void stack.at(-1)!.fire('pullDown')
  await app.settle()
}
const cards = (app: OpenedApp) => app.top().querySelectorAll('.card')
/**
 * Joins the buttons in the order in which they stand, so the table checks their order as well as
 * their words.
 */
const buttons = (app: OpenedApp) =>
  [...app.top().querySelectorAll('.card button')].map((button) => button.textContent.trim()).join(' ')

// permit and nodeID may come as numbers or as text, and '0' with '-1' stands at the same step as 0
// without a node. The last column tells whether the row is tested by a request.
test.each<[Partial<ReviewEntry>, string, string, boolean]>([
  [{ permit: 0 }, '现场资料上传', '资料上传', false],
  [{ permit: '0', nodeID: '-1', subSortType: 58 }, '现场资料上传', '上传', true],
  [{ permit: 0, nodeID: 2 }, '第2节点', '评审意见 评审中', false],
  [{ permit: 0, nodeID: 2, ...wanting }, '第2节点', '补 评审意见 增信人信息填写', false],
  [{ permit: 0, nodeID: 2, ...wanting, overdays: 8 }, '第2节点', '评审意见 评审中', false],
  [{ permit: 0, nodeID: 2, ...wanting, isHaveEnhancePerson: 0 }, '第2节点', '评审意见 评审中', false],
  [{ permit: 0, nodeID: 2, ...wanting, subSortType: 12 }, '第2节点', '补 评审意见 评审中', false],
  [{ permit: 0, nodeID: 4 }, '审批结束', '评审意见 重新评审', true],
  [{ permit: -1 }, '审批结束', '评审意见 重新评审', false],
  [{ permit: -2 }, '审批结束', '评审意见 重新评审', true],
  [{ permit: 2, nodeID: 3 }, '--', '评审意见 重新评审', true],
  [{ permit: 1, nodeID: 4, subSortType: 99 }, '审批结束', '评审意见', true],
])('%j stands at %s and offers %s', async (entry, node, offered, isTested) => {
  const app = await openList(0, entry)
  expect(app.text()).toContain(`流程节点${node}`)
  expect(buttons(app)).toBe(offered)
  // True counts as 1 request and false as 0. The test doesn't go by the button: permit -1 offers
  // 重新评审 without it, while subSortType 99 is tested though it offers 评审意见 alone.
  expect(await app.sent('checkIsHavePermitting')).toHaveLength(Number(isTested))
})

// Each kind has its own name for the review's id. Lists 2 and 4 share one screen, so they also
// pass their index, and bu is passed just with 增信人信息填写.
test.each([
  [0, '资料上传', 'vipDateUpload', { applySaleId: 41001, adminIndexId: 42001, operation: 1 }],
  [0, '增信人信息填写', 'vipDateUpload', { applySaleId: 41006, adminIndexId: 42006, operation: 2, bu: 1 }],
  [1, '增信人信息填写', 'supplierDateUpload', { supplierId: 41106, adminIndexId: 42106, operation: 2, bu: 1 }],
  [2, '上传', 'procLocalDateUpload', { index: 2, applyProcId: 41201, adminIndexId: 42201, operation: 1 }],
  [3, '评审中', 'CarrierDateUpload', { applyTransId: 41302, adminIndexId: 42302, operation: 2 }],
  [4, '评审中', 'procLocalDateUpload', { index: 4, applyProcId: 41402, adminIndexId: 42402, operation: 2 }],
])('in list %i, %s opens %s', async (index, action, screen, params) => {
  const app = await openList(index)
  await app.tap(action)
  expect(stack.at(-1)!.path).toBe(`/pagesReview/review/${screen}`)
  expect(stack.at(-1)!.params).toEqual(params)
})

test('a first upload is never opened as a supplement', async () => {
  // The row lacks a guarantor but has no node yet, so the upload comes first and bu must stay out.
  const app = await openList(0, { permit: 0, ...wanting })
  await app.tap('资料上传')
  expect(stack.at(-1)!.params).toEqual({ applySaleId: 41001, adminIndexId: 42001, operation: 1 })
})

test('a re-review passes the notes, which stay below it, and is no supplement either', async () => {
  const app = await openList(0, { permit: -1, ...wanting })
  await app.tap('补')
  expect(app.text()).toContain('需要补充增信材料！')
  await app.tap('确定')
  await app.tap('重新评审')
  await app.tap('我已阅读')
  expect(stack.slice(-3).map(({ path }) => path)).toEqual([list, notes, '/pagesReview/review/vipDateUpload'])
  // The values are texts here and numbers where a list opens the screen directly, because the way
  // through the notes carries them in an address.
  expect(stack.at(-1)!.params).toEqual({ applySaleId: '41001', adminIndexId: '42001', operation: '3' })
})

// None of these is a screen of the app: two lead to another host, one is a script and one is an
// unknown path. The notes must stay on top.
test.each(['https://elsewhere.example/pages/order/order', '//elsewhere.example/', 'javascript:alert(1)', '/nowhere'])(
  'the notes open nothing for %s',
  async (url) => {
    const app = await openSystem('zoral')
    await app.open(notes, { url })
    await app.tap('我已阅读')
    expect([stack.at(-1)!.path, app.toast()]).toEqual([notes, '页面不存在'])
  },
)

test('a company under review is blocked, also where a search has found it', async () => {
  const app = await openList(0)
  // The third such button belongs to the blocked company; the refusal shows as a toast and the
  // list stays on top.
  await app.tap('重新评审', 2)
  expect([stack.at(-1)!.path, app.toast()]).toEqual([list, refusal])
  await search(app, '昆山')
  // The latest request is the one of the search, as opening the list has sent one before it. The
  // query must hold the typed name and the kind, nothing else.
  expect((await app.sent('reviewLocal')).at(-1)!.query).toEqual({
    'adminIndex.corp': '昆山',
    'adminIndex.subSortTypeName': '客户评审',
  })
  expect(cards(app)).toHaveLength(2)
  // The row found by the search is a new one, so the block has to be worked out for it again.
  await app.tap('重新评审')
  expect(stack.at(-1)!.path).toBe(list)
})

test('an answer about a row from before a pull-down blocks nothing', async () => {
  const app = await openSystem('zoral')
  await app.steer({ backend: 'zoral', path: 'wechat/review/checkIsHavePermitting', body: { data: { count: 1 } } })
  // The answer, a count of 1 that would block the row, is held back until the pull-down has
  // replaced the rows. Applied by position, it would hit a fresh row, and 重新评审 wouldn't reach the
  // notes.
  const answer = app.hold('checkIsHavePermitting')
  await app.open(list, { index: 3 })
  await pullDown(app)
  await answer()
  await app.tap('重新评审')
  expect(stack.at(-1)!.path).toBe(notes)
})

test('each row is tested once; further pages keep the search, and pull-down ends it', async () => {
  // Comes before the list is opened, so that the further pages load without any scrolling in the
  // test.
  seeListEnds()
  const app = await openList(0)
  await vi.waitFor(() => expect(cards(app)).toHaveLength(25))
  await app.settle()
  // 19 requests for 25 cards: the other six rows need no test, and none is asked about twice as
  // pages are added.
  expect(await app.sent('checkIsHavePermitting')).toHaveLength(19)

  await search(app, '机械')
  expect(cards(app)).toHaveLength(8)
  await search(app, '有限公司')
  // If a further page dropped the search, other companies would push the count past 24.
  await vi.waitFor(() => expect(cards(app)).toHaveLength(24))
  await pullDown(app)
  await vi.waitFor(() => expect(cards(app)).toHaveLength(25))
  expect(app.field('请输入单位名称').value).toBe('')
})

test('a list that failed can be asked again, and a search may find nothing', async () => {
  const app = await openSystem('zoral')
  // The steered failure is used up by the first request, so 重新加载 gets the ordinary list with its
  // five rows.
  await app.steer({ backend: 'zoral', path: 'wechat/review/reviewLocal', body: { message: '系统繁忙' } })
  await app.open(list, { index: 2 })
  await app.tap('重新加载')
  expect(cards(app)).toHaveLength(5)
  await search(app, '无名')
  expect(app.text()).toContain('暂无信息')
})

test.each([
  [0, '流程审批中'],
  [1, '500万元'],
  [2, '现场资料不清晰'],
])('log %i tells %s', async (nth, told) => {
  const app = await openList(0)
  // The number picks the row, counted from 0, whose log is opened.
  await app.tap('评审意见', nth)
  expect(app.text()).toContain(told)
})

test('the business page leads to a list, and through the notes to a new review', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/resource/resource')
  await app.tap('仓库评审')
  expect(app.text()).toContain('上海淞浦港务有限公司')
  // Goes back to the business page first, because 新增评审 is tapped there and not in the list.
  await app.tap('返回')
  await app.tap('新增评审')
  await app.tap('我已阅读')
  expect(stack.at(-1)).toMatchObject({ path: '/pagesReview/addReview/addVipReview', params: { index: '0' } })
})
