import { divided, figure, rounded, times } from '../../../exact.ts'
import { findCarrier } from '../../carriers.ts'
import { isLive, record, review, setLines } from '../bills.ts'
import { isRealName } from '../goods/customer.ts'
import { byDepot, drawOn, trailOf } from '../goods/trail.ts'
import type { Bill, Kind, Order, Stage, Trade } from '../model.ts'
import { goesStraight, passesWarehouse } from '../terms.ts'

const proofMisfits = '入库凭证与货物明细不符，请核对后重新申请'

function stagesAfterEntry({ terms }: Order): Stage[] {
  if (goesStraight(terms)) return []
  return passesWarehouse(terms) ? ['shortTrans', 'procIndex', 'trans'] : ['procIndex', 'trans']
}

/** The goods have arrived at a warehouse, or the supplier has sent them off. */
export const entry: Kind = {
  prefix: 'RK',
  adds: { inWeight: 'weight' },
  stocks: true,
  opens: stagesAfterEntry,
  objection: proofMisfits,
  onApproval(trade, order, { by, lines }) {
    if (!goesStraight(order.terms)) return
    const { corpName: corp, corpID } = order.customer
    for (const there of byDepot(lines).values()) {
      record(trade, order, lading, { by, corp, corpID, lines: there.map((line) => drawOn(line)) })
    }
  },
}

/** The entry at the depot that a short transport leads to. */
export const arrival: Kind = { prefix: 'DR', stocks: true, objection: proofMisfits }

export const processing: Kind = {
  prefix: 'JG',
  adds: { procWeight: 'weight' },
  isCost: true,
  returnsInParts: true,
  opens: () => ['procIndex'],
  keepsOrder: -6,
  objection: '加工要求不明确',
}
/** An acceptance: what a plant has made of the lines of a processing order, and what is left of them. */
export const products: Kind = { prefix: 'CP', stocks: true }

/** The customer fetches the goods or takes over their title. Without a verified name it takes a letter first. */
export const pickUp: Kind = {
  prefix: 'ZT',
  adds: { transWeight: 'weight' },
  opens: () => ['trans'],
  keepsOrder: -4,
  objection: '委托书印章不清晰',
  onFiling: (trade, order, bill) => isRealName(order) && review(trade, order, bill),
}

/** The carrier confirms the price, or names one, before the staff look at the bill. */
function awaitQuote(trade: Trade, order: Order, bill: Bill) {
  trade.staff.later(() => {
    if (!isLive(bill)) return
    const { details, weight } = bill
    const offered = figure(details.transPrice) || divided(figure(details.transPriceWeight), weight)
    const transPrice = offered || findCarrier(bill.corpID)?.onep || 40
    bill.amount = rounded(times(transPrice, weight))
    Object.assign(details, { transPrice, payMoney: bill.amount })
    review(trade, order, bill)
  }, 4)
}
const freight = { isCost: true, onFiling: awaitQuote, objection: '运价高于市场均价' } as const

export const transport: Kind = {
  ...freight,
  prefix: 'YS',
  adds: { transWeight: 'weight' },
  opens: () => ['trans'],
  keepsOrder: -4,
}

export const shortTransport: Kind = {
  ...freight,
  prefix: 'DB',
  adds: { shortWeight: 'weight' },
  opens: () => ['shortTrans'],
  keepsOrder: -5,
}

/** Bills of lading: to the customer, and to another depot. */
export const lading: Kind = { prefix: 'TD', opens: () => ['sign'] }
export const shortLading: Kind = { prefix: 'DT' }

/** The line with which goods first came into the order's stock. */
export const firstEntryOf = (order: Order, lineID: unknown) =>
  trailOf(order, lineID).find(({ bill }) => bill.kind.stocks)

/** The weighing on the way out may show that the weight of the entry was wrong. */
function correctEntries(_: Trade, order: Order, { lines }: Bill) {
  for (const { id, details } of lines) {
    if (!details?.rkWeight) continue
    const { bill, line } = firstEntryOf(order, id)!
    line.weight = figure(details.rkWeight)
    setLines(bill, bill.lines)
  }
}

/** Out-of-warehouse applications. This one takes a short transport's goods out. */
export const departure: Kind = { prefix: 'DC', objection: '签收附件不符合要求', onApproval: correctEntries }
/** This one takes goods to the customer, who signs for them. Its lines have the prices of the sale. */
export const delivery: Kind = {
  ...departure,
  prefix: 'CK',
  adds: { signedWeight: 'weight', signedMoney: 'amount' },
  delivers: true,
}
/** The merchant confirms on the customer's behalf that delivered lines have arrived. */
export const signOff: Kind = { prefix: 'QS' }
