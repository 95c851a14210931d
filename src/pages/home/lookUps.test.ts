/*
 * Covers the three look-ups: pick-up bills by plate, receipts by plate and owner, and the truck
 * list that follows the typing. typePlate works the plate keyboard as a user would, and its last
 * argument names the button that ends the input. Several tests change the field after a search,
 * since the results and what is opened from them must belong to the search that was answered, not
 * to the text now in the field. The rules for marking and queueing a bill are tested directly,
 * without the app.
 */
import { expect, test, vi } from 'vitest'
import type { PickupBill } from '@/api/dispatchApi/wareHouseIn'
import { stack } from '@/shell/pages'
import { useUrl } from '@/store/url'
import { openApp, type OpenedApp } from '../../../tests/openApp'
import { obstacle, queues } from './pickups'

const search = { backend: 'dispatch', path: 'wechat/index/searchWareHouseOutMainsOfWaitingTime' }

/** Types a plate on its own keys, over what stands there. */
async function typePlate(app: OpenedApp, plate: string, done = '查询') {
  await app.tap('车牌号')
  // Keys are looked up anew for each press, so no button of an earlier rendering is clicked. The
  // aria-label goes before the text, which is how a key without readable text, such as 删除, is
  // found.
  const press = async (name: string) => {
    const keys = [...app.top().querySelectorAll<HTMLElement>('.keys button')]
    keys.find((key) => (key.getAttribute('aria-label') ?? key.textContent) === name)!.click()
    await app.settle()
  }
  // Eight deletions empty the field even after the longest form, such as 沪AA88888 with its eight
  // characters.
  for (let at = 0; at < 8; at++) await press('删除')
  for (const key of plate) await press(key)
  await app.tap(done)
}

// The mark and the queue are independent. With '12.5' to pay, permit '3' and a waiting time, a
// bill is marked 待付款 and still has its place in the queue.
test.each<[Partial<PickupBill>, string | undefined, boolean]>([
  [{ moneySum: '0.00', permit: 0, waitingTime: '约1小时' }, '审核中', false],
  [{ moneySum: 0, permit: 2, waitingTime: '约1小时' }, undefined, true],
  [{ moneySum: 0, permit: '3', waitingTime: null }, '审核中', false],
  [{ moneySum: '12.5', permit: '3', waitingTime: '约1小时' }, '待付款', true],
  [{ moneySum: 0, permit: 1, waitingTime: '约1小时' }, undefined, false],
])('a pick-up bill with %o is marked %s, and in the queue: %s', (bill, text, queued) => {
  expect(obstacle(bill as PickupBill)?.text).toBe(text)
  expect(queues(bill as PickupBill)).toBe(queued)
})

test('a driver finds the pick-up bills of a plate and opens one', async () => {
  const app = await openApp({ mobile: '13800000001' })
  await app.tap('提货单查询')
  // 沪A8888 has six characters, one short of the shorter valid form, and is refused before anything
  // is sent.
  await typePlate(app, '沪A8888')
  expect(app.toast()).toBe('请输入正确的提货车号，例如:沪A88888或沪AA88888！')
  expect(await app.sent('WaitingTime')).toEqual([])

  await typePlate(app, '沪A88888')
  expect(app.text()).toContain('约2小时10分钟')
  // This plate is too short to be searched, so the bills of 沪A88888 stay, and the detail must be
  // asked for with that plate.
  await typePlate(app, '沪B1')
  useUrl().updateUserType({ userType: 'zoral' }) // a system that was tapped before lets the user in only now
  await app.tap('TD261226001')
  const [detail] = await app.sent('DetailByID')
  expect(detail).toMatchObject({ query: { id: '6101', mobile: '', transCarNo: '沪A88888' }, body: {} })
  expect(app.text()).toMatch(/上海市上海市宝山区.*13800000009.*H2612180031.*提单 TD261226001，合计 32.500吨\/3件/)

  // The list starts ascending by 捆包号, so tapping that key turns it to descending. Another key
  // starts ascending and turns on the second tap. Just one of the three sort values is filled at a
  // time.
  await app.tap('捆包号 ↑')
  await app.tap('库位')
  await app.tap('库位 ↑')
  expect((await app.sent('DetailByID')).slice(1).map(({ body }) => Object.values(body))).toEqual([
    ['desc', '', ''],
    ['', 'asc', ''],
    ['', 'desc', ''],
  ])
  expect(app.text()).toMatch(/B2-07.*A1-15.*A1-02/)
})

