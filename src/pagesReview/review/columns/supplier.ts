/*
 * Tells the shared evidence screen how a supplier's review is fetched, checked and saved. One form
 * serves both saves, and the mode picks the request it goes to. On opening, the company and its
 * tax grade may be looked up, after which the simplified procedure is decided; on sending, the
 * lacks are looked for first and a question may follow.
 */
import { saveSupLocal, saveSupLocalZoralToBackstage, supLocalDetail } from '@/api/reviews/evidence'
import type { ReviewDetail, ReviewRecord } from '@/api/reviews/records'
import { formFields, pick } from '@/common/formMap'
import { getProduction } from '@/store/url'
import { admissionLack } from '../../shared/admission'
import { companyFields } from '../../shared/companyData'
import { isLocked, type Draft } from '../../shared/draft'
import { guaranteeLack, guaranteeToSend } from '../../shared/guarantee/rules'
import { isByPhotos, sceneLack } from '../../shared/scene/rules'
import { agentRefusal, standingRefusal, standingWarning } from '../../shared/supplier/rules'
import { decideSimplified } from '../../shared/supplier/simplified'
import type { Column } from '../column'
import { agentFields } from './agentFields'
import SupplierCards from './SupplierCards.vue'

/**
 * The only fields of the record that reach the form. A new field of the record stays unsent until
 * it is named here; the type lets in none that ReviewRecord doesn't know.
 */
const sent: (keyof ReviewRecord)[][] = [
  ['id', 'corpID', 'custMapID', 'projectType', 'oneself', 'annexType'],
  ['taxGrade', 'isBreakPromise', 'isLitigation', 'isPersonChange', 'isSamePerson', 'relationShip', 'qccData'],
  ['isWarrant', 'ownHouse', 'houseValuation', 'ownCar', 'carValuation', 'actualPerson', 'actualPersonCard'],
  ['isHaveAbility', 'enhanceHouse', 'enhanceHouseValuation', 'enhanceCar', 'enhanceCarValuation'],
  ['enhancePerson', 'enhancePersonCard', 'chargePerson', 'chargePersonCard', 'dbDateStart', 'dbDateEnd'],
  ['guaranteeCorp', 'guaranteeCorpRealMoney', 'voiceStartDate', 'voiceEndDate', 'applyMoney'],
]

/**
 * exemptLocal and sceneType are spread after the record's fields and so hold whatever the record
 * says. webSite is taken out of the company fields before they are sent.
 */
function form(draft: Draft, detail: ReviewDetail) {
  const record = guaranteeToSend(draft)
  const { remark, operatorID } = draft.line
  const { webSite: _, ...company } = companyFields(draft)
  return {
    ...formFields('supplier', pick(record, sent.flat())),
    ...formFields('supplier', { exemptLocal: 0, sceneType: 1 }),
    ...formFields('supplierLine', { remark, operatorID }),
    ...formFields('custMapNew', company),
    ...agentFields(draft),
    custTelNum: record.corpID,
    allBillID: record.id,
    subSortType: 11,
    corp: record.corp,
    radio: 'on',
    selectMethod: isByPhotos(draft) ? record.selectMethod : draft.selectMethod,
    'adminIndex.id': detail.adminIndex?.id,
    oldID: detail.oldID,
  }
}

/**
 * An absent or empty text gives undefined, which lets the chain of ?? go on to the next check.
 */
const inDialog = (text?: string, field?: string) => (text ? { text, field, asDialog: true } : undefined)

export const supplierColumn: Column = {
  kind: 'supplier',
  titles: { upload: '供应商资料上传', view: '供应商现场资料查看', again: '供应商重新评审', supplement: '增信资料填写' },
  detail: ({ id, adminIndexId, operation }) =>
    supLocalDetail({ 'supplier.id': id, 'adminIndex.id': adminIndexId, operation }),
  // Empties both fields in every mode, before anything is drawn, so amounts and names stored
  // earlier don't show even in a view.
  prepare: ({ record }) => void Object.assign(record, { guaranteeCorp: '', guaranteeCorpRealMoney: '' }),
  papers: () => [],
  // A locked draft is not looked up, nor is any outside production. decideSimplified runs all the
  // same, then without a fresh answer about the company.
  lookUps: (draft) =>
    getProduction() && !isLocked(draft) ? { company: { capitals: 'both', namesController: true }, taxGrade: true } : {},
  afterCompany: decideSimplified,
  cards: SupplierCards,
  gated: true,
  // The agent comes first and the company's standing last. Admission and guarantor are asked for
  // in a re-review only, so a first upload passes without them. The field is pointed out just when
  // the mobile number is the one that is empty.
  lack: (draft) =>
    inDialog(agentRefusal(draft.realName), draft.realName.agentMobile ? undefined : '代理人手机号') ??
    sceneLack(draft) ??
    (draft.mode === 'again' ? (admissionLack(draft.record) ?? guaranteeLack(draft)) : undefined) ??
    inDialog(standingRefusal(draft.company)),
  question: ({ company }) => standingWarning(company),
  // Only a re-review goes to saveSupLocalZoralToBackstage; every other mode that can send, the
  // supplement too, uses saveSupLocal.
  save: (draft, detail) => (draft.mode === 'again' ? saveSupLocalZoralToBackstage : saveSupLocal)(form(draft, detail)),
}
