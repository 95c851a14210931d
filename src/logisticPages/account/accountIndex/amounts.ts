import type { CarrierReconciliationBill } from '@/api/logisticApi/trans'
import { fixed, product, quotient, read, roundHalfUp, type Figure } from '@/common/decimal'
import { money } from '@/common/figures'

/** Hundredths as money text with at least so many decimals; false for what is no number. Halves go upward. */
export function toDecimal(hundredths: Figure, decimals: number) {
  if (!read(hundredths)) return false
  const amount = quotient(roundHalfUp(hundredths, 0), 100)
  const [, ownDecimals = ''] = String(amount).split('.')
  return fixed(amount, Math.max(decimals, ownDecimals.length))
}

/** Yuan, to the cent; a missing amount stays empty. */
export const toCents = (amount: Figure) => (read(amount) && toDecimal(product(amount, 100), 2)) || ''

export const moneyOrBlank = (amount: Figure) => (read(amount) ? money(amount) : '')
export const yuan = (amount: Figure) => `￥${moneyOrBlank(amount)}`

/** Unrounded; undefined while price or weight is missing. */
export const freightOf = ({ transPrice, weight }: CarrierReconciliationBill) =>
  read(transPrice) && read(weight) ? product(transPrice, weight) : undefined
