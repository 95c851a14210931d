/*
 * Sends requests through GET, POST, DELETE and direct from an app that openApp starts, and checks
 * both ends: what went out, and what the caller gets back. The stored values and the user type are
 * set first, since they decide which token goes along; steer lays down a back-end's answer before
 * the call, and sent returns what arrived. The later tests follow a 401 through send, which may
 * try again without a token, reject with GoneOn, or end the session.
 */
import { expect, test, vi } from 'vitest'
import { showLine } from '@/api/order/entry'
import type { Stored } from '@/store/stored'
import { useUrl, type UserType } from '@/store/url'
import { holdTimers, openApp } from '../../tests/openApp'
import { GoneOn } from './action'
import { stack } from './pages'
import { answered, bare, DELETE, direct, Failure, GET, hasCode, POST } from './request'
import { storage } from './storage'

const tokens = { token: 'T', zoralToken: 'Z', dispatchToken: 'D', logisToken: 'L', pavexToken: 'P' }

// Each row gives the user type, what is stored and the token expected. Under dispatch,
// dispatchToken alone sends nothing, while token alone goes out as 'T'; under zoral, token alone
// sends nothing. tokenCopy goes before token under logistic, but dispatchToken and zoralToken go
// before tokenCopy.
test.each<[UserType | '', Partial<Stored>, string | undefined]>([
  ['dispatch', {}, undefined],
  ['dispatch', { dispatchToken: 'D' }, undefined],
  ['dispatch', { token: 'T' }, 'T'],
  ['dispatch', { ...tokens, tokenCopy: 'C' }, 'D'],
  ['logistic', { token: 'T', tokenCopy: 'C' }, 'C'],
  ['proc', { tokenCopy: 'C' }, 'C'],
  ['proc', tokens, 'T'],
  ['transPrice', tokens, 'T'],
  ['zoral', { token: 'T' }, undefined],
  ['zoral', { ...tokens, tokenCopy: 'C' }, 'Z'],
  ['pavex', tokens, 'P'],
])('under %s with %o the token is %s', async (userType, stored, token) => {
  const app = await openApp()
  storage.setAll(stored) // the entry page keeps no system's token
  useUrl().updateUserType({ userType })
  await POST('/x')
  const [request] = await app.sent('x')
  expect(request!.authorization).toBe(token)
  // Requests under transPrice arrive at the logistic back-end, yet carry 'T' and not 'L'.
  expect(request!.backend).toBe(userType === 'transPrice' ? 'logistic' : userType)
})

test('keys and values are encoded once, lists repeat their key, records go as JSON, unset values stay out', async () => {
  const app = await openApp()
  // The path already has a '?', so withQuery joins the rest with '&'. encodeQuery drops undefined
  // and null alone, so zero arrives as '0' while none is missing.
  await GET('a?dat=1', { 'waitFees[0].feePrice': '3 & 4', list: [1, 2], pager: { n: '钢' }, none: undefined, zero: 0 })
  await POST('b', '1')
  await DELETE('c', { nested: { deep: [1] } })
  const [a, b, c] = await app.sent()
  expect(a!.query).toEqual({
    dat: '1',
    'waitFees[0].feePrice': '3 & 4',
    list: ['1', '2'],
    pager: '{"n":"钢"}',
    zero: '0',
  })
  expect(b!.body).toBe('1')
  expect(c!.body).toEqual({ nested: { deep: [1] } })
})

test('a token never reaches a host that is not ours', async () => {
  await openApp({ token: 'T' })
  const fetched = vi.fn<typeof fetch>(async () => new Response('{}'))
  vi.stubGlobal('fetch', fetched)
  // A full address is taken as it stands, without BASE_URL, and send adds Authorization only if
  // its origin is in known.
  await POST('https://elsewhere.example/x')
  expect(fetched.mock.calls[0]![1]!.headers).not.toHaveProperty('Authorization')
})

test('a failed transport says why and passes for no answer', async () => {
  const app = await openApp()
  // Three times, for GET, bare and direct.GET below. The code 200 of this body ends up in errBody,
  // so hasCode finds no code on the Failure.
  await app.steer({ backend: 'dispatch', path: 'x', status: 502, body: { code: 200, msg: '好', data: [1] }, times: 3 })
  const reply = await GET('x')
  await app.settle()
  expect(app.toast()).toBe('网关错误!')
  expect(reply).toMatchObject({ statusCode: 502, errBody: { code: 200 } })
  expect([hasCode(reply, 200), answered(reply), await bare(GET('x'))]).toEqual([false, false, undefined])
  expect(await direct.GET(`${useUrl().BASE_URL}x`)).toBeInstanceOf(Failure)
})

