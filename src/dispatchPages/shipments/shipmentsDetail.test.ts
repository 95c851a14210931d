/*
 * Plays a clerk's work on the two bill screens from load to shipment, against steered back-end
 * replies. `openBill` opens a bill and adds the gestures that the tests share: ticking,
 * photographing a plate, scanning and shipping. A shipment has to pass its checks first, so most
 * tests photograph and tick a vehicle and tick lines before they ship. The outcome is then read
 * from the toast, the boxes, the page on top and the bodies that were sent.
 */
import { expect, test, vi } from 'vitest'
import { holdTimers, openSystem, type OpenedApp } from '../../../tests/openApp'

const at = (name: string) => `wechat/wareHouseOutPut/${name}`
const load = at('searchWareHouseOutMainForSend')
const save = at('saveWareHOuseOutlineToProcWeightMemo')
const saveMemo = at('saveProcWeightMemoLogMainToSend')
const gate = 'wechat/index/queryWareHouseOutCarByTransCarNo'
const billScreen = '/dispatchPages/shipments/shipmentsDetail'
const memoScreen = '/dispatchPages/shipments/shipmentsDetail1'

const openClerk = () => openSystem('dispatch', '13800000002')
/**
 * `clerk` is for tests that must steer replies before the screen opens, since the first load goes
 * out on opening.
 */
async function openBill(id: number, screen: typeof billScreen | typeof memoScreen = billScreen, clerk?: OpenedApp) {
  const app = clerk ?? (await openClerk())
  await app.open(screen, { id })
  // The labels read `选择 ` and a name; cutting three characters leaves the plate or bundle code.
  // Vehicles and lines come in one list, vehicles first.
  const boxes = (filter = '') =>
    [...app.top().querySelectorAll(`button[role=checkbox]${filter}`)].map((box) =>
      box.getAttribute('aria-label')!.slice(3),
    )
  return {
    ...app,
    boxes,
    ticked: () => boxes('[aria-checked=true]'),
    isOpen: () => app.top().getAttribute('data-path') === screen,
    answer: (path: string, body: object) => app.steer({ backend: 'dispatch', path, body }),
    async tick(...names: string[]) {
      for (const name of names) await app.tap(`选择 ${name}`)
    },
    /** With the `nth` of the cameras that are left. */
    async photograph(number: string, nth = 0) {
      // The plate reading must be steered before a picture is chosen, as choosing it starts the
      // recognition.
      await app.steer({ backend: 'ocr', path: 'rest/2.0/ocr/v1/license_plate', body: { words_result: { number } } })
      await app.tap('拍照识别', nth)
      await app.choose(['plate.jpg'])
      // The text is taken while the dialog with the result is still open; 确定 closes it.
      const told = app.text()
      await app.tap('确定')
      return told
    },
    async scan(code: string) {
      await app.tap('扫码')
      await app.type('手动输入', code)
      await app.tap('确定')
    },
    // Answers one question only. That is enough when the bill has a crew; without one, the
    // question about the missing crew comes before the one about the goods.
    async ship() {
      await app.tap('发货')
      await app.tap('确定')
    },
  }
}
/** A bill with a crew, whose vehicle has passed its photo; one line is ticked. */
async function readyToShip() {
  const app = await openBill(6110)
  await app.tick('沪C12345', 'CK611001')
  return app
}

