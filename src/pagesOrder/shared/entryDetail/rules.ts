/*
 * Derives from the codes of a filed application or line what the detail screens show and allow:
 * which fields are open, which tags a line has and what the totals are. Most of it rests on two
 * questions, whether something was returned and whether it is futures, and the order in which they
 * are asked decides the cases where both are true.
 */
import type { FiledInLine, FiledInMain } from '@/api/order/entry'
import { sameCode } from '@/common/codes'
import { sum } from '@/common/decimal'
import { tons } from '@/common/figures'
import type { Status } from '@/components/records/StatusTag.vue'
import { isReturned } from '../goods'

/** What differs between the entry of purchased goods and the arrival of a short transport. */
export const kinds = {
  entry: { title: '转库明细', quantityLabel: '入库数量', hasSecondSlot: false },
  arrival: { title: '入库明细', quantityLabel: '申请入库数量', hasSecondSlot: true },
}

const shortTransportLine = 59004
const hasArrived = ({ billType }: FiledInMain) => sameCode(billType, shortTransportLine)
/** Of an application or of one of its lines. */
export const isReturnedEntry = (filed: FiledInMain) => isReturned(filed) && !hasArrived(filed)
/**
 * Refused only to what has type 59004 and wasn't returned.
 */
export const takesSecondFiles = (filed: FiledInMain) => isReturned(filed) || !hasArrived(filed)

export const isFutures = ({ futuresFlag }: FiledInLine) => sameCode(futuresFlag, 2)

export type Editable = 'steSpec' | 'weight' | 'quantity' | 'surplusWeight' | 'depot' | 'bagCode'
/**
 * Returned comes first, so a returned futures line gets these five fields and no `steSpec`. Other
 * futures lines are closed only by a `futuresPermit` of 0; null leaves them open.
 */
export function editableOf(line: FiledInLine): Editable[] {
  if (isReturnedEntry(line)) return ['weight', 'quantity', 'surplusWeight', 'depot', 'bagCode']
  return isFutures(line) && !sameCode(line.futuresPermit, 0) ? ['steSpec', 'weight', 'quantity'] : []
}

/**
 * Futures win over returned. Any other returned line has no state here, also one of type 59004,
 * because this asks `isReturned` and not `isReturnedEntry`.
 */
export function stateOf(line: FiledInLine): Status | undefined {
  if (isFutures(line)) return { tone: 'running', text: '期货库存' }
  if (!sameCode(line.futuresFlag, 1) || isReturned(line)) return undefined
  if (sameCode(line.isIn, 1)) return { tone: 'approved', text: '已入库' }
  return sameCode(line.isIn, 0) ? { tone: 'waiting', text: '待入库' } : undefined
}

/**
 * A code other than 1 or 0 gives no tag, rather than passing for 未收.
 */
export function receiptOf({ isGather }: FiledInLine): Status | undefined {
  if (sameCode(isGather, 1)) return { tone: 'approved', text: '已收' }
  return sameCode(isGather, 0) ? { tone: 'refused', text: '未收' } : undefined
}

/** Over all lines, also futures and returned ones. */
export function totalsOf(lines: FiledInLine[], quantityLabel: string) {
  // The quantity is formatted like the weights, with three decimals: a `realQuantity` of 2 reads
  // 2.000. Weights may come as strings, so '0.1' gives 0.100吨.
  const total = (field: 'realQuantity' | 'weight' | 'realWeight') => tons(sum(lines.map((line) => line[field])))
  return [
    { label: quantityLabel, value: total('realQuantity') },
    { label: '入库重量', value: `${total('weight')}吨`, main: true },
    { label: '已确认重量', value: `${total('realWeight')}吨` },
  ]
}
