/*
 * Checks how pictures are recognised, against back-ends that `openApp` simulates. A test can look
 * at the requests that went out with `sent`, or replace one path's reply with `steer`. Together
 * the tests pin down how callers tell a reading, an empty result and a failure apart.
 */
import { expect, test } from 'vitest'
import { answered, hasCode } from '@/shell/request'
import { useUrl } from '@/store/url'
import { openApp } from '../../tests/openApp'
import { getCar, recognizeIdCard, recognizeVatInvoice } from './recognition'

const files = 'https://files.example/2026/'

test('a picture is read by its address, which is encoded once', async () => {
  const app = await openApp()
  // The space, the `&` and the Chinese character would each come out wrong if the address were
  // encoded twice or not at all.
  const picture = `${files}沪B88888 & 1.jpg`
  expect(await getCar(picture)).toMatchObject({ words_result: { number: '沪B88888' } })
  // The first request fetches the access token, so the second is the one that carries the picture.
  const [, asked] = await app.sent()
  expect(asked).toMatchObject({ path: 'rest/2.0/ocr/v1/license_plate', query: { url: picture } })

  expect(await recognizeVatInvoice(`${files}12345678.jpg`)).toMatchObject({ words_result: { InvoiceNum: '12345678' } })
})

test('a picture that shows nothing differs from a service that is down', async () => {
  const app = await openApp()
  expect(await getCar(`${files}dog.jpg`)).not.toHaveProperty('words_result')
  // Without a token `recognize` returns undefined and never asks about the picture, even though
  // this one could be read.
  await app.steer({ backend: 'ocr', path: 'oauth/2.0/token', status: 500 })
  expect(await getCar(`${files}沪B88888.jpg`)).toBeUndefined()
})

test('an ID card is read by the merchants’ back-end', async () => {
  const app = await openApp({ token: 'T' })
  useUrl().updateUserType({ userType: 'zoral' })
  const reply = await recognizeIdCard(`${files}card.jpg`)
  // The card is JSON inside `data`, so it is parsed a second time. Any code but 200 leaves `false`
  // here, which fails the match.
  expect(hasCode(reply, 200) && JSON.parse(reply.data ?? '')).toMatchObject({ errcode: 0, type: 'Front' })

  // The reply counts as answered, but its text isn't JSON. `tokenIn` catches the parse error, and
  // the result is an empty reply without a code.
  await app.steer({ backend: 'zoral', path: 'wechat/login/getAccessToken', body: { code: 200, data: '<html>' } })
  expect(hasCode(await recognizeIdCard(`${files}card.jpg`), 200)).toBe(false)
  await app.steer({ backend: 'zoral', path: 'wechat/login/getAccessToken', status: 502 })
  expect(answered(await recognizeIdCard(`${files}card.jpg`))).toBe(false)
})
