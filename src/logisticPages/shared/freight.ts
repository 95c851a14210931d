import type { CarrierFreight, CarrierGoodsLine } from '@/api/logisticApi/trans'
import { read, type Figure } from '@/common/decimal'
import { tons } from '@/common/figures'
import { joined, orDash } from '@/common/texts'

/** A missing figure reads --, without a unit. */
export const withUnit = (value: Figure, show: (value: Figure) => string, unit: string) =>
  read(value) ? show(value) + unit : '--'

/** Pieces and tons. */
export const loadOf = ({ quantity, weight }: CarrierGoodsLine) => [
  withUnit(quantity, orDash, '件'),
  withUnit(weight, tons, '吨'),
]

/** What a list says of a bill's goods. */
export const goodsOf = (bill: CarrierFreight) => joined([bill.stename, ...loadOf(bill)])
