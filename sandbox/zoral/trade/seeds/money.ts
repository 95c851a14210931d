/*
 * Files orders that differ in what has been received, paid, promised or charged. Most are opened
 * through unpaid or story for one shared customer, given their terms or goods, and then get money
 * bills by add. The story's clock is set with ago and minutesAgo before the bills it is to date,
 * so those calls can't be moved freely.
 */
import { dayText } from '../../../days.ts'
import { sourceOf } from '../goods/trail.ts'
import { behalf, fees, payment, penalty, receipt, settlement } from '../kinds/money.ts'
import type { Bill, Fields, Trade } from '../model.ts'
import { bookTo } from '../money/companies.ts'
import { paymentTypes, type PaymentType } from '../money/payments.ts'
import { bought, byCarrier, onCredit, priced, tens } from './stocked.ts'
import { inCash, paidOnUnloading, story, suppliers, type Opening, type Outcome, type Story } from './story.ts'

/** The customer of all these orders. No other order draws on its account. */
const payer = { corp: '浙江岑岱' }
/**
 * The opening is spread after payer, so a caller can still name another customer.
 */
const unpaid = (trade: Trade, id: number, opening: Partial<Opening> = {}) =>
  bought(trade, id, { ...payer, ...opening }, false)
/**
 * Receives the full amount of the order's first bill, so that bill must be filed and have an
 * amount.
 */
const collect = ({ order, add }: Story) => add(receipt, { amount: order.bills[0]!.amount })

/**
 * Fee types go by place: 8, 4, 2 and 1 become types 1, 28, 46 and 50. There are four types, so a
 * fifth price would have none.
 */
const itemised = (...prices: number[]) => ({
  waitFees: prices.map((feePrice, at) => ({ feeType: ['1', '28', '46', '50'][at], feePrice })),
})

/** Three depots, a short transport, a plant and a carrier have had its goods. */
function travelled(trade: Trade, id: number) {
  // The 60 tons split into 40 at depot 801, 10 at 803 and 10 still waiting at 805. Of the four
  // bundles at 801, the first is moved, the second processed and the last two given to the
  // carrier.
  const told = unpaid(trade, id, { ...onCredit, ...byCarrier, lines: [priced(60)] })
  const { enter, cut, shift, load, release, arrive, process, carry } = told
  const first = enter(cut(...tens(4)))
  Object.assign(first.details, itemised(8, 4, 2, 1))
  const remote = enter(cut(10), 'approved', 803)
  const moved = load(shift(first.lines.slice(0, 1)))
  // The goods leave the first depot here before arrive books them into the next.
  release(moved)
  const arrived = arrive(moved)
  const accepted = process(first.lines.slice(1, 2))
  carry(first.lines.slice(2))
  enter(cut(10), 'waiting', 805)
  // accept files the products under the id of the processing order, and this follows that link
  // back to the bill that is to be paid.
  const processed = sourceOf(told.order, accepted)!
  return { ...told, first, remote, arrived, processed }
}

function seedApplications(trade: Trade) {
  const { add, ago, minutesAgo, contract, first, remote, processed } = travelled(trade, 90147)
  // A payment points to the bill it is for by sourceID and takes the payee from it. What is in
  // more overrides the type's fields and isPayEnd.
  function pay(on: Bill, type: PaymentType, amount: number, outcome: Outcome, more: Fields = {}) {
    const details = { ...type, isPayEnd: 0, ...more }
    add(payment, { corp: on.corp, corpID: on.corpID, sourceID: on.id, amount, details }, outcome)
  }
  // From here the clock runs forward, from two days to five minutes ago, so the applications are
  // filed oldest first.
  ago(2)
  pay(contract, paymentTypes.goods, 100_000, 'approved', { bckced: contract.amount })
  pay(contract, paymentTypes.goods, 150_000, 'refused')
  pay(contract, paymentTypes.goods, 120_000, 'cancelled')
  minutesAgo(120)
  pay(remote, paymentTypes.warehouse, 150, 'waiting')
  minutesAgo(30)
  pay(first, paymentTypes.warehouse, 600, 'waiting')
  minutesAgo(20)
  pay(processed, paymentTypes.processing, 300, 'waiting', { isInReview: 1 })
  minutesAgo(5)
  pay(contract, paymentTypes.goods, 128_000, 'waiting', { bckced: 0 })
}

