/*
 * Files orders whose goods are delivered or on their way, and leaves each at a different point of
 * sign-off or invoicing. The goods come from stocked or bought, travel by the steps those return,
 * and the released lines are what sign-offs and invoices draw on. Places in the line arrays decide
 * which state a bundle ends in, so a change to a count moves the slices too.
 */
import { dayText } from '../../../days.ts'
import { drawOnDelivered } from '../goods/signed.ts'
import { signOff } from '../kinds/goods.ts'
import { fees } from '../kinds/money.ts'
import { sale } from '../kinds/sale.ts'
import type { FiledLine, Trade } from '../model.ts'
import { bought, byCarrier, onCredit, priced, stocked } from './stocked.ts'
import type { Opening } from './story.ts'

/** Half a ton has come back, and the price has gone up. */
const amend = (line: FiledLine) => (line.details = { backWeight: 0.5, difPrice: 50 })

/** The customer has fetched so many bundles. */
function delivered(trade: Trade, id: number, count = 2, opening?: Partial<Opening>) {
  // The lines returned are those of the release, in place of any that stocked gave.
  const told = stocked(trade, id, [count], opening)
  return { ...told, lines: told.deliver(told.next(count)) }
}

function seedSignOffs(trade: Trade) {
  // Eleven of the twelve bundles go by carrier and the twelfth by short transport. Of the eleven,
  // places 0 and 1 are loaded only, 2 to 4 have an undecided or refused release, and 5 to 7 and 8
  // to 10 are two full releases.
  const { next, carry, shift, load, release, add } = stocked(trade, 90124, [12], byCarrier)
  const carried = carry(next(11))
  const loaded = (from: number, count = 1) => load(carried, carried.lines.slice(from, from + count))
  loaded(0, 2)
  release(loaded(2), 'waiting')
  release(loaded(3), 'refused')
  release(loaded(4), 'waiting', { isSureSignFile: -1 })
  const open = release(loaded(5, 3)).lines
  const signed = release(loaded(8, 3)).lines
  for (const lines of [open, signed]) amend(lines[1]!)
  // Only the second release is signed off, in one bill of two lines and one of a single line. The
  // first stays open.
  for (const lines of [signed.slice(0, 2), signed.slice(2)]) add(signOff, { lines: lines.map(drawOnDelivered) })
  load(shift(next()))
}

function seedApplications(trade: Trade) {
  // Nine lines: 0 is refused, 1 and 2 have no invoice, 3 and 4 share one, 5 has one without a
  // number, and 6 to 8 wait in two. The amended ones are 1 and 7, so one of each kind, free and
  // applied for.
  const { lines, charge } = delivered(trade, 90125, 9)
  for (const at of [1, 7]) amend(lines[at]!)
  charge(lines.slice(3, 5))
  // charge issues an invoice once it is approved, so the number has to be taken away again.
  delete charge(lines.slice(5, 6)).details.voiceNO
  charge(lines.slice(6, 8), 'waiting')
  charge(lines.slice(0, 1), 'refused')
  charge(lines.slice(8), 'waiting')
}

function seedObstacles(trade: Trade) {
  const { add } = delivered(trade, 90126)
  add(fees.penaltyInterest, { amount: 1200.5 })
  add(fees.discountFee, { amount: 860 })
  add(fees.lsMoney, { amount: 3000 })

  delivered(trade, 90127).order.isCanInvoice = 1
  // This customer has named no bank.
  delivered(trade, 90128, 2, { corp: '山东沣泰' })
  const { bills } = delivered(trade, 90129, 2, onCredit).order
  bills.find(({ kind }) => kind === sale)!.details.inVoiceType = 1
  delivered(trade, 90130, 2, { payDate: dayText(-2) })

  const { contract, lines, charge } = delivered(trade, 90131, 3)
  contract.details.isVoiceBack = 0
  charge(lines.slice(2), 'waiting')
}

/** Orders whose goods have reached the customer: one for every turn that sign-off and invoice can take. */
export function seedInvoices(trade: Trade) {
  seedSignOffs(trade)
  seedApplications(trade)
  seedObstacles(trade)

  // A hundred cuts of 2 tons use up the 200 tons, which makes one delivery of a hundred lines.
  const { deliver, enter, cut } = bought(trade, 90132, { lines: [priced(200, 100)] })
  deliver(enter(cut(...Array<number>(100).fill(2))).lines)
}
