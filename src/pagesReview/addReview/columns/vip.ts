/*
 * Describes a customer's application: its steps, their checks and what is sent. The data step
 * joins the checks of business, limit, capital, guarantee and statement. The form takes its
 * guarantee from `guaranteeToSend` rather than from the record as typed, and adds the customer's
 * own fields to those shared with the supplier.
 */
import type { ReviewRecord } from '@/api/reviews/records'
import { formFields, pick } from '@/common/formMap'
import type { Draft } from '../../shared/draft'
import { guaranteeLack, guaranteePapers, guaranteeToSend, noSecondGuarantor } from '../../shared/guarantee/rules'
import { sceneLack, statementLack } from '../../shared/scene/rules'
import SceneCard from '../../shared/scene/SceneCard.vue'
import { channels, limitLack, materialsText, nameOf, newBusinessLack, newCapitalLack } from '../../shared/vip/rules'
import type { Column } from '../column'
import { fieldsOf } from '../form'
import RealNameCard from '../realName/RealNameCard.vue'
import { furtherAgentFields, hasTracker, realNameLack } from '../realName/rules'
import { admissionStep, guaranteedFields, offerController } from './guaranteed'
import VipData from './VipData.vue'

/** These go out as empty texts where nothing has filled them. */
const blank: ReviewRecord = {
  landAreaName: '',
  ownHouse: '',
  houseValuation: '',
  ownCar: '',
  carValuation: '',
  actualPerson: '',
  actualPersonCard: '',
  chargePerson: '',
  chargePersonCard: '',
  guaranteeCorp: '',
  guaranteeCorpRealMoney: '',
  isHaveaBilityForq: '',
  isHaveAbility: '',
  isHaveEnhancePerson: '',
  ...noSecondGuarantor(''),
}

/**
 * The first check that finds something ends the chain, so the order is the order in which the
 * merchant is told. Capital stands before guarantee: a customer with a capital of 0 is sent to a
 * guarantor company before being asked for the papers of a guarantee that can't be accepted.
 */
const dataLack = (draft: Draft) =>
  newBusinessLack(draft) ?? limitLack(draft) ?? newCapitalLack(draft) ?? guaranteeLack(draft) ?? statementLack(draft)

/** What doesn't apply to the company goes out as an empty text. */
const contacts = [
  'telNoDepartment',
  'noFaxReason',
  'noTelNoReason',
  'realControlPhone',
  'businessDirector',
  'directorPosition',
  'directorPhone',
] as const

function form(draft: Draft) {
  const record = guaranteeToSend(draft)
  // The materials go out twice, as this text and as a list split at its commas. ',型材,电工钢' gives
  // '', '型材' and '电工钢', and an empty text gives a list with one empty entry, not an empty list.
  const mainProduct = materialsText(draft.materials)
  return {
    ...guaranteedFields(draft),
    'custMap.isGoodcompany': draft.company.isGoodcompany,
    ...formFields('applyRealName', pick(draft.realName, contacts, '')),
    'applyRealName.agentJob': draft.realName.agentJob,
    'applyRealName.realControl': hasTracker(draft) ? '' : draft.company.actualPerson,
    ...furtherAgentFields(draft),
    ...fieldsOf(
      'applySale',
      record,
      ['saleType', 'landAreaName', 'factoryTypeName', 'factoryType', 'factoryAreaName', 'industryName'],
      ['deviceType', 'productType', 'guaranteeCorp', 'guaranteeCorpRealMoney'],
    ),
    ...formFields('applySale', { saleTypeName: nameOf(channels, record.saleType), mainProduct }),
    'applySaleLine.remark': draft.line.remark ?? '',
    condition: record.condition,
    mainProduct: mainProduct.split(','),
  }
}

export const vipColumn: Column = {
  kind: 'vip',
  title: '新增VIP评审',
  // Existing values are overwritten, so this must come before the record is filled.
  // `offerController` runs after the name and can then put the controller in place of the empty
  // text.
  prepare: ({ record }) => void Object.assign(record, blank),
  afterName: offerController,
  needsAdmission: true,
  steps: [
    admissionStep,
    { label: '实名认证信息', cards: RealNameCard, lack: realNameLack, gated: true },
    { label: '评审资料', cards: VipData, lack: dataLack, gated: true },
    { label: '现场资料', cards: SceneCard, lack: (draft) => sceneLack(draft, guaranteePapers(draft)) },
  ],
  rules: { accept: 'tick', title: 'Tevrin供应链VIP客户交易规则', load: () => import('../rules/vip') },
  form,
}
