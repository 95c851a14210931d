import type { PendingItem } from '@/api/procApi/invoice/invoices'
import { sameCode, type Id } from '@/common/codes'
import { difference, exceeds, fixed, numberOf, sum } from '@/common/decimal'
import { atOnce } from '../../shared/payTypes'

const toPrivate = '结算单位为私人的费用不能申请开票！'
const barred = '该费用不能申请开票！'

function payerRefusal(item: PendingItem) {
  if (sameCode(item.payType, atOnce) && sameCode(item.balFlag, 0))
    return '所选中的订单细明中存在尚未付款的现结订单，请在付款后申请开票'
  return item.feeCorp?.includes('私人') ? toPrivate : undefined
}
const haveOnePayer = (a: PendingItem, b: PendingItem) =>
  (a.feeCorp ?? '') === (b.feeCorp ?? '') && String(a.feeCorpID ?? '') === String(b.feeCorpID ?? '')

/** Why an item can't be ticked. `other` is any of those that are ticked already. */
export function tickRefusal(item: PendingItem, other?: PendingItem) {
  const refusal = payerRefusal(item)
  if (refusal) return refusal
  if (other && !haveOnePayer(item, other)) return '结算单位不一致！'
  const isBarred = !sameCode(item.gatherType, 1) && exceeds(item.feeSum, 0)
  const isPaidByCoupon = exceeds(item.couponSum, 0) && numberOf(item.feeSum) === 0
  return isBarred || isPaidByCoupon ? barred : undefined
}

/** All or nothing. Of several reasons the last one is told that the user can do something about. */
export function tickAllRefusal(items: PendingItem[], ticked?: PendingItem) {
  const other = ticked ?? items.find((item) => !payerRefusal(item))
  const refusals = items.flatMap((item) => tickRefusal(item, other) ?? [])
  return refusals.findLast((reason) => reason !== toPrivate && reason !== barred) ?? refusals[0]
}

export function totalsOf(items: PendingItem[]) {
  const business = sum(items.map(({ realMoney, feeSum }) => numberOf(realMoney) || feeSum))
  const coupons = sum(items.map(({ couponSum }) => couponSum))
  return { allPrice: fixed(difference(business, coupons), 2), realMoney: fixed(business, 2) }
}

/** What the application is opened with, for items in the list's order. The back-end gets all of it as text. */
export const applicationFor = (items: PendingItem[], tickedLast: PendingItem) => ({
  invoice: items.map(({ id }) => id).join(),
  ...totalsOf(items),
  weight: String(sum(items.map(({ weight }) => weight))),
  balFlag: String(tickedLast.balFlag ?? ''),
  feeType: String(items.at(-1)?.feeType ?? ''),
})

export const feeKinds = [
  { value: 9, text: '加工发票' },
  { value: 3, text: '仓储发票' },
  { value: 6, text: '废料发票' },
]

/** `taxRate` and `isCC` are codes of the back-end; `taxRateNew` is the rate in percent. */
export const invoiceNames = [
  { value: 'storage', text: '仓储发票', codes: { taxRate: 2, isCC: 1 } },
  { value: 'processing', text: '综合加工费', codes: { taxRate: 1, isCC: 0 } },
]

/** `firstName` shows as chosen, without its codes, until a name is tapped. Without it there is no such choice. */
export function termsOf(feeType: Id) {
  const other = { taxRateNew: 13, taxRate: 1, isCC: 2, billTypeName: '其他费用' }
  if (Number(feeType) === 3) return { codes: { ...other, taxRateNew: 6, isCC: 0 }, ceiling: 105999.99 }
  if (Number(feeType) === 6) return { codes: other, ceiling: 105999.99 }
  const firstName = Number(feeType) === 9 ? 'processing' : 'storage'
  return { codes: { ...other, billTypeName: '加工发票单' }, ceiling: 112999.99, firstName }
}
