import { expect, test, vi } from 'vitest'
import { loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { refusal } from '../../../../tests/reviews'
import { countIn } from '../../../../tests/uploaders'
import { newDraft, type Draft } from '../../shared/draft'
import { decideSimplified } from '../../shared/supplier/simplified'
import { sharedForm } from '../form'

await loadScreens('/pagesReview/addReview/addVipReview', '/pagesReview/addReview/addSupplierReview')

// To see what would be filed, without going through the later steps.
vi.mock('../../shared/draft', { spy: true })
/**
 * The spy still runs the real newDraft and records its results. The last one belongs to the
 * application opened most recently, so this must be called after openStep.
 */
const draft = (): Draft => vi.mocked(newDraft).mock.results.at(-1)!.value

const confirmed = '无锡澜岳机械制造有限公司'
const [free, known, knownWithGradeM, registered] = ['13900000001', '13700003001', '13700003002', '13800000001']
const agentOfOthers = '13700003009'

/**
 * Passing the admission step first matters: the confirmed company's answers are then already in
 * the draft when an account mobile brings another company.
 */
async function openStep(name = confirmed, screen: 'addVipReview' | 'addSupplierReview' = 'addVipReview') {
  const app = await openSystem('zoral')
  await app.open(`/pagesReview/addReview/${screen}`)
  await app.type('请输入公司全名', name)
  await app.tap('确认公司名称')
  await app.tap('下一步')
  return app
}
/**
 * The number checks start when the field is left, hence the blur after the input. `at` counts the
 * inputs inside the agent's row: 1 is the agent's mobile, 4 the tracker's. The value is read after
 * settling, so an empty string means that a check has refused the number and cleared it.
 */
async function enterForAgent(app: OpenedApp, key: number, at: number, text: string) {
  const input = app.top().querySelectorAll<HTMLInputElement>(`[data-part=agent${key}] input`)[at]!
  input.value = text
  input.dispatchEvent(new Event('input'))
  input.dispatchEvent(new Event('blur'))
  await app.settle()
  return input.value
}
const proofs = (app: OpenedApp) => countIn(app, '验资资料')

test('what is entered is what is filed, and the step waits for a number that is being checked', async () => {
  const app = await openStep()
  expect(app.text()).toContain('￥2000万')
  expect(app.field('固定电话').value).toBe('')
  await app.tap('添加附件')
  expect(app.toast()).toBe('请先输入正确的手机号！')
  // These full-width digits are also too few for a mobile number, so isAccount fails and the step
  // is refused.
  await app.enter('手机号码', '１３９００００００')
  expect(await refusal(app)).toBe('请输入正确的手机号!')
  await app.enter('手机号码', free)

  for (const choice of ['企业性质', '民营', '行业分类', '钢结构类企业', '款到卸货', '现款', '贸易商'])
    await app.tap(choice)
  await app.type('E-mail', 'gu@lanyue.example')
  await app.type('联系地址', '钱桥路8号')
  await app.type('注册地址', '钱桥路9号')
  // The trailing letter breaks the landline pattern, which must match to the end, and the field is
  // emptied.
  await app.enter('固定电话', '0510-8320118x')
  expect([app.toast(), app.field('固定电话').value]).toEqual(['请输入正确的固话格式!', ''])
  await app.enter('固定电话', '0510-8320118')
  await app.type('固定电话所属部门', '财务部')
  // The same number as the landline makes faxIsLandline true, so a reason is demanded. Choosing to
  // have no fax then clears the number, which is why custfax is filed empty below.
  await app.enter('公司传真', '0510-8320118')
  expect(await refusal(app)).toBe('请填写固话和传真一致的原因')
  await app.tap('是否有公司传真', 1)
  await app.type('无公司传真原因', '已停用')
  await app.enter('实控人手机号', '13900000002')
  await app.tap('代理人是否与实控人一致', 1)

  // The two business types tapped above are filed as one text with a comma after each code,
  // "1,3,". Agent name and mobile were not typed: they were copied from the controller when the
  // two were declared the same.
  expect(sharedForm(draft())).toMatchObject({
    'custMap.mobile': free,
    'custMap.detailAreas': '钱桥路8号',
    'custMap.reg_Addr': '钱桥路9号',
    'custMap.telNo': '0510-8320118',
    'custMap.custfax': '',
    'applyRealName.corpType': '101006',
    'applyRealName.corpTypeName': '民营',
    'applyRealName.companyType': '钢结构类企业',
    'applyRealName.conType': '1,3,',
    'applyRealName.custSort': '93006',
    'applyRealName.agentUserName': '顾长林',
    'applyRealName.agentMobile': '13900000002',
  })

  // The step is tapped onwards while the check is unanswered. Had it not waited, it would have
  // moved on before learning that the number is registered.
  const answer = app.hold('checkMobileIsExit')
  await app.enter('手机号码', registered)
  await app.tap('下一步')
  await answer()
  expect(app.text()).toContain('基本信息')
  await app.enter('手机号码', free)
  await app.tap('下一步')
  expect(app.text()).not.toContain('基本信息')
})

test('a registered account mobile closes the gate while it stands, whatever the agent’s number', async () => {
  const app = await openStep()
  await app.enter('手机号码', registered)
  // checkMainAgent only shows a toast and leaves the field filled, unlike the check of further
  // agents. The refusal that follows comes from the account mobile alone.
  await app.enter('代理人手机号', agentOfOthers)
  expect(app.toast()).toContain('已存在其他公司代理人使用')
  expect(app.field('代理人手机号').value).toBe(agentOfOthers)
  expect(await refusal(app)).toBe('该手机号已被注册,不能再进行注册!')
  // isRegistered compares the current number with the registered one, so a different number lifts
  // the refusal and the next gap is reported.
  await app.enter('手机号码', free)
  expect(await refusal(app)).toBe('请选择企业性质')
})

test('a further agent’s known number says why it blocks, and leaves with its row', async () => {
  const app = await openStep('上海衡泰重工股份有限公司')
  await app.enter('代理人手机号', free)
  await app.enter('业务跟踪人手机号', '13900000002')
  await app.tap('新增代理人')
  // Three reasons empty a field in this row: the main agent has the number, the main tracker has
  // it, or the agent already acts for others. A number that belongs to a registered account stays
  // in place and blocks the step through realNameRefusal instead.
  expect([await enterForAgent(app, 1, 1, free), app.toast()]).toEqual(['', '代理人手机号已存在!'])
  expect([await enterForAgent(app, 1, 4, '13900000002'), app.toast()]).toEqual(['', '跟踪人手机号已存在!'])
  expect(await enterForAgent(app, 1, 1, agentOfOthers)).toBe('')
  expect(await enterForAgent(app, 1, 1, known)).toBe(known)
  await app.enter('手机号码', free)
  expect(await refusal(app)).toBe('该手机号已被注册!')
  // knownPhone is kept on the agent itself, so removing the row removes the refusal too. With the
  // account mobile filled in, the next gap is the kind of enterprise.
  await app.tap('移除代理人')
  expect(await refusal(app)).toBe('请选择企业性质')
})

test('a known mobile brings its company with its own grade and papers, another the confirmed one back', async () => {
  const app = await openStep('南京岱岳建设工程有限公司')
  // Snapshot of the form fields, the company data and the part of the record that a takeover
  // writes, to prove that the way back restores them.
  function standing() {
    const { corp, taxGrade, qccData, condition, actualPerson } = draft().record
    return { ...sharedForm(draft()), ...draft().company, record: { corp, taxGrade, qccData, condition, actualPerson } }
  }
  await app.enter('手机号码', free)
  const before = standing()

  await app.enter('手机号码', known)
  expect(app.text()).toContain('该手机号属于“苏州昱川机电有限公司”')
  expect(draft().record).toMatchObject({ corp: '苏州昱川机电有限公司', taxGrade: 'B' })
  expect(JSON.parse(draft().record.qccData!).taxGrade).toBe('B')
  expect([draft().company.id, draft().custMap.custID, proofs(app)]).toEqual([5301, 3301, 1])
  expect(draft().realName.companyType).not.toBe('工程建筑类企业')
  expect(app.field('业务代理人').value).toBe('')
  // Leaving the field again with the number that is already settled must not repeat the lookup,
  // which would lay the stored bank over the typed one.
  await app.type('开户银行', '苏州银行')
  await app.enter('手机号码', known)
  expect(app.field('开户银行').value).toBe('苏州银行')

  // Going straight from one known number to another first undoes the earlier takeover, then
  // applies the new one. The step now refuses on the grade of the new company, although the
  // confirmed one had passed.
  await app.enter('手机号码', knownWithGradeM)
  expect(await refusal(app)).toContain('不符合评审要求')

  await app.tap('实名认证信息')
  // A number without an owner runs the undo functions and puts no company in place. The simplest
  // sign is isComType, which setAside had turned off and which is true again.
  await app.enter('手机号码', free)
  expect(standing()).toEqual(before)
  expect([draft().custMap.custID, draft().isComType, proofs(app)]).toEqual(['', true, 0])
  // With realName.id empty again, proofOf falls back to the id reserved for the new application,
  // so the upload must carry that one.
  await app.upload(['proof.pdf'])
  expect(JSON.stringify((await app.sent()).slice(-2))).toContain('48001')
})

// The two requests are guarded differently. A late owner is dropped because a newer check has
// started, a late grade because bringBack has replaced the undos array that askAdmission
// remembered.
test.each(['checkMobileIsExit', 'searchTaxGradeForQCC'])(
  'a late %s for a former number changes nothing',
  async (path) => {
    const app = await openStep()
    const answer = app.hold(path)
    await app.enter('手机号码', knownWithGradeM)
    await app.enter('手机号码', free)
    await answer()
    expect(draft().record).toMatchObject({ corp: confirmed, taxGrade: 'A' })
    expect(draft().custMap).toMatchObject({ cust: confirmed, mobile: free })
  },
)

// The number belongs to the confirmed company itself, so takeOver lays its stored data through
// `open`, which spares a field changed since the request began. Fields left alone, such as custID,
// are still filled.
test('what is entered while the account mobile is checked stays', async () => {
  const app = await openStep('苏州昱川机电有限公司')
  const answer = app.hold('checkMobileIsExit')
  await app.enter('手机号码', known)
  await app.type('开户银行', '苏州银行')
  await answer()
  expect(draft().custMap).toMatchObject({ bankofposit: '苏州银行', custID: 3301 })
})

test('an answer for the company that took the place stays when its grade comes late', async () => {
  const app = await openStep()
  const answer = app.hold('searchTaxGradeForQCC')
  await app.enter('手机号码', known)
  // The grade is chosen by hand while its request is held. The late answer leaves that choice
  // alone but fills isLitigation, which was still open. Going back restores the confirmed
  // company's grade even though the field was changed in between, because setAside undoes without
  // sparing corrections.
  await app.tap('准入资格')
  await app.tap('C')
  await answer()
  expect(draft().record).toMatchObject({ taxGrade: 'C', isLitigation: 0 })
  await app.tap('实名认证信息')
  await app.enter('手机号码', free)
  expect(draft().record.taxGrade).toBe('A')
})

test('a company that came without an admission answer doesn’t keep the confirmed one’s', async () => {
  const app = await openStep()
  // When the request fails there is nothing to lay over, so the record keeps the blanks that
  // setAside wrote.
  await app.steer({ backend: 'zoral', path: 'customer/searchTaxGradeForQCC.html', status: 500 })
  await app.enter('手机号码', known)
  expect(draft().record).toMatchObject({ taxGrade: null, qccData: '' })
})

/**
 * An owner with hardly more than a name. `given` drops the null verdict, so the company's verdict
 * stays blank and askVerdict has to look it up.
 */
const bareOwner = (cust: string) => ({
  backend: 'zoral' as const,
  path: 'customer/checkMobileIsExit',
  body: { msg: 1, custMap: { cust, actualPerson: '沈立', isGoodcompany: null } },
})

test('a company that takes the place gets its own verdict, and nothing that was entered for the first', async () => {
  const app = await openStep()
  await app.enter('手机号码', free)
  await app.type('美元开户银行', '中国银行无锡分行')
  await app.type('E-mail', 'gu@lanyue.example')
  for (const choice of ['企业性质', '国企']) await app.tap(choice)
  await app.enter('实控人手机号', '13900000002')
  await app.tap('代理人是否与实控人一致', 1)
  draft().record.actualPersonCard = '320206197503121234'
  // Compared as text, so a field set back to undefined counts the same as one that was never
  // there.
  function standing() {
    const { record, realName, company } = draft()
    return JSON.stringify([sharedForm(draft()), record.actualPerson, record.actualPersonCard, realName, company])
  }
  const before = standing()

  await app.steer(bareOwner('上海衡泰重工股份有限公司'))
  await app.enter('手机号码', known)
  // The verdict is kept twice, in the company and as the record's condition, and both must change.
  // String() makes a numeric and a textual code compare equal.
  expect([draft().company.isGoodcompany, draft().record.condition].map(String)).toEqual(['1', '1'])
  expect(draft().record.actualPerson).toBe('沈立')
  expect(standing()).not.toMatch(/中国银行|lanyue|国企|13900000002|顾长林|320206197503121234/)

  await app.enter('手机号码', free)
  expect(standing()).toBe(before)
})

test('a late verdict on a company that has gone again changes nothing', async () => {
  const app = await openStep()
  await app.steer(bareOwner('上海衡泰重工股份有限公司'))
  const answer = app.hold('searchCorpDataByQCC')
  await app.enter('手机号码', known)
  await app.enter('手机号码', free)
  await answer()
  // Both still show the confirmed company's own verdict, not the one that was held.
  expect([draft().company.isGoodcompany, draft().record.condition].map(String)).toEqual(['0', '0'])
})

test('a supplier’s simplified path isn’t handed on to the company that takes its place', async () => {
  const app = await openStep('马鞍山岑岭钢铁有限公司', 'addSupplierReview')
  await decideSimplified(draft())
  expect(draft().simplified).toBe(true)
  // A second decision is under way for the first supplier when the company changes. Its late
  // answer must not switch the simplified path on again.
  const answer = app.hold('supplierCheck')
  const late = decideSimplified(draft())
  // bareOwner lends its backend and path here, while its body is replaced.
  await app.steer({
    ...bareOwner(''),
    body: { msg: 1, custMap: { cust: confirmed }, applyRealName: { corpTypeName: '国企' } },
  })
  await app.enter('手机号码', known)
  await answer()
  await late
  expect(draft().simplified).toBe(false)
})

test('what was corrected in a known company’s data outlasts another mobile number', async () => {
  const app = await openStep('苏州昱川机电有限公司')
  await app.enter('手机号码', known)
  // Both numbers leave the same company in place. The undo then resets a field only if it still
  // holds the value that was laid, so the typed account number survives.
  await app.type('银行账号', '6222001')
  await app.enter('手机号码', '13700003077')
  expect(app.field('银行账号').value).toBe('6222001')
})
