import type { Arrival } from '@/api/order/entry'
import type { PickBillLine } from '@/api/order/goods'
import { sameCode } from '@/common/codes'
import { numberOf, product, type Figure } from '@/common/decimal'
import { formMap } from '@/common/formMap'
import type { Bundled } from '../../shared/entry/bundles'
import { feeFields, type Fees } from '../../shared/entry/fees'

/** `leftWith` is the weight with which the goods left their depot. */
export type ArrivalLine = PickBillLine & Bundled & { leftWith: Figure }
/** Why the form can't be sent, and the line and field that it is about. */
export interface Refusal {
  text: string
  at: number
  label: string
}

export const matchesBundles = ({ isJM }: Arrival) => sameCode(isJM, 1)
export const isBooked = ({ inLines }: Arrival) => Boolean(inLines?.length)
export const canApply = ({ isCanTJ, isOut }: Arrival) => sameCode(isCanTJ, 0) && sameCode(isOut, 1)
/** Why the goods can't be entered now. */
export function obstacleOf({ isCanTJ, isOut }: Arrival) {
  if (sameCode(isCanTJ, 1)) return '该短驳提单已经有入库申请'
  return sameCode(isCanTJ, 0) && sameCode(isOut, 0) ? '该短驳提单尚未出库，请等待出库后再申请入库' : undefined
}

/** A line starts with the figures that went out, or with the bill's own where the depot has given none. */
export function lineOf(line: PickBillLine): ArrivalLine {
  const weight = numberOf(line.outWeight) ? line.outWeight : line.weight
  const quantity = numberOf(line.outQuantity) ? line.outQuantity : line.quantity
  return { ...line, weight, quantity, leftWith: weight, code: '' }
}

export function quantityProblem({ quantity }: ArrivalLine) {
  const pieces = numberOf(quantity)
  return pieces > 0 && Number.isInteger(pieces) ? undefined : '数量为正整数！'
}
/** The goods may weigh a fifth more or less than when they left. */
export function weightProblem({ weight, leftWith }: ArrivalLine) {
  const [least, most] = [product(leftWith, 0.8), product(leftWith, 1.2)]
  return numberOf(weight) >= least && numberOf(weight) <= most ? undefined : `重量输入范围为：${least} — ${most}`
}

export function linesRefusal(arrival: Arrival, lines: ArrivalLine[]): Refusal | undefined {
  if (matchesBundles(arrival)) {
    const at = lines.findIndex(({ match }) => !match)
    return at < 0 ? undefined : { text: `转库明细中第${at + 1}未匹配成功`, at, label: '捆包号' }
  }
  if (isBooked(arrival)) return undefined
  for (const [at, line] of lines.entries()) {
    const [ofQuantity, ofWeight] = [quantityProblem(line), weightProblem(line)]
    if (ofQuantity) return { text: ofQuantity, at, label: '数量' }
    if (ofWeight) return { text: ofWeight, at, label: '重量' }
  }
  return undefined
}

const sourceOf = ({ id, dtBillID, dtLinkID }: ArrivalLine) => ({
  dtBillID,
  dtLinkID,
  billType: '59004',
  billTypeName: '短驳入库单',
  pickBillLineID: id,
})
const asTyped = (line: ArrivalLine) => ({
  ...sourceOf(line),
  quantity: numberOf(line.quantity),
  weight: numberOf(line.weight),
})
const asBundle = (line: ArrivalLine) => ({
  ...sourceOf(line),
  wareHourseInLineID: line.match?.id,
  allLinkID: line.dtLinkID,
})

export const formOf = (arrival: Arrival, lines: ArrivalLine[], fees: Fees) => ({
  'tpContractLine.mainID': arrival.purID,
  'inLine.depot': arrival.pickBillMain?.receiveDepot,
  'inLine.depotID': arrival.pickBillMain?.receiveDepotID,
  'inLine.fileIDs': 'wer',
  ...feeFields(fees),
  ...(matchesBundles(arrival) ? formMap('inLineList', lines.map(asBundle)) : formMap('inLines', lines.map(asTyped))),
})
