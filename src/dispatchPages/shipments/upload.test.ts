/*
 * Checks when the screen for the driver's papers lets a vehicle pass. `withPapers` opens it for
 * one plate and two accepted ID numbers, steers a reading for each picture and uploads both. The
 * tests then compare the state of the main button, which `passes` reads anew at each call, and
 * type or delete where the reading alone isn't enough.
 */
import { expect, test, vi } from 'vitest'
import { openSystem } from '../../../tests/openApp'

const idCardNo = '310113198506120018'
const mismatch = '没有匹配成功的证件号，不能提货'

/** Both papers are photographed, and read as given. */
async function withPapers(transCarNo: string, idCard: object, licence: object) {
  const app = await openSystem('dispatch', '13800000002')
  await app.open('/dispatchPages/shipments/upload', {
    id: 61061,
    transCarNo,
    pickCardNo: `${idCardNo},32058319900307003X`,
  })
  for (const [nth, idCardInfo] of [idCard, licence].entries()) {
    const data = { idCardInfo, billFlowFile: { id: nth + 1, fileUrl: `https://files.example/${nth}.jpg` } }
    await app.steer({
      backend: 'dispatch',
      path: 'wechat/wareHouseOutPut/getImageInfo',
      body: { message: '上传成功', data },
    })
    await app.tap('添加附件', nth)
    await app.tap('从相册选择')
    await app.choose(['paper.jpg'])
    // The second reading is steered in the next round, so the first upload must have used its own
    // before that.
    await vi.waitFor(() => expect(app.top().querySelectorAll('[aria-label^=删除]')).toHaveLength(nth + 1))
  }
  return { ...app, passes: () => !app.top().querySelector<HTMLButtonElement>('.van-button--primary')!.disabled }
}

// An ID number passes when it is one of the two given. With 17 digits the reading is incomplete:
// it blocks the button but isn't reported as a mismatch. Blanks around the bill's plate don't
// count.
test.each([
  ['沪C12345', { idCardNo }, { travelCartNo: '沪C12345' }, true, '上传成功'],
  ['沪C12345 ', { idCardNo }, { travelCartNo: '沪C12345' }, true, '上传成功'],
  ['沪C12345', { idCardNo }, { travelCartNo: '沪C12346' }, false, mismatch],
  ['沪C12345', { idCardNo: '310113198506120019' }, {}, false, mismatch],
  ['沪C12345', { idCardNo: '31011319850612001' }, {}, false, '上传成功'],
  ['沪AD12345', { idCardNo }, { travelCartNo: '沪AD12345' }, false, '上传成功'],
])('for %s, the readings %j and %j pass: %s', async (plate, idCard, licence, passes, toast) => {
  const app = await withPapers(plate, idCard, licence)
  expect([app.passes(), app.toast()]).toEqual([passes, toast])
})

test('wide signs and blanks of a Chinese keyboard are no mismatch', async () => {
  const app = await withPapers('沪C12345', {}, {})
  // Narrowed and without blanks this is the second number, `32058319900307003X`.
  await app.type('身份证号', '３２０５８３ 19900307 003Ｘ\n')
  await app.type('车号', '沪Ｃ １２３４５')
  expect(app.passes()).toBe(true)
})

test('a number can be typed in, but does not stand in for a deleted picture', async () => {
  const app = await withPapers('沪C12345', {}, {})
  expect(app.passes()).toBe(false)
  await app.type('身份证号', idCardNo)
  // The licence gave no plate at all, and that doesn't block; a plate that differs would.
  expect(app.passes()).toBe(true)

  await app.steer({ backend: 'dispatch', path: 'weChat/billFlowFile/deleteBillFlowFile', body: { code: 200 } })
  // The first 删除 belongs to the ID card, whose reading goes with the picture.
  await app.tap('删除')
  await app.tap('确定')
  expect(app.field('身份证号').value).toBe('')
  await app.type('身份证号', idCardNo)
  expect(app.passes()).toBe(false)
})
