import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { POST } from '@/shell/request'
import type { Pager } from './invoice/pager'

export type Coupon = Received<{
  id: Id
  /** 1: shared; otherwise for the platform only. */
  isgx: Id
  leftMoney: Figure
  /** Its face value. */
  moneySum: Figure
  endDate: string
}>
export type CouponUse = Received<{
  idStr: Id
  biiTypeName: string
  couponSum: Figure
  createDate: string
  couponLeftMoney: Figure
}>
/** `overdue` is 0 for the usable coupons, 1 for the uses and 2 for the expired coupons. */
export const myCoupon = (search: Pager & { overdue: number }) =>
  POST<{ couponList: Coupon[]; pager: { list: CouponUse[] }; totalPage: number }>('api/coupon/myCoupon', search)
