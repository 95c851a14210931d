/*
 * Tests the detail pages of bills of lading and transfers, the page that edits their vehicles, and
 * the rules behind them. Most tests call openBill, which puts a detail page above the list, then
 * tap buttons and compare the requests sent, the texts shown and the stack of pages. Answers can
 * be steered to fail or held back, which shows what happens while a page is busy or after the user
 * has left it. The timers are held, so the delayed return to a list comes only when a test lets
 * time pass.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { stack } from '@/shell/pages'
import { holdTimers, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { cancellableLines, feeFacts, pickUpType, requirementsOf, transferType } from './rules'

const list = '/procPages/orderRecord/billLadingOrder/billLadingOrder'
const pickUp = '/procPages/orderRecord/billWhether'
const transfer = '/procPages/orderRecord/transferOrderConfirmation'
const editing = '/procPages/orderRecord/addLicense'

/**
 * Ids above 6250 are transfers and the rest bills of lading. The list is opened first so that
 * there is a page to return to, and navActive 2 is what that list should receive then. The timers
 * are held only once the pages are open.
 */
async function openBill(id: number, account?: string) {
  const app = await openSystem('proc', account)
  await app.open(list)
  await app.open(id > 6250 ? transfer : pickUp, { id, navActive: 2 })
  holdTimers({ shouldAdvanceTime: true })
  return app
}
const top = () => stack.at(-1)!
/**
 * Takes the direct children of the bar, so the 全选 checkbox is listed along with the real buttons.
 */
const buttons = (app: OpenedApp) =>
  [...app.top().querySelectorAll('.action-bar > *')].map((one) => one.textContent.trim())
const bodies = async (app: OpenedApp, path: string) => (await app.sent(path)).map(({ body }) => body)
const tick = (app: OpenedApp, nth = 0) => app.tap('选择', nth)
/**
 * Pages leave some time after a success, so the clock is moved on by two seconds before the top
 * page is compared.
 */
async function leavesFor(app: OpenedApp, path: string) {
  await app.pass(2000)
  expect(top().path).toBe(path)
}

test('a bill shows its head, vehicles, goods and fees', async () => {
  const app = await openBill(6201)
  expect(await bodies(app, 'DetailsByID')).toEqual([{ id: 6201, billNo: '' }])
  expect(app.text()).toMatch(
    /TD10006201.*现结预提数量3件预提重量29.000吨运输方式自提出库要求显示牌号隐藏钢厂隐藏提货单位/,
  )
  expect(app.text()).toMatch(/修改车号.*沪A88888提货人王建国.*苏E12345.*热轧卷板.*H26A03111.*10.300吨.*冷轧卷板/)
  expect(app.text()).toMatch(/吊装费用580.00装箱费用无仓储费用145.00.*费用合计725.00/)
})

// The columns are id, title, contents of the bar, lines that can be ticked, and whether 修改车号 is
// offered. 待确认 alone doesn't allow agreeing: canAgree also wants isUserConfirm 0 and a permit
// above 0, and 6202 has no 同意提货. Transfer 6255 keeps 取消过户 without a line to choose, because its
// kind sets alwaysShown.
test.each<[number, string, string[], number, boolean]>([
  [6201, '待确认', ['全选', '取消提货', '返回', '同意提货'], 3, true],
  [6202, '待确认', ['全选', '取消提货', '返回'], 1, true],
  [6205, '提货中', ['返回'], 0, true],
  [6206, '已完成', [], 0, false],
  [6207, '待确认', ['全选', '取消提货', '返回', '同意提货'], 1, false],
  [6210, '提货中', ['返回'], 0, true],
  [6211, '提货中', ['全选', '取消提货', '返回'], 1, true],
  [6251, '待确认', ['全选', '取消过户', '返回', '同意'], 2, false],
  [6254, '已完成', [], 0, false],
  [6255, '提货中', ['取消过户', '返回'], 0, false],
])('bill %i is %s, offers %j and has %i lines to choose', async (id, title, offered, open, editsCars) => {
  const app = await openBill(id)
  expect([top().title.value, buttons(app), app.text().includes('修改车号')]).toEqual([title, offered, editsCars])
  expect(app.top().querySelectorAll('.bundle .van-checkbox:not(.van-checkbox--disabled)')).toHaveLength(open)
})

