/*
 * Files applications for payment as bills of the order and lists them again. An application takes
 * its payee and its source from the contract, and that source is how `moneyOn` finds it later,
 * both for the waiting check and for the sum paid.
 */
import type { Account } from '../../../accounts.ts'
import { figure } from '../../../exact.ts'
import { billsOf, file } from '../bills.ts'
import { text } from '../forms.ts'
import { payment, wasAppliedFor } from '../kinds/money.ts'
import type { Bill, Fields, Order, Trade } from '../model.ts'
import { applicationRow, moneyOn } from './accounts.ts'

export const paymentTypes = {
  goods: { subSortType: 14, subSortTypeName: '采购合同付款申请' },
  processing: { subSortType: 65, subSortTypeName: '加工合同付款申请' },
  warehouse: { subSortType: 44, subSortTypeName: '仓库费用付款申请' },
}
export type PaymentType = (typeof paymentTypes)[keyof typeof paymentTypes]

/**
 * `moneyOn` leaves out bills that aren't live, so a withdrawn application doesn't count as
 * waiting.
 */
export const isPaymentWaiting = (order: Order, contract: Bill) =>
  moneyOn(order, contract).some(({ permit }) => permit === 0)

interface Application {
  type: PaymentType
  /** The form's fields, which the bill keeps as they came. */
  asked: Fields
  by: Account
  deposit?: number
}

export function applyForPayment(trade: Trade, order: Order, contract: Bill, { type, asked, ...draft }: Application) {
  // In the details the later spread wins: a `subSortType` or `isPayEnd` sent with the form is
  // replaced by the one set here.
  return file(trade, order, payment, {
    ...draft,
    corp: contract.corp,
    corpID: contract.corpID,
    sourceID: contract.id,
    amount: figure(asked.applyMoney),
    remark: text(asked.remark),
    details: { ...asked, ...type, isPayEnd: 0 },
  })
}

/** The newest first, without those that were withdrawn. */
export const paymentRows = (trade: Trade, order: Order) =>
  billsOf(order, payment)
    .filter((bill) => wasAppliedFor(bill) && bill.status === 0)
    .map((bill) => ({ ...paymentTypes.goods, isPayEnd: 0, ...applicationRow(trade, order, bill) }))
    .toReversed()
