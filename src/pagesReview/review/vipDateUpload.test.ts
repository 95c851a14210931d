/*
 * Runs the VIP evidence screen against a simulated backend, from opening through the checks on
 * submission to the return to the list. Most tests follow one path: open a review, change or hold
 * an answer, submit, then look at the toast, the confirmation question or the query that was sent.
 * Much of it is about timing: company data, tax grade and guarantor checks may come late, fail or
 * arrive after the page was left, and none of that may overwrite an answer or file a review
 * wrongly. The page stack and the settings are shared with the application, so tests read the
 * first and restore the second.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { settings } from '@/settings'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'
import { addVideo, answerControl, isDimmed, openEvidence, press, submit, type Before } from '../../../tests/reviews'
import { addFile, readVideos, removeAll, uploader } from '../../../tests/uploaders'

const route = '/pagesReview/review/vipDateUpload'
const list = '/pagesReview/review/reviewList'
await loadScreens(route, list)

readVideos()

const reviews = { waiting: 41001, inReview: 41002, approved: 41003, rented: 41004, noCapital: 41011, gradeD: 41012 }
const companyData = 'depot/searchCorpDataByQCC'
const taxGrade = 'customer/searchTaxGradeForQCC.html'
const saveAgain = 'customer/saveSaleZoralToBackstage'
const question = '您确定要提交吗？'
/**
 * Shown both when a grade rules the company out and when the dimmed button is tapped.
 */
const notAdmitted = '该单位不符合评审要求，不能提交!'

const openReview = (id: number, operation = 3, before?: Before) => openEvidence('vip', id, operation, { before })
/**
 * Answers the question about the actual controller, without which review 41003 is refused on
 * submission. Tests that expect to be stopped for another reason need it out of the way first.
 */
async function reviewAgain(id: number, before?: Before) {
  const app = await openReview(id, 3, before)
  await answerControl(app)
  return app
}
/**
 * Returns a function of the app, so it can be passed as the callback that runs before opening or
 * be called at once on an open app. The times argument says how many requests fail before the
 * backend answers normally again.
 */
const fail =
  (path: string, times = 1) =>
  (app: OpenedApp) =>
    app.steer({ backend: 'zoral', path, status: 500, times })
/**
 * Folded sections stay in the document and are hidden by an inline style, so finding an element
 * doesn't prove that it can be seen. The element and all its ancestors are checked.
 */
const isShown = (element: Element) => !element.closest('[style*="display: none"]')
/**
 * Takes the submission past the question and returns the query of the latest request to that path.
 * The latest matters where a first attempt failed and the test sends again.
 */
async function send(app: OpenedApp, path = saveAgain) {
  await submit(app)
  expect(app.text()).toContain(question)
  await app.tap('确定')
  return (await app.sent(path)).at(-1)!.query
}