// Codes 1 to 3 hide the name at that place and 4 adds a tag. For '1,4' the first name reads 隐藏牌号,
// the other two stay shown and 过磅出库 is appended. '0' and null match no code, so everything is
// shown.
test.each([
  ['0', '显示牌号 显示钢厂 显示提货单位'],
  [null, '显示牌号 显示钢厂 显示提货单位'],
  [2, '显示牌号 隐藏钢厂 显示提货单位'],
  ['1,4', '隐藏牌号 显示钢厂 显示提货单位 过磅出库'],
])('the requirements %s read %s', (outRequire, tags) => {
  expect(requirementsOf({ outRequire }).map(({ text }) => text)).toEqual(tags.split(' '))
})

test('of two fees of one name the later shows, and all count', () => {
  // The second 吊费 comes last, so 吊装费用 shows 0.20, while the total takes 0.1 + 5 + 0 + 0 + 0.2 =
  // 5.30. 保险费 has no label and appears only in that total. The number 0 reads 无, but the text '0'
  // is truthy and becomes 0.00.
  const fees = Object.entries({ 吊费: 0.1, 保险费: '5', 仓储费: 0, 加班费: '0' }).concat([['吊费', 0.2]])
  const facts = feeFacts(fees.map(([feeTypeName, feeSum]) => ({ feeTypeName, feeSum })))
  const shown = facts.filter(({ value }) => value !== '无').map(({ label, value }) => label + value)
  expect(shown).toEqual(['吊装费用0.20', '加班费用0.00', '费用合计5.30'])
})

test('a line of a bill is locked by its own flags and by its group’s, one of a transfer by being out', () => {
  const groups = [
    { data: [{ id: 1 }, { id: 2, isOut: '1' }, { id: 3, modifyFlag: 1 }] },
    { isOut: 1, data: [{ id: 4 }] },
    { modifyFlag: 1, data: [{ id: 5 }] },
  ]
  const open = (billType: number) => cancellableLines({ billType, permit: 2, groups, fees: [] }).map(({ id }) => id)
  expect([open(pickUpType), open(transferType)]).toEqual([[1], [1, 3, 4, 5]])
})

test.each([
  [6201, '同意提货', '确认成功'],
  [6251, '同意', '确认成功!'],
])('agreeing to %i is sent once, stays busy, and ends on the list below', async (id, button, done) => {
  const app = await openBill(id)
  const depth = stack.length
  await app.tap(button)
  await app.tap('同意整单')
  expect(app.toast()).toBe(done)
  // Clicks whatever buttons the bar still has while the page waits to leave. None of these clicks
  // may send a second agreement or close the page early.
  for (const one of app.top().querySelectorAll<HTMLElement>('.action-bar button')) one.click()
  await app.settle()
  expect([stack.length, app.top().querySelectorAll('.van-button--loading').length]).toEqual([depth, 1])
  await leavesFor(app, list)
  // The detail is taken off the stack instead of a new list being put on it. That list was opened
  // without navActive, so the 2 must have come from the detail page.
  expect([stack.length, top().params.navActive]).toEqual([depth - 1, 2])
  expect(await bodies(app, 'ForConfirm')).toEqual([{ id, billNo: '' }])
})

/** The next request of a path reaches the back-end only when the function that this gives is called. */
function delay(app: OpenedApp, path: string) {
  // Wraps the fetch that is in place at this moment; requests to other paths pass straight
  // through. The promise resolves once and stays resolved, so after the release later requests of
  // the same path don't wait either.
  const send = fetch
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    if (String(url).includes(path)) await arrived
    return send(url, init)
  })
  // Settles after the release, so a test can look at the screen as soon as the call is over.
  return () => (arrive(), app.settle())
}

