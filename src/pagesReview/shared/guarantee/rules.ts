/*
 * Decides what the chosen way of guaranteeing a review still lacks, which papers belong to it and
 * what is saved of it. The method code in the record is split into its parts, and `termsOf`
 * supplies what the kind and mode of review demand. `guaranteeLack` then takes one of two roads,
 * the checks written for that method or a demand for every paper, and returns the first lack
 * found. The functions read the draft without changing it, so they can be called at any time and
 * in any order.
 */
import type { ReviewRecord } from '@/api/reviews/records'
import { sameCode } from '@/common/codes'
import { numberOf } from '@/common/decimal'
import { isIdCard } from '@/common/idCard'
import { isLocked, type Draft } from '../draft'
import type { Paper } from '../files'
import type { Lack } from '../lacks'
import { collateral, ofCompany, ofController, ofLeader, ofPersons, ofSecond } from './papers'
import { methods, termsOf } from './terms'

export { methods }

/** 0 while none is chosen. */
export const methodOf = ({ isWarrant }: ReviewRecord) => numberOf(isWarrant)
/** The methods that a code stands for. */
export const partsOf = (method: number) => (method === methods.both ? [methods.controller, methods.company] : [method])
/**
 * True for both halves of a combined guarantee: code 6 uses controller and company, though it
 * equals neither 2 nor 3.
 */
export const uses = (record: ReviewRecord, method: number) => partsOf(methodOf(record)).includes(method)

/**
 * The refusal may remain in the draft after a change of method; it counts only while the company
 * guarantees.
 */
export const guarantorRefusal = (draft: Draft) =>
  uses(draft.record, methods.company) ? draft.guarantorRefusal : undefined

/** Whether the guarantor really controls the company. A filed review keeps the answer under another name. */
export const realControl = (draft: Draft) =>
  isLocked(draft) ? draft.record.isHaveAbility : draft.record.isHaveaBilityForq

/**
 * An open question about control doesn't hide the second guarantor; only an answer of 1 does.
 */
export const showsSecond = (draft: Draft) =>
  !!termsOf(draft).second && sameCode(draft.record.isHaveEnhancePerson, 1) && !sameCode(realControl(draft), 1)

/**
 * `empty` is '' or null, and the request for a real controller uses null. The keys also serve as
 * the list of fields to take back, so a new field of the second guarantor belongs here.
 */
export const noSecondGuarantor = (empty: '' | null): ReviewRecord => ({
  enhanceHouse: empty,
  enhanceHouseValuation: empty,
  enhanceCar: empty,
  enhanceCarValuation: empty,
  enhancePerson: empty,
  enhancePersonCard: empty,
  enhanceRelationShip: empty,
})

/** What each method says of its guarantor. */
const guarantors: [method: number, fields: (keyof ReviewRecord)[]][] = [
  [methods.controller, ['ownHouse', 'houseValuation', 'ownCar', 'carValuation', 'actualPerson', 'actualPersonCard']],
  [methods.controller, ['isHaveaBilityForq', 'isHaveAbility', 'isHaveEnhancePerson']],
  [methods.controller, Object.keys(noSecondGuarantor('')) as (keyof ReviewRecord)[]],
  [methods.company, ['guaranteeCorp', 'guaranteeCorpRealMoney']],
  [methods.leader, ['chargePerson', 'chargePersonCard']],
]

