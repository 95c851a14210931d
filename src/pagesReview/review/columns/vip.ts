/*
 * Tells the shared evidence screen how a VIP customer's review is fetched, checked and saved.
 * Opening tidies the record and reads its main products into a list of materials; sending writes
 * that list back as text. The mode decides which papers are loaded and how much is checked: a
 * first upload needs the scene evidence, a re-review also admission, limit, guarantor, capital and
 * business data.
 */
import { saleLocalDetail, saveSaleLocal, saveSaleZoralToBackstage } from '@/api/reviews/evidence'
import type { ReviewDetail, ReviewRecord } from '@/api/reviews/records'
import { formFields, pick } from '@/common/formMap'
import { admissionLack, questions } from '../../shared/admission'
import { companyFields } from '../../shared/companyData'
import type { Draft } from '../../shared/draft'
import { guaranteeLack, guaranteePapers, guaranteeToSend, methodOf } from '../../shared/guarantee/rules'
import { isByPhotos, isConstruction, sceneLack } from '../../shared/scene/rules'
import {
  businessLack,
  capitalLack,
  channels,
  creditPapers,
  limitLack,
  materialsText,
  nameOf,
  ownerships,
  plantPapers,
  productTypes,
  readMaterials,
} from '../../shared/vip/rules'
import type { Column } from '../column'
import { agentFields } from './agentFields'
import VipCards from './VipCards.vue'

/**
 * Runs on the draft's own copy of the record, so the detail stays as it came.
 */
function prepare(draft: Draft) {
  const { record } = draft
  // A stored type that isn't on offer is emptied, so that it has to be chosen anew and isn't sent
  // back unseen.
  if (!productTypes.includes(record.productType ?? '')) record.productType = ''
  // A stored name is kept; only an empty one is derived from the code in factoryType.
  record.factoryTypeName ||= nameOf(ownerships, record.factoryType)
  draft.materials = readMaterials(record.mainProduct)
}

/**
 * What isn't named here isn't fetched. A supplement loads none, a first upload at most the
 * guarantor's papers, and a view loads the same plant and credit papers as a re-review.
 */
function papers(draft: Draft) {
  if (draft.mode === 'supplement') return []
  // A first upload doesn't show a subcontractor's guarantee letter, but needs it.
  if (draft.mode === 'upload') return isConstruction(draft) ? guaranteePapers(draft) : []
  return [...plantPapers.map(({ paper }) => paper), ...creditPapers]
}

function againLack(draft: Draft) {
  const { record } = draft
  // A missing method is named before the capital, the papers of a chosen one after it.
  const unchosen = methodOf(record) ? undefined : guaranteeLack(draft)
  // With a method chosen, unchosen is undefined and the chain passes on to the capital;
  // guaranteeLack then gets its turn in the fifth place.
  return (
    admissionLack(record) ??
    limitLack(draft) ??
    unchosen ??
    capitalLack(draft) ??
    guaranteeLack(draft) ??
    businessLack(draft)
  )
}

type Field = keyof ReviewRecord
/**
 * Field names by which the record is cut down before sending. saleTypeName and mainProduct are
 * left out because formOf works them out itself.
 */
const sentAsTheyStand: Field[][] = [
  ['id', 'corpID', 'custMapID', 'projectType', 'oneself', 'annexType', 'applyMoney', 'arrearsTypeName'],
  ['taxGrade', 'qccData', ...questions.map(({ flag }) => flag)],
  ['saleType', 'landAreaName', 'factoryType', 'factoryTypeName', 'factoryAreaName', 'industryName'],
  ['deviceType', 'productType', 'isWarrant', 'isHaveaBilityForq', 'dbDateStart', 'dbDateEnd'],
  ['ownHouse', 'houseValuation', 'ownCar', 'carValuation', 'actualPerson', 'actualPersonCard'],
  ['isHaveAbility', 'isHaveEnhancePerson', 'enhanceType', 'enhancePerson', 'enhancePersonCard', 'enhanceRelationShip'],
  ['enhanceHouse', 'enhanceHouseValuation', 'enhanceCar', 'enhanceCarValuation'],
  ['chargePerson', 'chargePersonCard', 'guaranteeCorp', 'guaranteeCorpRealMoney'],
]

/**
 * The main products go out twice: as one text under applySale and split at the commas on the top
 * level, so 'a,b' also leaves as ['a', 'b']. A product with a comma in its name would become two.
 * In applySaleLine, id and applyID are both the id of the record.
 */
function formOf(draft: Draft, detail: ReviewDetail) {
  const record = guaranteeToSend(draft)
  const mainProduct = materialsText(draft.materials)
  return {
    ...formFields('applySale', {
      ...pick(record, sentAsTheyStand.flat()),
      saleTypeName: nameOf(channels, record.saleType),
      mainProduct,
    }),
    ...agentFields(draft),
    ...formFields('applySaleLine', {
      procsTockID: 0,
      procsTockName: '无类型',
      id: record.id,
      applyID: record.id,
      applyBillNo: record.billNo,
      remark: draft.line.remark,
    }),
    ...formFields('custMapNew', { ...companyFields(draft), id: draft.customer?.id }),
    'adminIndex.id': detail.adminIndex?.id,
    radio: 'on',
    selectMethod: isByPhotos(draft) ? undefined : draft.selectMethod,
    mainProduct: mainProduct.split(','),
    oldSaleID: detail.oldID,
  }
}

export const vipColumn: Column = {
  kind: 'vip',
  titles: { upload: 'VIP资料上传', view: 'VIP现场资料查看', again: 'VIP重新评审', supplement: '增信资料填写' },
  detail: ({ id, adminIndexId, operation }) =>
    saleLocalDetail({ 'applySale.id': id, 'adminIndex.id': adminIndexId, operation }),
  prepare,
  papers,
  // Looks up in every mode and also outside production, unlike the other columns, so a view waits
  // for these answers as well.
  lookUps: () => ({ company: { capitals: 'both', namesController: true }, taxGrade: true }),
  cards: VipCards,
  gated: true,
  // The guarantor's papers are handed to the scene check, which is how a first upload can be
  // refused for them without againLack.
  lack: (draft) => sceneLack(draft, guaranteePapers(draft)) ?? (draft.mode === 'again' ? againLack(draft) : undefined),
  save: (draft, detail) => (draft.mode === 'again' ? saveSaleZoralToBackstage : saveSaleLocal)(formOf(draft, detail)),
}
