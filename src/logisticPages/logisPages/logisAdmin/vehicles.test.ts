/*
 * Covers the carrier's vehicle list and the form that adds to it, as a user meets them: filling,
 * checking, sending, going back, deleting and swiping. Most tests fill the form from `vehicle`,
 * whose keys are the labels of the fields, and change one entry where a wrong value is wanted.
 * Replies are steered or held back beforehand, so that a failure or a slow answer falls at a
 * chosen moment.
 */
import { expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem, type OpenedApp } from '../../../../tests/openApp'
import { isDriverMobile } from './rules'

const list = '/logisticPages/logisPages/logisAdmin/carManage'
const form = '/logisticPages/logisPages/logisAdmin/addCar'
/**
 * The plate has a wide zero, an inner space and a trailing one; it is sent as 挂车 01, with the zero
 * narrowed and only the trailing space cut.
 */
const vehicle = { 车牌号: '挂车 ０1 ', 司机姓名: '周大勇', 联系电话: '19912345678', 身份证号: '32058319900231123x' }

async function openVehicles() {
  const app = await openSystem('logistic')
  await app.open(list)
  return app
}
async function fill(app: OpenedApp, entries: { [label: string]: string } = vehicle) {
  for (const [label, text] of Object.entries(entries)) await app.type(label, text)
}

test('a vehicle is added once, and the list below shows it in place of the form', async () => {
  const app = await openVehicles()
  await app.tap('添加车辆')
  // The form names one missing field at a time, so the order of the keys in `vehicle` has to be
  // the order in which it checks them.
  for (const [label, text] of Object.entries(vehicle)) {
    await app.tap('确认')
    expect(app.toast()).toBe(`请输入${label}`)
    await app.type(label, text)
  }
  // While the answer is held the button reads 提交中, and tapping it then must not send a second
  // vehicle.
  const answer = app.hold('addCar')
  await app.tap('确认')
  await app.tap('提交中')
  await answer()

  expect((await app.sent('addCar')).map(({ body }) => body)).toEqual([
    { corpID: 501, carNum: '挂车 01', driverName: '周大勇', mobile: '19912345678', driverCardNo: '32058319900231123x' },
  ])
  expect(stack.slice(1).map(({ path }) => path)).toEqual([list])
  expect(app.text()).toContain('周大勇')
})

test('a plate comes from its own keys, any other number from the keyboard', async () => {
  const app = await openVehicles()
  await app.tap('添加车辆')
  await app.tap('车牌号')
  for (const key of '苏E1') await app.tap(key)
  await app.tap('完成')
  expect(app.field('车牌号').value).toBe('苏E1')
  await app.tap('返回')
  await app.tap('继续填写')

  // After 其他 the field takes the focus itself, and a further tap leaves the page on top in place
  // of the plate keys.
  await app.type('车牌号', '')
  await app.tap('车牌号')
  await app.tap('其他')
  expect(document.activeElement).toBe(app.field('车牌号'))
  await app.tap('车牌号')
  expect(app.top().matches('.page')).toBe(true)
})

// The ID number has month 13, and 154 is a block that `isDriverMobile` leaves out.
test.each([
  ['身份证号', '320583199013011234', '身份证号格式错误'],
  ['联系电话', '15412345678', '电话号码格式错误'],
])(
  'a wrong %s is emptied when the field is left, and by a tap that leaves the focus in it',
  async (label, wrong, why) => {
    const app = await openSystem('logistic')
    await app.open(form)
    await fill(app, { ...vehicle, [label]: wrong })
    app.field(label).focus()
    await app.tap('确认')
    expect([app.toast(), app.field(label).value]).toEqual([why, ''])
    expect(await app.sent('addCar')).toEqual([])

    app.field(label).focus()
    await app.type(label, '13')
    // The event comes without the focus moving, so the half-typed 13 must stay; the real `blur()`
    // below moves the focus and empties the field.
    app.field(label).dispatchEvent(new Event('blur')) // another app comes to the front
    await app.settle()
    expect(app.field(label).value).toBe('13')
    app.field(label).blur()
    await app.settle()
    expect(app.field(label).value).toBe('')
  },
)

