/*
 * Holds the rules that decide whether a sale or a purchase may be settled, voided or refunded. The
 * refusals give the first reason found as text, or undefined when nothing stands in the way, so
 * the order of the checks decides what the user reads. Settling looks at open money and delivery,
 * while voids and refunds look at goods and payments and need a note. No function here changes
 * anything or asks the back-end.
 */
import type { CustomerRealName, PurBal, SaleBal } from '@/api/bal/settlement'
import { sameCode } from '@/common/codes'
import { dateDiff } from '@/common/dates'
import { exceeds, numberOf, type Figure } from '@/common/decimal'
import { credit } from '@/common/trade'
import { splitBalance } from '../../shared/money/balance'

/** A refund is for money paid to a supplier who has delivered nothing. */
export type Purpose = 'settle' | 'void' | 'refund'
interface Wish {
  purpose: Purpose
  remark: string
}

const noteMissing = '请先填写结算说明，然后在提交!'

/** Up to one yuan may stay open in a settlement. */
export function openDifference({ receivable, payable }: { receivable: Figure; payable: Figure }) {
  // Exactly 1 passes and 1.01 does not. The receivable is told first if both are open.
  if (exceeds(receivable, 1)) return '有应收金额，请先申请对账补差'
  if (exceeds(payable, 1)) return '有应付金额，请先申请对账补差'
  return undefined
}

/**
 * What was paid comes first, so 1000 paid and 998.5 signed for leave 1.5 payable. A missing bill
 * is passed on as missing figures.
 */
export const saleBalance = ({ saleBillMain: bill }: SaleBal) => splitBalance(bill?.gashMoney, bill?.outMoney)

export const hasPlatformFreight = ({ order, isQuote }: SaleBal) =>
  (sameCode(order?.zyType, 1) || sameCode(order?.zyType, 2)) && sameCode(isQuote, 1)

/**
 * Both weight and money must be there; a missing figure reads as zero and counts as unsigned.
 */
const isSignedFor = ({ saleBillMain: bill }: SaleBal) =>
  numberOf(bill?.outWeight) !== 0 && numberOf(bill?.outMoney) !== 0

function isInterestWaived({ removePenaltyOrder, corpSufficeRateCount, order }: SaleBal) {
  if (sameCode(removePenaltyOrder, 1)) return true
  // The difference is positive when the order's day lies before 2021-02-24, so that day itself is
  // not waived. An order without a date gets no waiver on this ground.
  return exceeds(corpSufficeRateCount, 0) && dateDiff(String(order?.bizDate), '2021-02-24') > 0
}

function openPenalty(sale: SaleBal, exemptOrders: string[]) {
  const bill = sale.saleBillMain
  if (!bill || !sameCode(bill.isPenalty, 1)) return undefined
  // An exempt order skips only this check and still has to clear its interest below.
  if (exceeds(bill.penaltyMoney, 1) && !exemptOrders.includes(String(bill.orderID)))
    return '该订单有违约金待核销，请及时核销方可申请结算！'
  if (exceeds(bill.penaltyInterest, 1) && !isInterestWaived(sale))
    return '此订单存在逾期付款利息未核销，请及时核销方可申请结算！'
  return undefined
}

function openDelivery(sale: SaleBal) {
  // With isStock at 0 and isIn at 1, a contract may be settled unsigned, but unconfirmed pickups
  // still stop it.
  const needsNoSignOff = sameCode(sale.isStock, 0) && sameCode(sale.isIn, 1)
  if (!isSignedFor(sale) && !needsNoSignOff) return '客户尚未签收，销售合同不能结算'
  if (exceeds(sale.isCanBal, 0)) return '该销售合同存在未出库确认的提单记录，请先进行出库确认'
  return undefined
}

/**
 * For settling, the first of three checks to give a text wins, and the remark is not looked at.
 * Any other purpose is treated as a void.
 */
export function saleRefusal(sale: SaleBal, { purpose, remark }: Wish, exemptOrders: string[]) {
  if (purpose === 'settle')
    return openPenalty(sale, exemptOrders) ?? openDifference(saleBalance(sale)) ?? openDelivery(sale)

  if (sameCode(sale.payCashCount, 1)) return '采购无货退款的款项尚未退回，无法提交销售合同作废!'
  if (!remark) return noteMissing
  if (hasPlatformFreight(sale)) return '该订单存在帮找车业务，不可以进行作废操作！'
  // Applies to zyType 1 only; other orders may be voided although they are signed for.
  if (sameCode(sale.order?.zyType, 1) && isSignedFor(sale)) return '提单已出库，不能申请作废!'
  return undefined
}

/** What the customer's registration lacks, and whether that stops a settlement. */
export function realNameLack({ applyRealName, order, beforeTiming }: CustomerRealName) {
  const isEarly = beforeTiming === true
  if (!sameCode(applyRealName?.isRealName, 1) && !isEarly) {
    const text = '该单位账号尚未完成实名认证，请先去实名认证，且认证通过后需要收回盖章原件，否则无法申请结算'
    return { text, stops: true }
  }
  // Only an explicit 0 means the letter is still out; a missing value passes.
  if (!sameCode(applyRealName?.sqsTakeBack, 0)) return undefined
  // Without the letter, credit contracts are stopped and others only warned, so the caller must
  // look at stops and not just at the text.
  if (!isEarly && sameCode(order?.conType, credit))
    return { text: '您好，客户实名认证授权委托书盖章原件没有收回，不能结算', stops: true }
  return { text: '该单位账号的实名认证授权委托书盖章原件尚未收回，请尽快收回', stops: false }
}

export const purchaseBalance = ({ applyBalMain }: PurBal) => ({
  receivable: applyBalMain?.balGatherMoney,
  payable: applyBalMain?.balPayMoney,
})

export function purchaseRefusal(purchase: PurBal, { purpose, remark }: Wish) {
  // Missing figures become 0, so a settlement needs both weight and money, while one of them above
  // zero is enough to count as goods.
  const signed = [purchase.signWeight, purchase.signMoney].map(numberOf)
  if (purpose === 'settle')
    return openDifference(purchaseBalance(purchase)) ?? (signed.includes(0) ? '未入库不能进行结算操作!' : undefined)

  const hasGoods = signed.some((figure) => figure > 0)
  if (purpose === 'void' && hasGoods) return '已有签收重量不能提交作废申请!'
  if (purpose === 'void' && sameCode(purchase.isPayMoney, 1)) return '您有短驳流程，无法作废！'
  // An isCanBack of 0 refuses the refund even when no weight or money is signed for.
  if (purpose === 'refund' && (hasGoods || sameCode(purchase.isCanBack, 0))) return '货物已入库，不能申请无货退款。'
  // The note is checked last, so nobody is asked to write one for an application that would be
  // refused anyway.
  return remark ? undefined : noteMissing
}
