/*
 * Decides whether a contract can end by settlement, void or refund, and carries out what follows.
 * A form's code picks an entry of reasons, endingDraft makes the application, and the kind's
 * whyNot names what stands in the way. That check runs again when the staff get to the
 * application, since the order may have changed by then. On approval the wallet's holds are
 * released, a void or refund also undoes the payments, and the order is closed once its contracts
 * are settled.
 */
import type { Account } from '../../../accounts.ts'
import { minus } from '../../../exact.ts'
import { approved, close, decide, isLive, live, record, turnDown, type Draft } from '../bills.ts'
import { isOut } from '../goods/ladings.ts'
import { following, linesOf, sourceOf, untouched } from '../goods/trail.ts'
import { lading, processing, shortLading, shortTransport, transport } from '../kinds/goods.ts'
import { settlement } from '../kinds/money.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import { stockMatch } from '../kinds/stockMatch.ts'
import type { Bill, Kind, Order, Trade } from '../model.ts'
import { contractsOf, isContractSettled, moneyOn, paidOn, signedOn } from '../money/accounts.ts'
import { bookTo } from '../money/companies.ts'
import { giveBack } from '../wallet.ts'
import { adjustPaid, openOn } from './balance.ts'

/* A contract ends with its settlement, or with a void or a refund while its goods haven't moved. */

export function hasMoved(order: Order, contract: Bill) {
  const bills = live(order)
  // A sale's own lines are not followed. Any line in a live bill that comes from another line
  // shows that goods are on their way.
  if (contract.kind === sale) return linesOf(bills).some(({ sourceID }) => sourceID)
  // One line taken up by a live bill is enough to count as moved.
  return untouched(contract.lines, bills).length < contract.lines.length
}

export const hasPaidSuppliers = (order: Order) => approved(order, purchase).some((one) => paidOn(order, one) > 0)
export const ladingsNotOut = (order: Order) => approved(order, lading).filter((bill) => !isOut(order, bill))

/** Every line of a transport is on a bill of lading, and every one of these has left its depot. */
export function isAllOut(order: Order, contract: Bill) {
  // Refused and withdrawn bills of lading don't count, so their lines are untouched again. A
  // transport without a bill of lading is thus not out, although every on an empty list is true.
  const ladings = following(order, contract, contract.kind === transport ? lading : shortLading).filter(isLive)
  return !untouched(contract.lines, ladings).length && ladings.every((bill) => isOut(order, bill))
}

function whyNoSettlement(order: Order, contract: Bill) {
  const { kind } = contract
  if (!signedOn(order, contract).signWeight) return '该合同尚未签收，不能结算'
  // Up to 1 open either way is let through; -200 or 50 needs a difference first.
  if (Math.abs(openOn(order, contract)) > 1) return '该合同存在差额，请先申请对账补差'
  const isCarriage = kind === transport || kind === shortTransport
  // A sale waits for the approved bills of lading of the whole order, a transport for its own.
  const isUnderWay = kind === sale ? ladingsNotOut(order).length : isCarriage && !isAllOut(order, contract)
  return isUnderWay ? '提单未全部出库，不能结算' : undefined
}

function whyNoVoid(order: Order, contract: Bill) {
  if (hasMoved(order, contract)) return '该合同已有货物流转，不能作废'
  // A code, not a text to show, unlike the other answers.
  if (contract.kind === sale && hasPaidSuppliers(order)) return '-2'
  return contract.kind === purchase && paidOn(order, contract) > 0 ? '该合同已付款，请申请无货退款' : undefined
}

function whyNoRefund(order: Order, contract: Bill) {
  if (hasMoved(order, contract)) return '货物已入库，不能申请无货退款'
  return paidOn(order, contract) > 0 ? undefined : '该合同尚未付款，无需退款'
}

/** Payments that still wait are dropped, and the wallet has back what it put up for the contract and its payments. */
function release(trade: Trade, order: Order, contract: Bill) {
  // Waiting payments are turned down before the contract's own hold is returned, so none can be
  // approved on an ended contract.
  for (const bill of moneyOn(order, contract)) {
    if (bill.permit === 0) turnDown(trade, bill, '审核不通过', '合同已结算或作废')
    else giveBack(trade, bill.by, bill.id)
  }
  giveBack(trade, contract.by, contract.id)
}

