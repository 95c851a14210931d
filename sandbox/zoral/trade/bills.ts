/*
 * Files bills under an order and carries them through review, refusal and cancellation. `add`
 * stores the bill and takes its deposit and cover from the wallet; then `file` leaves the next
 * step to the bill's kind, by default a later decision of the staff, while `record` approves at
 * once. The state is `permit` and `status` together: a refused bill has permit -1 and status 0, a
 * closed one -1 and 1. Both ends run through `turnDown`, which gives the money back under the
 * bill's id.
 */
import { minus, plus, rounded, sum, times } from '../../exact.ts'
import type { Bill, BillLine, FiledLine, Kind, LogStep, Order, Trade } from './model.ts'
import { balanceOf, book, giveBack } from './wallet.ts'

/** Neither refused nor closed. */
export const isLive = ({ permit, status }: Bill) => permit !== -1 && status === 0
/**
 * Kinds are compared as objects, so pass the kind itself and not a copy.
 */
export const billsOf = ({ bills }: Order, kind?: Kind) => bills.filter((bill) => !kind || bill.kind === kind)
export const live = (order: Order, kind?: Kind) => billsOf(order, kind).filter(isLive)
export const approved = (order: Order, kind?: Kind) => live(order, kind).filter(({ permit }) => permit === 1)

/** Of any kind, unless some are named. */
export function findBill({ orders }: Trade, id: unknown, ...kinds: Kind[]) {
  for (const order of orders) {
    const bill = order.bills.find((one) => one.id === Number(id))
    // The kind is part of the match: a bill of another kind isn't returned, even if its id fits.
    if (bill && (!kinds.length || kinds.includes(bill.kind))) return { order, bill }
  }
  return undefined
}

/** What bills hold of one line of their order. */
export const linesFor = (bills: Bill[], id: number) =>
  bills.flatMap(({ lines }) => lines.filter(({ lineID }) => lineID === id))
/**
 * Rounded once, after adding up the unrounded products.
 */
export const amountOf = (lines: BillLine[]) => rounded(sum(lines, ({ weight, price }) => times(weight, price)))

/** Weight and amount are those of the lines, unless they are given. */
export type Draft = Pick<Bill, 'by' | 'corp'> &
  Partial<Pick<Bill, 'corpID' | 'sourceID' | 'weight' | 'amount' | 'remark' | 'deposit' | 'cover' | 'details'>> & {
    lines?: BillLine[]
  }

export const weightOf = (lines: BillLine[]) => sum(lines, ({ weight }) => weight)
export const quantityOf = (lines: BillLine[]) => sum(lines, ({ quantity }) => quantity)
/**
 * Changes lines and totals together. Setting `lines` alone would leave the old weight and amount
 * on the bill. The wallet isn't touched.
 */
export const setLines = (bill: Bill, lines: FiledLine[]) =>
  Object.assign(bill, { lines, weight: weightOf(lines), amount: amountOf(lines) })

/**
 * A balance that is just enough will do. `add` doesn't ask this itself, so callers have to check
 * before filing.
 */
export const walletCovers = (trade: Trade, { by, deposit, cover }: Draft) =>
  plus(deposit, cover) <= balanceOf(trade, by)

function note(trade: Trade, bill: Bill, permitType: LogStep['permitType'], permitTypeName: string, opinion = '') {
  bill.log.push({ permitType, permitTypeName, remarkToOperator: opinion, permitDate: trade.now() })
}

