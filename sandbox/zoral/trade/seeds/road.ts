/*
 * Turns short calls such as cut, enter, send and charge into complete bills for one order. Goods
 * are cut from the first approved purchase and entered at a depot; from there they may be shifted,
 * processed or sent, then loaded and released. Each step files a bill whose lines draw on those of
 * the step before, so the result of one call is the input of the next. The tons already cut and
 * the bundle count live in the closure of one road call.
 */
import { minus, rounded, times } from '../../../exact.ts'
import { carrierContacts, carriers } from '../../carriers.ts'
import { findDepot } from '../../depots.ts'
import { plants } from '../../plants.ts'
import { approved, weightOf, type Draft } from '../bills.ts'
import { destinationOf, isRealName } from '../goods/customer.ts'
import { placed } from '../goods/entries.ts'
import { slots } from '../goods/files.ts'
import { ladingDraft, ladingKindFor, receivingDepotOf, releaseDraft, releaseKindFor } from '../goods/ladings.ts'
import { inputRow, type Planned } from '../goods/processing.ts'
import { drawOn } from '../goods/trail.ts'
import { invoiceDraft } from '../invoices.ts'
import { arrival, entry, lading, pickUp, processing, products, shortTransport, transport } from '../kinds/goods.ts'
import { invoice, issue } from '../kinds/money.ts'
import { purchase } from '../kinds/purchase.ts'
import type { Bill, BillLine, Fields, FiledLine, Kind } from '../model.ts'
import { outTypeOf, pickUp as collects } from '../terms.ts'
import { merchant, type Outcome, type Story } from './story.ts'

const { cartName, corpID: carrierID } = carriers[0]!
const { id: custMapID, contact: comconter, contactTel: comTel } = carrierContacts[0]!
const driver = { transUser: '赵长顺', transUserCard: '320206198503120019', transTel: '13600008801' }

const plant = plants[0]!
const processingTerms = {
  isProcJoinDepot: 0,
  procPrice: 60,
  procType: 20010,
  procTypeName: '开平',
  productPackage: '简包装',
  notice: '加工异常时通知',
  balanceTypeName: '供方统结 ',
  custContact: merchant.contact,
  telNum: merchant.mobile,
  procRequireMent: '长度公差不超过2毫米，每包不超过5吨',
  outRequireMent: '1.上机前核对原料标签信息与加工单是否一致，如不符请电联；<br/>2.打包牢固，包装整齐；',
}
/** A coil becomes sheets of the same weight. */
const sheetsOf = ({ weight }: FiledLine): Planned[] => [
  { steName: '热轧开平板', steSpec: '4.75*1500*6000', quantity: Math.round(weight / 0.3356), weight },
]

/**
 * The new bill gets lines that refer to the old ones, which is how goods can be traced back.
 */
const taken = (lines: FiledLine[]) => lines.map((line) => drawOn(line))
/**
 * Copies the line and its goods with the new depot's place, and leaves the original where it was.
 */
const movedTo = (depotID: number, line: BillLine) => ({
  ...line,
  goods: { ...line.goods, ...placed(findDepot(depotID)!) },
})
/** A carrier that has quoted, for a bill that the staff haven't decided. */
export const quoted = (payMoney: number) => ({ details: { payMoney } })