describe('opening', () => {
  test.each([
    { id: reviews.waiting, operation: 1, title: 'VIP资料上传', sections: ['准入资格', '现场资料'], sends: true },
    {
      id: reviews.inReview,
      operation: 2,
      title: 'VIP现场资料查看',
      sections: ['准入资格', '现场资料', '企业信息', '增信资料', '申请额度和账期'],
    },
    { id: 41006, operation: 2, bu: 1, title: '增信资料填写', sections: [] },
    // A supplement's mark must not hide what a first upload needs.
    { id: reviews.waiting, operation: 1, bu: 1, title: 'VIP资料上传', sections: ['准入资格', '现场资料'], sends: true },
  ])('$title shows its sections', async ({ id, operation, bu, title, sections, sends = false }) => {
    const app = await openSystem('zoral')
    await app.open(route, { applySaleId: id, adminIndexId: id + 1000, operation, bu })
    expect(app.top().querySelector('h1')!.textContent).toBe(title)
    const heads = [...app.top().querySelectorAll('.card > [aria-expanded]')].filter(isShown)
    expect(heads.map(({ textContent }) => textContent.trim())).toEqual(sections)
    // The supplement that isn't marked as sending is left out, so its action bar is not checked
    // either way. The first upload that carries bu is still checked.
    if (!bu || sends) expect(Boolean(app.top().querySelector('footer.action-bar'))).toBe(sends)
  })

  test('a supplement says nothing of an admission that it does not need', async () => {
    const app = await openSystem('zoral')
    // Grade D would normally bring up the refusal on opening; a supplement has to stay silent
    // about it.
    await app.steer({ backend: 'zoral', path: taxGrade, body: { taxGrade: 'D' } })
    await app.open(route, { applySaleId: 41006, adminIndexId: 42006, operation: 2, bu: 1 })
    expect(app.toast()).toBe('')
  })

  test('a review that is looked at offers nothing to change', async () => {
    const app = await openReview(reviews.inReview, 2)
    const open = 'input:not(:disabled, [readonly]), textarea:not(:disabled, [readonly]), .add, .delete, .picked'
    const chips = '[role=radio]:not(:disabled), [role=checkbox]:not(:disabled), .van-switch:not(.van-switch--disabled)'
    expect([...app.top().querySelectorAll(`${open}, ${chips}`)].map(({ outerHTML }) => outerHTML)).toEqual([])
  })

  test('a detail that failed can be asked for again', async () => {
    // Only the first request fails, so the reload gets the real detail.
    const app = await openReview(reviews.waiting, 1, fail('wechat/review/saleLocalDetail'))
    await app.tap('重新加载')
    expect(app.text()).toContain('现场资料')
  })
})

