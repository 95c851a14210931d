/*
 * Runs the real app and leaves its pages while a reply, a dialog or a submission is still pending,
 * then checks that nothing of the old page touches the new one. The usual path is: `openSystem`
 * starts the app, `app.hold` keeps a named reply back and gives the function that lets it through,
 * the page is left, and the reply comes. The outcome is then read from the stack, the layers, the
 * toast and the body's class. Those are shared by the whole app, so a page that acts late would
 * show up there.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { orderInfo } from '@/api/order/order'
import { getMenu } from '@/composables/orderStages'
import { useUrl } from '@/store/url'
import { holdTimers, openSystem, type OpenedApp } from '../../tests/openApp'
import { binding } from './action'
import { confirm, inform } from './dialogs'
import { layers, openLayer } from './layers'
import { back, openPage, relaunch, replacePage, returnTo, stack } from './pages'
import { GET } from './request'
import { storage } from './storage'
import { hideLoading, showLoading, showToast } from './toast'

const [list, hub, notices] = ['/pages/order/order', '/pages/order/orderDetail', '/pages/index/tevNotice'] as const
/**
 * The bottom page is left out, so the list is empty after `relaunch(notices)`, although that page
 * is open.
 */
const paths = () => stack.slice(1).map(({ path }) => path)
/**
 * Vant sets this class on the body while a toast forbids touches.
 */
const isLocked = () => document.body.classList.contains('van-toast--unclickable')
/**
 * A layer stays in `layers` for 300 ms after its answer, to fade, so its length alone would count
 * closed ones too.
 */
const hasLayer = () => layers.some(({ open }) => open.value)
async function goBack(app: OpenedApp) {
  void back()
  await app.settle()
}

test.each<[string, () => unknown]>([
  ['opens a page', () => openPage(hub, { orderID: 90318 })],
  ['replaces its page', () => replacePage(hub, { orderID: 90318 })],
  ['returns to a list', () => returnTo(list)],
  ['starts over', () => relaunch(list)],
  ['goes back', () => back()],
  ['asks', () => confirm('可以吗？')],
  ['shows a loading sign', () => showLoading()],
  ['masks the page', () => showToast('提交成功', { mask: true })],
  ['stores', () => storage.set('MENU_ID', 3)],
])('a closed page that %s after a late reply leaves the page below alone', async (_, act) => {
  const app = await openSystem('zoral')
  await app.open(notices)
  await app.open('/pages/index/myServe')
  const answer = app.hold('orderInfo')
  // The second request starts only from the late reply to the first, so `act` runs two requests
  // after the page asked and must still count as that page's doing.
  const done = orderInfo(90318).then(() => orderInfo(90256).then(act))
  await goBack(app)
  await answer()
  await done
  await app.settle()
  // Each row would spoil one of these four: storing, for example, would leave 3 where undefined is
  // expected.
  expect([paths(), hasLayer(), isLocked(), storage.get('MENU_ID')]).toEqual([[notices], false, false, undefined])
})

test('the loading sign goes with its page, whose late reply ends no other page’s sign', async () => {
  const app = await openSystem('zoral')
  await app.open(list)
  const answer = app.hold('orderShow')
  await app.tap('跟进状态')
  expect(isLocked()).toBe(true)
  await goBack(app)
  expect(isLocked()).toBe(false)
  // This sign is put up for the page that is now on top. The late reply ends the closed page's
  // loading, which must not take this one down.
  showLoading('上传中')
  await answer()
  expect([app.toast(), isLocked()]).toEqual(['上传中', true])
  hideLoading()
})

test('dialogs that wait for their file or their turn are cancelled unseen when the page closes', async () => {
  const app = await openSystem('zoral')
  await app.open(notices)
  // The first file never comes, so that layer keeps its turn and `confirm` waits behind it.
  // Closing the page wins the race in `loadCalmly`; both calls then find their page closed and end
  // without an answer, which `confirm` gives as false.
  const answers = Promise.all([openLayer(() => new Promise<never>(() => {}), {} as never), confirm('取消订单？')])
  await app.settle()
  await goBack(app)
  expect(await answers).toEqual([undefined, false])
  expect(hasLayer()).toBe(false)
  // `loadCalmly` gives touches back only 300 ms after it has ended.
  await vi.waitFor(() => expect(document.body.style.pointerEvents).toBe(''))
  // Shows that the turn was passed on: a cancelled layer must not block those that come after it.
  void inform('下一个')
  await app.settle()
  expect(app.text()).toContain('下一个')
})

