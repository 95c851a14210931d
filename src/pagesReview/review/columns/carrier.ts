/*
 * Tells the shared evidence screen how a carrier's review is fetched, checked and saved. The
 * detail fills the draft and the papers named here are loaded; on sending, the lacks are looked
 * for and the draft is turned into form keys. Both saves share one set of basic fields, to which a
 * first upload adds the whole record and a re-review single transport and company fields.
 */
import { saveTransLocal, saveTransLocalAgain, transLocalDetail } from '@/api/reviews/evidence'
import type { ReviewDetail } from '@/api/reviews/records'
import { formFields } from '@/common/formMap'
import { getProduction } from '@/store/url'
import { transportLack, transportPapers } from '../../shared/carrier/rules'
import { companyFields } from '../../shared/companyData'
import type { Draft } from '../../shared/draft'
import { guaranteeLack, guaranteePapers, guaranteeToSend } from '../../shared/guarantee/rules'
import { sceneLack } from '../../shared/scene/rules'
import type { Column } from '../column'
import { agentFields } from './agentFields'
import CarrierCards from './CarrierCards.vue'

/**
 * Reads the record through guaranteeToSend, so both saves carry the guarantor's fields as that
 * function leaves them. allBillID and applyTransLine.applyID are the same id, taken from the line.
 */
function alwaysSent(draft: Draft, detail: ReviewDetail) {
  const { line, selectMethod } = draft
  const record = guaranteeToSend(draft)
  const { id, oneself, annexType, isWarrant, ownHouse, houseValuation, ownCar, carValuation } = record
  const { applyID, operator, operatorID, remark } = line
  return {
    ...formFields('applyTrans', { id, oneself, annexType }),
    'adminIndex.id': detail.adminIndex?.id,
    custTelNum: record.custMobile,
    corp: record.corp,
    subSortType: 12,
    allBillID: applyID,
    ...formFields('applyTransLine', { applyID, operator, operatorID, remark }),
    selectMethod,
    ...formFields('applyTrans', { isWarrant, ownHouse, houseValuation, ownCar, carValuation }),
    'applyTrans.actualPerson': record.actualPerson,
    'applyTrans.actualPersonCard': record.actualPersonCard,
    ...agentFields(draft),
  }
}

/**
 * The customer's id is set after the company fields are spread, so it wins over an id among them.
 */
function againForm(draft: Draft, detail: ReviewDetail) {
  const { transTypeName, carNum, parkingLot } = draft.record
  return {
    ...alwaysSent(draft, detail),
    oldID: detail.oldID,
    'supplier.sceneType': 1,
    ...formFields('applyTrans', { transTypeName, carNum, parkingLot }),
    ...formFields('applyTrans', { isSelect: 1, selectOperatorID: '', selectOperator: '' }),
    ...formFields('custMapNew', { ...companyFields(draft), id: detail.customer?.id }),
  }
}

export const carrierColumn: Column = {
  kind: 'carrier',
  titles: { upload: '承运商资料上传', view: '承运商现场资料查看', again: '承运商资料上传' },
  detail: ({ id, adminIndexId, operation }) =>
    transLocalDetail({ 'applyTrans.id': id, 'adminIndex.id': adminIndexId, operation, type: 58 }),
  // A first upload doesn't show the transport papers, but is checked on them.
  papers: (draft) => [...transportPapers, ...guaranteePapers(draft)],
  // Outside production the company isn't looked up at all.
  lookUps: () => ({ company: getProduction() ? { capitals: 'first' } : undefined }),
  cards: CarrierCards,
  // The first lack found wins: transport, then guarantor, then scene. The agent is checked by
  // lackOf only after all three.
  lack: (draft) => transportLack(draft) ?? guaranteeLack(draft) ?? sceneLack(draft),
  save: (draft, detail) =>
    draft.mode === 'again'
      ? saveTransLocalAgain(againForm(draft, detail))
      : saveTransLocal({ ...alwaysSent(draft, detail), applyTrans: guaranteeToSend(draft) }),
}
