/*
 * Follows a driver's plate photo through recognition, the query for a waiting car and the filing
 * of a cargo photo. atGate signs the driver in, sets the recognition answer and uploads the
 * picture, which leaves each test at the question whether the plate is right. Replies are steered
 * before the tap or photo that sets off their request. The matched car travels in storage, which
 * is how a second opening of the app can resume the cargo step.
 */
import { expect, test } from 'vitest'
import { storage } from '@/shell/storage'
import type { Stored } from '@/store/stored'
import { openApp } from '../../../tests/openApp'

/** The entry page of a driver who is signed in, with a camera that sees one plate. */
async function atGate(number?: string, stored: Partial<Stored> = {}) {
  // The given values are spread last, so a test can add a remembered car to the signed-in driver
  // or replace one of his values.
  const app = await openApp({ token: 'proc.13800000003.now', mobile: '13800000003', ...stored })
  const body = number ? { words_result: { number } } : { error_code: 282103 }
  await app.steer({ backend: 'ocr', path: 'rest/2.0/ocr/v1/license_plate', body })
  await app.tap('车牌号拍照上传')
  await app.choose(['plate.jpg'])
  return app
}

test.each([
  ['沪A88888', '车牌号识别上传成功，请放行'],
  ['皖A00001', '该车辆没有待出库的提货单'],
  ['浙B7D325', '请联系管理员！'],
])('the plate %s is told: %s', async (plate, text) => {
  const app = await atGate(plate)
  expect(app.text()).toContain(`确定车牌号为${plate}？`)
  await app.tap('确认')
  expect(app.text()).toContain(text)
  const [asked] = await app.sent('queryWareHouseOutCarByTransCarNo')
  expect(asked!.body).toEqual({
    id: expect.any(Number),
    transCarNo: plate,
    pickMobile: '13800000003',
    resourceType: 0,
  })
})

// No data, null data and a record whose outMainCarID is null all end alike. Nothing may be
// remembered then, or a later cargo photo would be tied to no car.
test.each([undefined, null, { parkFlag: 0, outMainCarID: null }])(
  'a match with the data %o names no car',
  async (data) => {
    const app = await atGate('苏E12345')
    const path = 'wechat/index/queryWareHouseOutCarByTransCarNo'
    await app.steer({ backend: 'dispatch', path, body: { code: 200, data } })
    await app.tap('确认')
    expect(app.text()).toContain('请联系管理员！')
    expect(storage.get('transCarNo')).toBeUndefined()
  },
)

test('a car that needs a photo of its cargo is remembered until that is filed', async () => {
  const app = await atGate('苏E12345')
  await app.tap('确认')
  await app.tap('确定')
  // The request itself succeeds here and only the code in the body reports the failure, which must
  // not clear the remembered car.
  await app.steer({ backend: 'dispatch', path: 'wechat/index/uploadCargoAndTransCarNo', body: { code: 500 } })
  await app.choose(['cargo.jpg'])
  expect(app.toast()).toBe('操作失败!')
  const waiting = { transCarNo: storage.get('transCarNo'), transCarNoID: storage.get('transCarNoID') }
  expect(waiting).toEqual({ transCarNo: '苏E12345', transCarNoID: 9001 })

  // Opening the app again with the two saved values plays the driver who comes back later with the
  // same plate.
  const later = await atGate('苏E12345', waiting)
  await later.tap('确认')
  expect(later.text()).toContain('车牌号识别为苏E12345上传成功，请上传货物信息')
  await later.tap('确定')
  await later.choose(['cargo.jpg'])
  expect(later.text()).toContain('货物信息上传成功！')
  // Since the plate equals the remembered one, the car is not queried again: the upload takes id
  // 9001 from storage, and only its success clears both keys.
  expect(await later.sent('queryWareHouseOutCarByTransCarNo')).toEqual([])
  expect((await later.sent('uploadCargoAndTransCarNo'))[0]!.body).toMatchObject({ id: 9001, pickMobile: '13800000003' })
  expect([storage.get('transCarNo'), storage.get('transCarNoID')]).toEqual([undefined, undefined])
})

test('a cargo photo whose upload has failed shows on the page until another try has filed it', async () => {
  const app = await atGate('苏E12345')
  await app.tap('确认')
  await app.tap('确定')
  // The steered failure is used up by the first try, so 重试 meets the normal answer.
  await app.steer({ backend: 'upload', path: 'upload/uploadMultipartFileList', status: 500 })
  await app.choose(['cargo.jpg'])
  expect([app.toast(), app.text()]).toEqual(['操作失败!', expect.stringContaining('货物照片')])
  await app.tap('重试')
  expect(app.text()).toContain('货物信息上传成功！')
  await app.tap('确定')
  expect(app.text()).not.toContain('货物照片')
})

// The second row is an upload that arrives with HTTP success but with code 201 and an empty list,
// which must count as failed too.
test.each([
  ['upload', 'upload/uploadMultipartFileList', { status: 500 }, '操作失败!'],
  ['upload', 'upload/uploadMultipartFileList', { body: { code: 201, data: [] } }, '操作失败!'],
  ['ocr', 'oauth/2.0/token', { status: 500 }, '车牌号识别失败，请重新拍照识别!'],
])('a photo that fails at %s says so and leaves the page usable', async (backend, path, reply, text) => {
  const app = await openApp({ token: 'T' })
  await app.steer({ backend, path, ...reply })
  await app.tap('车牌号拍照上传')
  await app.choose(['plate.jpg'])
  // The message may be a toast or stand on the page; without a toast the page text is searched.
  expect(app.toast() || app.text()).toContain(text)
})
