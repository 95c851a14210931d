/*
 * Derives what is shown of a wallet record: its name, its kind of recharge and its tax. Billtype
 * 15 gets a fixed name but keeps its raw type name as the kind.
 */
import type { WalletAssets, WalletRecord } from '@/api/pavexApi/business'
import { sameCode } from '@/common/codes'
import { orDash } from '@/common/texts'

const isBalanceDividend = (record: WalletRecord) => sameCode(record.billtype, 15)

export const nameOf = (record: WalletRecord) =>
  isBalanceDividend(record) ? 'Ostrel业务分红' : orDash(record.billTypeName)

export function rechargeKindOf(record: WalletRecord) {
  if (isBalanceDividend(record) || !record.billTypeName) return record.billTypeName
  return `${record.billTypeName}业务订单`
}

/**
 * A falsy interest, such as a missing one, comes out as 0.
 */
export function taxOf(record: WalletRecord, { isStatus }: WalletAssets) {
  const isTaxed = sameCode(isStatus, 0) && record.billTypeName !== 'Pavex收益记录'
  return (isTaxed && record.monthsTotalinTerest) || 0
}