test('vehicles are photographed, bundles ticked and scanned, and the bill is shipped once', async () => {
  const app = await openBill(6106)
  expect(await app.photograph('苏E12345', 1)).toContain('车牌号匹配成功，请放行!')
  expect((await app.sent(gate)).map(({ body }) => body)).toEqual([
    { id: expect.any(Number), transCarNo: '苏E12345', pickMobile: '13800000002', resourceType: 1 },
  ])
  await app.tap('展开', 1)
  // Leaving the field tidies the name, so the `blur` is needed before the value is compared below.
  await app.type('姓名', ' 钱,小,二 ')
  app.field('姓名').dispatchEvent(new Event('blur'))
  await app.tick('苏E12345', 'KB261203', 'KB261202', 'KB261207')
  expect(app.field('姓名').value).toBe('钱小,二')

  await app.scan('kb261205')
  // The second scan of a bundle must leave it ticked. A toggle would untick it, and the totals and
  // the ids sent below would lack it.
  await app.scan('kb261205')
  expect(app.toast()).toBe('捆包号kb261205已识别成功！')
  await app.scan('KB999')
  expect(app.toast()).toBe('识别不成功，请人工核对！')
  // Four ticked lines make two pieces: lines that share a package count once, and scrap outside a
  // package not at all.
  expect(app.text()).toMatch(/已选：14.030吨\/2.0件 ?边丝：0.120吨 ?头尾：0.000吨/)

  await app.tap('发货')
  expect(app.text()).toContain('您确定没有收发人员吗?')
  await app.tap('确定')
  expect(app.text()).toContain('您确定您所发的货物准确无误吗?')
  // The screen closes some time after the toast. With the timers held, the test can tap 发货 once
  // more in between, and that tap must not file a second shipment.
  holdTimers()
  await app.tap('确定')
  expect(app.toast()).toBe('出库码单已生成！')
  await app.tap('发货')
  await vi.advanceTimersByTimeAsync(1500)
  expect(app.isOpen()).toBe(false)

  const [sent, ...more] = await app.sent(save)
  expect(more).toEqual([])
  // KB261205 was scanned, so its id 6106001 goes last: `toSend` ranks tapped lines at -1, which
  // keeps them in list order, and the first scanned one at 0. An unchosen receiver goes out as 请选择
  // here, unlike on the memo screen.
  expect(sent!.body).toMatchObject({
    'wareHouseOutMain.id': 6106,
    'wareHouseOutMain.billNo': '61062',
    'wareHouseOutMain.esBillID': '6106003,6106004,6106007,6106001',
    'wareHouseOutMainCars[0].id': 61062,
    'wareHouseOutMainCars[0].transCarNoTemp': '苏E12345',
    'wareHouseOutMainCars[0].pickCardNoTemp': '320583199003070035',
    'procWeightMemo.outuser': '请选择',
  })
  // One vehicle was ticked, so there is no second one in the body, and the name typed above must
  // not be in it either.
  expect(JSON.stringify(sent!.body)).not.toMatch(/钱|Cars\[1\]/)
})

// The order is: a vehicle is ticked, each ticked vehicle has its photo, a line is ticked, the crew
// is there, the goods are confirmed. Each step below mends one check and so reaches the next.
test('the checks come in their order, and a plate that the gate refuses passes', async () => {
  const app = await openBill(6106)
  await app.tap('发货')
  expect(app.toast()).toBe('请你勾选车辆信息!')

  await app.tick('沪C12345', '皖A00001')
  expect(await app.photograph('沪C12346')).toContain('车牌号匹配失败')
  expect(app.text()).toContain('沪C12346')
  // The gate is asked only about a plate that matches its vehicle; this one differs in the last
  // digit.
  expect(await app.sent(gate)).toEqual([])
  await app.tap('发货')
  for (const plate of ['沪C12345', '皖A00001']) {
    expect(app.text()).toContain(`${plate}的车辆信息未识别，请拍照识别！`)
    await app.tap('确定')
  }

  // The second tap unticks the vehicle that failed its photo, so that it no longer holds up the
  // shipment.
  await app.tick('沪C12345')
  await app.answer(gate, { code: 400, message: '车辆未登记' })
  // The third camera is still the one of 皖A00001, because the failed photo left the first vehicle
  // its camera. The gate's refusal is shown, but the plate counts as read: the next check to
  // complain is the one for lines.
  expect(await app.photograph('皖A00001', 2)).toContain('车辆未登记')
  await app.tap('发货')
  expect(app.toast()).toBe('请你勾发货明细！')

  await app.tick('KB261201')
  // The first round is cancelled at the question about the crew, the second one step later at the
  // question about the goods. Neither may send anything or lose a tick.
  await app.tap('发货')
  await app.tap('取消')
  await app.ship()
  await app.tap('取消')
  expect(await app.sent(save)).toEqual([])
  expect(app.ticked()).toEqual(['皖A00001', 'KB261201'])
})