test('a covered page’s dialog waits until that page is back', async () => {
  const app = await openSystem('zoral')
  await app.open(notices)
  const answer = app.hold('orderInfo')
  const asked = orderInfo(90318).then(() => confirm('可以吗？'))
  await app.open('/pages/index/myServe')
  await answer()
  // The reply has come, but `showOver` waits until the page that asked is on top again or closed.
  expect(hasLayer()).toBe(false)
  await goBack(app)
  await app.tap('确定')
  expect(await asked).toBe(true)
})

test('a dialog is cancelled by a page that opens meanwhile, which stays', async () => {
  const app = await openSystem('zoral')
  await app.open(list)
  await app.tap('取消订单')
  // `show` watches whether its page is still on top, so the new page answers the open dialog with
  // undefined. That counts as a no, and nothing is sent to `deleteOrder`.
  await app.open(notices)
  expect([hasLayer(), paths(), await app.sent('deleteOrder')]).toEqual([false, [list, notices], []])
})

test('a toast’s mask goes with its page, and a closed page’s failure leaves another’s sign alone', async () => {
  const app = await openSystem('zoral')
  await app.open(list)
  await app.steer({ backend: 'zoral', path: 'wechat/order/orderInfo', status: 500 })
  const fail = app.hold('orderInfo')
  await app.open(hub, { orderID: 90318 })
  showToast('提交成功', { mask: true })
  await goBack(app)
  // The words outlast the page so that the user can read them, while the mask goes with it.
  expect([app.toast(), isLocked()]).toEqual(['提交成功', false])
  showLoading('上传中')
  await fail()
  expect([app.toast(), isLocked()]).toEqual(['上传中', true])
})

test('a form in a pop-up that is closed while it waits frees the page', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/customized/customized')
  await app.tap('新增货物信息')
  await app.tap('删除') // closes all lines, whose fields are named like the pop-up's
  await app.tap('添加+')
  await app.tap('大类')
  await app.tap('板材类')
  await app.type('钢厂', '新钢厂')
  const answer = app.hold('saveSteNameInfo')
  await app.tap('保存')
  // One hold is counted while the reply is pending. It has to come back to 0 although the pop-up
  // that caused it has gone, or the page below would take no more touches.
  expect(stack.at(-1)!.holds).toBe(1)
  history.back()
  await vi.waitFor(() => expect(app.text()).not.toContain('添加信息'))
  holdTimers()
  await answer()
  await app.pass(2000)
  expect(stack.at(-1)!.holds).toBe(0)
  await app.tap('新增货物信息')
  expect(app.text()).toContain('共 2 条货物')
})

test('the stages belong to the order that is open, whatever comes late', async () => {
  // Three orders compete: the page of 90318 is closed and that of 90316 is covered, both with
  // their replies kept back, while 90256 is open. When the two late replies come, the stored order
  // must still be 90256.
  const app = await openSystem('zoral')
  await app.open(list)
  const closed = app.hold('orderInfo')
  await app.open(hub, { orderID: 90318 })
  await goBack(app)
  const covered = app.hold('orderInfo')
  await app.open(hub, { orderID: 90316 })
  await app.open(hub, { orderID: 90256 })
  await closed()
  await covered()
  expect([storage.get('orderInfo')?.id, storage.get('isCorvu')?.corvuOrder]).toEqual([90256, 90256])
  expect(await getMenu(90318)).toMatchObject({ isKept: true })
})