function seedPurchases(trade: Trade) {
  // The details are written onto the contract after it is filed, which replaces fields of the same
  // name and keeps the rest.
  const withTerms = (id: number, opening: Partial<Opening>, details: Fields) => {
    const told = unpaid(trade, id, opening)
    Object.assign(told.contract.details, details)
    return told
  }
  withTerms(90142, { ...onCredit, transType: 2 }, { copies: { isPurEmail: '0', isSinceFax: '0' } })
  collect(withTerms(90143, {}, { isCorvuOrder: 1, corvuOrder: 70143, purMainID: 7014301 }))
  withTerms(
    90144,
    { ...onCredit, orderType: 2 },
    {
      isLetterPur: 1,
      isProc: 1,
      frontMoney: 15_200,
      transActionTypeName: 'T/T',
      usdSwiftCode: 'ICBKCNBJJSU',
      bankAddress: '30 Wuai Road, Wuxi, Jiangsu, China',
    },
  )
  unpaid(trade, 90148, paidOnUnloading)

  // One sale of 110 tons is covered by four purchases of 10, 20, 30 and 50 tons, so this order has
  // several contracts where the others have one.
  const { sell, buy, ago } = story(trade, 90150, { ...onCredit, ...payer, age: 115, lines: [priced(110)] })
  ago(6)
  sell()
  for (const weight of [10, 20, 30, 50]) buy(weight, 'approved', suppliers.second)

  const fresh = withTerms(90151, { ...onCredit, transType: 4 }, { conProperty: '32004' })
  fresh.enter(fresh.cut(10)).details.depotCountForPermit1 = 1
}

function seedReceipts(trade: Trade) {
  // The sale is dated 20 days ago. The clock is then left at 4 days ago, which is when the bills
  // that callers add are dated.
  function sold(id: number, opening: Partial<Opening> = {}) {
    const told = story(trade, id, { ...inCash, ...payer, age: 115, lines: [priced(20)], ...opening })
    told.ago(20)
    told.sell()
    told.ago(4)
    return told
  }

  // The payment day is 9 days past, so the receipt of 30,000, dated 4 days ago, came after it.
  const late = sold(90145, { ...onCredit, payDate: dayText(-9) })
  late.add(receipt, { amount: 30_000 })
  late.add(penalty, { amount: 2400 })
  late.add(fees.penaltyInterest, { amount: 1200.5 })
  late.add(fees.discountFee, { amount: 860 })

  const helped = sold(90146)
  // Used for two orders: 90146, where 50,000 has already been received on behalf, and 90152, where
  // nothing has come in.
  const promise = { amount: 30_000, details: { recordType: 1, behalfType: 1, payDate: dayText(10) } }
  const person = { recordType: 0, behalfType: null, cardNo: '320206198503120019' }
  helped.add(behalf, { corp: '岑岱', amount: 50_000, details: person })
  helped.add(receipt, { amount: 50_000 })
  helped.add(behalf, promise)
  sold(90152).add(behalf, promise)

  unpaid(trade, 90149)

  const closed = unpaid(trade, 90153)
  const { cut, enter, deliver } = closed
  collect(closed)
  closed.add(payment, { ...suppliers.second, amount: closed.contract.amount })
  deliver(enter(cut(20)).lines)
  closed.add(fees.discountFee, { amount: 320 })
  // Comes last, once the receipt, the payment, the delivery and the fee are all on the order.
  closed.add(settlement)

  bookTo(trade, late.order.customer.corpName, 187_200)
}

/** Orders whose money is still to move: one for every turn that a write-off or a payment can take. */
export function seedMoney(trade: Trade) {
  travelled(trade, 90141)
  seedApplications(trade)
  seedPurchases(trade)
  seedReceipts(trade)
}