test('sorting changes nothing but the order, and only the newest sort counts', async () => {
  const app = await openBill(6106)
  await app.tap('收发工')
  await app.tap('王建国')
  await app.tap('确定（1）')
  await app.photograph('沪C12345')
  await app.tick('沪C12345', 'KB261201', 'KB261207')

  // The reply to 库位 is held back until 重量 has been answered. Arriving last, it must not replace
  // the newer order.
  const late = app.hold(load)
  await app.tap('库位')
  await app.tap('重量')
  await late()
  // The bill has four vehicles, so the lines start at index 4.
  expect(app.boxes().slice(4, 6)).toEqual(['KB261207', 'KB261208'])
  // The skipped body in the middle is the 库位 request. A load without a sort sends all four sort
  // keys empty, and a sort fills just its own with `asc`.
  const [first, , last] = (await app.sent(load)).map(({ body }) => body)
  const unsorted = { bagCodeSort: '', locationCodeSort: '', steSpecSort: '', realWeightSort: '' }
  expect(first).toEqual({ 'wareHouseOutMain.id': 6106, finalmax: 10, firstrecord: 0, lastrecord: 10, ...unsorted })
  expect(last).toMatchObject({ lastrecord: 9, ...unsorted, realWeightSort: 'asc' })

  // A sort that fails leaves the former one pressed and the lines as they were, still in the order
  // by weight.
  await app.steer({ backend: 'dispatch', path: load, status: 500 })
  await app.tap('规格')
  expect(app.top().querySelector('[aria-pressed=true]')!.textContent).toContain('重量')
  expect(app.ticked()).toEqual(['沪C12345', 'KB261207', 'KB261201'])
  // The single question of `ship()` also shows that crew and photographed plate have outlived the
  // sorts; otherwise an earlier check would stop it.
  await app.ship()
  expect((await app.sent(save))[0]!.body).toMatchObject({
    'wareHouseOutMain.esBillID': '6106007,6106002',
    'procWeightMemo.outuser': '王建国',
    'procWeightMemo.outuserID': '801',
  })
})

test('全选 follows its own taps only', async () => {
  const app = await openBill(6106)
  await app.tap('全选')
  expect(app.text()).toContain('29.705吨/5.0件')
  await app.tick('KB261201')
  // Unticking KB261201 takes off its 9.840 tons and one piece. The box itself stays on, so its
  // next tap clears the rest instead of ticking the missing line again.
  expect(app.text()).toContain('19.865吨/4.0件')
  await app.tap('全不选')
  expect(app.ticked()).toEqual([])
})

// The screen closes when nothing is left to do: filed with `data` 1, or code 204 for a bill that
// had already gone. Other `data` keeps it open, even with code 200, and a reply without a text
// gets a general one. Codes may come as text or as number.
test.each([
  [{ code: '201', data: 1, msg: '待审核' }, '待审核', false],
  [{ code: 204, msg: '已经发过' }, '已经发过', false],
  [{ code: 201, data: 2, msg: '库存不足' }, '库存不足', true],
  [{ code: 201, data: null }, '系统繁忙', true],
  [{ code: 200, data: 0, msg: '不能发货' }, '不能发货', true],
])('the reply %j says %s; the screen stays: %s', async (reply, toast, stays) => {
  const app = await readyToShip()
  await app.answer(save, reply)
  holdTimers()
  await app.ship()
  expect(app.toast()).toBe(toast)
  // Passing the full delay also proves for the refusals that no closing is pending.
  await vi.advanceTimersByTimeAsync(1500)
  expect(app.isOpen()).toBe(stays)
})

test('a shipment that got no answer may have been filed, and all is kept for another try', async () => {
  const app = await readyToShip()
  await app.steer({ backend: 'dispatch', path: save, status: 504 })
  await app.ship()
  expect(app.text()).toContain('发货可能已经提交')
  // The bill stays on the page stack below the query screen, so going back finds it as it was
  // left.
  await app.tap('出库查询')
  expect(app.isOpen()).toBe(false)
  await app.tap('返回')
  await app.ship()
  const [first, second] = await app.sent(save)
  // Equal bodies mean that crew, ticks and plate were all kept; the second `ship()` needs them to
  // get through the checks.
  expect(second!.body).toEqual(first!.body)
})

test('a bill that is opened again while its shipment is on its way loads again once that is answered', async () => {
  const app = await readyToShip()
  const answer = app.hold(save)
  await app.ship()
  app.outwait()
  await app.tap('返回')
  await app.tap('离开')
  await app.open(billScreen, { id: 6110 })
  // Counted after the reopened screen has made its own load, so one more can only come from the
  // answer to the shipment.
  const loads = (await app.sent(load)).length
  await answer()
  expect(await app.sent(load)).toHaveLength(loads + 1)
})

