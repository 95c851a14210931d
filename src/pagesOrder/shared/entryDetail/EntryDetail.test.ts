/*
 * Opens the two detail pages, storage entry and short-transport arrival, and checks deletion, the
 * state and inputs of lines, the totals and the uploaders. `openDetail` gives each test the counts
 * it reads from the page on top. Replies are steered or held per endpoint, so a deletion and the
 * load that follows it can fail separately.
 */
import { expect, test } from 'vitest'
import { reload } from '@/api/common'
import { openSystem } from '../../../../tests/openApp'

const entry = '/pagesOrder/changeOwner/storageDetail'
const arrival = '/pagesOrder/shortTrans/outWareDetail'
const loader = { backend: 'zoral', path: 'wechat/warehouse/showLogLine' }
const deletion = { backend: 'zoral', path: 'storage/deleteInLine' }

/**
 * `data` has to be steered before the page opens, as opening it starts the load. The order is the
 * id without its last two digits: 9010254 belongs to 90102.
 */
async function openDetail(path: typeof entry | typeof arrival, id: number, data?: object) {
  const app = await openSystem('zoral')
  if (data) await app.steer({ ...loader, body: { code: 200, data } })
  await app.open(path, { storeInfo: { 'inMain.id': id, 'inMain.depotID': 801 }, orderID: Math.floor(id / 100) })
  const all = (selector: string) => [...app.top().querySelectorAll(selector)]
  return {
    ...app,
    cards: () => all('.goods').length,
    inputs: () => all('.van-field__label').map(({ textContent }) => textContent),
    // One number for each uploader, counting its files without the add tile: `[1]` is a single
    // uploader with one file.
    slots: () => all('.files').map((slot) => slot.querySelectorAll('.tile:not(.add)').length),
    async deleteLine(nth: number) {
      await app.tap('审核中,可删除', nth)
      await app.tap('确定')
    },
  }
}

// The first line is tapped and cancelled before the second is deleted, so a line remembered from
// the cancelled dialog would show up in the request. Three lines with 30 tons become two with 20.
test('deleting takes the line that was confirmed, and the totals follow', async () => {
  const app = await openDetail(entry, 9010254)
  expect(app.text()).toMatch(/90102-转库明细.*入库重量30\.000吨/)
  await app.tap('审核中,可删除', 0)
  await app.tap('取消')
  await app.deleteLine(1)
  expect((await app.sent('deleteInLine')).map(({ query }) => query)).toEqual([
    { 'inLine.mainID': '9010254', 'inLine.id': '9010254002' },
  ])
  expect([app.toast(), app.cards(), app.slots()]).toEqual(['删除成功', 2, [1]])
  expect(app.text()).toContain('入库重量20.000吨')
})

// A refusal shows its own message, while a 502 leaves the outcome open and says so. Either way the
// line must stay, and the next deletion goes through.
test.each([
  [{ body: { msg: '该明细已入库，不能删除' } }, '该明细已入库，不能删除'],
  [{ status: 502 }, '没有收到结果，操作可能已经完成，请先核对'],
])('after %j the line stays and can be deleted again', async (reply, toast) => {
  const app = await openDetail(entry, 9010254)
  await app.steer({ ...deletion, ...reply })
  await app.deleteLine(0)
  expect([app.toast(), app.cards()]).toEqual([toast, 3])
  await app.deleteLine(0)
  expect(app.cards()).toBe(2)
})

// The deletion succeeds and only the load after it fails. No cards are better than three with one
// that is gone, and that holds until the repeated load is answered with the two that are left.
test('a deleted line isn’t shown on when the load after it fails', async () => {
  const app = await openDetail(entry, 9010254)
  await app.steer({ ...loader, status: 500 })
  await app.deleteLine(0)
  expect(app.cards()).toBe(0)
  const answer = app.hold('showLogLine')
  await app.tap('重新加载')
  expect(app.cards()).toBe(0)
  await answer()
  expect(app.cards()).toBe(2)
})

// The fourth row has a `futuresPermit` of null, which isn't 0, so its inputs are open. The last
// two differ only in `billType`: a returned line of type 59004 can be deleted but not edited.
test.each([
  [{ futuresFlag: 1, permit: 1, isIn: 1, isGather: 1 }, /已入库.*入库数量2已确定重量0\.200吨.*已收/, []],
  [{ futuresFlag: 1, permit: 0, isIn: 0, backReason: '缺码单' }, /待入库.*原因：缺码单.*审核中,可删除/, []],
  [{ futuresFlag: 2, futuresPermit: 0 }, /期货库存.*入库数量0已确定重量0\.000吨/, []],
  [{ futuresFlag: 2, futuresPermit: null }, /期货库存/, ['规格', '申请入库重量', '数量']],
  [{ futuresFlag: 1, permit: -1 }, /被退回,可删除/, ['申请入库重量', '数量', '盘盈重量', '仓库', '捆包号']],
  [{ futuresFlag: 1, permit: -1, billType: '59004' }, /被退回,可删除/, []],
])('the line %j reads %s and has the inputs %j; the totals count it', async (line, shown, inputs) => {
  // The row's fields come last and leave the three figures alone, so the totals are the same for
  // each row, whatever the state of its line.
  const inLines = [{ id: 1, weight: '0.1', realQuantity: 2, realWeight: 0.2, ...line }]
  const app = await openDetail(entry, 1, { inLines })
  expect(app.text()).toContain('入库数量2.000入库重量0.100吨已确认重量0.200吨')
  expect(app.top().querySelector('.goods')!.textContent).toMatch(shown)
  expect(app.inputs()).toEqual(inputs)
})

test.each([
  [entry, 9010254, 1, false],
  [entry, 9010255, 0, true],
  [arrival, 9010869, 1, false],
  [arrival, 9010872, 2, false],
] as const)('%s of %i has %i uploaders, and is to be filed anew: %s', async (path, id, slots, again) => {
  const app = await openDetail(path, id)
  expect([app.slots().length, app.text().includes('重新提交')]).toEqual([slots, again])
})

test('a file for a returned arrival’s second slot is stored and shown there only', async () => {
  const app = await openDetail(arrival, 9010872)
  expect(app.text()).toMatch(/90108-入库明细.*申请入库数量.*退回原因/)
  // Counted before the upload, so that the check below is about the one file that is added and the
  // slot it lands in.
  const [first, second] = app.slots()
  await app.tap('添加附件', 1)
  await app.tap('从相册选择')
  await app.choose(['proof.pdf'])
  expect(app.slots()).toEqual([first, second! + 1])
  // Asks the back-end as well, since the count on the screen alone wouldn't show that the file was
  // stored.
  expect(await reload(9010872, { tabletdID: 0, nodeID: 0 })).toContainEqual(
    expect.objectContaining({ fileName: 'proof.pdf' }),
  )
})
