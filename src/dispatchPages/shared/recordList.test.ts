/*
 * Runs common cases over the screens that load their records window by window: paging, retry,
 * filters, periods and refreshing. The requests map ties a screen to its back-end path, so that
 * one test body can steer, hold and read the requests of several screens. Most checks compare the
 * windows asked for with the rows shown. Where further windows are wanted, seeListEnds has to be
 * called before the screen opens, as it brings the ends of lists into view.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem, seeListEnds, type OpenedApp } from '../../../tests/openApp'

const home = '/dispatchPages/index/index'
const shipments = '/dispatchPages/shipments/shipments'
const outputs = '/dispatchPages/wareHouseOutMain/wareHouseOutMain'
const report = '/dispatchPages/personReport/personReport'
const requests = {
  [home]: 'wechat/wareHouseInPut/initStockPreConfirmList',
  [shipments]: 'wechat/wareHouseOutPut/searchWareHouseOutListForWeChat',
  [outputs]: 'wechat/wareHouseOutPut/searchWareHouseOutMainOutPage',
  [report]: 'wechat/procOutPut/personReportForWeChat',
}
const openClerk = () => openSystem('dispatch', '13800000002')
/**
 * Writes a request as its first and last record, such as 11-20.
 */
const windows = async (app: OpenedApp) => (await app.sent()).map(({ body }) => `${body.firstrecord}-${body.lastrecord}`)
/**
 * 货主单位 directly followed by 品 counts the cards but not the filter bar, where a slash comes in
 * between. No match at all gives 0.
 */
const rowCount = (app: OpenedApp) => app.text().match(/货主单位品|提单号码|单据号/g)?.length ?? 0

afterEach(() => {
  vi.unstubAllGlobals() // the ends of lists are out of view again
  vi.useRealTimers()
})

// 25 records in windows of ten need three requests. Shipments and outputs cut the last one at the
// total, min(30, 25) = 25, while the others ask up to 30. The first window appears twice because
// its failure is repeated by hand.
test.each([
  [home, '21-30'],
  [shipments, '21-25'],
  [outputs, '21-25'],
  [report, '21-30'],
] as const)('%s fetches 25 records in three windows, the last being %s; a failure is retried', async (path, last) => {
  seeListEnds()
  const app = await openClerk()
  await app.steer({ backend: 'dispatch', path: requests[path], status: 500 })
  await app.open(path)
  await app.tap('重新加载')
  await vi.waitFor(() => expect(app.text()).toContain('没有更多了'))
  expect([await windows(app), rowCount(app)]).toEqual([['1-10', '1-10', '11-20', last], 25])
})

// The count alone decides, as the rows are empty here: 10 fills one window, 11 needs a second even
// when it comes as text, and null still leads to the first.
test.each([
  [10, ['1-10']],
  ['11', ['1-10', '11-20']],
  [null, ['1-10']],
])('a count of %j leads to the windows %j', async (inCount, asked) => {
  seeListEnds()
  const app = await openClerk()
  const body = { code: 200, data: { wareHouseinMains: [], inCount } }
  // The answer is set for more requests than are expected, so that a superfluous one would show up
  // among the windows.
  await app.steer({ backend: 'dispatch', path: requests[home], body, times: 5 })
  await app.open(home)
  expect(await windows(app)).toEqual(asked)
})

test.each([
  [home, '货主单位/规格/品名', '苏州稷禾汽车部件有限公司', 'wareHouseinMain.owner'],
  [shipments, '提货车号/提货单位/提单号', '沪A88888', 'wareHouseOutMain.truckNo'],
] as const)('%s keeps its filter over a return, and drops it at a tap on the bar', async (path, bar, name, key) => {
  const app = await openClerk()
  const filters = async () => (await app.sent(requests[path])).map(({ body }) => body[key])
  // The unfiltered first request stays out until the filtered list is shown. Its late answer must
  // change neither the rows nor the count above them.
  const lateWholeList = app.hold(requests[path])
  await app.open(path)
  await app.tap(bar)
  await app.tap(name)
  const filtered = app.text()
  expect(filtered).toContain(`目前有${rowCount(app)}`)
  await lateWholeList()
  expect(app.text()).toBe(filtered)

  await app.open('/dispatchPages/index/wareHouseConfirm')
  await back()
  await app.settle()
  expect(await filters()).toEqual(['', name, name])

  // The bar now shows the chosen name. The tap drops the filter, so going back without a choice
  // asks for the whole list again.
  await app.tap(name)
  await back()
  await app.settle()
  expect(await filters()).toEqual(['', name, name, ''])
  expect(app.text()).toContain('目前有25')
})

test.each([
  [outputs, 'wareHouseOutMain.staltbizDate', 'wareHouseOutMain.endbizDate'],
  [report, 'bizDateStart', 'bizDateEnd'],
] as const)('%s begins with this month; another day empties it at once', async (path, startKey, endKey) => {
  // Only the date is faked; real timers go on running, which waiting for the app may need.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 20, 12) })
  const app = await openClerk()
  const days = () => [...app.top().querySelectorAll<HTMLElement>('.van-picker-column:nth-child(3) li')]
  await app.open(path)
  expect(app.text()).toContain('2026-03-01~2026-03-20')

  await app.tap('结束时间 2026-03-20')
  expect(days()).toHaveLength(20)
  // Index 14 is the 15th of the month.
  days()[14]!.click()
  await app.settle()
  const answer = app.hold(requests[path])
  await app.tap('确定')
  // The text must end with the period: while the answer is held, no row of the old period may
  // stand below it.
  expect(app.text()).toMatch(/2026-03-01~2026-03-15$/)
  await answer()
  expect(rowCount(app)).toBeGreaterThan(0)
  // The first day goes out as 2026-03-1, without the zero that the screen shows.
  expect((await app.sent()).map(({ body }) => [body[startKey], body[endKey], body.firstrecord])).toEqual([
    ['2026-03-1', '2026-03-20', 1],
    ['2026-03-1', '2026-03-15', 1],
  ])

  await app.tap('起始时间 2026-03-01')
  // The start can't lie after the chosen end, so the picker offers 15 days instead of the 20
  // before.
  expect(days()).toHaveLength(15)
})

test.each([home, shipments] as const)('%s leaves no card behind of a bill that came in two windows', async (path) => {
  seeListEnds()
  const app = await openClerk()
  function answerWith(ids: number[], total: number) {
    const bills = ids.map((id) => ({ id, billNo: `NO${id}` }))
    // Holds the field names of both screens, so one reply serves either of them.
    const data = {
      wareHouseinMains: bills,
      inCount: total,
      wareHouseOutMains: bills,
      wareHouseOutMain: { finalmax: total },
    }
    return app.steer({ backend: 'dispatch', path: requests[path], body: { code: 200, data } })
  }
  await answerWith([1, 2], 11)
  // Bill 2 comes again in the second window, as happens when a new record shifts the others while
  // the user scrolls.
  await answerWith([2, 3], 12)
  await app.open(path)
  await vi.waitFor(() => expect(app.text()).toContain('NO3'))
  await answerWith([4, 2, 5], 3)
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  // An exact list, since a leftover card of the doubled bill 2 would appear here as a fourth
  // entry.
  expect(app.text().match(/NO\d/g)).toEqual(['NO4', 'NO2', 'NO5'])
})
