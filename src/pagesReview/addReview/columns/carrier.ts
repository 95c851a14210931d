/*
 * Holds what is particular to a new carrier's review: its starting values, three steps with their
 * checks, its rules and its own form keys. The wizard reads carrierColumn: prepare fills the
 * record first, the cards and checks then work on the same draft, and form turns that draft into
 * keys for sending.
 */
import type { ReviewRecord } from '@/api/reviews/records'
import { formFields } from '@/common/formMap'
import { smallCarrierLack, transportLack } from '../../shared/carrier/rules'
import type { Draft } from '../../shared/draft'
import { guaranteeLack, guaranteeToSend } from '../../shared/guarantee/rules'
import { sceneLack } from '../../shared/scene/rules'
import SceneCard from '../../shared/scene/SceneCard.vue'
import type { Column } from '../column'
import { acceptanceFields, fieldsOf } from '../form'
import RealNameCard from '../realName/RealNameCard.vue'
import { realNameLack } from '../realName/rules'
import CarrierData from './CarrierData.vue'

const start: ReviewRecord = {
  transTypeName: '汽运',
  carNum: '',
  parkingLot: '自有',
  ownHouse: '',
  houseValuation: '',
  ownCar: '',
  carValuation: '',
  actualPerson: '',
  actualPersonCard: '',
}

/**
 * The first lack found is the one told, so the demand made of a small carrier comes up once the
 * other two checks pass.
 */
const dataLack = (draft: Draft) => transportLack(draft) ?? guaranteeLack(draft) ?? smallCarrierLack(draft)

export const carrierColumn: Column = {
  kind: 'carrier',
  title: '新增承运商评审',
  prepare: ({ record }) => void Object.assign(record, start),
  steps: [
    { label: '实名认证信息', cards: RealNameCard, lack: realNameLack },
    { label: '评审资料', cards: CarrierData, lack: dataLack },
    { label: '现场资料', cards: SceneCard, lack: sceneLack },
  ],
  rules: { accept: 'tick', title: '承运商注册交易规则', load: () => import('../rules/carrier') },
  // isRealName goes out as 1 and both customer ids as empty strings, whatever the draft holds.
  form: (draft) => ({
    ...acceptanceFields(draft),
    ...formFields('custMap', { isRealName: 1, id: '', custID: '' }),
    ...fieldsOf(
      'applyTrans',
      guaranteeToSend(draft),
      ['transTypeName', 'carNum', 'parkingLot'],
      ['isWarrant', 'ownHouse', 'houseValuation', 'ownCar', 'carValuation', 'actualPerson', 'actualPersonCard'],
    ),
    'applyTransLine.remark': draft.line.remark,
  }),
}
