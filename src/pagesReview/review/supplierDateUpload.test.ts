/*
 * Checks the supplier evidence screen from opening to the saved request, for first uploads,
 * re-reviews, supplements and reviews that are only looked at. The fixture behind each id decides
 * which questions the screen asks, so the ids are not interchangeable. Where a test needs a
 * special answer, it sets it in the callback passed to openReview, so that it is in place for the
 * requests made on opening. First uploads are read back from the request body, re-reviews from the
 * query.
 */
import { expect, test } from 'vitest'
import { loadScreens, openSystem } from '../../../tests/openApp'
import { addVideo, answerControl, openEvidence, press, submit, type Before } from '../../../tests/reviews'
import { readVideos } from '../../../tests/uploaders'

const route = '/pagesReview/review/supplierDateUpload'
await loadScreens(route, '/pagesReview/review/reviewList')

readVideos()

const openReview = (id: number, operation: number, before?: Before) =>
  openEvidence('supplier', id, operation, { before })

test('a state-owned supplier is filed with one photo of its letterhead', async () => {
  const app = await openReview(41107, 1)
  await submit(app)
  expect(app.toast()).toBe('请上传公司抬头照片!')
  await app.upload(['letterhead.jpg'])
  await submit(app)
  await app.tap('确定')
  expect(app.toast()).toBe('资料已提交')
  expect((await app.sent('saveSupLocal'))[0]).toMatchObject({
    method: 'POST',
    body: { 'supplier.id': 41107, 'supplier.annexType': 1, subSortType: 11, 'adminIndex.id': 42107 },
  })
})

// The same flag counts differently by supplier. With code 1, isNew takes the simplified path from
// 41109, while 41104 has it with isNew and loses it with isOverDays. Supplier 41109 keeps it with
// isOverDays even at code 0, and 41103 doesn't get it on code 1 alone.
test.each([
  { id: 41109, answer: { code: '1' }, simplified: true },
  { id: 41109, answer: { code: '1', isNew: '1' }, simplified: false },
  { id: 41109, answer: { code: '0', isOverDays: '1' }, simplified: true },
  { id: 41104, answer: { code: '1', isNew: '1' }, simplified: true },
  { id: 41104, answer: { code: '1', isOverDays: '1' }, simplified: false },
  { id: 41103, answer: { code: '1' }, simplified: false },
])('$id with $answer takes the simplified path: $simplified', async ({ id, answer, simplified }) => {
  const app = await openReview(id, 3, ({ steer }) =>
    steer({ backend: 'zoral', path: 'customer/supplierCheck', body: answer }),
  )
  expect(app.text().includes('其他可不用上传')).toBe(simplified)
})

test('a late decision for photos leaves the way that was chosen meanwhile', async () => {
  // Assigned inside the callback, which the type checker can't follow, hence the exclamation mark.
  let answer!: () => Promise<void>
  const app = await openReview(41109, 3, (opened) => (answer = opened.hold('customer/supplierCheck')))
  // Tapping both ways in turn makes the last tap a real change, whichever way was selected at
  // first. The answer released afterwards must not undo it.
  for (const way of ['现场照片上传', '视频拍摄上传']) await app.tap(way)
  await answer()
  expect(app.text()).toContain('其他可不用上传')
  expect(app.top().querySelector('.chips[aria-label=评审方式] [aria-checked=true]')!.textContent).toBe('视频拍摄上传')
})

// For 41110 the young age is a warning that can be confirmed, so one save follows. For 41108 it is
// told along with another reason, and the same tap on confirm files nothing.
test.each([
  { id: 41110, told: '成立年限不满3年，不符合平台评审要求，若要继续', saves: 1 },
  { id: 41108, told: '以及成立年限不满3年', saves: 0 },
])('a young company is told so, also when its data come only at sending: $id', async ({ id, told, saves }) => {
  // Failing the company search on opening means the founding date is not known until the
  // submission asks for it again.
  const app = await openReview(id, 1, ({ steer }) =>
    steer({ backend: 'zoral', path: 'depot/searchCorpDataByQCC', status: 500 }),
  )
  await addVideo(app, '61/0')
  await app.type('情况说明', '经营正常')
  await submit(app)
  expect(app.text()).toContain(told)
  await app.tap('确定')
  expect(await app.sent('saveSupLocal')).toHaveLength(saves)
})

