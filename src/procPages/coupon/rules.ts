/*
 * Says which coupons may be ticked together and sums up the ticked ones for the payment; with none
 * ticked, either kind fits and the sum covers no coupons.
 */
import type { Coupon } from '@/api/procApi/coupon'
import { sameCode } from '@/common/codes'
import { sum } from '@/common/decimal'

export const isShared = ({ isgx }: Coupon) => sameCode(isgx, 1)
/** A payment never mixes the two kinds. */
export const goesWith = (coupon: Coupon, ticked: Coupon[]) => ticked.every((one) => isShared(one) === isShared(coupon))

export const choiceOf = (ticked: Coupon[]) => ({
  isCoupon: ticked.length > 0,
  couponSum: sum(ticked.map(({ leftMoney }) => leftMoney)),
  couponidsStr: ticked.map(({ id }) => id).join(','),
})
export type CouponChoice = ReturnType<typeof choiceOf>
