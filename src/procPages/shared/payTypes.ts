import { sameCode, type Id } from '@/common/codes'

// When a plant pays a bill's fees: at the gate, each month while it holds goods, or with all of its debts.
export const atOnce = 1
export const monthly = 0
export const clearance = 2
export const payTypes = [
  { value: atOnce, text: '现结' },
  { value: monthly, text: '有货月结' },
  { value: clearance, text: '清仓结算' },
]

/** On bills of lading and transfers. */
export const payTypeName = (code?: Id | null) =>
  (payTypes.find(({ value }) => sameCode(code, value)) ?? payTypes[2]!).text
/** Receipts know no clearance. */
export const receiptPayTypeName = (code?: Id | null) => payTypeName(sameCode(code, monthly) ? monthly : atOnce)
