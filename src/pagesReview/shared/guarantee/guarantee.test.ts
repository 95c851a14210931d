/*
 * Drives the review screens through a simulated backend to check how the guarantee section
 * behaves: which methods can be chosen together, how a guarantor company is verified, and how
 * ID-card readings fill in names. Each test opens a review afresh, acts on it by its visible
 * labels, and reads the outcome from toasts, lit chips or the request that was sent. Many hold
 * back an answer and release it later, because what is at stake is an answer that arrives after
 * the user has moved on. The order of holding, tapping and releasing is therefore the substance of
 * these tests.
 */
import { describe, expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { answerControl, openEvidence, press, submit, type Before } from '../../../../tests/reviews'
import { addFile, readVideos, removeFile } from '../../../../tests/uploaders'

const vip = '/pagesReview/review/vipDateUpload'
const supplier = '/pagesReview/review/supplierDateUpload'
const list = '/pagesReview/review/reviewList'
await loadScreens(vip, supplier, list)

readVideos()

const companyData = 'depot/searchCorpDataByQCC'
const guarantorData = 'customer/checkCorpRealMoney'
const question = '您确定要提交吗？'
const noCapital = '该单位实缴资本为0,请选择其他单位担保!'
const controllerCard = '实控人身份证正反面复印件'

/**
 * `before` gets the app ahead of the page, so a request that the page sends while it opens can
 * still be held. The tap at the end brings up the tab with the method chips, which the tests rely
 * on.
 */
async function reviewAgain(id: number, before?: Before, account?: string) {
  const app = await openEvidence('vip', id, 3, { before, account })
  await app.tap('增信资料')
  return app
}
/**
 * Reads the method chips of the top page only, narrowed by a state selector such as `:disabled`,
 * in the order in which they are shown.
 */
const chips = (app: OpenedApp, state: string) =>
  [...app.top().querySelectorAll(`.chips[aria-label="担保方式"] ${state}`)].map((chip) => chip.textContent.trim())
const lit = (app: OpenedApp) => chips(app, '[aria-checked=true]')

describe('the method', () => {
  test('controller and company combine, and each is taken back after a question', async () => {
    // The account matters here: the warning about the unsigned letter is expected for it. The
    // warning doesn't stop the choice, as both chips are lit afterwards.
    const app = await reviewAgain(41003, undefined, '13800000004')
    await app.tap('单位担保')
    expect(app.toast()).toContain('您尚未签订核保人承诺函')
    await app.tap('实控人担保')
    expect(app.text()).toContain('是否取消实控人担保？')
    await app.tap('保留担保')
    expect(lit(app)).toEqual(['实控人担保', '单位担保'])
    for (const method of ['实控人担保', '单位担保']) {
      await app.tap(method)
      await app.tap('取消担保')
    }
    // Once the last guarantor is taken back, the choice falls to 无 rather than to nothing.
    expect(lit(app)).toEqual(['无'])
  })

  test('a rented plant waits for the capital, and is never left without a guarantor', async () => {
    let answer!: () => Promise<void>
    // The hold has to be set in `before`, since the capital is asked for while the page opens.
    const app = await reviewAgain(41004, (opened) => (answer = opened.hold(companyData)))
    expect(lit(app)).toEqual(['实控人担保'])
    await answer()
    await app.tap('实控人担保')
    expect(app.toast()).toContain('因厂房土地为租用')
    await app.tap('单位担保')
    // For a rented plant only the controller and the company stay open to choice; the other three
    // chips are dimmed.
    expect(chips(app, ':disabled')).toEqual(['无', '项目负责人担保', '实物担保'])
  })

  test('a plant that turns out rented needs a company where there is no capital', async () => {
    const app = await reviewAgain(41011)
    await app.tap('企业信息')
    await app.tap('租用')
    // A popup's button is pressed only where the choice has left one on top; otherwise the chips
    // can be read at once.
    if (app.top().matches('.van-popup')) await press(app, '.van-button, button')
    expect(lit(app)).toEqual(['单位担保'])
  })

  test('a late capital leaves what was chosen meanwhile', async () => {
    let answer!: () => Promise<void>
    const app = await reviewAgain(41004, (opened) => (answer = opened.hold(companyData)))
    // Company is added and the controller taken back before the capital is known, so the answer
    // finds a choice made by hand and must not put its own in place of it.
    await app.tap('单位担保')
    await app.tap('实控人担保')
    await app.tap('取消担保')
    await answer()
    expect(lit(app)).toEqual(['单位担保'])
  })
})

describe('the guarantor company', () => {
  test('one without capital bars the review only while it guarantees', async () => {
    const app = await reviewAgain(41013)
    // `baseinfo` is JSON text inside the answer, and the capital in it carries its unit, so the
    // figure 0 has to be read out of "0万人民币".
    const baseinfo = JSON.stringify({ result: { actualCapital: '0万人民币' } })
    await app.steer({ backend: 'zoral', path: guarantorData, body: { baseinfo } })
    await app.enter('担保单位名称', '空壳公司')
    await addFile(app, controllerCard, { file: 'front.jpg' })
    await app.tap('我知道了')
    await answerControl(app)
    await submit(app)
    expect(app.toast()).toBe(noCapital)

    // Taking the company back lifts the bar without a new check, because `guarantorRefusal` looks
    // at the refusal only while the company method is in use.
    await app.tap('单位担保')
    await app.tap('取消担保')
    await submit(app)
    expect(app.text()).toContain(question)
  })

  test('only the answer for the name that stands counts, and sending waits for it', async () => {
    const app = await reviewAgain(41013)
    await answerControl(app)
    await app.enter('担保单位名称', '马鞍山岑岭钢铁有限公司')
    // Each hold catches what is asked after it: this one the check of the second name, the next
    // one that of the third. The first name is answered without delay.
    const first = app.hold(guarantorData)
    await app.enter('担保单位名称', '泰州稷丰金属制品有限公司')
    const second = app.hold(guarantorData)
    await app.enter('担保单位名称', '江苏澜沣金属材料有限公司')
    await submit(app)
    // The question must not appear while a check is running, as sending would then go ahead
    // without the capital.
    expect(app.text()).not.toContain(question)
    // Released in reverse, so the answer for the replaced name comes last. If the latest arrival
    // won, the capital sent would belong to the wrong company.
    await second()
    await first()
    await app.tap('确定')
    expect((await app.sent('saveSaleZoralToBackstage'))[0]!.query).toMatchObject({
      'applySale.guaranteeCorp': '江苏澜沣金属材料有限公司',
      'applySale.guaranteeCorpRealMoney': '800',
    })
  })

  test('a check that ends after a look at another method needs no repeating', async () => {
    const app = await reviewAgain(41013)
    const answer = app.hold(guarantorData)
    await app.enter('担保单位名称', '江苏澜沣金属材料有限公司')
    // The company's fields go out of sight while its check runs; the answer must still reach the
    // draft, or the name would stand there as unchecked.
    await app.tap('实物担保')
    await app.tap('单位担保')
    await answer()
    expect(app.text()).not.toContain('重新核实')
  })

  test('one whose check failed is not sent, and can be checked again', async () => {
    const app = await reviewAgain(41013)
    await answerControl(app)
    // The failure applies to one request, so the second check further down succeeds. In between,
    // the name stands without a capital, which `guaranteeLack` reports.
    await app.steer({ backend: 'zoral', path: guarantorData, status: 500 })
    await app.enter('担保单位名称', '江苏澜沣金属材料有限公司')
    await submit(app)
    expect(app.toast()).toContain('未能核实')
    await app.tap('重新核实')
    await submit(app)
    expect(app.text()).toContain(question)
  })
})

test('name and number go only with the picture they were read from; a typed name stays open', async () => {
  const app = await reviewAgain(41003)
  const person = () => ['实控人姓名', '实控人身份证号'].map((label) => app.field(label).value)
  expect(app.field('实控人姓名').readOnly).toBe(true)
  // The name contains markup so that the notice proves to show it as plain text and not as HTML.
  const card = { errcode: 0, type: 'Front', name: '<i>陈</i>', id: '310101199001011234' }
  await app.steer({ backend: 'zoral', path: 'wechat/login/ocrIdcard', body: { data: JSON.stringify(card) } })
  await addFile(app, controllerCard, { file: 'front.jpg' })
  expect(app.text()).toContain('您的姓名是：<i>陈</i>')
  await app.tap('我知道了')

  // Picture 1 isn't the one that was read, so name and number stay. Picture 0 is, and removing it
  // empties both.
  await removeFile(app, controllerCard, 1)
  expect(person()).toEqual([card.name, card.id])
  await removeFile(app, controllerCard, 0)
  expect(person()).toEqual(['', ''])
  await app.type('实控人姓名', '沈')
  // One typed character must not lock the field again; only a name that came from a card is
  // read-only.
  expect(app.field('实控人姓名').readOnly).toBe(false)
})

describe('a card that is read while its uploader is out of sight', () => {
  const recognition = 'wechat/login/ocrIdcard'

  test('still gives its name after a look at another method', async () => {
    const app = await reviewAgain(41003)
    const read = app.hold(recognition)
    await addFile(app, controllerCard, { file: 'front.jpg' })
    // Another method hides the uploader before the reading is back, so the result can't depend on
    // the uploader still being there.
    await app.tap('实物担保')
    await read()
    await app.tap('实控人担保')
    expect(app.field('实控人姓名').value).toBe('陈立群')
  })

  test.each(['增信资料', '基本资料'])('is announced where it can be seen after a tap on %s', async (away) => {
    const app = await reviewAgain(41003)
    const read = app.hold(recognition)
    await addFile(app, controllerCard, { file: 'front.jpg' })
    await app.tap(away)
    await read()
    // No ancestor of the popup may be hidden. Without a popup the line throws, so it also proves
    // that there is one.
    expect(document.querySelector('.popup')!.closest('[style*="display: none"]')).toBeNull()
  })

  test('names no second guarantor who has been taken back', async () => {
    const app = await reviewAgain(41003)
    const second = '.chips[aria-label="第二担保人"] button'
    // The controller is answered as not in control, since for a real one `guaranteeToSend` drops
    // the second guarantor anyway and the late reading would go unnoticed.
    await answerControl(app, false)
    await press(app, second)
    const read = app.hold(recognition)
    await addFile(app, '第二担保人身份证正反面复印件', { file: 'front.jpg' })
    await press(app, second, 1)
    await read()
    await submit(app)
    await app.tap('确定')
    expect((await app.sent('saveSaleZoralToBackstage'))[0]!.query['applySale.enhancePerson']).toBe('')
  })
})

test.each([
  { route: vip, id: 41006, prefix: 'applySale', path: 'customer/updateApplySaleEnhanceByID' },
  { route: supplier, id: 41106, prefix: 'supplier', path: 'customer/updateSupplierEnhanceByID' },
] as const)('a second guarantor is handed in for $prefix', async ({ route, id, prefix, path }) => {
  const app = await openSystem('zoral')
  // The two ids differ by 1000, so a mix-up of them would show in the request checked below.
  const opening = { adminIndexId: id + 1000, operation: 2, bu: 1 }
  await (route === vip
    ? app.open(vip, { applySaleId: id, ...opening })
    : app.open(route, { supplierId: id, ...opening }))
  const send = '提交第二担保人信息'
  await app.tap(send)
  expect(app.toast()).toBe('请选择第二担保人')
  await press(app, '.chips[aria-label="第二担保人"] button')
  // The 2 is typed in full width on purpose; the request below must carry a plain "2".
  for (const [label, figure] of Object.entries({ 自有房产: '２', 房产估值: '350.5', 自有车辆: '1', 车辆估值: '20' }))
    await app.type(label, figure)
  for (const slot of ['房地产复印件', '车辆信息复印件', '第二担保人担保函'])
    await addFile(app, slot, { file: 'paper.jpg' })
  // The slot needs two pictures, and each reading brings up a notice that has to be dismissed
  // before going on.
  for (const size of [10, 11]) {
    await addFile(app, '第二担保人身份证正反面复印件', { file: 'card.jpg', size })
    await app.tap('我知道了')
  }
  // This relationship belongs to a person. Switching the second guarantor to a company clears it,
  // so the first attempt to send asks for a relationship again.
  await app.tap('夫妻')
  await app.tap('担保方式')
  await app.tap('单位担保')
  await app.tap(send)
  // The video is missing too, but `supplementLack` asks for the relationship first.
  expect(app.toast()).toBe('请选择与实控人关系')
  await app.tap('控股公司')
  await addFile(app, '第二担保人担保函签订视频', { file: 'signing.mp4' })

  // Only the first attempt gets this answer, which counts as a failure; the second one succeeds. A
  // failed attempt must leave the form ready to be sent again.
  await app.steer({ backend: 'zoral', path, body: { code: 0 } })
  // Timers stand still from here on, so the return to the list happens only when the test moves
  // the clock.
  holdTimers()
  for (const told of ['提交失败，请联系管理员', '提交成功']) {
    await app.tap(send)
    await app.tap('确定')
    expect(app.toast()).toBe(told)
  }
  // Index 1 is the second request, the one that succeeded.
  expect((await app.sent(path))[1]!.query).toMatchObject({
    'adminIndex.id': String(id + 1000),
    [`${prefix}.id`]: String(id),
    [`${prefix}.enhanceHouse`]: '2',
    [`${prefix}.enhancePerson`]: '陈立群',
    [`${prefix}.enhanceType`]: '2',
    [`${prefix}.enhanceRelationShip`]: '控股公司',
  })
  // The list comes up after a delay that has passed within 1500 ms.
  await vi.advanceTimersByTimeAsync(1500)
  await app.settle()
  expect(stack.at(-1)!.path).toBe(list)
})
