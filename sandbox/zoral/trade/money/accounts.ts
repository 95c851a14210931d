import { figure, plus, rounded, sum, times } from '../../../exact.ts'
import { approved, billRow, billsOf, isLive, live, weightOf } from '../bills.ts'
import { isSettled } from '../figures.ts'
import { filesOf, slots } from '../goods/files.ts'
import { acceptancesOf } from '../goods/processing.ts'
import { chargeOf, deliveredLines, keptWeightOf } from '../goods/signed.ts'
import { following, linesOf, trailOf } from '../goods/trail.ts'
import { arrival, delivery, entry, processing, shortTransport, transport } from '../kinds/goods.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Kind, Order, Trade } from '../model.ts'

/*
 * The money of a contract. Receipts, payments, differences and settlements are bills of the order, and have the
 * contract as their source.
 */

const contractTypes = new Map<Kind, { paytype: number; contype: string }>([
  [sale, { paytype: 6, contype: '销售合同' }],
  [purchase, { paytype: 1, contype: '采购合同' }],
  [processing, { paytype: 3, contype: '加工合同' }],
  [transport, { paytype: 4, contype: '运输合同' }],
  [shortTransport, { paytype: 5, contype: '短驳合同' }],
])
/** Those that are approved and not void: the sale first, the short transports last. */
export const contractsOf = (order: Order) => [...contractTypes.keys()].flatMap((kind) => approved(order, kind))

/** Money that names no contract is the sale's, or that of the first purchase from its payee. */
function contractIDOf(order: Order, { kind, sourceID, corpID }: Bill) {
  if (sourceID) return sourceID
  if (kind.adds?.gatherMoney) return approved(order, sale)[0]?.id
  return approved(order, purchase).find((contract) => contract.corpID === corpID)?.id
}

/** The receipts or payments of a contract, waiting or approved. */
export const moneyOn = (order: Order, { id }: Bill) =>
  live(order).filter(
    (bill) => (bill.kind.adds?.gatherMoney || bill.kind.adds?.payMoney) && contractIDOf(order, bill) === id,
  )

/** What has been received on a sale, or paid on any other contract. */
export const paidOn = (order: Order, contract: Bill) =>
  sum(moneyOn(order, contract), ({ permit, amount }) => (permit === 1 ? amount : 0))

/** The lines that fulfil a contract: delivered, entered, accepted or carried to their end. */
export function signedLinesOf(order: Order, contract: Bill) {
  const { kind } = contract
  if (kind === sale) return deliveredLines(order)
  if (kind === processing) return linesOf(acceptancesOf(order, contract))
  if (kind === purchase) return linesOf(approved(order, entry).filter(({ sourceID }) => sourceID === contract.id))
  const ended = linesOf(approved(order, kind === transport ? delivery : arrival))
  const carrierOf = (id: number) => trailOf(order, id).findLast(({ bill }) => bill.kind === kind)?.bill
  return ended.filter(({ id }) => carrierOf(id) === contract)
}

export function signedOn(order: Order, contract: Bill) {
  const { kind, details } = contract
  const lines = signedLinesOf(order, contract)
  if (kind === sale || kind === purchase)
    return { signWeight: sum(lines, keptWeightOf), signMoney: sum(lines, chargeOf) }
  const signWeight = weightOf(lines)
  const price = Number(kind === processing ? details.procPrice : details.transPrice)
  return { signWeight, signMoney: plus(rounded(times(signWeight, price)), figure(details.difMoney)) }
}

/** The differences of a contract, or its settlements, voids and refunds, in whatever state. The oldest first. */
export const applicationsOn = (order: Order, contract: Bill, role: Kind['role']) =>
  following(order, contract).filter(({ kind }) => kind.role === role)

export const isContractSettled = (order: Order, contract: Bill) =>
  isSettled(order) || applicationsOn(order, contract, 'settlement').some((bill) => isLive(bill) && bill.permit === 1)

/** A difference or a settlement ends the paying. */
export const takesPayments = (order: Order, contract: Bill) =>
  contract.permit === 1 &&
  isLive(contract) &&
  !isSettled(order) &&
  !following(order, contract).some((bill) => bill.kind.role && isLive(bill))

/** What both hubs tell of a contract. */
export const contractRow = (order: Order, contract: Bill) => ({
  ...contractTypes.get(contract.kind),
  id: contract.id,
  billNo: contract.billNo,
  conWeight: contract.weight,
  conMoney: contract.amount,
  ...signedOn(order, contract),
  prepayMoney: paidOn(order, contract),
  difCount: applicationsOn(order, contract, 'difference').filter(isLive).length,
  balCount: applicationsOn(order, contract, 'settlement').filter(isLive).length,
  isCorvuOrder: contract.details.isCorvuOrder ?? 0,
  corvuOrder: contract.details.corvuOrder ?? null,
  purMainID: contract.details.purMainID ?? contract.id,
})

/** A contract goes by its own id, or by the one that it has on the linked platform. */
export function findContract({ orders }: Trade, id: unknown, ...kinds: Kind[]) {
  for (const order of orders) {
    const contract = order.bills.find((bill) => bill.id === Number(id) || bill.details.purMainID === Number(id))
    if (contract && kinds.includes(contract.kind)) return { order, contract }
  }
  return undefined
}

/** An application as the records show it. Its details name its `subSortType` and `subSortTypeName`. */
export const applicationRow = (trade: Trade, order: Order, bill: Bill) => ({
  ...billRow(order, bill),
  corp: bill.corp,
  allBillID: bill.sourceID ?? null,
  allBillNo: billsOf(order).find(({ id }) => id === contractIDOf(order, bill))?.billNo ?? null,
  applyMoney: bill.amount,
  countFile: filesOf(trade, bill.id, slots.bankReceipt).length,
})
