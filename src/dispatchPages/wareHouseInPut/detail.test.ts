/*
 * Drives the page that confirms a booking in a mounted app, against a back-end whose replies can
 * be steered or held. A test opens a booking, fills in its lines, taps 提交 and then reads the
 * toast, the page text, the page stack and the requests that were sent. Replies given to steer are
 * used up in order, one request after another, and a held reply arrives when the function that
 * hold returned is called. The order of steps therefore matters: a reply has to be steered or held
 * before the tap that asks for it.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/action'
import { holdTimers, openSystem } from '../../../tests/openApp'

const save = 'wechat/wareHouseInPut/saveWareHouseinMain'
const storing = 'wechat/uploadFile/uploadFile'
const question = '您确定您的收货明细准确无误吗？'

/**
 * Without loads the back-end answers with its own booking of that id. With loads, the first
 * answers the opening and the next one the reload after a refusal.
 */
async function openBooking(id: number, ...loads: object[][]) {
  const app = await openSystem('dispatch', '13800000002')
  for (const wareHouseinLines of loads) {
    const body = { code: 200, data: { wareHouseinMain: { id }, wareHouseinLines } }
    await app.steer({ backend: 'dispatch', path: 'wechat/wareHouseInPut/wareHouseinMainConfirmWx', body })
  }
  // The home page goes below the form, so that a finished booking has a page to return to.
  await app.open('/dispatchPages/index/index', { owner: '江苏澜沣金属材料有限公司' })
  await app.open('/dispatchPages/wareHouseInPut/detail', { id })
  // Looked up afresh at each call, since folding and reloading change the cards.
  const cards = () => [...app.top().querySelectorAll('.card-stack > .card')]
  // There is no such card while all lines are folded. Then openAt gives -1 and input throws, so a
  // test has to open a line before it types.
  const openCard = () => cards().find((card) => card.querySelector('[aria-expanded=true]'))!
  const input = (name: string) => openCard().querySelector<HTMLInputElement>(`[placeholder^="${name}"]`)!
  async function click(element: Element | null) {
    ;(element as HTMLElement).click()
    await app.settle()
  }
  const steps = {
    input,
    openAt: () => cards().indexOf(openCard()),
    ticks: () => cards().map((card) => card.querySelector('[role=checkbox]')!.getAttribute('aria-checked') === 'true'),
    tick: (at: number) => click(cards()[at]!.querySelector('[role=checkbox]')),
    toggle: (at: number) => click(cards()[at]!.querySelector('[aria-expanded]')),
    // Types without leaving the field, so the checks that run on blur have not started yet.
    async key(name: string, text: string) {
      input(name).value = text
      input(name).dispatchEvent(new Event('input', { bubbles: true }))
      await app.settle()
    },
    // Types and leaves the field, which starts the check of a bundle code or location.
    async enter(name: string, text: string) {
      await steps.key(name, text)
      input(name).dispatchEvent(new Event('blur'))
      await app.settle()
    },
    // Brings the form to where just the lines can still hold it up: a receipt is stored and all
    // lines are ticked.
    async ready() {
      await app.upload(['receipt.jpg'])
      await vi.waitFor(() => expect(app.toast()).toContain('成功'))
      await app.tap('全选')
    },
  }
  return { ...app, ...steps }
}

test('the ticked lines are confirmed as edited, and the home starts afresh', async () => {
  const app = await openBooking(4101)
  await app.ready()
  // Everything is ticked by ready, so this takes the middle line out again.
  await app.tick(1)
  expect(app.ticks()).toEqual([true, false, true])
  await app.toggle(2)
  await app.enter('捆包号', 'AB 12&#')
  await app.key('重量', '7.125')
  await app.key('请输入', '手写')
  await app.tap('来料生锈')
  await app.tap('来料散包')
  // The space is gone from the middle of the code too, which trimmed alone would not do. The
  // pattern matches both check requests, the one for repeats and the one for quality disputes,
  // hence two entries for one code.
  expect((await app.sent(/checkBadCode/)).map(({ query }) => query.bagCode)).toEqual(['AB12&#', 'AB12&#'])

  await app.tap('提交')
  await app.tap('取消')
  // Cancelling the question sends nothing.
  expect(await app.sent(save)).toEqual([])
  await app.tap('提交')
  await app.tap('确定')

  const body = (await app.sent(save))[0]!.body as object
  expect(body).toMatchObject({
    'wareHouseinMain.id': 4101,
    'wareHouseinMain.tempIDs': '410101,410103',
    'wareHouseinMain.craneDriverID': '802;803',
    'wareHouseinMain.craneWorker': '请选择',
    'whlList[0].bagCode': 'RK410101',
    'whlList[1].id': 410103,
    'whlList[1].bagCode': 'AB12&#',
    'whlList[1].weight': '7.125',
    'whlList[1].remark': '来料散包,来料生锈',
  })
  // The last term is two lines of 15 fields: mainID, measureName, measure and id, plus the eleven
  // in entries.
  expect(Object.keys(body)).toHaveLength(21 + 1 + 8 + 2 * 15)
  // The form has left the stack, so going back cannot lead to a booking that was already
  // confirmed.
  expect(stack.slice(1).map(({ path }) => path)).toEqual(['/dispatchPages/index/index'])
  expect(app.text()).toContain('目前有25份')
})

