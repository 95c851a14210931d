/*
 * Runs whole applications through the wizard, from the notes page over the steps to filing and the
 * pages left behind. Helpers bring a supplier to the last step or to the point of filing, and the
 * tests then steer the backend's answer or hold it back. What is observed is the current step, the
 * toast, whether the button is dimmed, the requests sent and the stack of pages.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'
import {
  addVideo,
  confirmName,
  fillDepot,
  fillScene,
  fillServiceRealName,
  fillTraderRealName,
  isDimmed,
} from '../../../tests/reviews'
import { readVideos } from '../../../tests/uploaders'

const supplier = '/pagesReview/addReview/addSupplierReview'
const plant = '/pagesReview/addReview/addProcLocaLReview'
const list = '/pagesReview/review/reviewList'
const notes = '/pagesReview/reviewNotes/reviewNotes'
await loadScreens(supplier, plant, list, notes)

readVideos()

/**
 * The filing request, spread into a steered answer with the body or status that a test needs.
 */
const saving = { backend: 'zoral', path: 'customer/addReviewsByType' } as const
const ordinary = '江阴岑川钢材有限公司'
const step = (app: OpenedApp) => app.top().querySelector('[aria-current=step]')?.textContent?.trim()
/**
 * The page at the bottom of the stack is left out, so the expectations name only what was opened
 * above it.
 */
const paths = () => stack.slice(1).map(({ path }) => path)

/**
 * The form is reached through the notes page, which therefore lies beneath it in the stack. That
 * is where leaving the form leads.
 */
async function begin(corp = ordinary, url = `${supplier}?index=1`) {
  const app = await openSystem('zoral')
  await app.open(notes, { url })
  await app.tap('我已阅读')
  await confirmName(app, corp)
  return app
}
/** Fills in a supplier's steps, from wherever it stands before the third. */
async function toLastStep(app: OpenedApp) {
  // Lets a test call this from the admission step or from the real-name step, where its own
  // entries are already made.
  if (step(app) === '准入资格') await app.tap('下一步')
  await fillTraderRealName(app, 'supplier')
  await app.tap('下一步')
  await app.enter('情况说明', '经营正常')
  await app.tap('下一步')
  await addVideo(app, '61/0')
  return app
}
async function readyToFile() {
  const app = await toLastStep(await begin())
  await app.tap('我已阅读并同意')
  return app
}
/**
 * The first tap merely raises a question; the second one files.
 */
async function file(app: OpenedApp) {
  await app.tap('提交评审')
  await app.tap('确定')
}

test('the bar opens only steps that have been reached, and they keep their entries', async () => {
  const app = await begin()
  // A step not yet reached doesn't respond. After toLastStep the same bar leads back and forth
  // freely.
  await app.tap('评审资料')
  expect(step(app)).toBe('准入资格')
  await app.tap('下一步')
  await app.type('开户银行', '江阴农商银行')
  await toLastStep(app)
  await app.tap('实名认证信息')
  expect([step(app), app.field('开户银行').value]).toEqual(['实名认证信息', '江阴农商银行'])
  await app.tap('现场资料')
  expect(app.text()).toContain('提交评审')
})

test('a failed admission closes the gate until its answer changes', async () => {
  const app = await begin('宿迁昱禾五金有限公司')
  // The warning on arrival doesn't block yet. The tap onwards is what gets refused, and it dims
  // the button until another grade is chosen.
  expect(app.toast()).toBe('该单位不符合评审要求，若继续提交将存在被退回的可能！')
  await app.tap('下一步')
  expect([app.toast(), step(app), isDimmed(app)]).toEqual(['该单位不符合评审要求，不能提交!', '准入资格', true])
  await app.tap('B')
  await app.tap('下一步')
  expect(step(app)).toBe('实名认证信息')
})

test('a registered account mobile is waited for, closes the gate and leads back to its field', async () => {
  const app = await readyToFile()
  await app.tap('实名认证信息')
  // Filing is tapped from the last step while the check is still open. The refusal can therefore
  // come only after the answer, and it moves the wizard back to the step that holds the number.
  const answer = app.hold('checkMobileIsExit')
  await app.enter('手机号码', '13800000001')
  await app.tap('现场资料')
  await app.tap('提交评审')
  await answer()
  expect([app.toast(), step(app)]).toEqual(['该手机号已被注册,不能再进行注册!', '实名认证信息'])
  await app.enter('手机号码', '13700009999')
  await app.tap('现场资料')
  expect(isDimmed(app)).toBe(false)
})

