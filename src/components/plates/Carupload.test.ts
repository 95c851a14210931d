/*
 * Checks that a photo of a number plate is read, reported to the parent and compared with the
 * expected number, if there is one. The recogniser's answer is set before the photo is chosen,
 * since choosing starts the reading.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test } from 'vitest'
import { openApp } from '../../../tests/openApp'
import Carupload from './Carupload.vue'

const unread = '车牌号识别失败，请重新拍照识别!'
const unlike = '车牌号匹配失败，请重新拍照匹配!'

test.each([
  [undefined, '沪A88888', undefined],
  [undefined, undefined, unread],
  ['沪A88888', '沪A88888', undefined],
  ['沪A88888', '沪A88889', unlike],
  ['沪A88888', undefined, unlike],
])('with %s expected, a photo of %s is told: %s', async (transCarNo, number, message) => {
  const app = await openApp()
  const shown = mount(Carupload, { attachTo: app.top(), props: { item: transCarNo ? { transCarNo } : undefined } })
  onTestFinished(() => shown.unmount())
  const body = number ? { words_result: { number } } : { error_code: 282103 }
  await app.steer({ backend: 'ocr', path: 'rest/2.0/ocr/v1/license_plate', body })
  await app.tap('拍照识别')
  await app.choose(['plate.jpg'])

  // The event comes even when a warning is shown, with an empty number if nothing was read.
  expect(shown.emitted('updataCarInfo')).toEqual([[{ transCarNoScan: number ?? '', id: expect.any(Number) }]])
  // Finds which of the two warnings stands on the page, or undefined when neither does.
  expect([unread, unlike].find((text) => app.text().includes(text))).toBe(message)
  const [photo] = await app.sent('uploadMultipartFileList')
  expect(photo!.body).toMatchObject({ applyID: '7c4a8d09ca376', sceneType: '12312', fileGUID: '123', fileType: '132' })
})