test('a submit says what is missing, and opens the last line that lacks something', async () => {
  const app = await openBooking(4102)
  async function refusal() {
    await app.tap('提交')
    return app.toast()
  }
  // The receipt is asked for before the ticks and the lines are looked at.
  expect(await refusal()).toBe('请上传签收单！')
  await app.ready()
  await app.tap('全不选')
  expect(await refusal()).toBe('请选择要入库的明细！')
  await app.tap('全选')

  for (const at of [1, 0]) {
    expect(await refusal()).toBe('请输入捆包号！')
    expect(app.openAt()).toBe(at)
    // Both lines get the same code on purpose. The repeat is reported after the loop, once no line
    // has a gap left.
    await app.enter('捆包号', 'N1')
    // A location has to begin with a letter, so leaving the field empties it and 库位 counts as
    // missing again.
    await app.enter('库位', '1A')
    expect([app.toast(), app.input('库位').value]).toEqual([expect.stringContaining('请输入正确的库位'), ''])
    expect(await refusal()).toBe('请输入库位！')
    await app.enter('库位', 'a1 -02')
    // An empty plate ends the message with two exclamation marks, a wrong one with a single mark.
    // The pattern below would not match two, so it tells the cases apart.
    expect(await refusal()).toMatch(/沪AA88888！！$/)
    await app.key('车牌号', '沪AI12345')
    expect(await refusal()).toMatch(/沪AA88888！$/)
    await app.key('车牌号', '沪AD12345')
  }
  expect(await refusal()).toBe('捆包号有重复，请重新输入！')

  // With one of the two lines unticked the repeat no longer matters, since just the ticked lines
  // are compared.
  await app.tick(1)
  // A missing crew is merely mentioned: the question appears all the same.
  expect(await refusal()).toBe('您没有选择收发人员！')
  expect(app.text()).toContain(question)
})

test('a folded line names what it still needs, and its plate is typed on keys of its own', async () => {
  const app = await openBooking(4102)
  const cards = () => [...app.top().querySelectorAll('.card-stack > .card')].map(({ textContent }) => textContent)
  expect(cards()).toEqual([1, 2].map(() => expect.stringMatching(/填写.*待完善：捆包号、库位、车牌号$/)))

  await app.toggle(0)
  await app.enter('捆包号', 'N1')
  await app.tap('车牌号')
  // One character short of a plate, so 车牌号 stays among the gaps until the 5 is added below.
  for (const key of '沪A1234') await app.tap(key)
  await app.tap('完成')
  await app.toggle(0)
  expect(cards()[0]).toMatch(/填写.*沪A1234待完善：库位、车牌号/)

  await app.toggle(0)
  await app.enter('库位', 'A1')
  await app.tap('车牌号')
  await app.tap('5')
  await app.tap('完成')
  await app.toggle(0)
  expect(cards()[0]).toMatch(/修改.*沪A12345/)
  expect(cards()[0]).not.toContain('待完善')
})

// The number counts the requests whose path contains checkBadCode. The first code is refused by
// the first request; ZY1 passes that one and is refused by the second.
test.each([
  ['H2612180031', '捆包号：H2612180031有重复，请重新输入！', 1],
  ['ZY1', '捆包号：ZY1，该货物存在质量异议，正在处理中，待处理完毕后再收货', 2],
])('提交 waits for the checks of %s, which was still being typed', async (code, reason, requests) => {
  const app = await openBooking(4104)
  await app.ready()
  // The field is not left, so it is the tap on 提交 that starts the check, through finish and leave.
  await app.key('捆包号', code)
  const answer = app.hold('checkBadCode')
  await app.tap('提交')
  expect(app.text()).not.toContain(question)
  await answer()
  expect([app.toast(), app.input('捆包号').value]).toEqual([reason, ''])
  expect(await app.sent(/checkBadCode/)).toHaveLength(requests)
  expect(app.text()).not.toContain(question)
})