function add(trade: Trade, order: Order, kind: Kind, draft: Draft) {
  const { lines = [] } = draft
  // The count of bills makes the id, so bills must stay in the array even when closed. The first
  // of order 90318 is 9031851, the next 9031852.
  const id = order.id * 100 + 51 + order.bills.length
  const createDate = trade.now()
  // The order of the fields matters: a draft may override the defaults above it, such as weight
  // and amount, but not the lines' ids, permit, status or log below it. The number takes
  // characters 2 to 9 of the creation date, so `now` has to start with a four-digit year, month
  // and day.
  const bill: Bill = {
    id,
    kind,
    billNo: `${kind.prefix}${createDate.slice(2, 10).replaceAll('-', '')}${id}`,
    createDate,
    weight: weightOf(lines),
    amount: amountOf(lines),
    remark: '',
    deposit: 0,
    cover: 0,
    details: {},
    ...draft,
    lines: lines.map((line, at) => ({ ...line, id: id * 1000 + at + 1 })),
    permit: 0,
    status: 0,
    log: [],
  }
  order.bills.push(bill)
  // A deposit of 500 and a cover of 200 are booked as -700. The bill's id goes along because
  // `giveBack` is called with it later.
  book(trade, bill.by, minus(0, bill.deposit, bill.cover), id)
  note(trade, bill, 3, '审核中')
  return bill
}

export function approve(trade: Trade, order: Order, bill: Bill) {
  bill.permit = 1
  note(trade, bill, 1, '审核通过')
  // Runs last, so that the kind's hook finds the bill already approved.
  bill.kind.onApproval?.(trade, order, bill)
}

export function turnDown(trade: Trade, bill: Bill, name: string, opinion?: string) {
  bill.permit = -1
  note(trade, bill, 2, name, opinion)
  giveBack(trade, bill.by, bill.id)
}

/** The staff refuse a bill when its remark says 拒绝. */
export function decide(trade: Trade, order: Order, bill: Bill) {
  // The decision comes after a delay, in which the bill may have been cancelled. Without this
  // check it could be approved after its money went back.
  if (bill.permit !== 0) return
  const { objection = '合同条款不符合要求，请修改后重新提交' } = bill.kind
  if (bill.remark.includes('拒绝')) turnDown(trade, bill, '审核不通过', objection)
  else approve(trade, order, bill)
}
export const review = (trade: Trade, order: Order, bill: Bill) => trade.staff.later(() => decide(trade, order, bill))

export function file(trade: Trade, order: Order, kind: Kind, draft: Draft) {
  const bill = add(trade, order, kind, draft)
  // The bill is already in the order and paid from the wallet when a kind's own `onFiling` runs.
  const { onFiling = review } = kind
  onFiling(trade, order, bill)
  return bill
}

/** For what needs no review. */
export function record(trade: Trade, order: Order, kind: Kind, draft: Draft) {
  const bill = add(trade, order, kind, draft)
  // The remark isn't looked at here, so 拒绝 has no effect.
  approve(trade, order, bill)
  return bill
}

/** Ends a bill, approved or not. Its lines are free again, and the wallet has back what it put up. */
export function close(trade: Trade, bill: Bill) {
  bill.status = 1
  turnDown(trade, bill, '已取消')
}

/** Withdraws a bill that isn't approved, and tells how that went. */
export function cancel(trade: Trade, bill: Bill) {
  if (bill.status === 1) return '该单据已取消，请勿重复操作'
  // An approved bill is turned away here, though `close` itself would end it. One that was refused
  // can still be cancelled.
  if (bill.permit === 1) return '该单据已审核通过，不能取消'
  close(trade, bill)
  return '取消成功'
}

/** Why it was refused. */
export const objectionTo = ({ permit, status, log }: Bill) =>
  permit === -1 && status === 0 ? log.at(-1)!.remarkToOperator : null

/** What lists tell of a bill of any kind. */
export const billRow = (order: Order, { id, billNo, createDate, weight, amount, permit, status, ...bill }: Bill) => ({
  ...bill.details,
  id,
  orderID: order.id,
  billNo,
  createDate,
  conWeight: weight,
  conMoney: amount,
  permit,
  status,
  custDelStatus: status === 1 ? 2 : 0,
  isCalApplyDel: Number(permit === 1 && status === 0),
})
