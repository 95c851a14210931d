/*
 * Drives the out-ware form as a user would, against a back-end whose replies can be steered, held
 * or failed. `openBill` loads a bill and hands back the app with helpers for its papers, weights
 * and signature, and `openReady` goes one step further by attaching the out document. A submit
 * runs through the form's refusals and the weight checks to a last question, and only the 确定 after
 * it sends `sign/sure`. The tests therefore read the toast, the page text, the page stack and the
 * sent requests to see how far a submit got. Replies have to be steered before the action that
 * calls for them.
 */
import { expect, test } from 'vitest'
import { signOutLine } from '@/api/order/lading'
import { getDate } from '@/common/dates'
import { stack } from '@/shell/pages'
import { hasCode } from '@/shell/request'
import { openSystem, type OpenedApp } from '../../../tests/openApp'

const path = '/pagesOrder/shortTrans/outWareApply'
const question = '是否确认出库？'
const failed = '操作失败,请联系Tevrin客服!'
const bills = { short: 9010860, carried: 9010761, withSheet: 9010762, pledged: 9011256, filesReturned: 9010769 }
/**
 * The reply gives a `body` or a `status`, and may add `times`. The parameter hides the page's own
 * `path` of the same name.
 */
const steered = (path: string, reply: object) => ({ backend: 'zoral', path, ...reply })

interface Opening {
  status?: number
  /**
   * With 1 the page opens as a sign-off, and the bill is read from `wechat/sign` instead of
   * `wechat/shortTrans`.
   */
  sign?: number
  /** What is to be different in the bill. */
  bill?: object
  /**
   * Runs after the bill's reply is steered and before the page opens, so it can still steer what
   * the first load asks for.
   */
  before?: (app: OpenedApp) => unknown
}
async function openBill(pickBillMainId: number, { status = 1, sign, bill, before }: Opening = {}) {
  const app = await openSystem('zoral')
  // The seeded answer is fetched first and the changes are laid over its main record, so whatever
  // a test doesn't name stays as seeded. If that fetch fails, `data` is undefined and the spread
  // below throws, which ends the test here.
  if (bill) {
    const reply = await signOutLine(pickBillMainId, sign)
    const data = hasCode(reply, 200) ? reply.data : undefined
    const body = { code: 200, data: { ...data, pickBillMain: { ...data!.pickBillMain, ...bill } } }
    await app.steer(steered(`wechat/${sign ? 'sign' : 'shortTrans'}/signOutLine`, { body }))
  }
  await before?.(app)
  // A bill's ID is its order's ID with two more digits: 9010860 gives order 90108.
  await app.open(path, { id: Math.floor(pickBillMainId / 100), pickBillMainId, status, sign })
  const slot = (name: string) => app.top().querySelector(`.files[aria-label="${name}"]`)!
  return {
    ...app,
    slot,
    files: (name: string) => slot(name).querySelectorAll('[aria-label^=附件]').length,
    async attach(name: string) {
      slot(name).querySelector<HTMLElement>('.add')!.click()
      await app.settle()
      await app.tap('从相册选择')
      await app.choose(['paper.pdf'])
    },
    // Leaves the field after typing, so the check of a changed in-weight is already under way when
    // this returns.
    async typeInWeight(weight: string) {
      await app.type('入库重量', weight)
      app.field('入库重量').dispatchEvent(new Event('blur'))
      await app.settle()
    },
    // The blanks around the name are there to be trimmed, and the date picker is confirmed
    // untouched, which gives today.
    async signed() {
      await app.type('签收人', ' 沈清和 ')
      await app.tap('签收日期')
      await app.tap('确定')
    },
    /** What a tap on the button ends in: the last question, or a message. */
    async submit() {
      // Stops short of sending: a test goes on with 确定 or 取消. The question is looked for first,
      // since a toast counts only when there is none.
      await app.tap('提交')
      return app.text().includes(question) ? question : app.toast()
    },
    // Takes the latest request to that path, and throws if there was none.
    query: async (path: string) => (await app.sent(path)).at(-1)!.query,
  }
}
/**
 * Without this paper a submit would end at the demand for it, before it got to what the test is
 * about.
 */
async function openReady(options?: Opening) {
  const app = await openBill(bills.short, options)
  await app.attach('仓库出库单上传')
  return app
}

