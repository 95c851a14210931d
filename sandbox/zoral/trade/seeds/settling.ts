/*
 * Fills the trade with orders that have come to the point where a difference, a settlement, a void
 * or a refund can be tried. Each order is first taken along its way by the steps of bought,
 * stocked or story, and pay then files the receipts and payments that leave a chosen sum open on a
 * contract. The steps add bills to one shared order and move its clock, so their sequence matters.
 * The settlement tests rely on the sums set here.
 */
import { minus } from '../../../exact.ts'
import { slots } from '../goods/files.ts'
import { payment, penalty, receipt } from '../kinds/money.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Trade } from '../model.ts'
import { contractsOf } from '../money/accounts.ts'
import { openOn } from '../settling/balance.ts'
import { differenceDraft, differenceKindFor, type DifPrices } from '../settling/differences.ts'
import { endingDraft, reasons } from '../settling/endings.ts'
import { bought, byCarrier, onCredit, priced, stocked, tens } from './stocked.ts'
import { inCash, merchant, story, type Opening, type Outcome, type Story } from './story.ts'

/** Pays every contract what was signed for, but for what is to stay open on each in turn. */
function pay({ order, add }: Story, ...left: number[]) {
  // The sums in left follow contractsOf, which after withEveryKind gives sale, purchase,
  // processing, first transport, second transport, short transport. A contract without a sum is
  // paid in full.
  for (const [at, contract] of contractsOf(order).entries()) {
    const { id: sourceID, kind, corp, corpID } = contract
    // A sum below 0 overpays: 600 signed with -200 left makes a payment of 800. An amount of 0
    // files no bill.
    const amount = minus(openOn(order, contract), left[at])
    if (amount) add(kind === sale ? receipt : payment, { sourceID, corp, corpID, amount })
  }
}

/** A sale, a purchase, a processing order, two transports and a short one. Ten tons take each detour. */
function withEveryKind(trade: Trade, id: number, count: number, weight: number) {
  const told = bought(trade, id, { ...byCarrier, lines: [priced(count * weight, count)] }, false)
  const { enter, cut, shift, load, release, arrive, process, deliver } = told
  const lines = [...enter(cut(...Array<number>(count).fill(weight))).lines]
  // splice takes the ten tons out of lines, so no bundle goes two ways: 5 bundles of 2 tons, or 1
  // of 10. The weight has to divide 10.
  const moved = load(shift(lines.splice(0, 10 / weight)))
  release(moved)
  const arrived = arrive(moved)
  const made = process(lines.splice(0, 10 / weight))
  // Two deliveries make the two transports. With 50 bundles of 2 tons, 90 go out here and the 10
  // shifted ones below.
  deliver([...made.lines, ...lines])
  deliver(arrived.lines)
  told.ago(1)
  return told
}

/** Two bundles that have reached the customer. Nothing is open. */
function even(trade: Trade, id: number, opening: Partial<Opening> = {}, supplier = {}) {
  const told = bought(trade, id, opening, false)
  // The supplier changes before pay runs, because pay copies corp and corpID from the contract.
  Object.assign(told.contract, supplier)
  const delivered = told.deliver(told.enter(told.cut(...tens(2))).lines)
  pay(told)
  return { ...told, delivered }
}

function seedApplications(trade: Trade) {
  const told = withEveryKind(trade, 90167, 5, 10)
  const { order, add, minutesAgo } = told
  pay(told, 0, 2000, 100, 0, 50)
  const [sold, purchase, processing, transport, second, short] = contractsOf(order)
  const reconcile = (contract: Bill, outcome: Outcome, change: DifPrices | number = 0) =>
    add(differenceKindFor(contract), differenceDraft(order, contract, change, merchant), outcome)
  const end = (contract: Bill, code: number, outcome: Outcome) =>
    add(reasons[code]!.kind, endingDraft(order, contract, code, merchant), outcome)

  // Of the 100 open on processing, -40 leaves 60, which the approval books as paid. Only an even
  // contract can then be settled.
  told.attach(reconcile(processing!, 'approved', -40), slots.bankReceipt, '银行回单.jpg')
  end(processing!, 59, 'approved')
  reconcile(second!, 'refused')
  end(short!, 57, 'refused')
  minutesAgo(40)
  end(transport!, 56, 'waiting').details.isInReview = 1
  minutesAgo(20)
  reconcile(purchase!, 'waiting', {})
  end(sold!, 24, 'waiting')
}

function seedVoids(trade: Trade) {
  bought(trade, 90163, {})
  bought(trade, 90165, { zyType: 0 }, false)

  // next looks up the free lines at each call, so each step must file its bill before another
  // bundle is asked for.
  const { next, shift, sendToPlant, carry } = stocked(trade, 90166, [3], byCarrier)
  shift(next())
  sendToPlant(next(), [[{ steName: '热轧开平板', steSpec: '4.75*1500*6000', quantity: 30, weight: 10 }]])
  carry(next())

  const { sell, add } = story(trade, 90172, { ...inCash, corp: '湖州澜庭', age: 115, lines: [priced(20)] })
  const { id: sourceID, amount } = sell('approved', { details: { isFHOtherOrder: '3' } })
  add(receipt, { sourceID, amount })
}

/** What can stand in the way of a settlement although nothing is open. */
function seedObstacles(trade: Trade) {
  // saleRecord reads this flag from the order's transports.
  contractsOf(even(trade, 90164, byCarrier).order).at(-1)!.details.isQuote = 1
  for (const id of [90168, 90169]) even(trade, id).add(penalty, { amount: 2400 })
  even(trade, 90170, { ...onCredit, corp: '安徽祁门' }, { corpID: 5006, corp: '祁门钢管有限公司' })
  even(trade, 90171, { corp: '南通昱泽' })
  const { charge, delivered } = even(trade, 90173)
  charge(delivered, 'waiting')
}

/** Orders at their end: one for every turn that a difference, a settlement or a void can take. */
export function seedSettling(trade: Trade) {
  pay(withEveryKind(trade, 90161, 50, 2), 10_000, 10_000, -200, 50, 0, 180)
  pay(withEveryKind(trade, 90162, 5, 10))
  seedApplications(trade)
  seedVoids(trade)
  seedObstacles(trade)
}