/** The record as it is saved: without guarantors of another method, and a real controller has no second one. */
export function guaranteeToSend({ record, company, customer }: Draft): ReviewRecord {
  // With no method chosen nothing is taken back. With 3, the controller's and the leader's entries
  // are; with 6, only the leader's.
  const takenBack = methodOf(record) ? guarantors.filter(([method]) => !uses(record, method)) : []
  // Fields that are null or undefined stay so; only those with a value turn into ''.
  const emptied = takenBack.flatMap(([, fields]) => fields).filter((name) => record[name] != null)
  const sent: ReviewRecord = { ...record, ...Object.fromEntries(emptied.map((name) => [name, ''])) }
  // The name of the company's own controller is asked for in any case.
  if (sent.actualPerson !== record.actualPerson)
    sent.actualPerson = company.actualPerson || customer?.actualPerson || ''

  // Asks `sent`, not `record`: an answer of 1 that was just emptied together with its method no
  // longer counts.
  if (sameCode(sent.isHaveaBilityForq, 1))
    return { ...sent, ...noSecondGuarantor(null), isHaveAbility: null, isHaveEnhancePerson: null }
  // A filed review is read through `isHaveAbility`, so the answer 0 is copied there.
  return sameCode(sent.isHaveaBilityForq, 0) ? { ...sent, isHaveAbility: 0 } : sent
}

/**
 * The method `none` has no entry and so no papers. For a combined guarantee the persons' papers
 * come before the company's.
 */
const papersOf: { [method: number]: Paper[] } = {
  [methods.controller]: ofPersons,
  [methods.company]: Object.values(ofCompany),
  [methods.leader]: Object.values(ofLeader),
  [methods.collateral]: [collateral],
}
/**
 * Compared by identity, which works because `ofPersons` holds the very same objects.
 */
const secondPapers = Object.values(ofSecond)

/** The papers of the chosen method, with the second guarantor's only while they are on screen. */
export const guaranteePapers = (draft: Draft) =>
  partsOf(methodOf(draft.record))
    .flatMap((method) => papersOf[method] ?? [])
    .filter((paper) => showsSecond(draft) || !secondPapers.includes(paper))

/**
 * Vip with collateral, for example, has no checks of its own and lands here. So does a general
 * contractor whatever the method, but a carrier never does, as its terms lack `catchAll`.
 */
export function needsEveryPaper(draft: Draft) {
  const { catchAll, ownChecks } = termsOf(draft)
  return !!catchAll && (sameCode(draft.record.projectType, 1) || !ownChecks.includes(methodOf(draft.record)))
}

type Field = keyof ReviewRecord

/** The tests that checks are made of. Each gives what is lacking, or nothing. */
function testsOf({ record, files }: Draft) {
  // A number 0 counts as missing here, whereas the text '0' counts as filled.
  const filled = (field: Field, text: string): Lack | undefined => (record[field] ? undefined : { text, field })
  // With `least` 0 the test can't fail, which is how a paper is made dispensable.
  const filed = (paper: Paper, text: string, least = 1): Lack | undefined =>
    files.count(paper) < least ? { text, paper } : undefined
  // A valuation is asked for only where there is something to value: neither an empty figure nor
  // '0' needs one.
  const valued = (goods: Field, value: Field, text: string) =>
    numberOf(record[goods]) ? filled(value, text) : undefined
  // Belongs after `filled` for the same field, so that an empty number is asked for and not called
  // malformed.
  const wellFormed = (field: Field, text: string): Lack | undefined =>
    isIdCard(String(record[field])) ? undefined : { text, field }
  return { filled, filed, valued, wellFormed }
}

function controllerLack(draft: Draft) {
  const { filled, filed, valued, wellFormed } = testsOf(draft)
  // `??` stops at the first lack, so the order of these lines is the order in which the user is
  // told. The card pictures come before name and number, which can be read from them.
  return (
    valued('ownHouse', 'houseValuation', '请填写实控人房产估值') ??
    valued('ownCar', 'carValuation', '请填写实控人自有车辆估值') ??
    filed(ofController.idCard, '请上传实控人身份证正反面复印件!', 2) ??
    filled('actualPerson', '请填写实控人姓名') ??
    filled('actualPersonCard', '请填写实控人身份证号') ??
    wellFormed('actualPersonCard', '请填写正确的实控人身份证号') ??
    filed(ofController.house, '请上传实控人房地产复印件!') ??
    filed(ofController.car, '请上传实控人车辆信息复印件!') ??
    filed(ofController.letter, '请上传实控人担保函!') ??
    (termsOf(draft).alwaysVideo ? filed(ofController.video, '请上传实控人担保函签订视频!') : undefined) ??
    controlLack(draft) ??
    secondLack(draft)
  )
}

