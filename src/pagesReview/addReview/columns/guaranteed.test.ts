/*
 * Tests the data step and the sent form of the customer and supplier columns directly on a draft,
 * with no screen opened. `application` builds a draft that passes the third step, and a test then
 * takes something away or changes it. What the merchant would be told is read through `dataLack`,
 * and what would go out through `form`. Both read the draft afresh at each call, so a test can
 * change one draft and ask again.
 */
import { expect, test } from 'vitest'
import type { ReviewRecord } from '@/api/reviews/records'
import { newDraft, type Draft } from '../../shared/draft'
import { collateral, ofCompany, ofLeader, ofPersons } from '../../shared/guarantee/papers'
import { plantPapers } from '../../shared/vip/rules'
import type { Column } from '../column'
import { sharedForm } from '../form'
import { supplierColumn } from './supplier'
import { vipColumn } from './vip'

/**
 * The number of files in a slot, by the paper's `tabletdID`. A table that isn't named gets two
 * files, while a named 0 really empties the slot, because `??` replaces only a missing count.
 */
type Counts = { [table: number]: number }
const card = '320206197503121234'
const business = { saleType: 1, factoryType: '819001', factoryTypeName: '自有', factoryAreaName: '1000以内' }
const complete: ReviewRecord = {
  ...business,
  id: 7,
  isWarrant: 1,
  annexType: 2,
  deviceType: '国产',
  productType: '简单加工',
  applyMoney: '50',
  arrearsTypeName: '30',
  actualPerson: '顾长林',
  actualPersonCard: card,
  chargePerson: '陈立群',
  chargePersonCard: card,
  guaranteeCorp: '澜沣',
  guaranteeCorpRealMoney: '800',
}

/** The third step is complete, and every guarantee's slot holds two files, but for what is named. */
function application({ kind }: Column, record: ReviewRecord = {}, counts: Counts = {}) {
  // The record given by the test is spread last, so it wins over `complete`, even where it sets a
  // field to undefined or to an empty text.
  const draft = newDraft({ kind, mode: 'new', record: { ...complete, ...record }, line: { remark: '经营正常' } })
  draft.company.alreadyPaidMoney = '500'
  draft.materials.chosen = ['热轧']
  for (const paper of [...ofPersons, ...Object.values(ofCompany), ...Object.values(ofLeader), collateral]) {
    const files = Array.from({ length: counts[Number(paper.tabletdID)] ?? 2 }, (_, id) => ({ id }))
    draft.files.put(paper, files)
  }
  return draft
}
/**
 * The data step is the third in both columns, hence index 2. The result is undefined when nothing
 * is lacking.
 */
const dataLack = (column: Column, draft: Draft) => column.steps[2]!.lack(draft)?.text

test("a customer's data are asked for in order", () => {
  const draft = application(vipColumn)
  // `Object.assign` returns the draft itself, so `record` is the bare object that now sits in the
  // draft. The closures below mend that very object; taking `record` from the draft before the
  // replacement would leave them mending one that is no longer read.
  const { record, materials } = Object.assign(draft, { record: { id: 7, isWarrant: 1 } as ReviewRecord, line: {} })
  materials.chosen = []
  draft.company.alreadyPaidMoney = ''
  // With this switch on, the lease contract is asked for as soon as the plant is a rented one,
  // 819002.
  draft.hasPlantPaper.lease = true
  // Each pair holds the text told before the mend and the mend that uncovers the next text, so the
  // order of the rows is the order of the checks. Some mends are deliberately not enough: an
  // `arrearsTypeName` of '0' and an `applyMoney` of '0.0' count as not filled in, so the same text
  // is expected twice. A capital of '0' only turns "not found" into "is 0", and it takes
  // `isWarrant` 3 to get past that.
  const mendings: [told: string, mend: () => unknown][] = [
    ['请选择销售渠道', () => (record.saleType = 2)],
    ['请选择厂房性质', () => Object.assign(record, { factoryType: '819002', factoryTypeName: '租用' })],
    ['请选上传 厂房租赁合同', () => draft.files.put(plantPapers[1].paper, [{ id: 1 }])],
    ['请选择厂房面积', () => (record.factoryAreaName = '3000以上')],
    ['请选择用料品类', () => materials.chosen.push('其它')],
    ['请输入其他用料品类', () => (materials.other = '硅钢')],
    ['请选择设备类型', () => (record.deviceType = '进口')],
    ['请选择成品类型', () => (record.productType = '精细加工')],
    ['请填写预计账期', () => (record.arrearsTypeName = '0')],
    ['请填写预计账期', () => (record.arrearsTypeName = '30')],
    ['请填写预计额度', () => (record.applyMoney = '0.0')],
    ['请填写预计额度', () => (record.applyMoney = '50')],
    ['没有查到该单位的实缴资本,需选择单位担保作为担保方式!', () => (draft.company.alreadyPaidMoney = '0')],
    ['该单位实缴资本为0,需选择单位担保作为担保方式!', () => (record.isWarrant = 3)],
    ['请填写担保单位名称', () => Object.assign(record, { guaranteeCorp: '澜沣', guaranteeCorpRealMoney: '800' })],
    ['情况说明不能为空.', () => (draft.line.remark = '经营正常')],
  ]
  for (const [told, mend] of mendings) {
    // The text is compared before the mend is made; the other way round every row would see the
    // text of the following one.
    expect(dataLack(vipColumn, draft)).toBe(told)
    mend()
  }
  expect(dataLack(vipColumn, draft)).toBeUndefined()
})