// Each row names a list, a number in it, part of the path of the request that is held back, and
// the taps that send that request.
test.each([
  [list, 'TD10006201', 'ForConfirm', ['同意提货', '同意整单']],
  ['/procPages/remind/remind', 'WEO10006256', 'OfCancel', ['全选', '取消过户', '取消明细']],
  ['/procPages/orderRecord/processingList/processingList', 'JG10007101', 'PermitSure', ['同意', '同意整单']],
] as const)('%s loses %s also when the user was back before the answer', async (path, billNo, request, taps) => {
  const app = await openSystem('proc')
  await app.open(path)
  await app.tap(billNo)
  const arrive = delay(app, request)
  for (const text of taps) await app.tap(text)
  // The user goes back while the request is still on its way, so the list may rightly show the
  // bill at first. Once the answer has come, the list must drop it without being opened again.
  await top().close()
  await app.settle()
  expect(app.text()).toContain(billNo)
  await arrive()
  expect([top().path, app.text().includes(billNo)]).toEqual([path, false])
})

test('a bill shows vehicles that were saved after the user had come back', async () => {
  const app = await openBill(6201)
  await app.tap('修改车号')
  await app.type('提货人', '王建军')
  const arrive = delay(app, 'saveCar')
  await app.tap('确定')
  // The editing page closes before its saving is answered, so the bill beneath is shown again with
  // the old name. It has to change when the answer arrives.
  await top().close()
  await app.settle()
  await arrive()
  expect(app.text()).toContain('提货人王建军')
})

test('cancelling is busy from its check on, and a bill without lines can’t be agreed to', async () => {
  const app = await openBill(6201)
  await app.tap('全选')
  // Holds the check that precedes the question. The button must already read 取消中, and after the
  // release nothing is cancelled until 取消明细 is tapped.
  const release = app.hold('PowerByIDs')
  await app.tap('取消提货')
  expect(buttons(app)).toContain('取消中')
  await release()
  expect(await app.sent('OfCancel')).toEqual([])
  await app.tap('取消明细')
  // All lines were ticked, so the bill has no goods left and neither agreeing nor cancelling is
  // offered.
  expect(buttons(app)).toEqual(['返回'])
})

test('返回 leads to the list in the detail’s place when none is below', async () => {
  const app = await openSystem('proc')
  await app.open(pickUp, { id: 6201, navActive: 1 })
  const depth = stack.length
  // The back arrow carries 返回 as its label and would be tapped first. The number of such labels
  // serves as the index that skips them and reaches the button in the bar.
  await app.tap('返回', app.top().querySelectorAll('[aria-label=返回]').length)
  // The depth stays the same because the list replaces the detail instead of being put above it.
  expect([stack.length, top().path, top().params]).toEqual([depth, list, { navActive: 1 }])
})

test('an agreement that fails says why and can be tried again', async () => {
  const app = await openBill(6201, '13800000013')
  const path = 'api/procMain/updateWareHouseOutMainForConfirm'
  async function agree() {
    await app.tap('同意提货')
    await app.tap('同意整单')
  }
  // After a 504 nobody knows whether the agreement was carried out, so the user is told to check
  // first and must not read that it failed.
  await app.steer({ backend: 'proc', path, status: 504 })
  await agree()
  expect([app.toast(), app.text().includes('请联系管理员')]).toEqual([
    '没有收到结果，操作可能已经完成，请先核对',
    false,
  ])
  // An answered refusal without a text gets the general message in a prompt, which has to be
  // closed before the next attempt.
  await app.steer({ backend: 'proc', path, body: { code: 500 } })
  await agree()
  expect(app.text()).toContain('操作失败,请联系管理员!')
  await app.tap('关闭')
  // This attempt isn't steered. For this account it ends in a request to pay, with the hotline
  // taken from the settings.
  await agree()
  expect(app.text()).toContain(`请及时付款，可致电客服人员${settings.serviceHotline}`)
})

