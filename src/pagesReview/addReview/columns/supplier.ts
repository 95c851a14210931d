/*
 * Describes a supplier's application: its steps, their checks and what is sent. The company's age
 * and capital are tested when it is named, through `companyRefusal`, and again by every step after
 * admission, through `afterStanding`. Passing the data step runs `decideSimplified` on the way to
 * the scene.
 */
import type { ReviewRecord } from '@/api/reviews/records'
import { guaranteeLack } from '../../shared/guarantee/rules'
import { sceneLack } from '../../shared/scene/rules'
import SceneCard from '../../shared/scene/SceneCard.vue'
import { standingRefusal } from '../../shared/supplier/rules'
import { decideSimplified } from '../../shared/supplier/simplified'
import type { Column, Step } from '../column'
import { fieldsOf } from '../form'
import RealNameCard from '../realName/RealNameCard.vue'
import { realNameLack } from '../realName/rules'
import { admissionStep, guaranteedFields, offerController } from './guaranteed'
import SupplierData from './SupplierData.vue'

/** These go out as empty texts where nothing has filled them. */
const blank: ReviewRecord = { applyMoney: '', arrearsTypeName: '', voiceStartDate: '', voiceEndDate: '' }

/** A known account mobile may have put another company in place of the one whose age and capital were tested. */
const afterStanding =
  (lack: Step['lack']): Step['lack'] =>
  (draft) => {
    // The standing comes first, so a refused company hears only of that, in a dialog, and not of
    // what the step itself lacks.
    const text = standingRefusal(draft.company)
    return text ? { text, asDialog: true } : lack(draft)
  }

export const supplierColumn: Column = {
  kind: 'supplier',
  title: '新增供应商评审',
  // `Object.assign` overwrites, so this has to run before anything fills the record; later it
  // would wipe an amount already typed.
  prepare: ({ record }) => void Object.assign(record, blank),
  companyRefusal: ({ company }) => standingRefusal(company),
  afterName: offerController,
  needsAdmission: true,
  steps: [
    admissionStep,
    { label: '实名认证信息', cards: RealNameCard, lack: afterStanding(realNameLack) },
    {
      label: '评审资料',
      cards: SupplierData,
      lack: afterStanding(guaranteeLack),
      gated: true,
      passed: decideSimplified,
    },
    { label: '现场资料', cards: SceneCard, lack: afterStanding(sceneLack) },
  ],
  rules: { accept: 'tick', title: '供应商注册交易规则', load: () => import('../rules/supplier') },
  // A supplier has no materials to name, yet the key `mainProduct` still goes out, as an empty
  // text.
  form: (draft) => ({
    ...guaranteedFields(draft),
    ...fieldsOf('supplier', draft.record, ['voiceStartDate', 'voiceEndDate']),
    'supplierLine.remark': draft.line.remark ?? '',
    mainProduct: '',
  }),
}