describe('sending', () => {
  test('a first upload sends the site and its statement', async () => {
    // A first upload is saved to a path of its own, not the one that send uses by default.
    const app = await openReview(reviews.waiting, 1)
    await app.tap('视频拍摄上传')
    await addVideo(app, '62/0')
    await app.type('情况说明', '厂区整洁')
    expect(await send(app, 'customer/saveSaleLocal')).toMatchObject({
      'applySale.id': '41001',
      'applySaleLine.remark': '厂区整洁',
    })
  })

  test('a re-review sends what is shown with the company data, and returns to the list below', async () => {
    // The list is opened first so that it lies beneath the review, which is where the page has to
    // return.
    const app = await openReview(reviews.approved, 3, (opened) => opened.open(list, { index: 0 }))
    await submit(app)
    expect(app.toast()).toBe('请选择是否是真实实控人')
    await answerControl(app)
    await app.tap('企业信息')
    await app.tap('销售渠道')
    await app.tap('国内外销售结合')
    await app.type('期望额度', '120.5')
    // Timers are held before sending so that the success toast can be read before the page goes
    // back; the 1500 ms are then passed by hand.
    holdTimers()
    expect(await send(app)).toMatchObject({
      'applySale.id': '41003',
      'adminIndex.id': '42003',
      oldSaleID: '41003',
      'applySale.saleType': '3',
      'applySale.saleTypeName': '国内外销售结合',
      'applySale.applyMoney': '120.5',
      'applySale.mainProduct': ',热轧,型材',
      'applySale.taxGrade': 'A',
      'applySale.actualPerson': '顾长林',
      'applySale.agentUserName': '孙若岚',
      'custMapNew.alreadyPaidMoney': '800',
      'custMapNew.currency': '人民币',
    })
    expect(app.toast()).toBe('资料已提交')
    await vi.advanceTimersByTimeAsync(1500)
    await app.settle()
    // The lowest page of the stack is left out of the comparison, and the review itself must be
    // gone.
    expect(stack.map(({ path }) => path).slice(1)).toEqual([list])
  })

  // The two replies differ in what is known. A message in the body is a plain refusal and is shown
  // as it came, while a 502 leaves open whether the review was filed, so the user is pointed to
  // the list.
  test.each([
    { reply: { body: { msg: '该单位正在评审中' } }, told: '该单位正在评审中' },
    { reply: { status: 502 }, told: '评审资料可能已经提交' },
  ])('after "$told" the review stays and can be sent again', async ({ reply, told }) => {
    const app = await reviewAgain(reviews.rented)
    await app.type('情况说明', '已重新拍摄')
    await app.steer({ backend: 'zoral', path: saveAgain, ...reply })
    holdTimers()
    await send(app)
    // One reply may be told in a toast and the other in a dialog, so both texts are searched
    // together.
    expect(app.toast() + app.text()).toContain(told)
    if ('status' in reply) {
      await app.tap('查看评审列表')
      expect(stack.at(-1)!.path).toBe(list)
      await app.tap('返回')
    }
    await vi.advanceTimersByTimeAsync(2000)
    // The remark typed before the failed attempt must still be there for the second one.
    expect(await send(app)).toMatchObject({ 'applySaleLine.remark': '已重新拍摄' })
    expect(app.toast()).toBe('资料已提交')
  })

  test('a slot whose stored files were deleted counts as empty, and its folded section opens', async () => {
    const app = await reviewAgain(reviews.approved)
    await removeAll(app, '产权证上传')
    // Folds the section, so that the refusal has to open it again to show the empty slot.
    await app.tap('基本资料')
    await submit(app)
    expect(app.toast()).toBe('请上传产权证!')
    expect(isShown(uploader(app, '产权证上传'))).toBe(true)

    // Once the company is said to have no property certificate, the empty slot is no longer
    // required.
    await press(app, '[role=switch][aria-label=是否有产权证]')
    await submit(app)
    expect(app.text()).toContain(question)
  })

  test('a slot that failed to load is asked for again, and never counted as empty', async () => {
    const app = await reviewAgain(reviews.approved, fail('upload/reload'))
    // A second failure, set after opening, is met by the first submission when it asks for the
    // files again. The second submission asks once more, gets them and reaches the question.
    await fail('upload/reload')(app)
    await submit(app)
    expect(app.toast()).toContain('附件没有加载成功')
    await submit(app)
    expect(app.text()).toContain(question)
  })

  test.each([
    ['期望账期', '请填写预计账期'],
    ['期望额度', '请填写预计额度'],
    ['其它用料品类', '请输入其他用料品类'],
  ])('an empty %s is refused and shown', async (label, told) => {
    // Emptying a field is not enough to pass: the refusal must name it and bring it into view,
    // even from a folded section.
    const app = await reviewAgain(reviews.rented)
    await app.type(label, '')
    await submit(app)
    expect(app.toast()).toBe(told)
    expect(isShown(app.field(label))).toBe(true)
  })

  test('a typed material outlives taps on chips and a cancelled question', async () => {
    const app = await reviewAgain(reviews.rented)
    await app.tap('企业信息')
    await app.tap('型材')
    // Tapping a chip rebuilds the list of materials, and the typed one must survive that.
    expect(app.field('其它用料品类').value).toBe('镀锌板')
    await submit(app)
    await app.tap('取消')
    await app.type('其它用料品类', '彩涂板')
    // The new text replaces the old typed material in its place between the chips, and the joined
    // value starts with a comma.
    expect(await send(app)).toMatchObject({ 'applySale.mainProduct': ',热轧,彩涂板,型材' })
  })
})

