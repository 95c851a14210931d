/*
 * Takes a carrier, a warehouse and a processor through their new reviews up to filing, and checks
 * the messages on the way and the form that is sent. passRealName brings an application past its
 * first step and filedForm completes the sending; the tests fill in what lies between. Two short
 * tests call the carrier rules on a bare draft instead.
 */
import { expect, test, vi } from 'vitest'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { confirmName, fillDepot, fillScene, fillServiceRealName, refusal } from '../../../../tests/reviews'
import { addFile, readVideos } from '../../../../tests/uploaders'
import { printAddress, smallCarrierLack, transportTemplates } from '../../shared/carrier/rules'
import { newDraft } from '../../shared/draft'

const carrierScreen = '/pagesReview/addReview/addCarrierReview'
const plantScreen = '/pagesReview/addReview/addProcLocaLReview'
await loadScreens(carrierScreen, plantScreen, '/pagesReview/review/reviewList')

readVideos()

const keysOf = (prefix: string, names: string) => names.split(/\s+/).map((name) => `${prefix}.${name}`)
/**
 * Keys that both screens' forms carry. The lists are compared in full, so a key added to or
 * dropped from a form has to be changed here as well.
 */
const commonKeys = [
  'type',
  'radio',
  'selectMethod',
  ...keysOf(
    'custMap',
    `cust isRealName id mobile isList taxNo legalPerson actualPerson bankofposit accountNo usdBankAddress usdSwiftCode
    currency regCapital regDate alreadyPaidMoney businessTime checkMoney telNo email custfax webSite detailAreas
    reg_Addr isUsd fromUserId fromUserName cardNO`,
  ),
  ...keysOf(
    'applyRealName',
    'permitUserType ID invoice corpTypeName corpType companyType conType custSortName custSort agentUserName agentMobile',
  ),
]
const carrierKeys = [
  'custMap.custID',
  'checkbox',
  'applyTransLine.remark',
  ...keysOf(
    'applyTrans',
    `id transTypeName carNum parkingLot isSelect selectOperatorID selectOperator oneself annexType isWarrant ownHouse
    houseValuation ownCar carValuation actualPerson actualPersonCard`,
  ),
]
/**
 * One set for a depot; the place counts from 0, while the messages start at 第1条.
 */
const depotKeys = (at: number) =>
  keysOf(
    `depotCorpList[${at}]`,
    `depotID depot depotType id flagForP serviceType procType depotAddress telNum landType plantType acreage pacreage
    cacreage storAbility ladingTimeStart ladingTimeEnd freeTime`,
  )
const plantKeys = ['applySale.custMapID', ...keysOf('applyProc', 'id oneself annexType remark')]

async function passRealName(path: typeof carrierScreen | typeof plantScreen, index: number, corp: string) {
  const app = await openSystem('zoral')
  await app.open(path, { index })
  await confirmName(app, corp)
  await fillServiceRealName(app)
  await app.tap('下一步')
  return app
}
async function filedForm(app: OpenedApp) {
  // Held before the confirming tap, since the list comes up after a delay that starts with the
  // success message; the 1500 ms are then stepped by hand.
  holdTimers()
  await app.tap('确定')
  expect(app.toast()).toBe('提交成功')
  await vi.advanceTimersByTimeAsync(1500)
  await app.settle()
  return (await app.sent('addReviewsByType')).at(-1)!.query
}

/**
 * Names the depots whose first button reports itself expanded, such as depot0.
 */
const openCards = (app: OpenedApp) =>
  [...app.top().querySelectorAll<HTMLElement>('[data-part^=depot]')]
    .filter((depot) => depot.querySelector('button')!.getAttribute('aria-expanded') === 'true')
    .map(({ dataset }) => dataset.part)

// Three and four vehicles are too few and five are enough; 500 paid in is enough too. An empty sum
// counts as too little, '1,200' is read as 1200 rather than 1, and isWarrant 2 lifts the refusal.
// Zero vehicles don't trip this check.
test.each([
  ['3', '300', 1, true],
  ['4', '', 1, true],
  ['3', '300', 2, false],
  ['0', '300', 1, false],
  ['5', '300', 1, false],
  ['3', '500', 1, false],
  ['3', '1,200', 1, false],
])('%s vehicles, "%s" paid in and guarantee %i: too small is %s', (carNum, paidIn, isWarrant, refused) => {
  const draft = newDraft({ kind: 'carrier', mode: 'new', record: { carNum, isWarrant } })
  draft.company.alreadyPaidMoney = paidIn
  expect(!!smallCarrierLack(draft)).toBe(refused)
})

test("a new carrier's contract is printed with what has been typed", () => {
  const draft = newDraft({ kind: 'carrier', mode: 'new' })
  draft.custMap.cust = 'A&B运输'
  // An unescaped & would end the name at A, so the address is parsed again to compare the whole
  // name.
  const { searchParams } = new URL(printAddress(transportTemplates[0]!, draft), location.href)
  expect(Object.fromEntries(searchParams)).toMatchObject({ 'customer.cust': 'A&B运输', 'customer.taxNo': '' })
})

