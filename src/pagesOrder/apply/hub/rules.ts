/*
 * Turns a contract and the hub's data on its order into what can be shown and offered for it:
 * figures, a button or the reason it is barred, reviews under way and the prices of its warehouse
 * fees. The functions keep no state and work only on what they are given. Codes go through
 * `sameCode`, as they may come as text or number.
 */
import type { FeeLine, PayContract, PayHub } from '@/api/pay/hub'
import { sameCode } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { cash } from '@/common/trade'
import type { Status } from '@/components/records/StatusTag.vue'
import { isUnderReview } from '../../shared/money/applications'
import type { Offer } from '../../shared/money/ContractCard.vue'
import { paytypes } from '../../shared/money/hub'
import { inTons, inYuan } from '../../shared/money/units'

export const isOfKind = ({ paytype }: PayContract, ...kinds: (keyof typeof paytypes)[]) =>
  kinds.some((kind) => sameCode(paytype, paytypes[kind]))

export const factsOf = (contract: PayContract) => [
  { label: '合同重量', value: inTons(contract.conWeight) },
  { label: '合同金额', value: inYuan(contract.conMoney) },
  { label: '入库重量', value: inTons(contract.signWeight) },
  { label: '入库金额', value: inYuan(contract.signMoney) },
]

/**
 * The order of the checks matters: a finished order overrides everything, and a warehouse fee is
 * offered without looking at the counts. `undefined` means that nothing is offered.
 */
export function offerOf(contract: PayContract, { isOrdrFinish }: PayHub): Offer | undefined {
  if (sameCode(isOrdrFinish, 1)) return { state: { tone: 'approved', text: '订单提成已完成' } }
  if (isOfKind(contract, 'warehouse')) return { button: '申请' }

  const isFreight = isOfKind(contract, 'transport', 'shortTransport')
  if (!isFreight && !isOfKind(contract, 'purchase', 'processing')) return undefined
  const counts = [contract.difCount, contract.balCount]
  if (counts.some((count) => exceeds(count, 0)))
    return { button: '申请', barred: '该合同已做补差或结算申请，无法申请付款' }
  // Each count has to match 0 itself. One that neither exceeds 0 nor matches it leads to no offer
  // at all.
  if (!counts.every((count) => sameCode(count, 0))) return undefined
  if (!isFreight) return { button: '申请' }
  // Freight always ends up barred: by the counts above when one exceeds 0, otherwise here.
  return { button: '付款申请', barred: '运输、短驳费需要承运商在物流系统中自行提交付款申请，Zoral商家无需提交。' }
}

/** Its button stays, since a contract can be paid in parts. */
export const paymentReview = ({ billNo }: PayContract, { applyPayMainList }: PayHub): Status | undefined =>
  applyPayMainList?.some((one) => isUnderReview(one) && sameCode(one.allBillNo, billNo ?? ''))
    ? { tone: 'waiting', text: '付款审核中' }
    : undefined

/** The supplier through which cash orders buy on the linked platform. */
const linkedSupplier = 77577
export const isLinked = ({ order }: PayHub) => sameCode(order?.conType, cash) && sameCode(order?.supID, linkedSupplier)

/**
 * A contract without a depot name gives false, whatever is under review.
 */
export const hasFeeUnderReview = ({ depotName }: PayContract, { applyPayMainDepotName }: PayHub) =>
  Boolean(depotName && applyPayMainDepotName?.includes(depotName))

/** In the order in which the back-end takes them. */
const feeTypes = [
  { feeType: 1, label: '出库费' },
  { feeType: 28, label: '仓储费' },
  { feeType: 46, label: '加班费' },
  { feeType: 50, label: '其他费' },
]
/** A fee that the depot lacks has neither id nor price. */
export const feesOf = (lines: FeeLine[]) =>
  feeTypes.map(({ feeType, label }) => {
    // Where a type occurs twice, the last line counts: prices 10 and then 12 for type 28 give 12.
    const line = lines.findLast((one) => sameCode(one.feeType, feeType))
    return { label, id: line?.id, feePrice: line?.feePrice ?? '' }
  })