/** A re-review asks afresh whether the guarantor really controls the company. */
function controlLack(draft: Draft): Lack | undefined {
  // The method is tested here as well, because this is also reached where every paper is needed,
  // and there the company alone may guarantee.
  const isAsked = draft.mode === 'again' && termsOf(draft).second && uses(draft.record, methods.controller)
  if (isAsked && draft.record.isHaveaBilityForq == null)
    return { text: '请选择是否是真实实控人', field: '是否是真实实控人' }
}

function secondLack(draft: Draft): Lack | undefined {
  const { record } = draft
  const { second: texts, secondUnasked, clearedIsAnswer } = termsOf(draft)
  // With `secondUnasked` an open answer counts like 0; otherwise the controller must have been
  // answered as not in control.
  const isNeeded = secondUnasked ? !numberOf(record.isHaveaBilityForq) : sameCode(record.isHaveaBilityForq, 0)
  if (!texts || !isNeeded) return
  // Null means never answered. An empty text is what remains after clearing, and the terms decide
  // whether that will do.
  const isOpen = record.isHaveEnhancePerson == null || (record.isHaveEnhancePerson === '' && !clearedIsAnswer)
  if (texts.unanswered && isOpen) return { text: texts.unanswered, field: 'isHaveEnhancePerson' }
  if (!sameCode(record.isHaveEnhancePerson, 1)) return

  // House and car papers follow the figures: with `enhanceCar` '0' none is needed, with '1' at
  // least one is. The controller's signing video is asked for here too, for kinds that don't
  // always want it.
  const { filled, filed, valued } = testsOf(draft)
  return (
    valued('enhanceHouse', 'enhanceHouseValuation', '请填写第二担保人房产估值') ??
    valued('enhanceCar', 'enhanceCarValuation', '请填写第二担保人自有车辆估值') ??
    filed(ofSecond.house, '请上传第二担保人房地产复印件!', numberOf(record.enhanceHouse) ? 1 : 0) ??
    filed(ofSecond.car, '请上传第二担保人车辆信息复印件!', numberOf(record.enhanceCar) ? 1 : 0) ??
    filed(ofSecond.idCard, texts.idCard, 2) ??
    filed(ofSecond.letter, texts.letter) ??
    filed(ofController.video, '请上传实控人担保函签订视频') ??
    filed(ofSecond.video, '请上传第二担保人担保函签订视频') ??
    filled('enhancePerson', texts.name) ??
    filled('enhancePersonCard', '请填写第二担保人身份证号') ??
    filled('enhanceRelationShip', '请填写与实控人关系')
  )
}

function companyLack(draft: Draft) {
  const { filled, filed } = testsOf(draft)
  // The papers come before the name, and the name is asked for only where the terms say so.
  return (
    filed(ofCompany.licence, '请上传上传担保单位营业执照!') ??
    filed(ofCompany.account, '请上传担保单位开户许可证!') ??
    filed(ofCompany.letter, '请上传单位担保函!') ??
    filed(ofCompany.deeds, '请上传土地及厂房产权证明!') ??
    filed(ofCompany.survey, '请上传土地及厂房产权调查清单!') ??
    (termsOf(draft).namesCompany ? filled('guaranteeCorp', '请填写担保单位名称') : undefined)
  )
}

function leaderLack(draft: Draft) {
  const { filled, filed, wellFormed } = testsOf(draft)
  // The contract isn't tested here, and the letter only where the terms need it.
  return (
    filed(ofLeader.idCard, '请上传负责人身份证正反面复印件!', 2) ??
    (termsOf(draft).needsLeaderLetter ? filed(ofLeader.letter, '请上传负责人担保函!') : undefined) ??
    filled('chargePerson', '请填写负责人姓名') ??
    filled('chargePersonCard', '请填写负责人身份证号') ??
    wellFormed('chargePersonCard', '请填写正确的负责人身份证号')
  )
}

