import { figure, minus } from '../../../exact.ts'
import { isLive, record } from '../bills.ts'
import { text } from '../forms.ts'
import { payment, receipt } from '../kinds/money.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, Order, Trade } from '../model.ts'
import { applicationsOn, isContractSettled, paidOn, signedOn } from '../money/accounts.ts'

/** What was signed for and isn't paid; below 0, what was paid too much. */
export const openOn = (order: Order, contract: Bill) =>
  minus(signedOn(order, contract).signMoney, paidOn(order, contract))

/** The same as the platform sees it: it receives on a sale, and pays on any other contract. */
export function balanceOf({ kind }: Bill, open: number) {
  const toPay = kind === sale ? minus(0, open) : open
  return { balGatherMoney: Math.max(0, minus(0, toPay)), balPayMoney: Math.max(0, toPay) }
}

/** Changes what counts as paid on a contract, without a bank's transfer. */
export function adjustPaid(trade: Trade, order: Order, contract: Bill, amount: number) {
  const { id: sourceID, kind, by, corp, corpID } = contract
  if (amount) record(trade, order, kind === sale ? receipt : payment, { sourceID, by, corp, corpID, amount })
}

/** Why nothing can be applied for on a contract just now. */
export function whyClosed(order: Order, contract: Bill) {
  if (!isLive(contract) || contract.permit !== 1) return '该合同未生效或已作废'
  if (isContractSettled(order, contract)) return '该合同已结算'
  const applications = [
    ...applicationsOn(order, contract, 'difference'),
    ...applicationsOn(order, contract, 'settlement'),
  ]
  return applications.some(({ permit }) => permit === 0) ? '该合同有正在审核中的申请，请勿重复提交' : undefined
}

/** Why a form's receivable and payable won't do for so much that is open. They may be a cent apart. */
export function whyStale(form: Fields, contract: Bill, open: number) {
  const { balGatherMoney, balPayMoney } = balanceOf(contract, open)
  const stated = minus(figure(form['applyBalMain.balPayMoney']), figure(form['applyBalMain.balGatherMoney']))
  return Math.abs(minus(stated, minus(balPayMoney, balGatherMoney))) > 0.01 ? '金额已变化，请刷新后重试' : undefined
}

const noteKeys = ['applyBalMain.remark', 'applyPayMain.remark', 'applyPayMain.difRemark', 'transBillMain.difRemark']
export const notesOf = (form: Fields) =>
  noteKeys
    .map((key) => text(form[key]))
    .filter(Boolean)
    .join('；')
