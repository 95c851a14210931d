/*
 * Drives the first part of a new review: choosing the kind, entering and confirming a company
 * name, and the look-ups behind it. Entering a name starts the look-ups early; confirming waits
 * for them and brings in the admission answers and the ids before the steps open. The tests hold
 * or break single replies to see what is asked again, refused or left empty. The last two skip the
 * screen and call takeCompany on a draft.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { loadScreens, openSystem } from '../../../../tests/openApp'
import { newDraft } from '../../shared/draft'
import { takeCompany } from './company'

const supplier = '/pagesReview/addReview/addSupplierReview'
await loadScreens(supplier, '/pagesReview/addReview/addCarrierReview', '/pagesReview/addReview/addProcLocaLReview')

const name = '公司名称'
const confirm = '确认公司名称'
const ordinary = '江阴岑川钢材有限公司'
const youngAndSmall = '无锡澜芽钢贸有限公司'

async function openChooser() {
  const app = await openSystem('zoral')
  await app.open(supplier, { index: 1 })
  return app
}

// The last column is what addReviews gets for the kind. The comparison is strict, so the number 3
// and the string '3' are different expectations.
test.each([
  ['VIP客户', 'addVipReview', '新增VIP评审', 1],
  ['供应商', 'addSupplierReview', '新增供应商评审', 2],
  ['承运商', 'addCarrierReview', '新增承运商评审', 3],
  ['仓库', 'addProcLocaLReview', '新增仓库评审', '3'],
  ['加工商', 'addProcLocaLReview', '新增加工商评审', '4'],
])('%s starts a fresh application in place of this one', async (kind, screen, title, body) => {
  const app = await openChooser()
  await app.type(name, ordinary)
  await app.tap(kind)
  await app.tap('继续填写')
  expect(app.field(name).value).toBe(ordinary)
  expect(app.top().querySelector('.kinds [aria-checked=true]')!.textContent).toContain('供应商')
  await app.tap(kind)
  await app.tap('离开')
  expect(stack.slice(1).map(({ path }) => path)).toEqual([`/pagesReview/addReview/${screen}`])
  expect(app.text()).toContain(title)
  expect(app.field(name).value).toBe('')
  // The 2 was sent when the supplier screen opened; the fresh application asks for ids of its own.
  expect((await app.sent('addReviews')).map((sent) => sent.body)).toEqual([2, body])
})

// The length counts without spaces: the second name has nine characters typed but five left, one
// short of the six needed. Digits alone clean down to nothing and read as an empty name.
test.each([
  ['', '请输入公司名称!', ''],
  ['江 阴 钢 材 厂', '公司名称只能输入汉字或英文,且必须大于5个字符', '江阴钢材厂'],
  ['Tevrin钢材有限公司', '大侠，您好！您填写的公司名称含有“Tevrin”二字，请重新填写!', ''],
  ['1234567', '请输入公司名称!', ''],
])('the search key stops at the name "%s"', async (typed, told, left) => {
  const app = await openChooser()
  await app.type(name, typed)
  app.field(name).dispatchEvent(new KeyboardEvent('keypress', { key: 'Enter' }))
  await app.settle()
  expect([app.toast(), app.field(name).value]).toEqual([told, left])
  expect(await app.sent('searchTaxGradeForQCC.html')).toEqual([])
})

test('the look-ups get the name as typed and once, the admission check gets it clean', async () => {
  const app = await openChooser()
  await app.enter(name, '江阴 岑川（2号）钢材公司')
  await app.tap(confirm)
  expect(await app.sent('checkCorpExists.html')).toMatchObject([
    { body: { 'custMap.cust': '江阴岑川（2号）钢材公司' } },
  ])
  // lookUpName stops after checkCorpExists answers with status 1, so neither the register nor the
  // company data are asked for.
  expect(await app.sent(/searchCorp/)).toEqual([])
  expect(await app.sent('searchTaxGradeForQCC.html')).toMatchObject([{ query: { corpName: '江阴岑川(号)钢材公司' } }])
  expect(app.text()).toContain('税务信用等级')
})

test('a quick tap waits for the company data, and the next name keeps nothing of a refused one', async () => {
  const app = await openChooser()
  const answer = app.hold('searchCorpDataByQCC')
  await app.enter(name, youngAndSmall)
  await app.tap(confirm)
  expect(app.text()).toContain('查询中')
  await answer()
  expect(app.text()).toContain('不符合平台评审要求')
  // Confirming joins the look-up that entering the name began, so the held request stays the
  // single one.
  expect(await app.sent('searchCorpDataByQCC')).toHaveLength(1)
  await app.tap('确定')

  await app.type(name, '杭州无名钢铁有限公司')
  await app.tap(confirm)
  await app.tap('下一步')
  expect([app.field('公司税号').value, app.field('开户银行').value]).toEqual(['', ''])
})

test('late answers about an earlier name neither warn nor count', async () => {
  const app = await openChooser()
  const answer = app.hold('searchCorpInfoByName')
  await app.enter(name, '常州祁岸钢管有限公司')
  // The second name takes over while the first one's register reply is still held. That reply
  // carries a warning, which must not surface any more.
  await app.enter(name, ordinary)
  await answer()
  expect(app.toast()).toBe('')
  await app.tap(confirm)
  await app.tap('下一步')
  expect(app.field('公司税号').value).toBe('91320206MA1W7K3X02')
})

// registerWarning gives the first text for statusCd 201, and the second for a code other than 200
// or 201 that comes with a status to quote.
test.each([
  ['苏州稷禾商贸有限公司', '你的公司名称尚未在工商局注册，不能提交!'],
  ['常州祁岸钢管有限公司', '你的公司经营状态:注销，不能提交!'],
])('the register only warns of %s, and that stays readable', async (corp, warning) => {
  const app = await openChooser()
  await app.type(name, corp)
  await app.tap(confirm)
  expect(app.text()).toContain('税务信用等级')
  expect(app.text()).toContain(warning)
})

test('a look-up that has failed is asked again, and a failed admission check leaves its questions open', async () => {
  const app = await openChooser()
  // This failure hits the look-up made on entering; confirming asks a second time, which makes the
  // two requests counted below.
  await app.steer({ backend: 'zoral', path: 'depot/searchCorpInfoByName.html', status: 500 })
  await app.steer({ backend: 'zoral', path: 'customer/searchTaxGradeForQCC.html', status: 500 })
  await app.enter(name, ordinary)
  await app.tap(confirm)
  expect(await app.sent('searchCorpInfoByName.html')).toHaveLength(2)
  await app.tap('下一步')
  expect(app.toast()).toBe('请前往“准入资格”选择税务信用等级')
})

test.each([
  ['返回重试', '不符合平台评审要求'],
  ['仍然继续', '税务信用等级'],
])('without an answer about the capitals the merchant decides: %s', async (choice, outcome) => {
  const app = await openChooser()
  // Two failures cover the look-up on entering and its repeat on confirming. After 返回重试 the third
  // gets an answer, and that answer refuses the company; 仍然继续 goes on without one.
  await app.steer({ backend: 'zoral', path: 'depot/searchCorpDataByQCC', status: 500, times: 2 })
  await app.enter(name, youngAndSmall)
  await app.tap(confirm)
  expect(app.text()).toContain('企业信息查询失败')
  expect(app.text()).not.toContain('税务信用等级')
  await app.tap(choice)
  if (choice === '返回重试') await app.tap(confirm)
  expect(app.text()).toContain(outcome)
})

// A failed status, a refusing code and a good code without ids are treated alike, since useIds
// checks for the ids themselves.
test.each([{ status: 500 }, { body: { code: 500 } }, { body: { code: 200, data: { applyID: null } } }])(
  'no step opens without the ids: %o',
  async (reply) => {
    const app = await openSystem('zoral')
    await app.steer({ backend: 'zoral', path: 'wechat/review/addReviews', times: 2, ...reply })
    await app.open(supplier, { index: 1 })
    await app.type(name, ordinary)
    await app.tap(confirm)
    expect(app.text()).toContain('评审申请没有创建成功')
    await app.tap('重试')
    await app.tap(confirm)
    expect(app.text()).toContain('税务信用等级')
    // Two failures and one success: once the ids are there, confirming reuses them instead of
    // asking a fourth time.
    expect(await app.sent('addReviews')).toHaveLength(3)
  },
)

const builder = { companyType: JSON.stringify({ Result: { Data: { Industry: '建筑业' } } }) }

// The same industry gives a vip 工程建筑类企业 in the table below.
test('a supplier, who is not asked for an industry, gets none from the company data', () => {
  const draft = newDraft({ kind: 'supplier', mode: 'new' })
  takeCompany(draft, ordinary, { data: { ...builder, GetBasicDetailsByName: '{"Status":"200"}' } }, {})
  expect(draft.realName.companyType).toBe('')
})

// The capitals stand in the order RegistCapi, regCapital, RecCap, actualCapital: two registered,
// then two paid in. In the first row 5000 beats 3000 and 120 beats 0, and the currency follows the
// paid-in figure, hence 美元 beside a registered sum in 人民币.
test.each([
  [['5000万元人民币', '3000万人民币', '0', '120万美元'], '5000', '120', '美元'],
  [['5000万元人民币', '-', '-', '80万人民币'], '5000', '80', '人民币'],
  [['5000万元人民币', '', '0', ''], '5000', '0', '人民币'],
])('of the capitals %j the larger ones count', (capitals, regCapital, alreadyPaidMoney, currency) => {
  const [RegistCapi, secondCapital, RecCap, actualCapital] = capitals
  const Result = { RegistCapi, RecCap, TermStart: '2010-01-05 00:00:00', TeamEnd: '2040-01-04 00:00:00' }
  const data = {
    GetBasicDetailsByName: JSON.stringify({ Status: '200', Result }),
    baseinfo: JSON.stringify({ result: { regCapital: secondCapital, actualCapital } }),
    ...builder,
  }
  const draft = newDraft({ kind: 'vip', mode: 'new' })
  takeCompany(draft, ordinary, { data }, {})
  expect(draft).toMatchObject({
    company: { regCapital, alreadyPaidMoney, currency, businessTime: '2010-01-05 ~ 2040-01-04' },
    realName: { companyType: '工程建筑类企业' },
    isComType: true,
  })
})
