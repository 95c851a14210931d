/*
 * Takes customer and supplier applications through the opened app by taps and typed text, as a
 * merchant would. `atThirdStep` gets an application past its name, admission and real-name
 * screens, and the tests go on from there. They judge by the toast, by the text on the screen and
 * by the last request that `filed` finds. Answers of the back-end are steered or held before the
 * tap that asks for them.
 */
import { expect, test, vi } from 'vitest'
import { getDate } from '@/common/dates'
import { loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import {
  addVideo,
  choose,
  confirmName,
  fillTraderRealName,
  tapAll,
  typeAll,
  type Before,
} from '../../../../tests/reviews'
import { readVideos } from '../../../../tests/uploaders'

const vip = '/pagesReview/addReview/addVipReview'
const supplier = '/pagesReview/addReview/addSupplierReview'
await loadScreens(vip, supplier, '/pagesReview/review/reviewList')

readVideos()

/** An application whose first two steps are passed. */
async function atThirdStep(route: typeof vip | typeof supplier, name: string, before?: Before) {
  // `before` runs ahead of opening the screen, so that an answer it steers is in place for the
  // first query of the company.
  const app = await openSystem('zoral')
  await before?.(app)
  await app.open(route, { index: route === vip ? 0 : 1 })
  await confirmName(app, name)
  if (app.text().includes('企业信息查询失败')) await app.tap('仍然继续')
  await app.tap('下一步')
  await fillTraderRealName(app, route === vip ? 'vip' : 'supplier')
  await app.tap('下一步')
  // The toast is given as the message of the assertion: when a step refuses to go on, the failure
  // shows what the merchant was told.
  expect(app.text(), app.toast()).toContain('担保方式')
  return app
}
/**
 * The query of the latest application sent, or undefined when none has been, which the tests use
 * to prove that nothing went out.
 */
const filed = async (app: OpenedApp) => (await app.sent('addReviewsByType')).at(-1)?.query

test("a customer's materials: none is no choice, and the typed one outlives a cancelled question", async () => {
  const app = await atThirdStep(vip, '无锡澜岳机械制造有限公司')
  await choose(app, '销售渠道', '国外销售')
  // The spy records the elements that are scrolled to, so the test can see that the merchant is
  // led to the field in question.
  const bringUp = vi.spyOn(Element.prototype, 'scrollIntoView')
  // The second tap on 热轧 takes the first one back, which leaves no material chosen although the
  // choice has been touched.
  await tapAll(app, '自有', '3000以上', '热轧', '热轧', '下一步')
  expect(app.toast()).toBe('请选择用料品类')
  expect(bringUp.mock.instances.at(-1)).toHaveProperty('textContent', expect.stringContaining('冷轧涂镀'))

  await tapAll(app, '型材', '其它', '进口', '精细加工')
  await typeAll(app, { 其它用料品类: '硅钢', 期望额度: '80.5', 期望账期: '30', 情况说明: '经营正常' })
  await app.tap('下一步')
  await addVideo(app, '62/0')
  // 取消 declines the question before sending. The draft must survive that, and 电工钢, typed
  // afterwards, must go out in place of 硅钢.
  await tapAll(app, '我已阅读并同意', '提交评审', '取消', '评审资料')
  await app.enter('其它用料品类', '电工钢')
  await tapAll(app, '现场资料', '提交评审', '确定')

  expect(app.toast()).toBe('提交成功')
  expect(await filed(app)).toMatchObject({
    'applySale.mainProduct': ',型材,电工钢',
    'applySale.saleTypeName': '国外销售',
    'applySale.factoryTypeName': '自有',
    'applySale.applyMoney': '80.5',
    'applySale.actualPerson': '顾长林',
    'applySale.landAreaName': '',
    'applyRealName.businessDirector': '',
    'applySaleLine.applyID': '46001',
    'applySaleLine.remark': '经营正常',
    condition: '0',
  })
})

test('a rented plant of a company without data starts with a guarantor company', async () => {
  // The company query fails twice, so `atThirdStep` has to tap 仍然继续 and the application goes on
  // without company data. Choosing a rented plant must then show the guarantor company's name
  // field with no guarantee tapped.
  const app = await atThirdStep(vip, '无锡澜岳机械制造有限公司', ({ steer }) =>
    steer({ backend: 'zoral', path: 'depot/searchCorpDataByQCC', status: 500, times: 2 }),
  )
  await app.tap('租用')
  expect(app.text()).toContain('担保单位名称')
})

test('a supplier that is young and small stays at the name, and another can be named', async () => {
  const app = await openSystem('zoral')
  await app.open(supplier, { index: 1 })
  await confirmName(app, '无锡澜芽钢贸有限公司')
  expect(app.text()).toContain('实缴资本不满100万人民币，以及成立年限不满3年')
  // Closing the dialog must leave the merchant at the name, with the admission step not reached,
  // and the same screen must accept another company.
  await app.tap('确定')
  expect(app.text()).not.toContain('准入资格')
  await confirmName(app, '镇江沣屿金属制品有限公司')
  expect(app.text()).toContain('准入资格')
})

test('a young and small supplier that an account mobile brings in is held too, until the number is changed', async () => {
  const app = await atThirdStep(supplier, '江阴岑川钢材有限公司')
  await app.enter('情况说明', '经营正常')
  await app.tap('下一步')
  await addVideo(app, '61/0')
  await tapAll(app, '我已阅读并同意', '实名认证信息')
  // Founded today and with 30 paid in, this company is under both bounds of the refusal, 3 years
  // and 100. It arrives through the mobile number, after the name check has already been passed
  // with another company.
  const custMap = { cust: '无锡澜芽钢贸有限公司', regDate: getDate(), alreadyPaidMoney: 30, currency: '人民币' }
  await app.steer({ backend: 'zoral', path: 'customer/checkMobileIsExit', body: { msg: '1', custMap } })
  await app.enter('手机号码', '13700004009')

  // The step bar leads past a step that refuses, so each of the three remaining steps is tried by
  // itself and has to refuse with the same dialog.
  for (const taps of [['下一步'], ['评审资料', '下一步'], ['现场资料', '提交评审']]) {
    await tapAll(app, ...taps)
    expect(app.text()).toContain('实缴资本不满100万人民币，以及成立年限不满3年')
    await app.tap('确定')
  }
  expect(await filed(app)).toBeUndefined()

  await app.tap('实名认证信息')
  // Another number takes the refused company out again, and the application goes out under the
  // company named at the start.
  await app.enter('手机号码', '13700004001')
  await tapAll(app, '现场资料', '提交评审', '确定')
  expect(await filed(app)).toMatchObject({ 'custMap.cust': '江阴岑川钢材有限公司' })
})

test("an ordinary supplier's missing statement leads back to it", async () => {
  const app = await atThirdStep(supplier, '江阴岑川钢材有限公司')
  // The data step lets a supplier through without a statement. It is missed only on sending, and
  // the field 期望额度 on the screen shows that the merchant is back at the data step.
  await app.tap('下一步')
  await addVideo(app, '61/0')
  await tapAll(app, '我已阅读并同意', '提交评审')
  expect(app.toast()).toBe('情况说明不能为空')
  expect(app.text()).toContain('期望额度')

  await app.enter('情况说明', '经营正常')
  await tapAll(app, '下一步', '提交评审', '确定')
  expect(app.toast()).toBe('提交成功')
  expect(await filed(app)).toMatchObject({ type: '2', 'supplierLine.remark': '经营正常', selectMethod: '1' })
})

test("sending waits for an established supplier's check, after which a letterhead is enough", async () => {
  const app = await atThirdStep(supplier, '马鞍山岑岭钢铁有限公司')
  // The check is held before the step is left, so sending is tapped while it is unanswered. Only
  // the answer settles which papers are needed, here a letterhead photo.
  const answer = app.hold('supplierCheck')
  await tapAll(app, '下一步', '我已阅读并同意', '提交评审')
  await answer()
  expect(app.toast()).toBe('请上传公司抬头照片!')

  await app.upload(['letterhead.jpg'])
  await tapAll(app, '提交评审', '确定')
  expect(app.toast()).toBe('提交成功')
  // The simplified way shows as `annexType` 1, and the statement may then stay empty.
  expect(await filed(app)).toMatchObject({ 'supplier.annexType': '1', 'supplierLine.remark': '' })
})