test('a check that is stuck lets its code pass after ten seconds, and says nothing later', async () => {
  const app = await openBooking(4104)
  await app.ready()
  await app.key('捆包号', 'H2612180031')
  const answer = app.hold('checkBadCode')
  // The timers have to be held before the tap, because finish sets its ten-second limit during it.
  holdTimers()
  await app.tap('提交')
  expect(app.text()).not.toContain(question)
  await vi.advanceTimersByTimeAsync(10_000)
  await app.settle()
  expect(app.text()).toContain(question)
  await app.tap('取消')
  await answer()
  // By now finish has dropped the check from its running ones, so isCurrent fails and the late
  // refusal neither empties the field nor shows a toast.
  expect([app.toast(), app.input('捆包号').value]).toEqual(['', 'H2612180031'])
})

test('a late refusal leaves the code that was typed since, and a failed check keeps its own', async () => {
  const app = await openBooking(4104)
  const answer = app.hold('checkBadCode')
  await app.enter('捆包号', 'H2612180031')
  // The check under way asked about the older code. Its answer no longer matches what the field
  // holds and is ignored.
  await app.key('捆包号', 'N2')
  await answer()
  expect(app.input('捆包号').value).toBe('N2')

  const path = 'wechat/wareHouseInPut/checkBadCodeOfProcAfterProcess'
  // A code other than 200 and 400 is no verdict on the goods, so the clerk hears of the error and
  // the code stays.
  await app.steer({ backend: 'dispatch', path, body: { code: 500 } })
  await app.enter('捆包号', 'N3')
  expect([app.toast(), app.input('捆包号').value]).toEqual(['系统出错！', 'N3'])
})

// The second reply has code 200 and still counts as a failure. After the third nobody knows
// whether the booking was stored, so the form says so and offers a look at the report.
test.each([
  [{ body: { code: 400, message: '已被确认' } }, '已被确认'],
  [{ body: { code: 200, message: '操作成功' } }, '确认入库失败！'],
  [{ status: 502 }, '入库单可能已经提交'],
])('after the reply %o all is still there, and can be sent again', async (reply, news) => {
  const app = await openBooking(4104)
  await app.ready()
  await app.steer({ backend: 'dispatch', path: save, ...reply })
  await app.tap('提交')
  await app.tap('确定')
  // The news may stand in a toast or in a dialog, so both are searched.
  expect(app.toast() + app.text()).toContain(news)
  if ('status' in reply) {
    await app.tap('查看产值产量')
    expect(stack.at(-1)!.path).toBe('/dispatchPages/personReport/personReport')
    await app.tap('返回')
  }

  await app.tap('提交')
  await app.tap('确定')
  const [first, second] = await app.sent(save)
  // Equal bodies prove that neither the failure nor the visit to the report lost an entry.
  expect(second!.body).toEqual(first!.body)
  expect(stack.at(-1)!.path).toBe('/dispatchPages/index/index')
})

test('a refusal brings the figures of now, and leaves ticks and entries', async () => {
  const line = (id: number, weight: number) => ({ id, weight, bagCode: `B${id}`, trainCarName: '沪A88888' })
  const app = await openBooking(4104, [line(1, 5), line(2, 5)], [line(3, 5), line(2, 5), line(1, 6)])
  await app.ready()
  for (const at of [1, 0]) {
    await app.toggle(at)
    await app.enter('库位', `A${at}`)
  }
  await app.steer({ backend: 'dispatch', path: save, body: { code: 400, message: '重量已变更' } })
  await app.tap('提交')
  await app.tap('确定')
  expect([app.toast(), app.ticks(), app.openAt()]).toEqual(['重量已变更', [false, true, true], 2])

  await app.tap('提交')
  await app.tap('确定')
  expect((await app.sent(save))[1]!.body).toMatchObject({
    'wareHouseinMain.tempIDs': '2,1',
    'whlList[0].locationCode': 'A1',
    'whlList[1].locationCode': 'A0',
    'whlList[1].weight': 6,
  })
})

test('a picture goes on uploading while its card is folded, and the form waits for it', async () => {
  const app = await openBooking(4104)
  await app.ready()
  const answer = app.hold(storing)
  // Index 1 is the button of the open line; the one of the receipt comes before it.
  await app.tap('添加附件', 1)
  await app.tap('拍摄')
  await app.choose(['coil.jpg'])
  await app.toggle(0)
  await app.tap('提交')
  expect(app.toast()).toBe('附件上传中，请稍候！')
  await answer()
  await vi.waitFor(() => expect(app.text()).toContain('货物图片1张'))

  // The receipt is filed under the id of the booking and the picture of the goods under that of
  // its line, while fileGUID is the booking in both.
  const keys = { sceneType: '0', nodeID: '1', fileGUID: '4104', content: expect.stringMatching(/^data:.*;base64,/) }
  expect((await app.sent(storing)).map(({ body }) => body)).toEqual(
    [
      { ...keys, applyID: '4104', tableName: 'em_warehouseinmain', tabletdID: '1000', fileName: 'receipt.jpg' },
      { ...keys, applyID: '410401', tableName: 'em_warehouseinline', tabletdID: '1', fileName: 'coil.jpg' },
    ].map((picture) => ({ fileDateType: 1, imgList: [picture] })),
  )
})