function everyPaperLack(draft: Draft): Lack | undefined {
  // These three never hold up a review on this road, even while the second guarantor is shown;
  // house, car and video do.
  const excused = [ofSecond.marriage, ofSecond.idCard, ofSecond.letter]
  const paper = guaranteePapers(draft).find((one) => !excused.includes(one) && !draft.files.count(one))
  return paper && { text: `请上传${paper.name}!`, paper }
}

/** A guarantor company whose check got no answer must not pass for one that has been checked. */
function uncheckedCompany(draft: Draft): Lack | undefined {
  const { record } = draft
  if (!termsOf(draft).namesCompany || !uses(record, methods.company)) return
  // Only a missing capital means that there was no answer. The text '0' passes here, and turning
  // such a company down is left to `guarantorRefusal`.
  if (record.guaranteeCorp && !record.guaranteeCorpRealMoney)
    return { text: '担保单位的实缴资本未能核实，请重新核实', field: 'guaranteeCorp' }
}

/**
 * Every method listed in a kind's `ownChecks` needs an entry here, or `guaranteeLack` would call
 * undefined.
 */
const lackOf: { [method: number]: (draft: Draft) => Lack | undefined } = {
  [methods.controller]: controllerLack,
  [methods.company]: companyLack,
  [methods.leader]: leaderLack,
  [methods.both]: (draft) => controllerLack(draft) ?? companyLack(draft),
}

/** The first thing that the chosen guarantee lacks. */
export function guaranteeLack(draft: Draft): Lack | undefined {
  const { needsMethod, ownChecks } = termsOf(draft)
  const method = methodOf(draft.record)
  // A general contractor may leave the method open. Without one there are no papers to demand, so
  // the review passes.
  if (!method && needsMethod && !sameCode(draft.record.projectType, 1))
    return { text: '请选择担保方式', field: '担保方式' }
  // Comes before the method's own checks, so a general contractor skips these and is asked for
  // papers instead of names and valuations.
  if (needsEveryPaper(draft)) return everyPaperLack(draft) ?? controlLack(draft) ?? uncheckedCompany(draft)
  // A method that is neither here nor above lacks nothing: a carrier with the company method, for
  // instance, gets undefined.
  if (ownChecks.includes(method)) return lackOf[method]!(draft) ?? uncheckedCompany(draft)
}

/** A second guarantor who is handed in later needs all of these. */
export function supplementLack(draft: Draft): Lack | undefined {
  // Unlike `secondLack`, this doesn't ask who is in control, and the papers for house and car are
  // needed whatever the figures say.
  if (!sameCode(draft.record.isHaveEnhancePerson, 1)) return { text: '请选择第二担保人', field: 'isHaveEnhancePerson' }
  const { filled, filed } = testsOf(draft)
  return (
    filled('enhanceHouse', '请填写自有房产') ??
    filled('enhanceHouseValuation', '请填写自有房产估值') ??
    filed(ofSecond.house, '请上传第二担保人房地产复印件!') ??
    filled('enhanceCar', '请填写自有车辆') ??
    filled('enhanceCarValuation', '请填写自有车辆估值') ??
    filed(ofSecond.car, '请上传第二担保人车辆信息复印件!') ??
    filed(ofSecond.idCard, '请上传第二担保人身份证正反面', 2) ??
    filled('enhancePerson', '请填写第二担保人姓名') ??
    filled('enhancePersonCard', '请填写第二担保人身份证号') ??
    filled('enhanceRelationShip', '请选择与实控人关系') ??
    filed(ofSecond.letter, '请上传第二担保人担保函') ??
    filed(ofSecond.video, '请上传第二担保人担保函签订视频')
  )
}