describe('going back', () => {
  async function goBack(app: OpenedApp) {
    await stack.at(-1)!.close()
    await app.settle()
  }

  // The cases differ in when the page is left, before the save is answered or after, and in
  // whether the notes lie between the list and the review.
  test.each([
    { when: 'before the answer', early: true, notes: false },
    { when: 'before the answer, by the notes', early: true, notes: true },
    { when: 'while the success shows', early: false, notes: true },
  ])('$when leads to a list that shows the review as filed, and keeps its search', async ({ early, notes }) => {
    const app = await reviewAgain(reviews.rented, async (opened) => {
      await opened.open(list, { index: 0 })
      await opened.type('请输入单位名称', '南通')
      // Puts the notes page on the stack between list and review, so one step back from an unfiled
      // review ends on the notes.
      if (notes) await opened.open('/pagesReview/reviewNotes/reviewNotes', { url: route })
    })
    const answer = app.hold(saveAgain)
    await submit(app)
    await app.tap('确定')
    // Letting the answer through before going back gives the case in which the success message is
    // still showing.
    if (!early) await answer()
    await goBack(app)
    await answer()
    // Once the review is filed, its notes have gone.
    if (notes && early) await goBack(app)
    // The entry now reads as running at node 1, so the list was brought up to date although its
    // search text stayed.
    expect(app.top().querySelector('.card')!.textContent).toMatch(/南通昱泽.*第1节点/s)
    expect(app.field('请输入单位名称').value).toBe('南通')
  })

  // Leaves the page at two moments: while the detail is still loading, and while a submission
  // waits for the tax grade.
  test.each(['wechat/review/saleLocalDetail', taxGrade])('before %s has answered asks nothing more', async (path) => {
    let answer!: () => Promise<void>
    const app = await openReview(reviews.rented, 3, async (opened) => {
      await opened.open(list, { index: 0 })
      // The failed company data gives a submission something to ask for again, so a page that
      // carried on after being left would show up as an extra request.
      await fail(companyData)(opened)
      answer = opened.hold(path)
    })
    if (path === taxGrade) await submit(app)
    await goBack(app)
    // Requests to the held path are left out, so only the follow-ups that its answer might set off
    // are counted.
    const asked = async () => (await app.sent()).filter((request) => !request.path.includes(path)).length
    const before = await asked()
    await answer()
    expect(await asked()).toBe(before)
    expect(app.text()).not.toContain(question)
  })
})

