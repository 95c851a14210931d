/*
 * Checks the guarantee rules on plain drafts, without any screen. Each case starts from a record
 * and slots that satisfy the checks, then spoils one or two things and expects the exact text of
 * the first lack. The same draft is put to several kinds of review, because the kinds differ in
 * what they demand and in their wording. The last tests look at the record that is sent instead of
 * at lacks.
 */
import { expect, test } from 'vitest'
import type { ReviewRecord } from '@/api/reviews/records'
import { newDraft } from '../draft'
import type { Kind } from '../kinds'
import { collateral, ofCompany, ofLeader, ofPersons } from './papers'
import { guaranteeLack, guaranteeToSend, supplementLack } from './rules'

const card = '320206197503121234'
/**
 * Codes appear both as text and as numbers on purpose, since the rules must treat '2' and 2 alike.
 */
const complete: ReviewRecord = {
  id: 1,
  isWarrant: '2',
  isHaveaBilityForq: 1,
  actualPerson: '顾长林',
  actualPersonCard: card,
  chargePerson: '陈立群',
  chargePersonCard: card,
  guaranteeCorp: '澜沣',
  guaranteeCorpRealMoney: '800',
}
/**
 * The 0 for control is needed: with a real controller the second guarantor isn't looked at.
 */
const second = {
  isHaveaBilityForq: 0,
  isHaveEnhancePerson: 1,
  enhancePerson: '沈一舟',
  enhancePersonCard: card,
  enhanceRelationShip: '朋友',
}

/** Every slot holds two files, but for the tables that are named. */
function review(kind: Kind, record: ReviewRecord, counts: { [table: number]: number } = {}) {
  // The case's record is laid over the complete one, so a case states only what differs. The mode
  // is "again", which makes the question about control compulsory for vip and supplier.
  const draft = newDraft({ kind, mode: 'again', record: { ...complete, ...record } })
  for (const paper of [...ofPersons, ...Object.values(ofCompany), ...Object.values(ofLeader), collateral]) {
    // Two files, because the ID-card slots need two. A count of 0 is kept, as `??` replaces only a
    // missing one.
    const files = Array.from({ length: counts[Number(paper.tabletdID)] ?? 2 }, (_, id) => ({ id }))
    draft.files.put(paper, files)
  }
  return draft
}

type Told = string | undefined
const passes = undefined
const video = '请上传实控人担保函签订视频'
/**
 * A table number set to 0 means an empty slot. In 'both', for example, 40 and 34 are empty: vip
 * runs the controller's checks, which ignore 40, and then the company's, which report 34. Supplier
 * has no checks of its own for 6, so it goes through every paper and meets 40 first.
 */
const cases: [string, ReviewRecord, { [table: number]: number }, vip: Told, supplier: Told, carrier: Told][] = [
  ['no method', { isWarrant: null }, {}, '请选择担保方式', '请选择担保方式', passes],
  ['no method, general contractor', { isWarrant: 0, projectType: 1 }, {}, passes, passes, passes],
  ['control unanswered', { isHaveaBilityForq: null }, {}, '请选择是否是真实实控人', '请选择是否是真实实控人', passes],
  ['no signing video', {}, { 86: 0 }, `${video}!`, passes, `${video}!`],
  ['no signing video, second guarantor', second, { 86: 0 }, `${video}!`, video, `${video}!`],
  ['second guarantor unanswered', { isHaveaBilityForq: '0' }, {}, passes, '请选择第二担保人!', passes],
  ['no second guarantor', { ...second, isHaveEnhancePerson: 0 }, { 84: 0 }, passes, passes, passes],
  ['second letter', second, { 85: 0 }, '请上传二担保人担保函!', '请上传第二担保人担保函!', passes],
  ['second name', { ...second, enhancePerson: '' }, {}, '请填写第二担保人姓名', '第二担保人姓名', passes],
  ['second guarantor without goods', second, { 81: 0, 82: 0, 83: 0 }, passes, passes, passes],
  ['a typed 0 is no car', { ...second, ownCar: '0', enhanceCar: '0' }, { 82: 0 }, passes, passes, passes],
  ['company without a name', { isWarrant: 3, guaranteeCorp: '' }, {}, '请填写担保单位名称', passes, passes],
  ["leader's letter", { isWarrant: 4 }, { 43: 0, 41: 0 }, '请上传负责人担保函!', passes, passes],
  ['collateral', { isWarrant: 5 }, { 55: 0 }, '请上传资料上传!', '请上传资料上传!', passes],
  ['both', { isWarrant: 6 }, { 40: 0, 34: 0 }, '请上传单位担保函!', '请上传结婚证复印件!', passes],
  ['general contractor', { projectType: 1 }, { 40: 0 }, '请上传结婚证复印件!', '请上传结婚证复印件!', passes],
  ['its hidden slots', { projectType: 1 }, { 81: 0, 82: 0, 87: 0 }, passes, passes, passes],
  [
    'its shown slots',
    { projectType: 1, ...second },
    { 82: 0 },
    '请上传车辆信息复印件!',
    '请上传车辆信息复印件!',
    passes,
  ],
]
test.each(cases)('each kind has its own terms: %s', (_, record, counts, ...told) => {
  const kinds = ['vip', 'supplier', 'carrier'] as const
  // All three kinds are compared at once, so a change to one kind's terms can't slip into another
  // unnoticed.
  expect(kinds.map((kind) => guaranteeLack(review(kind, record, counts))?.text)).toEqual(told)
})