/** Closes a contract and undoes what was paid on it. A customer's money always stays on its account. */
function rescind(trade: Trade, order: Order, contract: Bill, { details }: Bill) {
  // Read before the correction below, which brings the paid sum to 0: 76,000 paid is met by an
  // entry of -76,000.
  const paid = paidOn(order, contract)
  for (const bill of moneyOn(order, contract)) bill.sourceID = contract.id
  adjustPaid(trade, order, contract, minus(0, paid))
  if (contract.kind === sale) {
    bookTo(trade, contract.corp, paid)
    // Goods matched from stock belong to the sale and are let go with it.
    for (const match of live(order, stockMatch)) close(trade, match)
  } else if (details.isMoneyType === 1) {
    // A supplier's account is touched only when the application asks for it by isMoneyType;
    // otherwise the payment is just undone.
    bookTo(trade, contract.corp, minus(0, paid))
  }
  close(trade, contract)
}

/** The order is settled with the last of its contracts. */
function finish(trade: Trade, order: Order) {
  // Without an approved sale, as after its void, there is nothing to settle and no record is made.
  const [sold] = approved(order, sale)
  if (!sold || !contractsOf(order).every((contract) => isContractSettled(order, contract))) return
  record(trade, order, settlement, { by: sold.by, corp: sold.corp })
  for (const { by, id } of order.bills) giveBack(trade, by, id)
}

export interface Ending extends Kind {
  /**
   * The reason against the ending, or undefined if it can go ahead.
   */
  whyNot: (order: Order, contract: Bill) => string | undefined
}

const ending = (prefix: string, whyNot: Ending['whyNot'], andThen?: typeof rescind): Ending => ({
  prefix,
  role: 'settlement',
  objection: '单据不齐，请补齐后重新申请',
  whyNot,
  // Goods and money can move while the application waits.
  onFiling: (trade, order, bill) =>
    trade.staff.later(() => {
      // An application withdrawn or decided in the meantime is left as it is. For a waiting one,
      // goods entered since a void was filed are reason enough to turn it down.
      if (bill.permit === 0 && whyNot(order, sourceOf(order, bill)!)) {
        turnDown(trade, bill, '审核不通过', '合同的货物或款项已有变动，请重新申请')
      }
      decide(trade, order, bill)
    }),
  onApproval(trade, order, bill) {
    const contract = sourceOf(order, bill)!
    // The order of these steps matters: waiting payments go before the paid sum is undone, and
    // finish comes last so that it finds a voided contract already closed.
    release(trade, order, contract)
    andThen?.(trade, order, contract, bill)
    finish(trade, order)
  },
})
/**
 * A settlement leaves contract and payments standing, so it has no further step. Void and refund
 * share rescind and differ in their conditions.
 */
const settling = ending('HJ', whyNoSettlement)
const voiding = ending('ZF', whyNoVoid, rescind)
const refund = ending('TK', whyNoRefund, rescind)

/** By the code that a form sends as its `billType`. */
export const reasons: { [code: number]: { of: Kind; kind: Ending; name: string } } = {
  24: { of: sale, kind: settling, name: '销售合同结算' },
  72: { of: sale, kind: voiding, name: '销售合同作废' },
  50: { of: purchase, kind: settling, name: '采购合同结算' },
  53: { of: purchase, kind: voiding, name: '采购合同作废' },
  51: { of: purchase, kind: refund, name: '采购合同无货退款' },
  59: { of: processing, kind: settling, name: '加工合同结算' },
  60: { of: processing, kind: voiding, name: '加工合同作废' },
  56: { of: transport, kind: settling, name: '运输合同结算' },
  27: { of: transport, kind: voiding, name: '运输合同作废' },
  57: { of: shortTransport, kind: settling, name: '短驳合同结算' },
  29: { of: shortTransport, kind: voiding, name: '短驳合同作废' },
}

export function endingDraft(order: Order, contract: Bill, code: number, by: Account, isMoneyType = 0) {
  const { id: sourceID, corp, corpID } = contract
  const { signMoney } = signedOn(order, contract)
  // Voiding a sale under zyType 1 keeps 72 as billType; any other ending has 11, while subSortType
  // holds the code itself.
  const asksCustomer = code === 72 && order.terms.zyType === 1
  const details = {
    subSortType: code,
    subSortTypeName: reasons[code]!.name,
    billType: asksCustomer ? 72 : 11,
    signMoney,
    prePayMoney: paidOn(order, contract),
    isMoneyType,
  }
  // The amount is what was signed for, not what is open.
  return { by, corp, corpID, sourceID, amount: signMoney, details } satisfies Draft
}
