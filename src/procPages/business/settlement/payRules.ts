import { difference, exceeds, sum } from '@/common/decimal'
import type { Balance, HandOver } from './rules'

/** What is ticked of the company's own money. */
export interface OwnMeans {
  balances: Balance['id'][]
  isCoupon: boolean
  couponSum: number
  /** The back-end gets an empty list until coupons have been chosen once. */
  couponidsStr: string | never[]
}
export const noMeans = (): OwnMeans => ({ balances: [], isCoupon: false, couponSum: 0, couponidsStr: [] })

/** Coupons go with one balance or alone, never with both. */
export const hasBoth = ({ balances }: OwnMeans) => balances.length === 2
/** Ticking both balances drops the coupons' sum but not their ids. */
export const usesCoupons = ({ isCoupon, couponSum, couponidsStr }: OwnMeans) =>
  isCoupon && couponSum > 0 && couponidsStr.length > 0
export const isOffered = ({ id, price }: Balance) => id === '1' || exceeds(price, 0)

export function whyNotPayable({ allPrice, payment }: HandOver, means: OwnMeans) {
  const { balances, couponSum } = means
  if (!balances.length && !usesCoupons(means)) return '请选择支付方式！'
  const ticked = payment.filter(({ id }) => balances.includes(id))
  const cover = sum([...ticked.map(({ price }) => price), usesCoupons(means) ? couponSum : 0])
  return exceeds(allPrice, cover) ? '余额不足，请更换支付方式！' : undefined
}

/** What a payment takes from where. How two balances share theirs is for the back-end to decide. */
export function sharesOf(info: HandOver, means: OwnMeans) {
  if (whyNotPayable(info, means)) return []
  const { allPrice, payment } = info
  const coupons = usesCoupons(means) ? Math.min(means.couponSum, allPrice) : 0
  const ticked = payment.filter(({ id }) => means.balances.includes(id))
  const shares = [
    { from: '优惠券', amount: coupons },
    { from: ticked.map(({ name }) => name).join('、'), amount: difference(allPrice, coupons) },
  ]
  return shares.filter(({ amount }) => amount > 0)
}

export function paymentOf(info: HandOver, means: OwnMeans) {
  const isGroup = hasBoth(means)
  const isCoupon = usesCoupons(means)
  return {
    couponLeftMoney: info.leftMoney,
    couponSum: isCoupon ? means.couponSum : 0,
    isGroup: Number(isGroup),
    tokenID: info.tokenID,
    srealMoney: info.allPrice,
    type: isGroup ? 3 : (means.balances[0] ?? 0),
    idsStr: info.idsStr,
    isCoupon: Number(isCoupon),
    couponidsStr: isGroup || isCoupon ? means.couponidsStr : '',
  }
}