// Each row has one lack that must win over a later one. With no name and a single card picture,
// for instance, the picture is asked for first, since the name can be read from it.
test.each<[ReviewRecord, { [table: number]: number }, string]>([
  [{ ownCar: 1 }, { 30: 0 }, '请填写实控人自有车辆估值'],
  [{ actualPerson: '' }, { 30: 1 }, '请上传实控人身份证正反面复印件!'],
  [{ actualPersonCard: '3202061975' }, { 38: 0 }, '请填写正确的实控人身份证号'],
  [{ ownHouse: '' }, { 38: 0, 7: 0 }, '请上传实控人房地产复印件!'],
])('the controller is checked in order: %o %o', (record, counts, told) => {
  expect(guaranteeLack(review('carrier', record, counts))?.text).toBe(told)
})

test('a supplement needs the goods that a full review may leave out', () => {
  // The full review lets `second` pass without house or car; here both figures are required, and
  // one card picture out of two is too few.
  const told = (record: ReviewRecord, counts = {}) =>
    supplementLack(review('vip', { ...second, ...record }, counts))?.text
  const house = { enhanceHouse: '1', enhanceHouseValuation: '200' }
  expect(told({ isHaveEnhancePerson: 0 })).toBe('请选择第二担保人')
  expect(told({})).toBe('请填写自有房产')
  expect(told(house)).toBe('请填写自有车辆')
  expect(told({ ...house, enhanceCar: 1, enhanceCarValuation: 9 }, { 84: 1 })).toBe('请上传第二担保人身份证正反面')
})

test('a real controller is sent without a second guarantor', () => {
  const sent = (record: ReviewRecord) => guaranteeToSend(review('vip', record))
  // The 0 under `isHaveAbility` must not survive: the answer '1' in the other field decides.
  const real = { ...second, isHaveAbility: 0, isHaveaBilityForq: '1' }
  expect(sent(real)).toMatchObject({ isHaveAbility: null, isHaveEnhancePerson: null, enhancePerson: null })
  expect(sent(second)).toMatchObject({ isHaveAbility: 0, enhancePerson: '沈一舟' })
})

test.each([
  { isWarrant: 1, sent: [] },
  { isWarrant: 2, sent: ['actualPersonCard', 'enhancePersonCard'] },
  { isWarrant: '3', sent: ['guaranteeCorp'] },
  { isWarrant: 4, sent: ['chargePersonCard'] },
  { isWarrant: 6, sent: ['actualPersonCard', 'enhancePersonCard', 'guaranteeCorp'] },
])('guarantors of another method are taken back: $isWarrant', ({ isWarrant, sent }) => {
  // The draft has data for all guarantors at once, so whatever is missing from the result was
  // taken back by the method alone.
  const draft = review('vip', { ...second, isWarrant, actualPerson: '陈某' })
  draft.company.actualPerson = '顾长林'
  const record = guaranteeToSend(draft)
  const names = ['actualPersonCard', 'enhancePersonCard', 'guaranteeCorp', 'chargePersonCard'] as const
  expect(names.filter((name) => record[name])).toEqual(sent)
  // Without the controller's guarantee the guarantor's name gives way to the one in the company's
  // own data.
  expect(record.actualPerson).toBe(sent.includes('actualPersonCard') ? '陈某' : '顾长林')
  // The draft keeps its values, so a user who returns to the former method finds them again.
  expect(draft.record.actualPersonCard).toBe(card)
})
