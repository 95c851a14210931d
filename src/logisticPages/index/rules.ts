/*
 * Checks a typed price and multiplies it by the weight with decimal helpers, as text for sending
 * or for showing.
 */
import type { CarrierQuoteRequest } from '@/api/logisticApi/trans'
import { fixed, product, read, type Figure } from '@/common/decimal'
import { money } from '@/common/figures'

/**
 * Takes 12 and 12. but not .5, 1.2.3 or an empty text.
 */
export const isPrice = (text: string) => /^\d+\.?\d*$/.test(text)

/** With two decimals, as it is sent. */
export const totalOf = (price: Figure, weight: Figure) => fixed(product(price, weight), 2)

/**
 * Shows -- when price or weight gives no figure.
 */
export const quotedAmount = ({ transPrice, weight }: CarrierQuoteRequest) =>
  read(transPrice) && read(weight) ? `￥${money(totalOf(transPrice, weight))}` : '--'