test('an agent without an ID number stops the review', async () => {
  // The agent has a mobile number but no ID number, and that gap alone has to stop the submission.
  const body = {
    message: 'OK',
    data: { supplier: { id: 41101, corp: '沣北物资有限公司' }, applyRealName: { agentMobile: '13700002001' } },
  }
  const app = await openReview(41101, 1, ({ steer }) =>
    steer({ backend: 'zoral', path: 'wechat/review/supLocalDetail', body }),
  )
  await submit(app)
  expect(app.text()).toContain('代理人信息不完善')
})

test('a re-review asks for the second guarantor, and sends only the keys of its form', async () => {
  // The questions come in a fixed order: the second guarantor is asked for only once the one about
  // the controller is answered.
  const app = await openReview(41103, 3)
  await submit(app)
  expect(app.toast()).toBe('请选择是否是真实实控人')
  await answerControl(app, false)
  await submit(app)
  expect(app.toast()).toBe('请选择第二担保人!')
  await press(app, '.chips[aria-label="第二担保人"] button', 1)
  await app.type('期望额度', '300')
  await submit(app)
  await app.tap('确定')

  // This save carries its fields in the query, so numbers are compared as text.
  const { query } = (await app.sent('saveSupLocalZoralToBackstage'))[0]!
  expect(query).toMatchObject({
    oldID: '41103',
    'supplier.isHaveAbility': '0',
    'supplier.voiceStartDate': '5',
    'supplier.voiceEndDate': '25',
    'supplier.applyMoney': '300',
    'custMapNew.alreadyPaidMoney': '800',
    'applySale.agentUserName': '孙若岚',
  })
  // Joining the keys lets one pattern find these names anywhere, also behind a prefix such as
  // 'supplier.'.
  expect(Object.keys(query).join()).not.toMatch(/isTradingCompany|isHaveEnhancePerson|enhanceType|webSite|selectMethod/)
})

test('invoice days start from the stored ones, and a start after the end changes nothing', async () => {
  const app = await openReview(41103, 3)
  async function pickStart(day: number) {
    await app.tap('可开票日期')
    // Days count from 1 and list items from 0, so day 26 is item 25.
    await press(app, '.van-picker-column li', day - 1)
    await app.tap('确定')
  }
  // The stored range is 5 to 25. Day 26 would start after the end, so the old range has to stay
  // whole; day 25 is still allowed and leaves a range of a single day.
  await pickStart(26)
  expect(app.toast()).toBe('开始日期不可以大于结束日期!')
  expect(app.text()).toContain('每月 5 - 25 号')
  await pickStart(25)
  await answerControl(app)
  await submit(app)
  await app.tap('确定')
  expect((await app.sent('saveSupLocalZoralToBackstage'))[0]!.query).toMatchObject({
    'supplier.voiceStartDate': '25',
    'supplier.voiceEndDate': '25',
  })
})

test('a supplement shows no questionnaire', async () => {
  const app = await openSystem('zoral')
  // Opened directly, since the bu mark of a supplement has to be among the page's parameters.
  await app.open(route, { supplierId: 41106, adminIndexId: 42106, operation: 2, bu: 1 })
  expect(app.text()).toContain('第二担保人信息填写')
  expect(app.text()).not.toContain('准入资格')
})

test('a review that is looked at asks no service, and offers nothing to change', async () => {
  const app = await openReview(41102, 2)
  expect(await app.sent('QCC')).toEqual([])
  const open = 'input:not(:disabled, [readonly]), .add, .delete, .picked, [role=radio]:not(:disabled)'
  // Comparing the markup instead of a count makes a failure show which element was left open.
  expect([...app.top().querySelectorAll(open)].map(({ outerHTML }) => outerHTML)).toEqual([])
})
