import type { TransBillMain } from '@/api/order/goods'
import type { TransportStage } from '@/api/order/transport'
import { sameCode } from '@/common/codes'
import { exceeds, numberOf, product } from '@/common/decimal'
import { money, tons } from '@/common/figures'
import { orDash } from '@/common/texts'
import { cash } from '@/common/trade'
import type { Fact } from '@/components/records/FactList.vue'
import { isApproved, isReturned, isWaiting } from '../goods'
import type { Kind } from './kinds'

// A bill has its `payMoney` once the carrier has confirmed the price.
const isPayable = ({ payMoney }: TransBillMain) => exceeds(payMoney, 0)

export const canCancel = (bill: TransBillMain) => isPayable(bill) && (isWaiting(bill) || isReturned(bill))
export const canVoid = (bill: TransBillMain) =>
  isApproved(bill) && sameCode(bill.status, 0) && sameCode(bill.isCalApplyDel, 1)
/** Whether any of its goods are left for a bill of lading has to be asked. */
export const mayHaveLading = (bill: TransBillMain) => isPayable(bill) && isApproved(bill)

/** The button that shows a bill in print, and the form in which it is printed: they changed on 4 June 2019. */
export function printOf(bill: TransBillMain) {
  const isNewForm = numberOf(bill.billVersion) >= 20190604
  if ((bill.payMoney ?? '') === '') return { text: '提单查看', type: isNewForm ? 5 : 1 }
  if (isPayable(bill) && (isApproved(bill) || isWaiting(bill))) return { text: '打印查看', type: isNewForm ? 3 : 5 }
  return undefined
}

/** No more goods go to such a customer before the signed sales contract is back. */
export const owesTooMuch = ({ order, applyRealName, isSaleBack }: TransportStage) =>
  !sameCode(order?.conType, cash) && !sameCode(applyRealName?.sqsTakeBack, 1) && !exceeds(isSaleBack, 0)

function priceFact(label: string, { type, transPrice }: TransBillMain): Fact {
  if (!sameCode(type, 5)) return { label }
  if (!numberOf(transPrice)) return { label, tag: { tone: 'waiting', text: '未报价' } }
  return { label, value: `${money(transPrice)}元` }
}

export function cardOf(kind: Kind, bill: TransBillMain): { notes: string[]; facts: Fact[] } {
  const amount = { label: '运输金额', value: `${money(product(bill.transPrice, bill.weight))}元`, main: true }
  if (kind === 'short')
    return {
      notes: [orDash(bill.billNo), `申请入库时间：${orDash(bill.createDate)}`],
      facts: [priceFact('费用单价', bill), amount, { label: '已开提单', value: `${tons(bill.pickWeight)}元` }],
    }
  return {
    notes: [`合同/提单号：${orDash(bill.billNo)}`, `申请日期：${orDash(bill.createDate)}`],
    facts: [
      priceFact('运输单价', bill),
      { label: '运输重量', value: `${tons(bill.weight)}吨` },
      amount,
      { label: '已开提单', value: money(bill.payMoney) },
    ],
  }
}