/** The steps by which the goods of an order's first purchase travel, in a story. */
export function road({ order, add, attach, today }: Story) {
  // Looked up at each use, because a road may be made before the purchase is, as deliver in the
  // orders does. Steps that need the contract fail if no purchase is approved.
  const contract = () => approved(order, purchase)[0]!
  // Tons already cut from each purchase line, held as what is left. A second road for the same
  // order would start again from the full weight and from bundle 1, so keep to one for cutting.
  const cutOff = new Map<FiledLine, number>()
  let bundleCount = 0

  /** A bundle of one line of the purchase. */
  function bundle(line: FiledLine, weight: number) {
    // Pieces in proportion to weight, and at least one: 26.18 tons of a line with 13 coils and
    // 252.36 tons work out at 1.35, so 1.
    const quantity = Math.max(1, Math.round((line.quantity * weight) / line.weight))
    return drawOn(line, { weight, quantity, goods: { bagCode: `K${order.id % 1000}-${++bundleCount}` } })
  }

  /** The next so many tons of the purchase, in bundles. What spans two lines makes two. */
  const cut = (...weights: number[]) =>
    weights.flatMap((weight) => {
      // Cutting 40 tons from lines of 30 and 20 gives bundles of 30 and 10, and leaves 10 for the
      // next cut. When the purchase runs out, the bundles simply come to less than was asked.
      let wanted = weight
      return contract().lines.flatMap((line) => {
        const left = cutOff.get(line) ?? line.weight
        const part = Math.min(wanted, left)
        if (part <= 0) return []
        cutOff.set(line, minus(left, part))
        wanted = minus(wanted, part)
        return bundle(line, part)
      })
    })

  // Shared by entries and arrivals, which differ in their kind, their source bill and how the
  // depot is found. The lines are moved to the depot before filing, so later steps find the goods
  // there.
  function book(kind: Kind, source: Bill, lines: BillLine[], depotID: number, outcome?: Outcome) {
    const depot = findDepot(depotID)!
    const details = { ...placed(depot), feePrice: 15, actualDate: today(), transStorage: 1 }
    const there = lines.map((line) => movedTo(depotID, line))
    const { corp, corpID } = depot
    const bill = add(kind, { corp, corpID, sourceID: source.id, lines: there, details }, outcome)
    attach(bill, slots.proof, '入库单.jpg')
    return bill
  }

  function commission(kind: Kind, lines: FiledLine[], terms: Fields, outcome?: Outcome, more: Partial<Draft> = {}) {
    const dates = { bizDate: today(), startDate: today(), endDate: today(2) }
    const mode = { transType: 5001, transTypeName: '整车' }
    // Later spreads win: the terms of the transport override the defaults, and the caller's
    // details override both.
    const details: Fields = { ...dates, ...mode, custMapID, comconter, comTel, ...terms, ...more.details }
    // The price times the given weight, or that of the lines if none is given. An amount in more
    // still replaces this, while details goes last below so that the merged fields aren't lost.
    const amount = rounded(times(Number(details.transPrice), more.weight ?? weightOf(lines)))
    return add(kind, { corp: cartName, corpID: carrierID, lines: taken(lines), amount, ...more, details }, outcome)
  }

  function carry(lines: FiledLine[], outcome?: Outcome, more?: Partial<Draft>) {
    const terms = { transPrice: 45, getCorp: order.customer.corpName, getAddr: destinationOf(order) }
    return commission(transport, lines, terms, outcome, more)
  }

  // Goes to depot 802 unless told otherwise, while enter uses 801, so the defaults give a real
  // move.
  function shift(lines: FiledLine[], outcome?: Outcome, more?: Partial<Draft>, receiveDepotID = 802) {
    const { depot, corp, depotAddress } = findDepot(receiveDepotID)!
    const terms = { transPrice: 18, receiveDepotID, receiveDepot: depot, getCorp: corp, getAddr: depotAddress }
    return commission(shortTransport, lines, terms, outcome, more)
  }

  // A transfer names the customer as new owner and has no truck or driver. The letter is attached
  // by default only when the customer isn't under its real name.
  function fetch(lines: FiledLine[], outcome?: Outcome, { hasLetter = !isRealName(order), isTransfer = false } = {}) {
    const { corpName, corpID } = order.customer
    const details = isTransfer
      ? { billType: 2, billTypeName: '转货权', newOwner: corpName, newOwnerID: corpID }
      : { billType: 1, billTypeName: '提货', transcarNo: '苏B6K218', ...driver }
    const bill = add(pickUp, { corpID, lines: taken(lines), details }, outcome)
    if (hasLetter) attach(bill, slots.pickUpLetter, '提货委托书.jpg')
    return bill
  }

  function release(bill: Bill, outcome?: Outcome, more: Fields = {}) {
    // Only a lading is signed for by the customer and gets a sign-off sheet and signature. Other
    // loads leave a depot and get a weight slip; spreading false then adds no fields.
    const isSigned = bill.kind === lading
    attach(bill, isSigned ? slots.signOffSheet : slots.proof, isSigned ? '签收单.jpg' : '出库码单.jpg')
    const signature = isSigned && { signUser: order.customer.contact, signDate: today(), isPersonalSign: 0 }
    const draft = { ...releaseDraft(order, bill, taken(bill.lines), merchant), details: { ...signature, ...more } }
    return add(releaseKindFor(bill), draft, outcome)
  }

  /** With the products that are planned for each line. */
  function sendToPlant(inputs: FiledLine[], plans: Planned[][], outcome?: Outcome, more: Partial<Draft> = {}) {
    // Plans are matched to inputs by place, so both lists have to be in the same order.
    const lines = inputs.map((line, at) => drawOn(line, { details: { planned: plans[at] } }))
    // 60 for each ton of input: a 10-ton coil costs 600. Amount, corp and corpID can be replaced
    // through more, and details are merged.
    const amount = rounded(times(weightOf(lines), processingTerms.procPrice))
    const details = { ...processingTerms, deliDate: today(3), ...more.details }
    return add(processing, { corp: plant.corp, corpID: plant.corpID!, lines, amount, ...more, details }, outcome)
  }

  /** The first so many products of a processing order, as they were planned. */
  function accept(sent: Bill, count?: number) {
    // The products of all inputs in one row, each tied to its plan by productID and with a P after
    // the bag code, as in K122-3P. The count cuts across inputs, and without one all are accepted.
    const made = sent.lines.flatMap((line) =>
      inputRow(order, sent, line).products.map(({ id, steName, steSpec, quantity, weight }) => {
        const goods = { steName, steSpec, bagCode: `${line.goods?.bagCode}P` }
        return drawOn(line, { quantity, weight, goods, details: { productID: id } })
      }),
    )
    return add(products, { corp: sent.corp, corpID: sent.corpID, sourceID: sent.id, lines: made.slice(0, count) })
  }

  /** An invoice for delivered lines. One that is approved has its number. */
  function charge(lines: FiledLine[], outcome?: Outcome) {
    const bill = add(invoice, invoiceDraft(order, lines, merchant), outcome)
    // Waiting and refused invoices are left without being issued.
    if (bill.permit === 1) issue(bill)
    return bill
  }

  /** To the customer, in the way that was agreed. */
  const send = (lines: FiledLine[]) => (outTypeOf(order.terms) === collects ? fetch(lines) : carry(lines))
  // Takes the whole application unless given some of its lines, so one application can be loaded
  // in several parts.
  const load = (application: Bill, lines = application.lines) =>
    add(ladingKindFor(application), ladingDraft(order, application, lines, merchant))

  return {
    bundle,
    cut,
    carry,
    shift,
    fetch,
    release,
    sendToPlant,
    accept,
    charge,
    send,
    load,
    // Each coil is planned as sheets of its own weight and accepted in full at once. The products
    // bill is returned, not the processing order.
    process: (lines: FiledLine[]) => accept(sendToPlant(lines, lines.map(sheetsOf))),
    /** All the way to the customer, who has signed for the lines that this gives. */
    deliver: (lines: FiledLine[]) => release(load(send(lines))).lines,
    enter: (lines: BillLine[], outcome?: Outcome, depotID = 801) => book(entry, contract(), lines, depotID, outcome),
    // The depot comes from the transport bill, so this works only for one that names a receiving
    // depot.
    arrive: (bill: Bill, outcome?: Outcome) =>
      book(arrival, bill, taken(bill.lines), receivingDepotOf(order, bill)!.depotID, outcome),
  }
}
