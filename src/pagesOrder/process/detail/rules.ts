/*
 * Decides what the detail page shows of an order and which decision it offers. The kind of depot
 * splits the work: an ordinary depot's order can be cancelled, a joined depot's submitted, so
 * never both.
 */
import type { ProcDetail } from '@/api/process'
import { sameCode } from '@/common/codes'
import { tons } from '@/common/figures'
import type { Fact } from '@/components/records/FactList.vue'
import { isAtJoinedDepot, isAtOrdinaryDepot } from '../cards/rules'

/**
 * The bill must be there, while procMain may be missing and is read with that in mind.
 */
export type Detail = ProcDetail & { procBillMain: NonNullable<ProcDetail['procBillMain']> }

/**
 * Sent as procBillMain.isCheckCon.
 */
export const decisions = { cancel: -1, submit: 1 } as const

/**
 * isTJYS must be 0 itself; an empty one doesn't allow it.
 */
export const canCancel = ({ procBillMain }: Detail) =>
  isAtOrdinaryDepot(procBillMain) && sameCode(procBillMain.isTJYS, 0)
export const canSubmit = ({ procBillMain, procMain }: Detail) =>
  isAtJoinedDepot(procBillMain) && sameCode(procMain?.permit, 1)

export const factsOf = ({ procBillMain: bill, procMain }: Detail): Fact[] => [
  { label: '货主单位', value: bill.procCorp },
  { label: '加工方式', value: bill.procTypeName },
  { label: '包装要求', value: bill.productPackage },
  { label: '加工仓库', value: bill.depot },
  { label: '结算方式', value: procMain?.balanceTypeName },
  { label: '联系人', value: bill.custContact },
  { label: '联系方式', value: bill.telNum },
  { label: '质量监督', value: procMain?.notice },
  { label: '投料总量', value: `${tons(bill.planProcWeight)}吨`, main: true },
]

/** A joined depot keeps the requirements in its own record. They are stored with <br/> between their lines. */
export function requirementsOf({ procBillMain, procMain }: Detail) {
  // A depot of neither kind has no record to read from.
  if (!isAtJoinedDepot(procBillMain) && !isAtOrdinaryDepot(procBillMain)) return undefined
  const record = isAtJoinedDepot(procBillMain) ? procMain : procBillMain
  return record?.outRequireMent?.replace(/<br\s*\/?>/gi, '\n')
}
