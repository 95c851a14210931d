import type { Account } from '../../../accounts.ts'
import { figure, minus, plus, rounded, sum, times } from '../../../exact.ts'
import type { Draft } from '../bills.ts'
import { keptWeightOf } from '../goods/signed.ts'
import { sourceOf } from '../goods/trail.ts'
import { processing, shortTransport, transport } from '../kinds/goods.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Kind, Order, Trade } from '../model.ts'
import { signedLinesOf } from '../money/accounts.ts'
import { bookTo } from '../money/companies.ts'
import { adjustPaid, openOn } from './balance.ts'

/** By how much a ton of each signed line changes its price, by the line's id. */
export type DifPrices = { [lineID: number]: number }

/** The new prices hold, and what is open then goes to the company's account: paid equals signed. */
function reconcile(trade: Trade, order: Order, bill: Bill) {
  const contract = sourceOf(order, bill)!
  const difPrices = bill.details.difPrices as DifPrices | undefined
  if (difPrices) {
    for (const line of signedLinesOf(order, contract)) {
      const difPrice = plus(figure(line.details?.difPrice), difPrices[line.id])
      line.details = { ...line.details, difPrice, proposal: undefined }
    }
  } else {
    contract.details.difMoney = plus(figure(contract.details.difMoney), bill.amount)
  }
  const open = openOn(order, contract)
  adjustPaid(trade, order, contract, open)
  bookTo(trade, contract.corp, contract.kind === sale ? minus(0, open) : open)
}

/** Its amount is what it changes of the signed amount. */
const difference: Kind = {
  prefix: 'BC',
  role: 'difference',
  objection: '补差依据不足，请补充说明和附件',
  onApproval: reconcile,
}
const saleDifference: Kind = { ...difference, adds: { signedMoney: 'amount' } }
export const differenceKindFor = ({ kind }: Bill) => (kind === sale ? saleDifference : difference)

const names = new Map<Kind, { subSortType: number; subSortTypeName: string }>([
  [sale, { subSortType: 90, subSortTypeName: '销售对账申请' }],
  [purchase, { subSortType: 91, subSortTypeName: '采购合同对账申请' }],
  [processing, { subSortType: 92, subSortTypeName: '加工合同对账申请' }],
  [transport, { subSortType: 93, subSortTypeName: '运输合同对账申请' }],
  [shortTransport, { subSortType: 94, subSortTypeName: '短驳合同对账申请' }],
])
export const differenceNameOf = ({ kind }: Bill) => names.get(kind)

/** Goods change their prices line by line; a fee changes by a sum. */
export function differenceDraft(order: Order, contract: Bill, change: DifPrices | number, by: Account) {
  const { id: sourceID, corp, corpID } = contract
  const isSum = typeof change === 'number'
  const amount = rounded(
    isSum ? change : sum(signedLinesOf(order, contract), (line) => times(keptWeightOf(line), change[line.id])),
  )
  const details = {
    ...differenceNameOf(contract),
    billType: 22,
    balance: Math.abs(plus(openOn(order, contract), amount)),
    difPrices: isSum ? undefined : change,
  }
  return { by, corp, corpID, sourceID, amount, details } satisfies Draft
}