test('the controller goes out as the screen names him, and not where a tracker stands in his place', () => {
  const draft = application(vipColumn)
  draft.company.actualPerson = '沈一舟'
  // A function, since the form is a snapshot: it has to be built again after `isGoodcompany` is
  // set.
  const sent = () => vipColumn.form(draft)['applyRealName.realControl']
  expect(sent()).toBe('沈一舟')
  draft.company.isGoodcompany = 1
  expect(sent()).toBe('')
})

test('only a guarantor company excuses a customer without capital', () => {
  // Each guarantee gets its own draft with its papers and names in place, so that with a capital
  // of '0' the choice of guarantee alone decides whether the step passes.
  const passing = [1, 2, 3, 4, 5, 6].filter((isWarrant) => {
    const draft = application(vipColumn, { isWarrant })
    draft.company.alreadyPaidMoney = '0'
    return !dataLack(vipColumn, draft)
  })
  expect(passing).toEqual([3, 6])
})

test.each([
  { factoryType: '819001', deed: true, told: '请选上传产权证' },
  { factoryType: '819001', deed: false, told: undefined },
  { factoryType: '819002', deed: true, told: undefined },
  { factoryType: '819003', deed: true, told: undefined },
])('the title deed is needed only while its switch shows and is on: %o', ({ factoryType, deed, told }) => {
  // Guarantee 5 has its collateral files from `application`, so only the plant's paper can be
  // lacking. The deed is asked for with 819001 and the switch on; the same switch left on under
  // 819002 or 819003 asks for nothing.
  const draft = application(vipColumn, { factoryType, isWarrant: 5 })
  draft.hasPlantPaper.deed = deed
  expect(dataLack(vipColumn, draft)).toBe(told)
})

const passes = undefined
/**
 * A personal guarantee with a second guarantor, whose letter is the paper of table 85. The rows
 * below vary one answer at a time to show where customer and supplier differ.
 */
const second = { isWarrant: 2, isHaveaBilityForq: 0, isHaveEnhancePerson: 1 }
const noLetter = '请上传第二担保人担保函!'
// Each row ends with what the customer is told and then what the supplier is told. With
// `isHaveaBilityForq` empty, for instance, the customer still needs the second letter and the
// supplier passes; with `isHaveEnhancePerson` undefined it is the supplier who is stopped, though
// an empty text there lets both through.
test.each<[string, ReviewRecord, Counts, vip?: string, supplier?: string]>([
  ["leader's letter", { isWarrant: 4 }, { 43: 0 }, passes, passes],
  ['second letter', second, { 85: 0 }, noLetter, noLetter],
  ['control unanswered', { ...second, isHaveaBilityForq: '' }, { 85: 0 }, noLetter, passes],
  ['second unanswered', { ...second, isHaveEnhancePerson: undefined }, {}, passes, '请选择第二担保人!'],
  ['second cleared', { ...second, isHaveEnhancePerson: '' }, {}, passes, passes],
  ['bank permit', { isWarrant: 3 }, { 33: 0 }, '请上传担保单位开户许可证!', '请上传上传担保单位开户许可证!'],
  ['collateral', { isWarrant: 5 }, { 55: 0 }, '请上传资料上传!', '请上传资料上传!'],
  ['hidden slots of a general contractor', { isWarrant: 2, projectType: 1 }, { 81: 0, 82: 0, 87: 0 }, passes, passes],
])('the guarantee of a new application: %s', (_, record, counts, ...told) => {
  // The order must match the last two entries of the rows, which are collected in `told`.
  const columns = [vipColumn, supplierColumn]
  expect(columns.map((column) => dataLack(column, application(column, record, counts)))).toEqual(told)
})