test('lines with a printed code sheet are cancelled only after the rule has been accepted', async () => {
  const app = await openBill(6203)
  await app.tap('取消提货')
  // Without a tick the page stops before it even asks the back-end whether the lines may be
  // cancelled.
  expect([app.toast(), await app.sent('PowerByIDs')]).toEqual(['请选择需要取消的明细', []])
  await tick(app, 1)
  await app.tap('取消提货')
  await app.tap('放弃')
  expect(await app.sent('OfCancel')).toEqual([])
  await app.tap('取消提货')
  await app.tap('继续申请')
  // 继续申请 sends the cancellation at once, with no further question. Index 1 ticked the second line,
  // hence idStr 62032.
  expect(await bodies(app, 'OfCancel')).toEqual([{ id: 6203, idStr: '62032' }])
  // The page stays open and loads the bill a second time, which gives two detail requests in all.
  expect([top().path, (await app.sent('DetailsByID')).length]).toEqual([pickUp, 2])
})

test('a refused cancellation shows the back-end’s text as text and keeps the ticks', async () => {
  const app = await openBill(6211)
  await app.tap('全选')
  // Code 400 is neither 200 nor 201, so passesCodeSheets shows the text and stops before any
  // question.
  const refusal = (name: string, data: string) =>
    app.steer({ backend: 'proc', path: `api/procMain/${name}`, body: { code: 400, data } })
  await refusal('queryWarehouseOutLinePowerByIDs', '明细已锁定')
  await app.tap('取消提货')
  expect([app.toast(), await app.sent('OfCancel')]).toEqual(['明细已锁定', []])
  // The tags must appear literally: a text from the back-end is never to be read as markup.
  await refusal('updateWareHouseOutMainOfCancel', '<b>已装车</b>')
  await app.tap('取消提货')
  await app.tap('取消明细')
  expect(app.text()).toContain('<b>已装车</b>')
  await app.tap('关闭')

  // What was cancelled doesn't stay on the screen when the bill fails to come again.
  await app.steer({ backend: 'proc', path: 'api/procMain/searchWareHouseOutMainDetailsByID', status: 500 })
  // Nothing has been ticked again since the refusals, so idStr 62111 below also proves that the
  // tick survived them.
  await app.tap('取消提货')
  await app.tap('取消明细')
  expect((await bodies(app, 'OfCancel')).at(-1)).toEqual({ id: 6211, idStr: '62111' })
  // The cancellation went through but the reload failed. Without a bill there is nothing to act
  // on, so the bar is empty until 重新加载 succeeds.
  expect(buttons(app)).toEqual([])
  await app.tap('重新加载')
  expect(app.top().querySelectorAll('.bundle')).toHaveLength(1)
})

test('a transfer asks before its only line is cancelled, and then leaves', async () => {
  const app = await openBill(6256)
  await tick(app)
  await app.steer({ backend: 'proc', path: 'api/procMain/updateExOwnerOfCancel', body: { code: 400, data: '已过户' } })
  await app.tap('取消过户')
  await app.tap('取消明细')
  expect(app.toast()).toBe('已过户')
  // The refusal came as a toast and needs no closing, and the line is still ticked for this second
  // attempt.
  await app.tap('取消过户')
  await app.tap('取消明细')
  expect(app.top().querySelector('.van-button--loading')).not.toBeNull()
  await leavesFor(app, list)
  // Index 1 is the second cancellation, the one that was granted. PowerByIDs stays unused because
  // a transfer asks only the user.
  expect([(await bodies(app, 'OfCancel'))[1], await app.sent('PowerByIDs')]).toEqual([{ id: 6256, idStr: '62561' }, []])
})