test('a short transport goes out as typed, once, and its list comes up on the next step', async () => {
  // A page of the same order lies below the form from the start. Two pages are left at the end, so
  // the form is gone and no second list has been piled on.
  const before = (app: OpenedApp) => app.open('/pagesOrder/shortTrans/inWareApply', { orderID: 90108, num: 1 })
  const app = await openBill(bills.short, { before })
  expect(await app.submit()).toBe('请上传仓库出库单！')
  await app.attach('仓库出库单上传')
  await app.type('出库重量', '9.985')
  await app.type('捆包号', 'A&B#1 ')
  await app.submit()
  await app.tap('取消')
  expect(await app.sent(/^sign\//)).toEqual([])

  await app.submit()
  // While the answer is held the button is clicked once more; a single request afterwards shows
  // that the second click did nothing.
  const arrive = app.hold('sign/sure')
  await app.tap('确定')
  app.top().querySelector<HTMLElement>('.action-bar button')!.click()
  await arrive()
  const sent = await app.sent(/^sign\//)
  expect(sent).toHaveLength(1)
  // The bag code loses its trailing blank but keeps `&` and `#`, which would break the query if
  // they weren't escaped.
  expect(sent[0]!.query).toMatchObject({
    'pickBillMain.id': '9010860',
    'pickBillMain.depotID': '801',
    delLen: '',
    'pickBillLines[0].weight': '9.985',
    'pickBillLines[0].bagCode': 'A&B#1',
    'pickBillLines[1].rkWeight': '10',
  })
  // The key contains a dot, so it is given in an array to be taken as one name and not as a path
  // into a nested object.
  expect(sent[0]!.query).not.toHaveProperty(['pickBillMain.signUser'])
  expect([app.toast(), stack.length]).toEqual(['出库申请提交成功!', 2])
  expect(app.top().querySelector('[aria-selected=true]')!.textContent).toContain('入库')
})

// Only -7 has a text of its own among these codes. A 504 leaves open whether the application got
// through, so it is told differently from a plain failure.
test.each([
  [{ body: { code: '-7' } }, '该批货物已出库，请核实后再操作'],
  [{ body: { code: '-4' } }, failed],
  [{ body: '' }, failed],
  [{ status: 504 }, '出库申请可能已经提交'],
])('the reply %j says %s, keeps the input and frees the button', async (reply, told) => {
  const app = await openReady()
  await app.type('出库重量', '9.9')
  await app.steer(steered('sign/sure', reply))
  await app.submit()
  await app.tap('确定')
  // Some outcomes are told in a toast and others in a dialog, hence the two texts joined.
  expect(app.toast() + app.text()).toContain(told)
  if ('status' in reply) {
    await app.tap('查看提单')
    expect(app.top().querySelector('[aria-selected=true]')!.textContent).toContain('出库')
    await app.tap('返回')
  }
  expect(app.field('出库重量').value).toBe('9.9')
  // Getting to the question again proves that the button is free.
  expect(await app.submit()).toBe(question)
})

test('an application that has arrived unanswered can’t be sent again, and holds nothing to give up', async () => {
  const app = await openReady()
  await app.type('出库重量', '9.9')
  // This is the bill as it looks once the application has got through. It is steered after the
  // page has loaded, so it is the reload following the 504 that receives it.
  const reply = await signOutLine(bills.short)
  if (hasCode(reply, 200)) Object.assign(reply.data!.pickBillMain!, { outPermit: 1, sumOutWeight: 9.9 })
  await app.steer(steered('wechat/shortTrans/signOutLine', { body: reply }))
  await app.steer(steered('sign/sure', { status: 504 }))
  await app.submit()
  await app.tap('确定')
  await app.tap('留在此页')
  expect(app.text()).toContain('出库重量9.900吨')
  expect(app.top().querySelector('input, .action-bar')).toBeNull()
  const pages = stack.length
  // A single tap leaves the page: with no inputs left there is no question about giving up
  // changes.
  await app.tap('返回')
  expect(stack).toHaveLength(pages - 1)
})

test('empty and half-typed figures are refused', async () => {
  const app = await openReady()
  // Each figure is put back to 10 before the next row, so one field is wrong at a time.
  for (const [label, typed, told] of [
    ['入库重量', '', '入库重量不能为空！'],
    ['入库重量', '.', '请正确输入第1条记录的入库重量!'],
    ['出库数量', '', '请正确输入第1条记录的出库数量!'],
    ['出库重量', '', '请正确输入第1条记录的出库重量!'],
    ['出库重量', '9.', '请正确输入第1条记录的出库重量!'],
  ] as const) {
    await app.type(label, typed)
    expect(await app.submit()).toBe(told)
    await app.type(label, '10')
  }
  expect(await app.sent(/^sign\//)).toEqual([])
  // "12.50" after a backspace
  await app.type('出库数量', '12.5')
  // A field that formatted its value while being typed in would put the zero back, and it could
  // never be deleted.
  expect(app.field('出库数量').value).toBe('12.5')
})

test('the button waits for the check of an in-weight, and a refused one sends nothing', async () => {
  const app = await openReady()
  const arrive = app.hold('checkTempWeight')
  await app.typeInWeight('900')
  // The submit has to wait for the held check. When 900 is refused the weight falls back to 10 and
  // the waiting submit is dropped, so the one `sign/` request is the check itself.
  expect(await app.submit()).not.toBe(question)
  await arrive()
  expect([app.toast(), app.field('入库重量').value]).toEqual(['入库总重量不能大于采购合同重量的30%！', '10'])
  expect(app.text()).not.toContain(question)
  expect(await app.sent(/^sign\//)).toHaveLength(1)
  expect(Object.keys(await app.query('checkTempWeight'))).toEqual(['tempWeight', 'fistinlineID', 'dtbillID'])
})

test('a late refusal leaves a newer in-weight alone, and a check that failed is made again', async () => {
  const app = await openReady()
  // The answer for 900 is held back until 10.2 stands in the field. Resetting the field then would
  // wipe out a figure the refusal was never about.
  const arrive = app.hold('checkTempWeight')
  await app.typeInWeight('900')
  await app.steer(steered('sign/checkTempWeight', { status: 500 }))
  await app.typeInWeight('10.2')
  await arrive()
  expect(app.field('入库重量').value).toBe('10.2')

  // The check of 10.2 failed, so submit has to make it again; this time it is answered with a
  // refusal, and the try after that gets through.
  await app.steer(steered('sign/checkTempWeight', { body: { msg: 3 } }))
  expect(await app.submit()).toBe('输入重量有误，请联系管理员')
  expect(await app.submit()).toBe(question)
})

test('only an in-weight that differs needs entry documents', async () => {
  // The file lists are steered to be empty, because stored entry documents would already meet the
  // demand.
  const app = await openReady({ before: (app) => app.steer(steered('upload/reload', { body: [], times: 9 })) })
  await app.typeInWeight('10.2')
  expect(await app.submit()).toBe('请上传入库单据！')
  // 10.00 equals the original 10 as a number, though not as text, so no documents are needed.
  await app.typeInWeight('10.00')
  expect(await app.submit()).toBe(question)
})

test('a list of files that fails leaves the others, and can be asked for again', async () => {
  const app = await openBill(bills.withSheet, {
    sign: 1,
    before: (app) => app.steer(steered('upload/reload', { status: 500 })),
  })
  const entryFiles = app.files('入库单据上传')
  expect(entryFiles).toBeGreaterThan(0)
  expect(app.files('仓库出库签收单')).toBe(1)
  // Clears the record of requests, so what follows shows that the retry asks for the failed list
  // alone: the slot's own one, 7 and 7, and not those in its `others`.
  await app.forget()
  await app.tap('重新加载')
  expect((await app.sent()).map(({ query }) => query)).toEqual([{ applyID: '9010762', tableNum: '7', nodeID: '7' }])
  expect([app.files('入库单据上传'), app.text().includes('重新加载')]).toEqual([entryFiles, false])
})

test('a sign-off asks for what is missing in turn, compares the weights and goes back to the sign-off', async () => {
  const app = await openBill(bills.carried, { sign: 1 })
  expect(await app.submit()).toBe('请上传仓库出库签收单！')
  await app.attach('仓库出库签收单')
  // The kind of signing decides what is asked for next: a video for this one, a name and a date
  // for the one chosen after it.
  await app.tap('个人签收（线下版本）')
  expect(await app.submit()).toBe('请上传个人签收视频！')
  await app.tap('单位签收（系统版本）')
  expect(await app.submit()).toBe('签收人不能为空！')
  await app.type('签收人', '沈3')
  expect(await app.submit()).toBe('请输入正确的签收人姓名！')
  await app.type('签收人', '沈')
  expect(await app.submit()).toBe('签收日期不能为空！')
  await app.signed()
  // The other line brings 10, so the new total is 22.001 against 20.000, just over the 10% that
  // are allowed. With 12 it is 22.000 and passes.
  await app.type('出库重量', '12.001')
  expect(await app.submit()).toBe('待出库总重量超过入库重量的10%，请重新核实出入库重量！')
  expect(await app.query('checkData')).toMatchObject({ newWeight: '22.001', oldWeight: '20.000', nodeID: '3' })

  await app.type('出库重量', '12')
  await app.submit()
  await app.tap('确定')
  expect(await app.query('sign/sure')).toMatchObject({
    'pickBillMain.signUser': '沈清和',
    'pickBillMain.signDate': getDate(),
    'pickBillMain.isPersonalSign': '0',
  })
  // The page at the bottom of the stack is skipped. Above it there is just the sign-off page, so
  // the form can't be returned to.
  expect(stack.slice(1).map(({ path, params }) => [path, params])).toEqual([
    ['/pagesOrder/sign/sign', { orderID: 90107, num: 0 }],
  ])
})

// The same answer can end differently by bill: -5 stops `conType` 131009 but not 131001, and with
// `sortType` 33 neither -1 nor a failed request holds up the submit. The last row is refused for
// what the bill itself lacks.
test.each([
  [{}, { body: { code: '-4' } }, '待出库总重量低于入库重量的10%，请重新核实出入库重量！'],
  [{ conType: 131009 }, { body: { code: '-5' } }, '客户签收单为空，请上传附件!'],
  [{ conType: 131001 }, { body: { code: '-5' } }, question],
  [{}, { status: 500 }, '服务器内部错误!'],
  [{}, { body: '' }, failed],
  [{ sortType: 33 }, { body: { code: '-1' } }, question],
  [{ sortType: 33 }, { status: 500 }, question],
  [{ orderType: 2, fileUploadType: '12' }, {}, '入库现场附件为空，请上传附件!'],
])('a bill with %j whose weights are answered with %j ends in %s', async (bill, reply, outcome) => {
  const app = await openBill(bills.withSheet, { sign: 1, bill })
  await app.signed()
  await app.steer(steered('sign/checkData', reply))
  expect(await app.submit()).toBe(outcome)
})

test.each([
  [bills.short, '仓库出库单上传', '请上传仓库出库单！'],
  [bills.pledged, '仓库出库转库单上传', '请上传仓库出库转库单！'],
])('the sign-off of %i demands nothing that it hides', async (id, slot, demand) => {
  // With `isPersonalSign` 1 the signer's fields and the sign sheet are hidden. Demanding them
  // would leave the user stuck, so the out document has to be the one thing asked for.
  const app = await openBill(id, { sign: 1, bill: { isPersonalSign: 1 } })
  expect(app.text()).not.toMatch(/签收人|仓库出库签收单/)
  expect(await app.submit()).toBe(demand)
  await app.attach(slot)
  await app.submit()
  await app.tap('确定')
  expect(app.toast()).toBe('出库申请提交成功!')
})

test('returned sign-off files are handed in anew', async () => {
  const app = await openBill(bills.filesReturned, { sign: 1 })
  await app.attach('仓库出库签收单')
  // The first try is refused and the page stays. The second succeeds without attaching the file
  // again, so the refusal hasn't cost the user the upload.
  await app.steer(steered('sign/surePickFile', { body: { code: '-1' } }))
  await app.tap('提交签收附件')
  expect([app.toast(), stack.at(-1)!.path]).toEqual([failed, path])
  await app.tap('提交签收附件')
  expect([app.toast(), stack.at(-1)!.path]).toEqual(['出库附件复核提交成功!', '/pagesOrder/sign/sign'])
})

// Neither bill can be edited, but with status 0 the out document may still be added, which the
// `.add` button of its slot shows.
test.each([
  [9010861, 0, '90108出库附件上传', true],
  [9010865, 2, '90108出库查看', false],
])('bill %i with status %i is only shown, as %s; it takes out documents: %s', async (id, status, title, takes) => {
  const app = await openBill(id, { status })
  expect(app.text()).toContain(title)
  expect(app.top().querySelector('input, .action-bar')).toBeNull()
  expect(Boolean(app.slot('仓库出库单上传').querySelector('.add'))).toBe(takes)
})