/**
 * Splitting at any run of white space lets a list wrap over several lines. A list must not begin
 * or end with a space, which would add a key with an empty name.
 */
const under = (prefix: string, names: string) => names.split(/\s+/).map((name) => `${prefix}.${name}`)
/**
 * `record` is the prefix under which a column sends its record, `applySale` or `supplier`. The key
 * `applysale.projectType` is the same for both and doesn't follow that prefix.
 */
const keysOfBoth = (record: string) => [
  'type',
  'radio',
  'checkbox',
  'mainProduct',
  'selectMethod',
  'applysale.projectType',
  ...under('applySaleLine', 'id applyID procsTockID procsTockName applyBillNo'),
  ...under(
    'custMap',
    `isUsd fromUserId fromUserName cust isRealName id custID mobile isList taxNo legalPerson actualPerson bankofposit
    accountNo usdBankAddress usdSwiftCode currency regCapital regDate alreadyPaidMoney businessTime checkMoney telNo
    email custfax webSite detailAreas reg_Addr cardNO`,
  ),
  ...under(
    'applyRealName',
    'ID permitUserType invoice corpTypeName corpType companyType conType custSortName custSort agentUserName agentMobile',
  ),
  ...under(
    record,
    `id isSelect selectOperatorID selectOperator custMapID qccData taxGrade isBreakPromise isLitigation isPersonChange
    isSamePerson isTradingCompany relationShip isWarrant ownHouse houseValuation ownCar carValuation actualPerson
    actualPersonCard isHaveAbility isHaveaBilityForq isHaveEnhancePerson enhanceType enhanceHouse enhanceHouseValuation
    enhanceCar enhanceCarValuation enhancePerson enhancePersonCard enhanceRelationShip chargePerson chargePersonCard
    applyMoney arrearsTypeName oneself annexType`,
  ),
]
/**
 * The materials are expected twice, as `mainProduct` among the common keys and as
 * `applySale.mainProduct` here.
 */
const vipKeys = [
  ...keysOfBoth('applySale'),
  'condition',
  'custMap.isGoodcompany',
  'applySaleLine.remark',
  ...under(
    'applyRealName',
    `telNoDepartment noFaxReason noTelNoReason realControl businessDirector directorPosition agentJob directorPhone
    realControlPhone`,
  ),
  ...under(
    'applySale',
    `saleTypeName saleType landAreaName factoryTypeName factoryType factoryAreaName mainProduct industryName deviceType
    productType guaranteeCorp guaranteeCorpRealMoney`,
  ),
]
const supplierKeys = [
  ...keysOfBoth('supplier'),
  'supplierLine.remark',
  ...under('supplier', 'voiceStartDate voiceEndDate'),
]

test.each([
  { column: vipColumn, keys: vipKeys },
  { column: supplierColumn, keys: supplierKeys },
])('the form of $column.kind has all its keys and no others', ({ column, keys }) => {
  const draft = application(column)
  // Sorting makes the comparison independent of the order in which the parts of the form are
  // spread. A key listed twice above would also fail, as an object has it once.
  const keysNow = () => Object.keys({ ...sharedForm(draft), ...column.form(draft) }).sort()
  expect(keysNow()).toEqual([...keys].sort())
  // `complete` has 2 here. With 1 the application goes by photos, and `selectMethod` must be
  // absent altogether, not merely empty.
  draft.record.annexType = 1
  expect(keysNow()).toEqual(keys.filter((key) => key !== 'selectMethod').sort())
})