test('changed vehicles are saved with what they were, and the bill shows them', async () => {
  const app = await openBill(6201)
  await app.tap('修改车号')
  expect(app.top().querySelectorAll('.files img')).toHaveLength(4)
  await app.tap('添加车辆')
  await app.tap('确定')
  expect(app.toast()).toBe('必须上传身份证行驶证！')
  // The third vehicle was added here and never saved, so it goes without a question and without a
  // request; the bodies compared below name only car6201b.
  await app.tap('删除车辆3')

  const deleting = { backend: 'proc', path: 'api/wareHouseOut/delectWareHouseOutMainCarForOut' }
  await app.steer({ ...deleting, body: { code: 400, data: '车辆已进场' } })
  // The first round is refused and leaves two cards; the second is granted and leaves one.
  for (const rows of [2, 1]) {
    await app.tap('删除车辆2')
    await app.tap('删除')
    expect(app.top().querySelectorAll('.card')).toHaveLength(rows)
  }
  expect(await bodies(app, deleting.path)).toEqual(Array(2).fill({ idStr: 'car6201b', id: 6201 }))

  await app.type('提货人', '王建军')
  await app.type('身份证号', '')
  await app.tap('确定')
  const unchanged = { transCarNo: '沪A88888', transCarNoTemp: '沪A88888', pickMobile: '13800000009' }
  // The Temp fields carry the values as they were loaded, also where nothing changed. Here
  // pickUser becomes 王建军 while pickUserTemp stays 王建国, and the emptied card number goes out as ''
  // beside its old value.
  const before = { pickUserTemp: '王建国', pickCardNoTemp: '310113198203154217', pickMobileTemp: '13800000009' }
  expect(await bodies(app, 'saveCarForWareHouseOutMainCarForOut')).toEqual([
    {
      id: 6201,
      wareHouseOutMainCars: [{ id: 'car6201a', pickUser: '王建军', pickCardNo: '', ...unchanged, ...before }],
    },
  ])
  await leavesFor(app, pickUp)
  // 提货明细 follows right after the first vehicle's phone number, so the deleted second vehicle is
  // gone from the bill too.
  expect(app.text()).toMatch(/提货人王建军身份证号--手机号码13800000009 ?提货明细/)
})

test('nothing is saved before the vehicles have come, and an id without a letter goes out empty', async () => {
  const app = await openSystem('proc')
  const loading = { backend: 'proc', path: 'api/wareHouseOut/editWareHouseOutMainCarForWareHouseOutMain' }
  await app.steer({ ...loading, status: 500 })
  await app.open(editing, { id: 6201 })
  // Without the loaded vehicles there is no button to save with, so a failed load can't overwrite
  // them with an empty form.
  expect(buttons(app)).toEqual([])

  // Gives photos 0, 1 and 2 the tabletdID values 1, 2 and 2. Of the two that share a value the
  // later one shows, so photo 1 is missing from the expected list.
  const data = [1, 2, 2].map((tabletdID, id) => ({ id, tabletdID, fileUrl: `http://x/${id}.jpg` }))
  const wareHouseOutMainCars = [{ id: 88, transCarNo: '沪a12345', data }]
  await app.steer({ ...loading, body: { code: '201', data: { wareHouseOutMainCars } } })
  await app.tap('重新加载')
  const photos = [...app.top().querySelectorAll<HTMLImageElement>('.files img')].map(({ src }) => src)
  expect(photos).toEqual(['http://x/0.jpg', 'http://x/2.jpg'])
  const saving = 'api/wareHouseOut/saveCarForWareHouseOutMainCarForOut'
  await app.steer({ backend: 'proc', path: saving, body: { code: 400, data: '提单已出库' } })
  await app.tap('确定')
  expect([app.toast(), app.top().querySelector('.van-button--loading')]).toEqual(['提单已出库', null])
  // The numeric id 88 holds no letter and is sent as '', and the typed a of the plate goes out as
  // a capital.
  expect(await bodies(app, saving)).toMatchObject([{ wareHouseOutMainCars: [{ id: '', transCarNo: '沪A12345' }] }])
})

test('a bill without vehicles shows its own, and is edited from one empty row', async () => {
  const app = await openBill(6204)
  // No vehicle is stored for this bill, so carsOf builds one from the bill's own truck fields.
  expect(app.text()).toContain('提货车号皖A00001')
  await app.tap('修改车号')
  // The plate shown on the bill isn't copied into the form; the row starts empty.
  expect([app.top().querySelectorAll('.card').length, app.field('提货车号').value]).toEqual([1, ''])
})
