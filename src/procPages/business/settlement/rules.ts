import type { Fee, Means } from '@/api/procApi/invoice/fees'
import { sameCode } from '@/common/codes'
import { numberOf, round, sum, type Figure } from '@/common/decimal'
import { orDash } from '@/common/texts'

// Which fees can be paid together, and by whom.

const isInvoiced = ({ isInVoiced }: Fee) => sameCode(isInVoiced, 1) || sameCode(isInVoiced, 2)
const hasOtherTitle = (fee: Fee) => isInvoiced(fee) && (fee.owner ?? null) !== (fee.invoiceFeeCorp ?? null)
const isRegistered = (fee: Fee) => sameCode(fee.isreg, 1)

/** The company that the ticked fees are invoiced to. '' admits any; null is that of a fee which names none. */
function payerOf(ticked: Fee[]) {
  const named = ticked.filter(({ invoiceFeeCorp }) => invoiceFeeCorp !== '')
  const fee = named.find(isInvoiced) ?? named[0]
  return fee ? { name: fee.invoiceFeeCorp ?? null, id: fee.invoiceFeeCorpID ?? null } : { name: '', id: '' }
}
function admits(ticked: Fee[], fee: Fee) {
  const { name } = payerOf(ticked)
  return !isInvoiced(fee) || name === '' || name === (fee.invoiceFeeCorp ?? null)
}

/** Which ways of settling all of these fees have in common. */
const waysOf = (fees: Fee[]) => ({
  cancelFeeAgency: fees.every(({ agencyFlag }) => sameCode(agencyFlag, 1)),
  /** The company may pay from its own means. */
  paymentWjw: !fees.some(hasOtherTitle),
  /** Another company may be asked: none has been yet. */
  repayOther: fees.every(({ agencyFlag }) => numberOf(agencyFlag) <= 0),
})
const goTogether = (fees: Fee[]) => fees.length < 2 || Object.values(waysOf(fees)).includes(true)

const otherPayer = '所选的结算明细不是同一结算单位，无法结算！'
const apart = '其中有费用已找人代付，有费用还须找人代付，请分开结算！'
const oneByOne = '其中有费用不能全选，请逐条勾选！'
const unregistered = (fee: Fee) => `结算单位《${orDash(fee.invoiceFeeCorp)}》尚未注册，须注册后才能结算!`
const askTitle = (fee: Fee) => `发票抬头与货主单位不是同一单位,请找《${orDash(fee.invoiceFeeCorp)}》单位代付`

/** Whether a fee may join those that are ticked. */
export function tickFee(fee: Fee, ticked: Fee[]): { isRefused: boolean; message?: string } {
  if (hasOtherTitle(fee) && !isRegistered(fee)) return { isRefused: true, message: unregistered(fee) }
  if (!admits(ticked, fee)) return { isRefused: true, message: otherPayer }
  if (!goTogether([...ticked, fee])) return { isRefused: true, message: apart }
  return { isRefused: false, message: hasOtherTitle(fee) ? `${askTitle(fee)}!` : undefined }
}

/** 全选 goes down the list as far as the first invoiced fee. Without `passed` it has failed, and no tick stays. */
export function tickAll(fees: Fee[], ticked: Fee[]): { passed?: Fee[]; message?: string } {
  const fee = fees.find(isInvoiced)
  if (!fee) return { passed: fees }
  const passed = fees.slice(0, fees.indexOf(fee))
  if (!admits([...ticked, ...passed], fee)) return { message: otherPayer }
  if (!hasOtherTitle(fee)) return { message: oneByOne }
  if (!isRegistered(fee)) return { message: unregistered(fee) }
  if (!goTogether([...ticked, ...passed])) return { message: apart }
  return { passed, message: `${askTitle(fee)}！` }
}

/** The sum of the amounts as they are shown. */
export const totalOf = (fees: Fee[]) => sum(fees.map(({ feeSum }) => round(feeSum, 2)))
export const hasAgency = (fee: Fee) => numberOf(fee.agencyFlag) !== 0

export interface Balance {
  id: '1' | '2'
  name: string
  price: Figure
}

/** What the payment screen is opened with. Only the fees themselves decide who may pay, not how they came to be ticked. */
export function handOver(fees: Fee[], means: Means = {}) {
  const payer = payerOf(fees)
  const payment: Balance[] = [
    { id: '1', name: '账户余额', price: means.corpMoney },
    { id: '2', name: '余料款余额', price: means.corpLeftMoney },
  ]
  return {
    idsStr: fees.map(({ id }) => id).join(','),
    allPrice: totalOf(fees),
    ...waysOf(fees),
    payment,
    showCoupon: Boolean(means.couponList?.length),
    leftMoney: means.leftMoney,
    tokenID: means.tokenID,
    invoicefeecorp: payer.name,
    invoicefeecorpid: payer.id,
  }
}
export type HandOver = ReturnType<typeof handOver>