test.each<[string, number | undefined, string]>([
  ['沪B12345', undefined, '没有找到沪B12345的提货单'],
  ['京A00000', undefined, '该车辆暂不能查询'],
  ['沪A88888', 502, '重新加载'],
])('a search for %s with HTTP status %s ends with %s', async (plate, status, text) => {
  const app = await openApp()
  await app.open('/pages/home/searchWareHouse')
  if (status) await app.steer({ ...search, status })
  await typePlate(app, plate)
  expect(app.text()).toContain(text)
})

test('the answer to an older search never replaces that to a newer one', async () => {
  const app = await openApp()
  await app.open('/pages/home/searchWareHouse')
  // The first search stays unanswered while the second completes. Released last, its bills for
  // 沪A88888 must be dropped.
  const answer = app.hold(search.path)
  await typePlate(app, '沪A88888')
  await typePlate(app, '沪B12345')
  await answer()
  expect(app.text()).toContain('没有找到沪B12345的提货单')
})

test('receipts need a plate and an owner, and stay when a later search finds nothing', async () => {
  const app = await openApp()
  await app.tap('入库单查询')
  await app.tap('查询')
  expect(app.toast()).toBe('请输入车牌号！')
  await typePlate(app, '沪A88888', '完成')
  // Spaces do not count: '钢 材 厂' is five characters long but only three remain, below the minimum
  // of four. '澜沣 金属' keeps exactly four and is sent without its space.
  await app.type('货主单位', '钢 材 厂')
  await app.tap('查询')
  expect(app.toast()).toBe('请输入货主单位！不能少于4个字符')
  expect(await app.sent('TrainCarName')).toEqual([])

  await app.type('货主单位', '澜沣 金属')
  await app.tap('查询')
  // Unlike the search for pick-up bills, this one accepts part of a plate.
  await typePlate(app, '沪A8', '完成')
  await app.tap('查询')
  expect(app.toast()).toBe('暂时没数据')
  expect((await app.sent('TrainCarName')).map(({ body }) => body)).toEqual([
    { trainCarName: '沪A88888', owner: '澜沣金属' },
    { trainCarName: '沪A8', owner: '澜沣金属' },
  ])
  // The second receipt of the first search is still there to tap, and it opens with the plate
  // 沪A88888 although the field now says 沪A8.
  await app.tap('单据', 1)
  expect(stack.at(-1)).toMatchObject({
    path: '/pages/index/procpdf',
    params: { id: 5102, trainCarName: '沪A88888', url: expect.stringMatching(/receipt$/) },
  })
})

test('a truck is chosen from a list that follows the typing, one request for a pause', async () => {
  const app = await openApp()
  // The promise is taken now and awaited at the end, because it settles only once a truck has been
  // chosen.
  const { answer } = await app.open('/pages/home/searchCarCode')
  await app.type('提货车号', '沪')
  await app.type('提货车号', '沪B')
  await vi.waitFor(() => expect(app.text()).not.toContain('苏E12345'))
  // Opening the page asks with an empty text. '沪' is overtaken by '沪B' before the pause is over,
  // so it never goes out.
  expect((await app.sent('selectWareHouseOutMainTruckNoForWeiXin')).map(({ body }) => body['main.truckNo'])).toEqual([
    '',
    '沪B',
  ])
  await app.tap('沪B12345')
  expect(await answer).toBe('沪B12345')
})
