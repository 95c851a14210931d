/*
 * Decides, for an entry of a review list, how far its review has come and, from that, its status
 * tag, its button text and the evidence screen it opens. One function works out the stage from
 * permit and nodeID, and the others build on it, so a change to its conditions shifts tags,
 * buttons and routes together. None of the functions keeps state, so they can be called in any
 * order.
 */
import type { ReviewEntry } from '@/api/reviews/list'
import { sameCode, type Id } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import type { Status } from '@/components/records/StatusTag.vue'
import { kinds, operations, type Kind } from '../../shared/kinds'

export const listTitles: Record<Kind, string> = {
  vip: 'VIP客户评审',
  supplier: '供应商评审',
  plant: '加工商评审',
  carrier: '承运商评审',
  warehouse: '仓库评审',
}

const allKinds = Object.keys(kinds) as Kind[]
/**
 * An index that matches no kind falls back to 'vip', so the result is never undefined.
 */
export const kindAt = (index: Id | undefined) =>
  allKinds.find((kind) => sameCode(index, kinds[kind].listIndex)) ?? 'vip'
const takesSecondGuarantor = (kind: Kind) => kind === 'vip' || kind === 'supplier'

const permits = { running: 0, approved: 1, refused: -1, ended: -2 }
const nodes = { beforeEvidence: -1, last: 4 }
const daysForSupplement = 7
const controllerGuarantees = 2

const isUnset = (value: unknown) => value == null || value === ''

export type Stage = keyof typeof operations
export function stageOf({ permit, nodeID }: ReviewEntry): Stage {
  // Has to come first: a refused review with an unset node would otherwise pass for an upload.
  // Permit 0 at node 4 counts as 'again' too, although it is still marked as running.
  if (!sameCode(permit, permits.running) || sameCode(nodeID, nodes.last)) return 'again'
  return isUnset(nodeID) || sameCode(nodeID, nodes.beforeEvidence) ? 'upload' : 'view'
}

export function progressOf(entry: ReviewEntry): Status | undefined {
  const { permit, nodeID } = entry
  if (stageOf(entry) === 'upload') return { tone: 'waiting', text: '现场资料上传' }
  if (stageOf(entry) === 'view') return { tone: 'running', text: `第${nodeID}节点` }
  // A permit outside the four known codes is also 'again', but gets no tag unless its node is 4.
  const isFinal = [permits.approved, permits.refused, permits.ended].some((code) => sameCode(permit, code))
  return isFinal || sameCode(nodeID, nodes.last) ? { tone: 'cancelled', text: '审批结束' } : undefined
}

/**
 * All four conditions must hold: an overdays of 8 rules the supplement out, and so does a value
 * already stored in isHaveEnhancePerson.
 */
export const wantsSupplement = ({ isHaveAbility, overdays, isHaveEnhancePerson, isWarrant }: ReviewEntry) =>
  sameCode(isHaveAbility, 0) &&
  !exceeds(overdays, daysForSupplement) &&
  isUnset(isHaveEnhancePerson) &&
  sameCode(isWarrant, controllerGuarantees)

/** Whether another review of the company, if one is in progress, stands in this one's way. */
export function mayBeBlocked(entry: ReviewEntry) {
  if (stageOf(entry) === 'view') return false
  // Among uploads with permit 0, one at node -1 may be blocked, while one with an unset node may
  // not.
  return !isUnset(entry.nodeID) || sameCode(entry.permit, permits.ended)
}

/** An entry whose code belongs to no kind has no action. */
export function actionOf(entry: ReviewEntry) {
  const kind = allKinds.find((one) => kinds[one].subSortTypes.some((code) => sameCode(entry.subSortType, code)))
  if (!kind) return undefined
  if (stageOf(entry) === 'again') return '重新评审'
  if (stageOf(entry) === 'upload') return takesSecondGuarantor(kind) ? '资料上传' : '上传'
  return takesSecondGuarantor(kind) && wantsSupplement(entry) ? '增信人信息填写' : '评审中'
}

/** The evidence screen of an entry, with what it is opened with. */
export function evidenceOf(kind: Kind, entry: ReviewEntry) {
  const id = entry.allBillID ?? ''
  const opening = { adminIndexId: entry.id ?? '', operation: operations[stageOf(entry)] }
  // A supplement hides the fields that a first upload and a re-review need.
  const supplement = stageOf(entry) === 'view' && wantsSupplement(entry) ? { bu: 1 } : {}
  switch (kind) {
    case 'vip':
      return ['/pagesReview/review/vipDateUpload', { applySaleId: id, ...opening, ...supplement }] as const
    case 'supplier':
      return ['/pagesReview/review/supplierDateUpload', { supplierId: id, ...opening, ...supplement }] as const
    case 'carrier':
      return ['/pagesReview/review/CarrierDateUpload', { applyTransId: id, ...opening }] as const
    // Plant and warehouse share this screen, and the index tells it which of the two it serves.
    // Like the carrier, they get no bu, even where the entry would want a supplement.
    default:
      return [
        '/pagesReview/review/procLocalDateUpload',
        { index: kinds[kind].listIndex, applyProcId: id, ...opening },
      ] as const
  }
}
