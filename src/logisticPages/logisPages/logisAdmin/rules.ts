import type { CarrierRoute } from '@/api/logisticApi/trans'
import { sameCode } from '@/common/codes'

/** Eleven digits that begin with a block which the networks have given out. */
export const isDriverMobile = (number: string) =>
  /^1(3\d|4[014-9]|5[0-35-9]|6[2567]|7[0-8]|8\d|9[0-35-9])\d{8}$/.test(number)

export const lineTypes = [
  { lineType: 1, text: '单程' },
  { lineType: 2, text: '往返' },
] as const

export const hasType = ({ lineType }: CarrierRoute) => !!lineType && !sameCode(lineType, 0)
export const isBothWays = ({ lineType }: CarrierRoute) => sameCode(lineType, 2)

export function typeText(route: CarrierRoute) {
  if (!hasType(route)) return ''
  return sameCode(route.lineType, 1) ? '单程' : '往返'
}

/** A type that this app doesn't know is left as it is. */
export const canBecome = (route: CarrierRoute, lineType: 1 | 2) =>
  !hasType(route) || sameCode(route.lineType, lineType === 1 ? 2 : 1)
