// What the applications of a customer and of a supplier have in common.

import { formFields } from '@/common/formMap'
import { admissionLack, questions } from '../../shared/admission'
import type { Draft } from '../../shared/draft'
import { guaranteeToSend } from '../../shared/guarantee/rules'
import { kinds } from '../../shared/kinds'
import Qualifications from '../../shared/Qualifications.vue'
import type { Step } from '../column'
import { acceptanceFields, fieldsOf } from '../form'

export const admissionStep: Step = {
  label: '准入资格',
  cards: Qualifications,
  lack: ({ record }) => admissionLack(record),
  gated: true,
}

/** The controller whom the company data name is the guarantor that is offered. */
export function offerController({ record, company }: Draft) {
  if (company.actualPerson) record.actualPerson = company.actualPerson
}

export function guaranteedFields(draft: Draft) {
  const { applyID } = draft.ids
  return {
    ...acceptanceFields(draft),
    ...fieldsOf('custMap', { ...draft.company, ...draft.custMap }, ['isRealName', 'id', 'custID']),
    ...fieldsOf(
      kinds[draft.kind].record,
      guaranteeToSend(draft),
      ['custMapID', 'qccData', 'taxGrade', ...questions.map(({ flag }) => flag)],
      ['isWarrant', 'ownHouse', 'houseValuation', 'ownCar', 'carValuation', 'actualPerson', 'actualPersonCard'],
      ['isHaveAbility', 'isHaveaBilityForq', 'isHaveEnhancePerson', 'enhanceType'],
      ['enhanceHouse', 'enhanceHouseValuation', 'enhanceCar', 'enhanceCarValuation'],
      ['enhancePerson', 'enhancePersonCard', 'enhanceRelationShip'],
      ['chargePerson', 'chargePersonCard', 'applyMoney', 'arrearsTypeName'],
    ),
    ...formFields('applySaleLine', { id: applyID, applyID, procsTockID: 0, procsTockName: '无类型', applyBillNo: '' }),
    // The back-end takes this key so: with a small s, and empty.
    'applysale.projectType': '',
  }
}