describe('the company', () => {
  test('a paid-in capital that is no plain figure is not zero', async () => {
    // The details are JSON text inside the JSON answer, hence the separate stringify. The comma
    // keeps '1,200' from being a plain number; it must be sent as '1,200' and not be taken for a
    // capital of 0.
    const details = JSON.stringify({ Status: '200', Result: { RecCap: '1,200万元人民币' } })
    const app = await openReview(reviews.noCapital, 3, (opened) =>
      opened.steer({ backend: 'zoral', path: companyData, body: { GetBasicDetailsByName: details } }),
    )
    expect(await send(app)).toMatchObject({ 'custMapNew.alreadyPaidMoney': '1,200' })
  })

  test('grade D dims the button, which says why, until the answers pass', async () => {
    // The refusal is told on opening already, and the dimmed button still reacts to a tap by
    // telling it again.
    const app = await openReview(reviews.gradeD)
    expect([app.toast(), isDimmed(app)]).toEqual([notAdmitted, true])
    await addFile(app, '实控人身份证正反面复印件', { file: 'card.jpg' })
    await submit(app)
    expect([app.toast(), isDimmed(app)]).toEqual([notAdmitted, true])
    // Grade B passes the admission, which frees the button without a reload.
    await app.tap('B')
    expect(isDimmed(app)).toBe(false)
  })

  test('a guarantor that is still being checked holds sending, and its refusal dims the button while it is chosen', async () => {
    const app = await openReview(41013)
    await app.tap('增信资料')
    // The check is held so that the submission falls while it is still running. When it then
    // refuses the guarantor, the question must not appear.
    const answer = app.hold('customer/checkCorpRealMoney')
    app.field('担保单位名称').focus()
    await app.type('担保单位名称', '泰州稷丰金属制品有限公司')
    await submit(app)
    await answer()
    expect([app.toast(), isDimmed(app)]).toEqual(['没有查到该单位的实缴资本,请选择其他单位担保!', true])
    expect(app.text()).not.toContain(question)

    // Dropping the guarantor removes the reason for the refusal, so the button is freed.
    await app.tap('单位担保')
    await app.tap('取消担保')
    expect(isDimmed(app)).toBe(false)
  })

  test('a tax grade that failed to come changes nothing', async () => {
    const app = await reviewAgain(reviews.approved, fail(taxGrade))
    // With no fresh answer, the stored grade and litigation mark are sent as they were.
    expect(await send(app)).toMatchObject({ 'applySale.taxGrade': 'A', 'applySale.isLitigation': '0' })
  })

  test('sending waits for a tax grade that is still to come', async () => {
    let answer!: () => Promise<void>
    const app = await openReview(reviews.approved, 3, async (opened) => {
      await opened.steer({ backend: 'zoral', path: taxGrade, body: { taxGrade: 'D' } })
      answer = opened.hold(taxGrade)
    })
    await submit(app)
    // The missing question shows that the submission is waiting and has not gone ahead on the
    // stored grade. The D that arrives then ends it.
    expect(app.text()).not.toContain(question)
    await answer()
    expect(app.toast()).toBe(notAdmitted)
    expect(app.text()).not.toContain(question)
  })

  test('company data that is stuck frees the button after ten seconds, and the next tap waits for it anew', async () => {
    let answer!: () => Promise<void>
    const app = await reviewAgain(reviews.approved, (opened) => (answer = opened.hold(companyData)))
    holdTimers()
    await submit(app)
    // The wait gives up after 10,000 ms and asks the user to try later, without dropping the
    // request that is still open.
    await app.pass(10_000)
    expect(app.toast()).toBe('信息尚未核对完成，请稍后再试')
    await submit(app)
    expect(app.text()).not.toContain(question)
    // The second submission is waiting for the same data, so the late answer takes it straight to
    // the question.
    await answer()
    expect(app.text()).toContain(question)
  })

  test('a late tax grade leaves what was answered meanwhile', async () => {
    let answer!: () => Promise<void>
    const app = await openReview(reviews.approved, 3, (opened) => (answer = opened.hold(taxGrade)))
    await app.tap('准入资格')
    // The grade is picked by hand while the look-up is still open. The late answer must neither
    // move the selection nor lift the dimming that comes with D.
    await app.tap('D')
    await answer()
    expect(isDimmed(app)).toBe(true)
    expect(app.top().querySelector('.chips[aria-label=税务信用等级] [aria-checked=true]')!.textContent).toBe('D')
  })

  test('a capital that failed to come is not zero: it is asked for again', async () => {
    // Two failures cover the request on opening and the one made by the first submission. The
    // second submission gets an answer, a capital of 0, and is refused for that reason instead.
    const app = await openReview(reviews.noCapital, 3, fail(companyData, 2))
    await submit(app)
    expect(app.toast()).toContain('没有查到该单位的实缴资本')
    await submit(app)
    expect(app.toast()).toBe('该单位实缴资本为0,需选择单位担保或实控人担保作为担保方式!')

    settings.zeroCapitalExemptCorps.push('泰州稷丰金属制品有限公司')
    // The settings are shared by all tests here, so the added company is taken out again even if
    // an expectation fails.
    onTestFinished(() => void settings.zeroCapitalExemptCorps.pop())
    expect(await send(app)).toMatchObject({ 'custMapNew.alreadyPaidMoney': '0' })
    // One request on opening and one for each of the first two submissions; the last one reuses
    // the capital already found.
    expect(await app.sent(companyData)).toHaveLength(3)
  })

  test("a guarantor's name stays with its ID number when the company has a new controller", async () => {
    const body = {
      GetBasicDetailsByName: JSON.stringify({ Status: '200', Result: { RecCap: '800万' } }),
      SuspectedActualControl: JSON.stringify({ Result: { ControllerData: { Name: '沈一舟' } } }),
    }
    const app = await reviewAgain(reviews.approved, ({ steer }) => steer({ backend: 'zoral', path: companyData, body }))
    // The stored name and ID number belong to one person, so they stay together in applySale. The
    // controller reported by the company search goes to custMapNew alone; putting that name beside
    // the old number would mix two people.
    expect(await send(app)).toMatchObject({
      'applySale.actualPerson': '顾长林',
      'applySale.actualPersonCard': '320206197503121234',
      'custMapNew.actualPerson': '沈一舟',
    })
  })
})