test.each([
  ['in wide signs', '３２０５８３１９９００２０１１２３Ｘ', ''],
  ['whose last letter is still being composed', '32058319900201123', 'X'],
])('an ID number %s is accepted', async (_, typed, composed) => {
  const app = await openSystem('logistic')
  await app.open(form)
  await fill(app, { ...vehicle, 身份证号: typed })
  const field = app.field('身份证号')
  field.focus()
  field.dispatchEvent(new Event('compositionstart'))
  field.value += composed
  // Ends the composition as the focus leaves. Capturing puts this ahead of the field's ordinary
  // blur listeners, so the final X has arrived before the number is checked.
  field.addEventListener('blur', () => field.dispatchEvent(new Event('compositionend')), { capture: true })
  await app.tap('确认')
  expect(await app.sent('addCar')).toMatchObject([{ body: { driverCardNo: '32058319900201123X' } }])
})

test('mobile numbers begin with a block that exists', () => {
  const blocks = Array.from({ length: 100 }, (_, at) => 100 + at)
  const refused = blocks.filter((block) => !isDriverMobile(`${block}12345678`))
  // Blocks 100 to 129 are refused as a whole, then eleven gaps between 130 and 199.
  expect(refused).toEqual([...blocks.slice(0, 30), 142, 143, 154, 160, 161, 163, 164, 168, 169, 179, 194])
  expect(['1381234567', '138123456789'].filter(isDriverMobile)).toEqual([])
})

// A refusal gives its own reason, but after a 502 the vehicle may have been added, so the user is
// told to check first.
test.each([
  [{ body: { code: 400, msg: '该车牌号已存在' } }, '该车牌号已存在'],
  [{ status: 502 }, '没有收到结果，操作可能已经完成，请先核对'],
])('after %j the form stays as it was filled', async (reply, toast) => {
  const app = await openSystem('logistic')
  const { answer } = await app.open(form)
  await fill(app)
  await app.steer({ backend: 'logistic', path: 'trans/addCar', ...reply })
  await app.tap('确认')
  expect(app.toast()).toBe(toast)
  await app.tap('确认')
  expect(await answer).toBe(true)
})

test('a vehicle that is accepted after the user went back shows in the list', async () => {
  const app = await openVehicles()
  await app.tap('添加车辆')
  await fill(app)
  const answer = app.hold('addCar')
  await app.tap('确认')
  // This empty list answers the load that going back starts, so the vehicle can appear only
  // through what happens after `answer()`.
  await app.steer({ backend: 'logistic', path: 'trans/myCar', body: { code: 200, data: [] } })
  await back()
  await app.settle()
  await answer()
  expect(app.text()).toContain('周大勇')
})

test('a refused delete keeps the vehicle; a deleted one is gone even when the list fails to come again', async () => {
  const app = await openVehicles()
  await app.steer({ backend: 'logistic', path: 'trans/delCar', body: { code: 400, msg: '车辆正在运输中' } })
  await app.tap('删除 苏E7F309')
  expect(app.toast()).toBe('车辆正在运输中')
  expect(app.text()).toContain('李长顺')

  // The delete succeeds but the reload after it fails; the row is gone because `useKeptList` takes
  // it out before asking again.
  await app.steer({ backend: 'logistic', path: 'trans/myCar', status: 500 })
  await app.tap('删除 苏E7F309')
  expect(app.text()).not.toContain('李长顺')
  await app.tap('重新加载')
  expect(app.text()).toContain('王建国')
  expect(app.text()).not.toMatch(/李长顺|重新加载/)
})

test('only a swipe to the left, or the keyboard, lays the delete button bare', async () => {
  const app = await openVehicles()
  const rows = [...app.top().querySelectorAll('.van-swipe-cell')]
  for (const row of rows) {
    // Gives the button area a width of 80, which is the distance that `opened` looks for in a
    // row's transform.
    row.querySelector('.van-swipe-cell__right')!.getBoundingClientRect = () => new DOMRect(0, 0, 80, 100)
  }
  const opened = () => rows.flatMap((row, at) => (row.innerHTML.includes('translate3d(-80px') ? [at] : []))
  async function drag(at: number, right: number, down: number) {
    function touch(type: string, clientX: number, clientY: number) {
      const touches = [{ clientX, clientY }]
      rows[at]!.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches, changedTouches: touches }))
    }
    touch('touchstart', 200, 200)
    touch('touchmove', 200 + right, 200 + down)
    touch('touchend', 0, 0)
    await app.settle()
  }
  await drag(0, 0, -60)
  expect(opened()).toEqual([])
  // Opening the second row closes the first, so only index 1 is left.
  await drag(0, -60, 0)
  await drag(1, -60, 0)
  expect(opened()).toEqual([1])
  await drag(1, 60, 0)
  rows[2]!.querySelector('button')!.focus()
  await app.settle()
  expect(opened()).toEqual([2])
})