test('a carrier is checked step by step, and filed with exactly its keys', async () => {
  const app = await passRealName(carrierScreen, 2, '无锡稷通运输有限公司')
  expect(await refusal(app)).toBe('请输入自有车辆数量')
  await app.type('自有车辆数量', '3')
  expect(await refusal(app)).toBe('请上传运输合同')
  for (const name of ['运输合同', '运输资质证件上传', '货运代理资格证书', '车辆行驶证', '报价单'])
    await addFile(app, name)
  await app.tap('下一步')
  expect(app.text()).toContain('实缴资本小于500万，且自有车辆小于5辆，须提供实控人担保!')
  app.top().querySelector<HTMLElement>('button')!.click()
  await app.settle()
  // Twelve vehicles lift the demand for a guarantee, which holds below five, and the same 12 has
  // to turn up in the filed form.
  await app.type('自有车辆数量', '12')
  await app.tap('下一步')

  await app.tap('分两次上传')
  await addFile(app, '办公环境及工作人员视频')
  // With the upload split in two, the second video is demanded by itself, before the remark is
  // looked at.
  expect(await refusal(app, '提交评审')).toBe('请上传办生产环境视频!')
  await addFile(app, '生产环境视频')
  expect(await refusal(app, '提交评审')).toBe('情况说明不能为空')
  await app.type('情况说明', '车况良好')
  await app.tap('我已阅读并同意')
  await app.tap('提交评审')

  const form = await filedForm(app)
  expect(Object.keys(form).sort()).toEqual([...commonKeys, ...carrierKeys].sort())
  expect(form).toMatchObject({
    type: '3',
    'applyTrans.id': '46001',
    'applyRealName.ID': '46001',
    'applyTrans.transTypeName': '汽运',
    'applyTrans.carNum': '12',
    'applyTrans.parkingLot': '自有',
    'applyTransLine.remark': '车况良好',
    selectMethod: '2',
  })
  expect(app.text()).toContain('无锡稷通运输有限公司')
})

test('a warehouse keeps one depot open, and is filed with exactly its keys once the agreement is accepted', async () => {
  const app = await passRealName(plantScreen, 3, '常熟沣港仓储有限公司')
  await app.tap('新增')
  // Adding a depot opens it and closes the first.
  expect(openCards(app)).toEqual(['depot1'])
  await fillDepot(app, 1, '岱北货场')
  // depot1 is filled in but the first is still blank, so the check stops there and opens that card
  // in place of the other.
  expect(await refusal(app)).toBe('第1条请填写正确的仓库信息简称')
  expect(openCards(app)).toEqual(['depot0'])
  await fillDepot(app, 0, '沣南库')
  await app.tap('下一步')
  await fillScene(app)
  await app.tap('提交评审')
  await app.tap('我拒绝接受')
  // Declining the agreement sends nothing, and the same button can then ask again.
  expect(await app.sent('addReviewsByType')).toEqual([])
  await app.tap('提交评审')
  await app.tap('我同意接受')

  const form = await filedForm(app)
  expect(Object.keys(form).sort()).toEqual([...commonKeys, ...plantKeys, ...depotKeys(0), ...depotKeys(1)].sort())
  // applyProc and both depots share one id, while the real-name part has another.
  expect(form).toMatchObject({
    type: '4',
    'applyRealName.ID': '46001',
    'applyProc.id': '46501',
    'applyProc.remark': '库区整洁',
    'depotCorpList[0].id': '46501',
    'depotCorpList[0].depotType': '0',
    'depotCorpList[1].id': '46501',
    'depotCorpList[1].depot': '岱北货场',
  })
  expect(app.text()).toContain('常熟沣港仓储有限公司')
})

test("a depot's documents stay with the company for which they were uploaded", async () => {
  const app = await passRealName(plantScreen, 4, '太仓祁川剪切加工有限公司')
  await fillDepot(app, 0, '岱北货场')
  await app.tap('下一步')
  await fillScene(app)
  // Goes back to change the mobile number, which can change the company, then tries to file from
  // the last step.
  async function fileWithMobile(mobile: string) {
    await app.tap('实名认证信息')
    await app.enter('手机号码', mobile)
    await app.tap('现场资料')
    return refusal(app, '提交评审')
  }

  expect(await fileWithMobile('13700003001')).toBe('第1条请上传土地证附件')
  // The new number leads to another company, so the depot's id is asked for under that company's
  // name and the earlier uploads no longer count.
  expect((await app.sent('findGuIDByDepot.html')).at(-1)!.body).toMatchObject({ 'depot.corp': '苏州昱川机电有限公司' })
  expect(app.text()).toContain('公司已变更')

  // When the request for that id fails, the check wants the depot's short name chosen again.
  await app.steer({ backend: 'zoral', path: '/depot/findGuIDByDepot.html', status: 500 })
  expect(await fileWithMobile('13700003002')).toBe('第1条请重新选择仓库信息简称')

  // With this number the first company is filed without a new upload, so its documents from the
  // start still count.
  await fileWithMobile('13700003100')
  await app.tap('我同意接受')
  expect(await filedForm(app)).toMatchObject({ type: '5', 'custMap.cust': '太仓祁川剪切加工有限公司' })
})
