/*
 * Runs actions in an opened app against a steered backend, and reads which requests went out and
 * which toast the user sees, above all when the page is left halfway. openForm leaves the notices
 * page lying over the order list, and answerWith sets what x/file answers. app.hold keeps an
 * answer back until the function it returned is called, so it has to come before the request; in
 * between, the test leaves the page or starts another action.
 */
import { expect, test, vi } from 'vitest'
import { tellUnknownOutcome } from '@/composables/submit'
import { useUrl } from '@/store/url'
import { holdTimers, openSystem, type OpenedApp } from '../../tests/openApp'
import { binding } from './action'
import { inform } from './dialogs'
import { back, stack } from './pages'
import { GET, POST } from './request'
import { storage } from './storage'
import { dropToast, hideLoading, showLoading, showToast } from './toast'

const [list, notices] = ['/pages/order/order', '/pages/index/tevNotice'] as const
const calledOff = 'Tevrin公告：已离开页面，操作没有完成'
const check = () => GET('x/check')
const file = binding((form?: object) => POST<object>('x/file', form))
const follow = binding(() => POST('x/follow'))

async function openForm() {
  const app = await openSystem('zoral')
  await app.steer({ backend: 'zoral', path: 'x/check', body: { code: 200 }, times: 9 })
  await app.steer({ backend: 'zoral', path: 'x/follow', body: { code: 200 }, times: 9 })
  // The order matters: going back from the notices page lands on the list, whose loading the first
  // test looks for.
  await app.open(list)
  await app.open(notices)
  await app.forget()
  return app
}
const answerWith = (app: OpenedApp, reply: object) => app.steer({ backend: 'zoral', path: 'x/file', ...reply })
async function leave(app: OpenedApp) {
  void back()
  await app.settle()
}
/** An action as a screen writes it; what it throws is told as a tap's would be. */
async function submit(form?: object) {
  await check()
  const reply = await file(form)
  if (reply.code === 500) return inform('不行')
  await follow()
  showToast('提交成功')
}
/**
 * The promise it returns resolves even when the work was called off, so a test can await it. The
 * work has to return a promise itself, since a synchronous throw would get past the catch.
 */
const tapped = (work: () => Promise<unknown>) => {
  const done = work()
  // As the window does it in the app.
  return done.catch(
    (reason: unknown) => void window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason })),
  )
}

test('whoever goes back before anything binding was sent has called it off, and what follows one goes on', async () => {
  const app = await openForm()
  await answerWith(app, { body: { code: 200 } })
  const checked = app.hold('x/check')
  const first = tapped(submit)
  // The check is still due, so x/file has not gone out and the action can be called off.
  await leave(app)
  await checked()
  await first
  expect([await app.sent('x/file'), app.toast()]).toEqual([[], calledOff])

  await app.open(notices)
  const filed = app.hold('x/file')
  const second = tapped(submit)
  // Lets the check be answered and x/file go out before the page is left; from then on leaving
  // doesn't stop the action, and x/follow is sent too.
  await app.settle()
  await leave(app)
  await app.forget()
  const listed = app.hold('orderList')
  await filed()
  await second
  await listed()
  // The page in view has loaded too early.
  expect([(await app.sent()).map(({ path }) => path), app.toast()]).toEqual([
    expect.arrayContaining([expect.stringContaining('orderList'), 'x/follow']),
    `${calledOff} Tevrin公告：提交成功`,
  ])
})

test('what a check has found is told under the name of the page that was left', async () => {
  const app = await openForm()
  const checked = app.hold('x/check')
  // Nothing binding is sent here, yet the toast still comes, with the title of the left page
  // before it.
  const done = tapped(async () => {
    await check()
    showToast('重量不符')
  })
  await leave(app)
  await checked()
  await done
  expect(app.toast()).toBe('Tevrin公告：重量不符')
})

test('what is the same to the letter goes out once while its answer is due', async () => {
  const app = await openForm()
  await answerWith(app, { body: { code: 200 }, times: 9 })
  const answer = app.hold('x/file')
  const first = file()
  // The first call is still held, so this one is rejected without being sent. After the answer the
  // same call goes out again: three calls, two requests.
  await expect(file()).rejects.toThrow('请勿重复操作')
  await answer()
  await first
  await file()
  expect(await app.sent('x/file')).toHaveLength(2)
})

test('a refusal reaches whoever has left, over the loading sign of the page below and for four seconds', async () => {
  const app = await openForm()
  await answerWith(app, { body: { code: 500 } })
  const answer = app.hold('x/file')
  const done = tapped(submit)
  await app.settle()
  await leave(app)
  showLoading()
  await answer()
  await done
  expect(app.toast()).toBe('Tevrin公告：不行')
  await app.steer({ backend: 'zoral', path: 'x/list', status: 502 })
  await GET('x/list') // the page below loads again, and fails
  expect(app.toast()).toBe('Tevrin公告：不行')
  // A new sign keeps the news readable and blocks touches, which Vant marks with a class on the
  // body; hideLoading lifts the block and leaves the text.
  showLoading()
  await app.settle()
  expect([app.toast(), document.body.classList.contains('van-toast--unclickable')]).toEqual(['Tevrin公告：不行', true])
  hideLoading()
  await app.settle()
  expect([app.toast(), document.body.classList.contains('van-toast--unclickable')]).toEqual(['Tevrin公告：不行', false])
})