test('a refusal brings the lines of now, in the order shown, with crew, ticks, scans and the photographed plate', async () => {
  const app = await openClerk()
  // Stored codes may have blanks.
  const line = (id: number, realWeight = 1) => ({ id, bagCode: `B${id} `, realWeight })
  for (const wareHouseOutLines of [
    [line(1), line(2), line(3), line(4)],
    [line(4), line(3), line(2), line(1)],
    [line(1), line(2, 2), line(3, 2), line(5)],
  ]) {
    const data = {
      wareHouseOutMain: { id: 1 },
      wareHouseOutMainCars: [{ id: 7, transCarNo: '沪A1 ' }],
      wareHouseOutLines,
    }
    await app.steer({ backend: 'dispatch', path: load, body: { code: 200, data } })
  }
  const form = await openBill(1, billScreen, app)
  for (const text of ['收发工', '王建国', '确定（1）', '重量']) await form.tap(text)
  await form.answer(gate, { code: 200 })
  await form.photograph('沪A1')
  await form.tick('沪A1', 'B1', 'B4')
  // Wide signs and the blank behind the stored code must not keep a scan from finding its line. B3
  // is scanned before B2, and that order is sent.
  await form.scan('Ｂ３')
  await form.scan('B2')
  await form.answer(save, { code: 201, data: 2, msg: '重量已变更' })
  await form.ship()
  // The last reply lists 1, 2, 3, 5, but the order on screen was 4, 3, 2, 1. The lines that remain
  // keep those places and the new one goes to the end.
  expect([form.toast(), form.boxes().slice(1)]).toEqual(['重量已变更', ['B3 ', 'B2 ', 'B1 ', 'B5 ']])
  expect(form.text()).toContain('5.000吨')

  await form.ship()
  const sent = await form.sent(save)
  expect(sent.map(({ body }) => body['wareHouseOutMain.esBillID'])).toEqual(['4,1,3,2', '1,3,2'])
  expect(sent[1]!.body).toMatchObject({ 'wareHouseOutMain.billNo': '7', 'procWeightMemo.outuser': '王建国' })
})

test.each([{ status: 500 }, { body: { code: 400, message: '提单不存在' } }])(
  'a load that ends in %j is retried',
  async (failure) => {
    const app = await openClerk()
    await app.steer({ backend: 'dispatch', path: load, ...failure })
    await app.open(billScreen, { id: 6106 })
    await app.tap('重新加载')
    expect(app.text()).toContain('KB261201')
  },
)

// `weightMemoBody` turns an unchosen or absent role into `''`, where `billBody` would pass it on
// as it is.
test('a bill from a weight memo has its own requests, and sends unchosen roles empty', async () => {
  const app = await openBill(6107, memoScreen)
  await app.photograph('苏E88K66')
  await app.tick('苏E88K66', 'CK610703', 'CK610701')
  // `data` 0 is a refusal in spite of code 201, and the text is found under `message` here rather
  // than `msg`.
  await app.answer(saveMemo, { code: 201, data: 0, message: '不能发货' })
  holdTimers()
  await app.ship()
  expect(app.toast()).toBe('不能发货')
  await app.ship()
  await vi.advanceTimersByTimeAsync(1500)
  expect(app.isOpen()).toBe(false)

  const unchosen = ['craneDriver', 'unpackingWorker', 'craneWorker'].flatMap((role) => [role, `${role}ID`])
  // The exact comparison also rules out vehicle fields: this request has vehicles as ids only. The
  // lines were tapped 703 first but go in list order.
  expect((await app.sent(saveMemo))[1]!.body).toEqual({
    'procWeightMemoLogMain.id': 6107,
    'procWeightMemoLogMain.allBillID': '6107001,6107003',
    'procWeightMemoLogMain.outMainCarIds': '61071',
    'procWeightMemo.outuser': '王建国',
    'procWeightMemo.outuserID': '801',
    ...Object.fromEntries(unchosen.map((name) => [`procWeightMemo.${name}`, ''])),
  })
})

test('accepted papers tick every vehicle of the bill, and going back ticks none', async () => {
  const app = await openBill(6106)
  await app.tap('展开')
  expect(app.field('姓名').readOnly).toBe(true)
  await app.tap('证件上传')
  await app.tap('返回')
  expect(app.ticked()).toEqual([])

  await app.tap('证件上传')
  for (const [nth, name] of ['310113198506120018.jpg', 'blurred.jpg'].entries()) {
    await app.tap('添加附件', nth)
    await app.tap('从相册选择')
    await app.choose([name])
    // The button to delete a picture appears once it has been filed, so waiting for it keeps the
    // second upload behind the first.
    await vi.waitFor(() => expect(app.top().querySelectorAll('[aria-label^=删除]')).toHaveLength(nth + 1))
  }
  // Both pictures belong to the vehicle whose card was opened; `tabletdID` tells the first paper
  // from the second.
  const vehicle = { applyID: '61061', fileGUID: '61061', tableName: 'em_wareHouseOutMainCar' }
  expect(await app.sent('getImageInfo')).toMatchObject(
    ['1', '2'].map((tabletdID) => ({ body: { imgList: [{ ...vehicle, tabletdID }] } })),
  )
  await app.tap('上传图片')
  expect(app.ticked()).toEqual(['沪C12345', '苏E12345', '皖A00001', '沪AD12345'])
})