test('reading the rules does not tick them', async () => {
  const app = await toLastStep(await begin())
  await app.tap('《供应商注册交易规则》')
  expect(app.text()).toContain('第一条')
  // This closes the rules and must not count as consent, which has its own tick box.
  await app.tap('我已阅读')
  await app.tap('提交评审')
  expect(app.toast()).toBe('请认真阅读《供应商注册交易规则》，并勾选同意协议后提交!')
})

// Three attempts on one form. A plain refusal leaves the button usable, a gateway timeout leaves
// the outcome unknown and offers the list, and the third succeeds late.
test('after a refusal and a lost answer it can still be filed, and the list takes the place of form and notes', async () => {
  const app = await readyToFile()
  await app.steer({ ...saving, body: { code: -1 } })
  await file(app)
  expect([app.toast(), isDimmed(app)]).toEqual(['提交失败，请联系管理员', false])
  await app.steer({ ...saving, status: 504 })
  await file(app)
  expect(app.text()).toContain('评审申请可能已经提交')
  await app.tap('查看评审列表')
  expect(paths().at(-1)).toBe(list)
  await app.tap('返回')

  // With the timers held, the test itself decides when the wait runs out and when the pause after
  // success is over.
  holdTimers()
  const answer = app.hold('addReviewsByType')
  await file(app)
  app.outwait()
  await app.tap('返回')
  // The request is still unanswered here, so going back warns that the entries may already have
  // been filed.
  expect(app.text()).toContain('填写的内容可能已经提交')
  await answer()
  expect(app.toast()).toBe('提交成功')
  await vi.advanceTimersByTimeAsync(1500)
  await app.settle()
  // Form and notes are both gone, so going back from the list can't lead to the filed form again.
  expect(paths()).toEqual([list])
  expect(app.top().querySelector('.card')?.textContent).toContain(ordinary)
  expect((await app.sent('addReviewsByType')).at(-1)?.query).toMatchObject({
    type: '2',
    'supplier.id': '46001',
    'applyRealName.ID': '48001',
    'custMap.cust': ordinary,
  })
})

test('a company under review keeps the button dimmed', async () => {
  const app = await readyToFile()
  // The code arrives as text here and as a number in the plant's test, and both must be
  // understood. The second tap is answered from what is already known, so a single request has
  // been sent.
  await app.steer({ ...saving, body: { code: '-2' } })
  await file(app)
  await app.tap('提交评审')
  expect([app.toast(), isDimmed(app)]).toEqual(['存在评审中的流程!', true])
  expect(await app.sent('addReviewsByType')).toHaveLength(1)
})

test('a plant is only warned of its grade, and is sent once its agreement is accepted', async () => {
  // The same company was stopped at the admission step as a supplier. As a plant it goes straight
  // to the real-name entries.
  const app = await begin('宿迁昱禾五金有限公司', `${plant}?index=4`)
  await fillServiceRealName(app)
  await app.tap('下一步')
  await fillDepot(app, 0, '岱北货场')
  await app.tap('下一步')
  await fillScene(app)
  await app.tap('提交评审')
  await app.tap('我拒绝接受')
  // Declining the agreement ends the attempt without a request, but the form can be submitted
  // again.
  expect(await app.sent('addReviewsByType')).toEqual([])

  await app.steer({ ...saving, body: { code: -4 } })
  await app.tap('提交评审')
  await app.tap('我同意接受')
  await app.tap('确定')
  expect(app.toast()).toBe('存在评审中的流程!')
  expect(await app.sent('addReviewsByType')).toMatchObject([
    { query: { type: '5', 'applyProc.id': '46501', 'applyRealName.ID': '46001' } },
  ])
})

// Going back asks first, and staying keeps the current step. Leaving removes only the form.
test('a begun application is given up only after a question', async () => {
  const app = await begin()
  await app.tap('返回')
  await app.tap('继续填写')
  expect(step(app)).toBe('准入资格')
  await app.tap('返回')
  await app.tap('离开')
  expect(paths()).toEqual([notes])
})