// Without a toast in the row, the reply passes through and the session stays. Where a 401 counts
// depends on the user type: at the top for zoral, even as text, inside data for proc, and in
// neither place for transPrice. zoral shows the back-end's msg, proc the fixed text.
test.each<[UserType, object, Partial<Stored>, string | undefined]>([
  ['zoral', { code: '401', msg: '登录已失效' }, {}, '登录已失效'],
  ['zoral', { code: 200, data: { code: 401 } }, {}, undefined],
  ['proc', { data: { code: 401 } }, { rememberPassword: true, tokenCopy: 'C' }, '用户登录过期，请重新登录'],
  ['proc', { code: 401 }, {}, undefined],
  ['transPrice', { code: 401, data: { code: 401 } }, {}, undefined],
])('under %s %o with %o ends the session: %s', async (userType, body, remembered, toast) => {
  const app = await openApp({ ...tokens, mobile: '138', ...remembered })
  await app.open('/pages/order/order')
  useUrl().updateUserType({ userType })
  await app.steer({ backend: userType === 'transPrice' ? 'logistic' : userType, path: 'x', body })
  // Comes before the request, because endSession sets its two-second timers while the answer is
  // being handled.
  holdTimers()
  const reply = POST('x')
  if (!toast) {
    expect(await reply).toEqual(body)
    return expect(storage.get('token')).toBe('T')
  }
  await expect(reply).rejects.toThrow(GoneOn)
  await app.settle()
  expect(app.toast()).toBe(toast)
  expect({ ...localStorage }).toEqual(
    Object.fromEntries(
      Object.entries({ ENV: true, mobile: '138', ...remembered }).map(([key, value]) => [key, JSON.stringify(value)]),
    ),
  )
  // endSession waits two seconds after its toast before it relaunches the home page, which then
  // stands alone on the stack.
  await app.pass(2000)
  expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home'])
})

// endSession compares the token that was sent with the stored one. 'old' matches neither 'new' nor
// nothing, so it returns before clearing or saying anything, and the caller still gets a GoneOn.
test.each(['new', undefined])('a late 401 of the previous session leaves alone who has the token %s', async (token) => {
  const app = await openApp({ token: 'old' })
  useUrl().updateUserType({ userType: 'proc' })
  await app.steer({ backend: 'proc', path: 'x', body: { data: { code: 401 } } })
  const answer = app.hold('/x')
  // send reads the stored token before its first await, so this request belongs to 'old' although
  // the next line removes it.
  const late = GET('x')
  storage.remove('token')
  if (token) storage.set('token', token)
  await app.open('/pages/login/login')
  // Attached before the answer is let go, so that the rejection never goes unhandled.
  const ended = expect(late).rejects.toThrow(GoneOn)
  await answer()
  await ended
  expect([storage.get('token'), app.toast()]).toEqual([token, ''])
})

test('who isn’t signed in hears that they have to, and a remembered password that has run out counts as none', async () => {
  const app = await openApp({ mobile: '138', rememberPassword: true, tokenCopy: 'C' })
  useUrl().updateUserType({ userType: 'proc' })
  // Two answers for one GET: the first refuses tokenCopy, the second the try without a token. Only
  // then does send give up, with the reason in the GoneOn.
  await app.steer({ backend: 'proc', path: 'x', body: { data: { code: 401 } }, times: 2 })
  await expect(GET('x')).rejects.toThrow('用户登录过期，请重新登录')

  await app.steer({ backend: 'proc', path: 'y', body: { data: { code: 401 } } })
  await app.steer({ backend: 'proc', path: 'y', body: { code: 200 } })
  const reply = GET('y', { of: 1 })
  // The second try reuses the full address of the first, so it still goes to proc, and its query
  // isn't added twice.
  useUrl().updateUserType({ userType: 'dispatch' }) // as the entry page does, for whoever goes back to it
  expect(await reply).toEqual({ code: 200 })
  expect(await app.sent('y')).toMatchObject([{ authorization: 'C', query: { of: '1' } }, { query: { of: '1' } }])
  expect((await app.sent('y'))[1]!.authorization).toBeUndefined()
})

test('a content type of the caller takes the place of the usual one', async () => {
  await openApp()
  const sent = vi.fn<typeof fetch>(async () => new Response('{}'))
  vi.stubGlobal('fetch', sent)
  await showLine({ id: 7 })
  const { headers, body } = sent.mock.lastCall![1]!
  expect(new Headers(headers).get('Content-Type')).toBe('application/x-www-form-urlencoded;charset=UTF-8')
  // The content type changes the header alone: the body is still JSON text.
  expect(JSON.parse(String(body))).toEqual({ id: 7, rm: expect.any(Number) })
})
