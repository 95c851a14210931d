/*
 * Checks the cards about the company and its people, mostly on the VIP screen: the admission
 * questions, the clean-up of mobile numbers, and the switch that makes the controller the agent.
 * Most tests open a stored review, type into the fields and read back toast and values; one calls
 * the admission check directly, and one steers the answer of the backend.
 */
import { expect, test } from 'vitest'
import { loadScreens, openSystem } from '../../../tests/openApp'
import { openEvidence, refusal } from '../../../tests/reviews'
import { admissionLack } from '../shared/admission'

const path = '/pagesReview/review/vipDateUpload'
await loadScreens(path)

const openReview = (id: number, operation = 1) => openEvidence('vip', id, operation)

test('the questions unfold for a company that fails them, and each barring answer warns', async () => {
  const app = await openReview(41001)
  // The first company passes and shows no questions; the second one, opened on top of it, has them
  // unfolded.
  expect(app.text()).not.toContain('税务信用等级')
  await app.open(path, { applySaleId: 41010, adminIndexId: 42010, operation: 1 })
  expect(app.text()).toContain('税务信用等级')

  await app.tap('M')
  expect(app.toast()).toBe('当税务信用等级为D或M时，无法申请评审')
  await app.tap('无法核实')
  await app.tap('是', 1)
  expect(app.toast()).toBe('该单位不符合评审要求，不能提交!')
  await app.tap('否', 1)
  // With the barring answers taken back, 提交 works again and gets as far as the first lack of the
  // scene.
  await app.tap('提交')
  expect(app.toast()).toBe('请上传视频!')
})

/**
 * An empty text counts as an answer, null or an absent field doesn't. So the first case is asked
 * for its tax grade, the second, whose grade is '', for isLitigation, and the third for nothing.
 */
const clear = { isBreakPromise: 0, isPersonChange: '', isSamePerson: '0', isTradingCompany: 0, relationShip: 0 }
test.each([
  [{ ...clear, isLitigation: 0 }, '请前往“准入资格”选择税务信用等级'],
  [{ ...clear, taxGrade: '', isLitigation: null }, '请前往“准入资格”选择单位是否有未决诉讼'],
  [{ ...clear, taxGrade: '', isLitigation: 0 }, undefined],
])('only a missing answer is asked for: %j', (answers, text) => {
  expect(admissionLack(answers)?.text).toBe(text)
})

test('a number that is no mobile is emptied, and the controller can stand in as the agent', async () => {
  const app = await openReview(41001)
  await app.tap('基本资料')
  expect(app.text()).toMatch(/注册资本\s*￥2000万/)
  // Eleven digits, but beginning with 2: the field is emptied and not left with a number that
  // can't be used.
  await app.enter('实控人手机号', '23700002001')
  expect([app.toast(), app.field('实控人手机号').value]).toEqual(['实控人手机号格式不正确!', ''])
  // Without the controller's number the switch does nothing, so the agent keeps the stored name.
  await app.tap('代理人是否与实控人一致', 1)
  expect([app.toast(), app.field('业务代理人').value]).toEqual(['请先输入实控人手机号!', '孙若岚'])

  // Full-width digits and spaces are turned into plain digits, hence 13700002009 below.
  await app.enter('实控人手机号', '１３７ 0000 2009')
  await app.tap('代理人是否与实控人一致', 1)
  const agent = () => [app.field('业务代理人').value, app.field('代理人手机号').value]
  expect(agent()).toEqual(['顾长林', '13700002009'])
  // Switching back must bring the former agent back, name and number, and not leave the
  // controller's.
  await app.tap('代理人是否与实控人一致', 1)
  expect(agent()).toEqual(['孙若岚', '13700002001'])
})

test('a review without its agent is refused, and the field is shown', async () => {
  const app = await openEvidence('plant', 41203, 3)
  const companyTab = () => app.field('代理人手机号').closest<HTMLElement>('.card-stack')!
  await app.tap('基本资料')
  // Ten digits are no mobile number, so the field is empty by the time 提交 looks at it.
  await app.enter('代理人手机号', '1370000200')
  await app.tap('评审资料')
  expect(await refusal(app, '提交')).toBe('请输入代理人手机号码!')
  // The test had gone to 评审资料, so an empty display means that the refusal itself brought the
  // company's tab back.
  expect(companyTab().style.display).toBe('')
})

test('a number that the keyboard hands over only as its field is left is kept', async () => {
  const app = await openReview(41001)
  await app.tap('基本资料')
  const field = app.field('代理人手机号')
  field.dispatchEvent(new Event('compositionstart'))
  field.value = '１３７00002009'
  // The three events follow each other without a pause, so the screen isn't drawn again in between
  // and the last text must be taken on leaving the field.
  for (const type of ['input', 'compositionend', 'blur']) field.dispatchEvent(new Event(type))
  await app.settle()
  expect(field.value).toBe('13700002009')
})

test('where the platform knows no controller, the typed one stands in as the agent', async () => {
  const app = await openSystem('zoral')
  // The answer holds the controller's phone but no name, so the name can come only from what is
  // typed below.
  const data = { applySale: { id: 41001 }, applyRealName: { realControlPhone: '13700002009' } }
  await app.steer({ backend: 'zoral', path: 'wechat/review/saleLocalDetail', body: { message: 'OK', data } })
  await app.open(path, { applySaleId: 41001, adminIndexId: 42001, operation: 1 })
  await app.tap('基本资料')
  await app.type('实控人', '周砚')
  await app.tap('代理人是否与实控人一致', 1)
  expect([app.field('实控人').value, app.field('业务代理人').value]).toEqual(['周砚', '周砚'])
})

test('a company in good standing names a tracker in place of its controller', async () => {
  const app = await openReview(41009)
  await app.tap('基本资料')
  expect(app.text()).toContain('业务跟踪人职位')
  expect(app.text()).not.toContain('实控人手机号')
})
