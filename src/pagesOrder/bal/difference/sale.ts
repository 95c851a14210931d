/*
 * Works out, checks and packs the price difference of a sales contract, whose lines each carry
 * their own difference price. The line prices are summed to a total, and that total, with what was
 * paid and signed for, gives the balance. The balance then decides both the refusal and the
 * figures of the application. Everything here is computed from its arguments, so the caller must
 * hand the same total to the refusal and to the application.
 */
import type { SaleDif, SaleDifLine } from '@/api/bal/differences'
import { sameCode } from '@/common/codes'
import { difference, exceeds, numberOf, product, quotient, round, sum } from '@/common/decimal'
import { money } from '@/common/figures'
import { formFields, formMap } from '@/common/formMap'
import { splitBalance } from '../../shared/money/balance'
import { inTons, inYuan } from '../../shared/money/units'
import { balanceFields, isEven, orZero, type Notes } from './rules'

/**
 * A loaded difference whose contract is known to be there. Callers have to rule out a missing
 * saleBillMain first, as the functions below read it unchecked.
 */
export type Sale = SaleDif & { saleBillMain: NonNullable<SaleDif['saleBillMain']> }

export const factsOf = ({ saleBillMain: contract, corpMoney }: Sale) => [
  { label: '单位名称', value: contract.custName, wide: true },
  { label: '合同编号', value: contract.billNo, wide: true },
  { label: '合同金额', value: inYuan(contract.saleMoney) },
  { label: '合同收款金额', value: inYuan(contract.gashMoney) },
  { label: '合同重量', value: inTons(contract.conWeight) },
  { label: '当前账户余额', value: inYuan(corpMoney?.leftMoney || 0) },
  { label: '已签收重量', value: inTons(contract.outWeight) },
  { label: '签收金额', value: inYuan(contract.outMoney) },
]
export const lineFacts = (line: SaleDifLine) => [
  { label: '单价(元)', value: money(line.unitPrice) },
  { label: '数量', value: line.quantity },
  { label: '重量', value: inTons(line.weight) },
  { label: '实提重量', value: inTons(line.outWeight) },
]

/**
 * Counts the weight picked up, not the weight ordered: 2 picked up at -30 and 1 at 10 make -50.
 */
export const totalOf = (lines: SaleDifLine[]) => sum(lines.map((line) => product(line.outWeight, line.difPrice)))

/**
 * Difference prices may take a tenth off the contract at most, or off what has been picked up of it. Without any there
 * is nothing to judge.
 */
export function isTooLow(lines: SaleDifLine[], { saleBillMain }: Sale) {
  const pickedUp = sum(lines.map((line) => product(line.unitPrice, line.outWeight)))
  // The smaller of the two is the measure, so a contract picked up only in part is judged by that
  // part. With 1000 in the contract and 1200 picked up, the floor is 900: a total of -300 just
  // passes, -301 is too low.
  const amount = Math.min(numberOf(saleBillMain.saleMoney), pickedUp)
  return lines.some((line) => numberOf(line.difPrice)) && exceeds(product(amount, 0.9), sum([pickedUp, totalOf(lines)]))
}

/**
 * What was paid beyond the signed sum is set against the difference. With 1000 paid, 900 signed
 * for and a total of 30, 70 is payable; a total of 130 makes 30 receivable instead.
 */
export const balanceOf = ({ saleBillMain }: Sale, total: number) =>
  splitBalance(round(difference(saleBillMain.gashMoney, saleBillMain.outMoney), 2), total)

/** The back-end gets an average only where the customer has paid more than was signed for. */
const averageOf = (sale: Sale, total: number) =>
  balanceOf(sale, 0).payable ? round(quotient(total, sale.saleBillMain.outWeight), 2) : 0

export function refusalOf(sale: Sale, total: number, isDifBal: boolean) {
  const { outWeight, outMoney } = sale.saleBillMain
  // Either figure at zero counts as not signed for.
  const isSigned = numberOf(outWeight) && numberOf(outMoney)
  if (sameCode(sale.isApplyBackCount, 0) && !isSigned) return '客户尚未签收，销售合同不能做补差'
  if (exceeds(sale.isCanBal, 0)) return '该销售合同存在未出库确认的提单记录，请先进行出库确认'
  // An even balance comes last, so that the reasons lying in the contract itself are told first.
  // With isDifBal set, it is no obstacle.
  if (isEven(balanceOf(sale, total)) && !isDifBal) return '应收应付都为0，无需做对账申请'
  return undefined
}

/**
 * The total is taken as given and not summed again from the lines. Prices that cannot be read go
 * out as 0, while ids carries the number of lines.
 */
export function applicationOf(sale: Sale, lines: SaleDifLine[], total: number, notes: Notes) {
  const contract = sale.saleBillMain
  return {
    ...formFields('applyPayMain', {
      corp: contract.corp,
      corpID: contract.corpID,
      allBillID: contract.id,
      allBillNo: contract.billNo,
      orderID: contract.orderID,
      orderBillNo: contract.orderBillNo,
      prePayMoney: contract.gashMoney,
      conWeight: contract.conWeight,
      signWeight: contract.outWeight,
      conMoney: contract.saleMoney,
      signMoney: contract.outMoney,
      subSortTypeName: '销售对账申请',
      subSortType: 90,
      difConMoney: total,
      difConprice: averageOf(sale, total),
      ...notes,
    }),
    ...balanceFields(balanceOf(sale, total)),
    ids: lines.length,
    isApplyBackCount: sale.isApplyBackCount,
    ...formMap(
      'applyPayLineList',
      lines.map((line) => ({
        allLineID: line.esLinkID,
        detailLineID: line.id,
        feePrice: line.unitPrice,
        feeItemName: line.steSpec,
        formTypeName: line.steName,
        feeWeight: line.weight,
        checkWeight: line.outWeight,
        difPrice: orZero(line.difPrice),
      })),
    ),
  }
}
