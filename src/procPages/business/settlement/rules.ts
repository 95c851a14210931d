import type { Fee, Means } from '@/api/procApi/invoice/fees'
import { sameCode, type Id } from '@/common/codes'
import { numberOf, round, sum, type Figure } from '@/common/decimal'
import { orDash } from '@/common/texts'

// Which fees can be paid together, and by whom.

/** The company that the ticked fees are invoiced to. '' admits any; null is that of a fee which names none. */
export interface Payer {
  name: string | null
  id: Id | null
}
export const anyPayer: Payer = { name: '', id: '' }

/** What the taps so far have decided. It holds as long as any fee is ticked. */
export interface Terms {
  payer: Payer
  /** 全选 hasn't stopped at a fee that another company has to pay. */
  paymentWjw: boolean
  /** Another company may be asked. */
  repayOther: boolean
}
export const firstTerms: Terms = { payer: anyPayer, paymentWjw: true, repayOther: true }

const isInvoiced = ({ isInVoiced }: Fee) => sameCode(isInVoiced, 1) || sameCode(isInVoiced, 2)
const payerOf = (fee: Fee): Payer => ({ name: fee.invoiceFeeCorp ?? null, id: fee.invoiceFeeCorpID ?? null })
const hasOtherTitle = (fee: Fee) => isInvoiced(fee) && (fee.owner ?? null) !== payerOf(fee).name
const admits = ({ name }: Payer, fee: Fee) => name === '' || name === payerOf(fee).name
const isRegistered = (fee: Fee) => sameCode(fee.isreg, 1)

const otherPayer = '所选的结算明细不是同一结算单位，无法结算！'
const oneByOne = '其中有费用不能全选，请逐条勾选！'
const unregistered = (fee: Fee) => `结算单位《${orDash(fee.invoiceFeeCorp)}》尚未注册，须注册后才能结算!`
const askTitle = (fee: Fee) => `发票抬头与货主单位不是同一单位,请找《${orDash(fee.invoiceFeeCorp)}》单位代付`

/** A tap on a fee's box, whether it ticks or unticks. */
export function tapFee(fee: Fee, before: Terms): { isRefused: boolean; terms: Terms; message?: string } {
  const terms = { ...before }
  let message: string | undefined
  if (hasOtherTitle(fee)) {
    if (!isRegistered(fee)) return { isRefused: true, terms, message: unregistered(fee) }
    message = `${askTitle(fee)}!`
  }
  if (admits(terms.payer, fee)) terms.payer = payerOf(fee)
  else if (isInvoiced(fee)) return { isRefused: true, terms, message: otherPayer }
  terms.repayOther = numberOf(fee.agencyFlag) <= 0
  return { isRefused: false, terms, message }
}

/** 全选 goes down the list as far as the first invoiced fee. Without `passed` it has failed, and no tick stays. */
export function tickAll(fees: Fee[], terms: Terms): { passed?: Fee[]; terms: Terms; message?: string } {
  let { payer } = terms
  for (const [at, fee] of fees.entries()) {
    if (admits(payer, fee)) payer = payerOf(fee)
    else if (isInvoiced(fee)) return { terms, message: otherPayer }

    if (!isInvoiced(fee)) continue
    if (!hasOtherTitle(fee)) return { terms, message: oneByOne }
    if (!isRegistered(fee)) return { terms, message: unregistered(fee) }
    return { passed: fees.slice(0, at), terms: { ...terms, paymentWjw: false }, message: `${askTitle(fee)}！` }
  }
  return { passed: fees, terms }
}

/** The sum of the amounts as they are shown. */
export const totalOf = (fees: Fee[]) => sum(fees.map(({ feeSum }) => round(feeSum, 2)))
export const hasAgency = (fee: Fee) => numberOf(fee.agencyFlag) !== 0

export interface Balance {
  id: '1' | '2'
  name: string
  price: Figure
}

/** What the payment screen is opened with. */
export function handOver(fees: Fee[], { payer, paymentWjw, repayOther }: Terms, means: Means = {}) {
  const payment: Balance[] = [
    { id: '1', name: '账户余额', price: means.corpMoney },
    { id: '2', name: '余料款余额', price: means.corpLeftMoney },
  ]
  return {
    idsStr: fees.map(({ id }) => id).join(','),
    allPrice: totalOf(fees),
    cancelFeeAgency: fees.every(({ agencyFlag }) => sameCode(agencyFlag, 1)),
    paymentWjw: paymentWjw && !fees.some(hasOtherTitle),
    repayOther,
    payment,
    showCoupon: Boolean(means.couponList?.length),
    leftMoney: means.leftMoney,
    tokenID: means.tokenID,
    invoicefeecorp: payer.name,
    invoicefeecorpid: payer.id,
  }
}
export type HandOver = ReturnType<typeof handOver>