test.each([
  ['its arrow', (app: OpenedApp) => app.tap('返回'), 'dispatch'],
  ['the phone’s back button', () => history.back(), 'zoral'],
])('a screen takes no touch while a system is entered, and %s cancels', async (_, cancel, userType) => {
  const app = await openSystem('zoral')
  await app.open('/pages/index/index')
  const answer = app.hold('loginByGuid')
  await app.tap('切换系统')
  await app.tap('TevrinPavex')
  // The screen is held still while the login waits, so this tap opens nothing.
  await app.tap('用印申请')
  expect(paths()).toEqual(['/pages/index/index'])

  // The arrow gets through because `holdStill` lets touches on `header .back` pass; the phone's
  // button is no touch at all.
  await cancel(app)
  await vi.waitFor(() => expect(useUrl().userType).toBe(userType))
  await answer()
  // The login's late reply must neither switch the system nor store its token after the cancel.
  expect([useUrl().userType, storage.get('pavexToken')]).toEqual([userType, undefined])
  if (userType !== 'zoral') return
  await app.tap('用印申请')
  expect(paths()).toContain('/pages/index/userApply')
})

test('a layer that throws while it is drawn is cancelled, and the next one shows', async () => {
  const app = await openSystem('zoral')
  // The file loads, but `JSON.parse` throws on the unfinished text each time the component is
  // drawn, so the failure comes after the layer has been added.
  const broken = defineComponent(() => () => h('p', JSON.parse('{')))
  expect(await openLayer(async () => ({ default: broken }), {})).toBeUndefined()
  expect(app.takeErrors()).not.toEqual([])
  void inform('下一个')
  await app.settle()
  expect(app.text()).toContain('下一个')
})

test('nothing leads off a page that waits for what it has filed, until that has taken long', async () => {
  const app = await openSystem('zoral')
  await app.open(list)
  const answer = app.hold('deleteOrder')
  await app.tap('取消订单')
  // The first tap asks, and this one agrees in the dialog.
  await app.tap('取消订单')
  const ways: (() => unknown)[] = [
    () => app.tap('返回'),
    () => history.back(),
    () => app.tap('业务管理'),
    () => openPage(hub, { orderID: 90318 }),
  ]
  for (const leave of ways) {
    // Clears the message of the round before, which would otherwise satisfy the wait below at
    // once.
    showToast('')
    await leave()
    await vi.waitFor(() => expect(app.toast()).toBe('正在提交，请稍候'))
    expect(paths()).toEqual([list])
  }
  app.outwait()
  await app.tap('业务管理')
  expect(paths()).toEqual(['/pages/resource/resource'])
  await answer()
  // The user is on another screen by now, so the toast names the one that the reply belongs to.
  expect(app.toast()).toBe('我的订单：取消成功!')
})

test('a stage that was given up for the transport is gone, with what was typed there', async () => {
  const app = await openSystem('zoral')
  await app.open(list)
  await app.open('/pagesOrder/shortTrans/shortTrans', { orderID: 90318 })
  await app.type('运输单价', '45')
  await app.tap('转货权申请')
  await app.tap('离开')
  // The new stage has taken the place of the one given up, so going back leads to the list and not
  // to the abandoned form.
  expect(paths()).toEqual([list, '/pagesOrder/checkPickSince/checkPickSince'])
})

test.each<[string, () => unknown, string[]]>([
  ['starts over', () => relaunch(notices), []],
  ['replaces the form', () => replacePage(notices), [list, notices]],
  ['returns below it', () => returnTo(list), [list]],
])('whoever %s is asked once to give up what they have typed, unless it has been filed', async (_, leave, left) => {
  const app = await openSystem('zoral')
  const form = '/pages/customized/customized'
  async function openForm() {
    await app.open(list)
    await app.open(form)
    await app.type('数量', '2')
  }
  await openForm()
  // Not awaited, since leaving waits for the answer to the question that is checked next.
  void leave()
  await app.settle()
  expect(app.text()).toContain('放弃填写？')
  await app.tap('继续填写')
  expect(paths()).toEqual([list, form])
  // Staying settles nothing for later: the next attempt asks again.
  void leave()
  await app.settle()
  await app.tap('离开')
  expect([paths(), hasLayer()]).toEqual([left, false])

  // Brings the stack back to the home page alone, so that the second half starts like the first.
  await relaunch('/pages/home/home')
  await openForm()
  await app.steer({ backend: 'dispatch', path: 'x', body: { code: 200 } })
  // The binding request succeeds, so what was typed counts as filed. Leaving in the same action
  // then closes the form without a question.
  void binding(() => GET('x'))().then(leave)
  await app.settle()
  expect([paths(), hasLayer()]).toEqual([left, false])
})
