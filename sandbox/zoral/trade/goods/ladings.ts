/*
 * Takes goods from a transport or pick-up application through the bill of lading to the release
 * that lets them out of the depot, and shapes ladings for lists. Two chains run side by side: a
 * short transport leads to a short lading and a departure, the other applications to a lading and
 * a delivery. The draft functions only build a bill's content and file nothing. How far a lading
 * has got is read from its last release each time.
 */
import type { Account } from '../../../accounts.ts'
import { findDepot } from '../../depots.ts'
import { approved, quantityOf, type Draft } from '../bills.ts'
import { delivery, departure, firstEntryOf, lading, shortLading, shortTransport } from '../kinds/goods.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, BillLine, FiledLine, Order } from '../model.ts'
import { outTypeOf } from '../terms.ts'
import { billHead, isProcessed, orderLineOf, sortTypeOf, stockRow } from './rows.ts'
import { drawnOn, drawOn, following, sourceOf, trailOf } from './trail.ts'

export const isLading = ({ kind }: Bill) => kind === lading || kind === shortLading
export const ladingsOf = (order: Order) => approved(order).filter(isLading)
export const ladingKindFor = ({ kind }: Bill) => (kind === shortTransport ? shortLading : lading)
/**
 * This has to stay in step with `ladingKindFor`: `releaseOf` searches for just this kind, and a
 * lading whose release had another one would look as if it was never applied for.
 */
export const releaseKindFor = ({ kind }: Bill) => (kind === shortLading ? departure : delivery)

export const receivingDepotOf = (order: Order, bill: Bill) => findDepot(sourceOf(order, bill)?.details.receiveDepotID)

/** For lines of an application. It is signed by whoever gets the goods. */
export function ladingDraft(order: Order, application: Bill, lines: FiledLine[], by: Account): Draft {
  const { customer } = order
  // A receiving depot signs for its own company. Without one the customer does, whose name is
  // under `corpName` and has to be moved to `corp`.
  const { corp, corpID } = findDepot(application.details.receiveDepotID) ?? { ...customer, corp: customer.corpName }
  return { by, corp, corpID, sourceID: application.id, lines: lines.map((line) => drawOn(line)) }
}

export function releaseDraft(order: Order, bill: Bill, lines: BillLine[], by: Account): Draft {
  // From a delivery on, a line's price is the sale price, since the customer's charge is worked
  // out from it. A departure keeps the price it had, because the goods stay in the order's stock.
  const sold = (line: BillLine) => ({ ...line, price: orderLineOf(order, line).salePrice ?? 0 })
  const { id, corp, corpID } = bill
  return { by, corp, corpID, sourceID: id, lines: bill.kind === lading ? lines.map(sold) : lines }
}

/** The last out-of-warehouse application for a bill of lading. */
export const releaseOf = (order: Order, bill: Bill) => following(order, bill, releaseKindFor(bill)).at(-1)
/**
 * Only the last release counts, so an approved one no longer does once another follows it.
 */
export const isOut = (order: Order, bill: Bill) => releaseOf(order, bill)?.permit === 1

/** 0: not applied for, 1: applied for or out, -1: returned. */
function outPermitOf(release?: Bill) {
  if (!release) return 0
  return release.permit === -1 ? -1 : 1
}

export function ladingRow(order: Order, bill: Bill) {
  const { terms } = order
  // The head carries the bill's details, so the signing defaults of the row hold only until the
  // details or the release have fields of those names.
  const head = billHead(order, bill)
  const application = sourceOf(order, bill)
  // An application whose kind is no cost has no carrier: the carrier's fields are null and the
  // start date falls back to the lading's own day.
  const carrier = application?.kind.isCost ? application : undefined
  const release = releaseOf(order, bill)
  const outPermit = outPermitOf(release)
  // A release that is still waiting already fills the out sums, while `isOut` stays 0 until it is
  // approved. A returned one leaves the sums at 0, yet its details and date still show.
  const out = outPermit === 1 ? release : undefined
  const receiving = receivingDepotOf(order, bill)
  return {
    isSign: 0,
    isSureSignFile: 0,
    isPersonalSign: null,
    signUser: null,
    signDate: null,
    fileUploadType: '1',
    ...head,
    ...release?.details,
    orderBillNo: approved(order, sale)[0]?.billNo,
    allBillNo: application?.billNo ?? null,
    sortType: sortTypeOf(order, bill),
    conType: terms.conType,
    orderType: terms.orderType,
    outType: outTypeOf(terms),
    corp: bill.corp,
    corpID: bill.corpID,
    transCorp: carrier?.corp ?? null,
    transCorpID: carrier?.corpID ?? null,
    transTelNum: carrier?.details.comTel ?? null,
    receiveDepot: receiving?.depot ?? null,
    receiveDepotID: receiving?.depotID ?? null,
    operator: bill.by.contact,
    operatorID: Number(bill.by.mobile.slice(-4)),
    owner: 'Tevrin供应链管理有限公司',
    ownerID: 50,
    startDate: carrier?.details.startDate ?? head.bizDate,
    lineQuantity: head.quantity,
    lineWeight: head.weight,
    sumQuality: head.quantity,
    sumWeight: head.weight,
    sumOutQuality: quantityOf(out?.lines ?? []),
    sumOutWeight: out?.weight ?? 0,
    isOut: Number(isOut(order, bill)),
    outPermit,
    outPermitDate: release?.createDate ?? null,
  }
}

/** The weight with which a line was booked in. Products have that of their acceptance. */
export function inWeightOf(order: Order, line: FiledLine) {
  const stocks = trailOf(order, line.id).filter(({ bill }) => bill.kind.stocks)
  // Goods entered at 20.5 that arrive in another depot at 20.3 keep 20.5, the first stock line. If
  // 8.1 of product is then accepted from them, the last one counts, 8.1. The trail must hold at
  // least one stock line.
  return stocks.at(isProcessed(order, line) ? -1 : 0)!.line.weight
}

export function ladingLineRow(order: Order, bill: Bill, line: FiledLine) {
  const release = releaseOf(order, bill)
  // After a returned release `out` is undefined, so bag code and weight fall back to the lading's
  // line and the out figures to 0.
  const [out] = release && release.permit !== -1 ? drawnOn([release], line) : []
  const origin = trailOf(order, line.id)[0]!
  return {
    ...stockRow(order, line),
    bagCode: (out ?? line).goods?.bagCode ?? null,
    fistInLineID: firstEntryOf(order, line.id)!.line.id,
    dtBillID: origin.bill.id,
    dtLinkID: origin.line.id,
    oldOrderID: order.id,
    rkWeight: out?.details?.rkWeight ?? inWeightOf(order, line),
    outQuantity: out?.quantity ?? 0,
    outWeight: out?.weight ?? 0,
  }
}