// The second value is the size of the picture. Code 200 with an empty data list is a failure too,
// and so is an empty picture when no reply is steered.
test.each([
  [{ body: { code: 400, message: '上传不成功' } }, 9, '上传不成功'],
  [{ body: { code: 200, message: '上传成功', data: [] } }, 9, '操作失败!'],
  [{ body: { code: 200, data: [{ id: 1, fileUrl: 'a.jpg' }] } }, 9, '系统繁忙'],
  [{ status: 504 }, 9, '没有收到结果，操作可能已经完成，请先核对'],
  [{}, 0, '操作失败!'],
])('the reply %o to a picture of %i bytes gives no receipt', async (reply, size, news) => {
  const app = await openBooking(4104)
  await app.steer({ backend: 'dispatch', path: storing, ...reply })
  await app.upload(['receipt.jpg', size])
  await vi.waitFor(() => expect(app.toast()).toBe(news))
  await app.tap('提交')
  // A failed picture stays in its slot and blocks the form with a message of its own. Once it is
  // removed the slot is merely empty, and the usual message returns.
  expect(app.toast()).toBe('“签收单”有附件没有上传成功，请重试或删除')
  await app.tap('删除附件1')
  await app.tap('确定')
  await app.tap('提交')
  expect(app.toast()).toBe('请上传签收单！')
})

test('a picture that is taken back while it is being stored is deleted again', async () => {
  const app = await openBooking(4104)
  const answer = app.hold(storing)
  await app.upload(['receipt.jpg'])
  // The request has to be out before the picture is removed, or there would be nothing in the
  // store to delete again.
  await vi.waitFor(async () => expect(await app.sent(storing)).toHaveLength(1))
  await app.tap('删除附件1')
  await answer()
  expect(await app.sent('deleteBillFlowFile')).toHaveLength(1)
  await app.tap('提交')
  expect(app.toast()).toBe('请上传签收单！')
})

test('a picture that arrives later does not cover the refusal of one chosen with it', async () => {
  const app = await openBooking(4104)
  const stored = { code: 200, message: '上传成功', data: [{ id: 1, fileUrl: 'https://files.example/b.jpg' }] }
  await app.steer({ backend: 'dispatch', path: storing, body: { code: 400, message: '文件过大' } })
  // The delay lets the success come after the refusal, whose toast has to survive it.
  await app.steer({ backend: 'dispatch', path: storing, body: stored, delay: 50 })
  await app.upload(['a.jpg', 8], ['b.jpg', 9])
  await vi.waitFor(() => expect(app.text()).not.toContain('上传中'))
  expect(app.toast()).toBe('文件过大')

  // The refusal holds for its own batch: a later upload reports its success again.
  await app.upload(['a.jpg', 7])
  await vi.waitFor(() => expect(app.toast()).toBe('上传成功'))
})

test('a photo named in capitals is shown and opened as a picture', async () => {
  const app = await openBooking(4104)
  await app.upload(['IMG_0001.JPG'])
  await vi.waitFor(() => expect(app.toast()).toBe('上传成功'))
  const tile = app.top().querySelector('img')!
  expect(tile.src).toContain('IMG_0001.JPG')
  tile.click()
  // The preview is searched for in the whole document, not just in the top page.
  await vi.waitFor(() => expect(document.querySelector('.van-image-preview')).not.toBeNull())
})

test('a deleted receipt no longer counts', async () => {
  const app = await openBooking(4104)
  await app.ready()
  await app.tap('删除附件1')
  await app.tap('确定')
  expect(app.toast()).toBe('删除附件成功')
  await app.tap('提交')
  expect(app.toast()).toBe('请上传签收单！')
})

test('a photo that has failed holds the booking up only while its line is ticked, and the refusal opens that line', async () => {
  const app = await openBooking(4101)
  await app.ready()
  await app.toggle(1)
  await app.steer({ backend: 'dispatch', path: storing, status: 500 })
  await app.tap('添加附件', 1)
  await app.tap('从相册选择')
  await app.choose(['coil.jpg', 20])
  await app.toggle(0)
  await app.tap('提交')
  expect([app.toast(), app.openAt()]).toEqual(['“货物图片”有附件没有上传成功，请重试或删除', 1])
  // Unticking the line takes its failed photo out of the way as well.
  await app.tick(1)
  await app.tap('提交')
  expect(app.text()).toContain(question)
})