test('news of a page that was left stands with the outcome of the page in view, whichever comes first', async () => {
  const app = await openForm()
  // Resolves once the request is out, and hands back a function that lets its answer in, so the
  // caller picks which of two answers comes first. The differing orderID keeps the second form
  // from being turned away as a repetition.
  const sendFrom = async (orderID: number, leaves: boolean) => {
    await app.open('/pages/order/orderDetail', { orderID })
    await answerWith(app, { body: { code: leaves ? 500 : 200 } })
    const answer = app.hold('x/file')
    const done = tapped(() => submit({ orderID }))
    await app.settle()
    if (leaves) await leave(app)
    return async () => {
      await answer()
      await done
      return app.toast()
    }
  }
  const refused = await sendFrom(90318, true)
  const granted = await sendFrom(90256, false)
  const [news, outcome] = ['订单处理-90318：不行', '提交成功']
  // Array items are awaited from left to right: 90256 is granted first, then the refusal of 90318
  // is added behind it.
  expect([await granted(), await refused()]).toEqual([outcome, `${outcome} ${news}`])
  const refusedFirst = await sendFrom(90318, true)
  // Clears the earlier pair, or the next toast would be joined to it.
  dropToast({ all: true })
  expect(await refusedFirst()).toBe(news)
  expect(await (await sendFrom(90256, false))()).toBe(`${news} ${outcome}`)
})

test('the same news twice is told apart, and goes when its record is sent again', async () => {
  const app = await openForm()
  const open = (orderID: number) => app.open('/pages/order/orderDetail', { orderID })
  for (const news of ['订单处理-90318：不行', '订单处理-90318：不行（再次）']) {
    await open(90318)
    await answerWith(app, { body: { code: 500 } })
    const answer = app.hold('x/file')
    const done = tapped(submit)
    await app.settle()
    await leave(app)
    await answer()
    await done
    expect(app.toast()).toBe(news)
  }
  // The page of 90256 leaves the news about 90318 in place when it drops its toast; the page of
  // 90318 itself takes it away.
  for (const [orderID, left] of [
    [90256, '订单处理-90318：不行（再次）'],
    [90318, ''],
  ] as const) {
    await open(orderID)
    dropToast()
    await app.settle()
    expect(app.toast()).toBe(left)
  }
})

// 403 brings the server's own words and 413 a general error; after 408 or 502 the request may have
// been carried out, so the user hears that it is uncertain.
test.each([
  [{ status: 403, body: { msg: '该合同已作废' } }, '该合同已作废'],
  [{ status: 413 }, '请求错误'],
  [{ status: 408 }, '可能已经提交'],
  [{ status: 502 }, '可能已经提交'],
])('of an answer with %j the user hears %s', async (reply, told) => {
  const app = await openForm()
  await answerWith(app, reply)
  const done = tapped(async () => {
    await file()
    await tellUnknownOutcome('合同', '请先查看。')
  })
  await app.settle()
  expect(app.toast() + app.text()).toContain(told)
  // Leaving comes before the wait for done, which could otherwise hang on a dialog that nobody
  // answers.
  await leave(app)
  await done
})

test.each([
  ['have signed in', 'new'],
  ['are about to', undefined],
])('an expired session ends the action, tells its own story once, and leaves those alone who %s', async (_, token) => {
  const app = await openForm()
  await answerWith(app, { body: { code: 401, msg: '登录已失效' } })
  // Held before the 401 arrives, so that the two seconds until the entry page pass when app.pass
  // says so.
  holdTimers()
  await tapped(async () => {
    const reply = await file()
    showToast(reply.code === 200 ? '提交成功' : '操作失败!')
  })
  await app.settle()
  expect([app.toast(), storage.get('token')]).toEqual(['登录已失效', undefined])

  // In the two seconds before the entry page comes, another tap is answered with the same, and then the sign-in opens.
  await app.steer({ backend: 'zoral', path: 'x/check', body: { code: 401, msg: '请先登录' } })
  useUrl().updateUserType({ userType: 'zoral' })
  await app.open('/pages/login/login')
  await GET('x/other').then(() => showToast('操作失败!'))
  // Runs once with a new token and once without; either way the sign-in page must still be on top
  // after the delay.
  if (token) storage.set('token', token)
  await app.pass(2000)
  expect(stack.at(-1)!.path).toBe('/pages/login/login')
})

test('a check of the version that hangs doesn’t keep the news of an expired session', async () => {
  const app = await openForm()
  await answerWith(app, { body: { code: 401, msg: '登录已失效' } })
  const servers = await import('@/servers')
  vi.spyOn(servers.servers, 'versionUrl', 'get').mockReturnValue('/slow-version')
  // The function that would let the answer in is not kept, so the version check stays unanswered.
  app.hold('slow-version')
  holdTimers()
  void tapped(file)
  await app.settle()
  await app.pass(2000)
  expect(app.toast()).toBe('登录已失效')
})
