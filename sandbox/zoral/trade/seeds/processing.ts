/*
 * Stocks orders with goods that can be processed and files processing orders at each stage, from
 * waiting to accepted. Inputs are bundles entered at a depot, and each is sent with its own list
 * of planned products. The order of the bundles matters, as next takes the first free ones and
 * plans are matched to inputs by place.
 */
import { findDepot } from '../../depots.ts'
import type { Planned } from '../goods/processing.ts'
import { freeLines } from '../goods/trail.ts'
import type { Fields, Trade } from '../model.ts'
import { bought, priced, stocked, tens } from './stocked.ts'
import type { Outcome } from './story.ts'

const plate = { steSort: '板材类', steName: '中厚板', steSpec: '10*2000*8000', steQuality: 'Q355B' }
const rebar = { steSort: '建材类', steName: '螺纹钢', steSpec: 'Φ20', steQuality: 'HRB400E' }
const galvanized = { steSort: '涂镀类', steName: '镀锌板卷', steSpec: '2.000*1250*C', steQuality: 'DX51D+Z' }

/**
 * Six tons of these and four of the short ones add up to one 10-ton coil.
 */
const longSheets: Planned = { steName: '热轧开平板', steSpec: '4.75*1500*6000', quantity: 18, weight: 6 }
const shortSheets: Planned = { steName: '热轧开平板', steSpec: '4.75*1500*3000', quantity: 24, weight: 4 }
const thinSheets: Planned = { steName: '镀锌板', steSpec: '2.000*1250*2500', quantity: 204, weight: 10 }

function seedInputs(trade: Trade) {
  const lines = [priced(30), priced(20, 16, plate), priced(10, 4, rebar)]
  const { contract, bundle, enter } = bought(trade, 90121, { lines })
  // Both entries together use up the contract: three bundles of the first line, two of the second
  // and one of the third, 60 tons in all.
  const bundlesOf = (...places: number[]) => places.map((at) => bundle(contract.lines[at]!, 10))
  enter(bundlesOf(0, 0, 1, 2))
  enter(bundlesOf(0, 1), 'approved', 802)

  stocked(trade, 90123, [20])
}

function seedProgress(trade: Trade) {
  const told = bought(trade, 90122, { lines: [priced(120), priced(10, 1, galvanized)] })
  const { order, contract, bundle, enter, sendToPlant, accept } = told
  const coils = (count: number) => tens(count).map((weight) => bundle(contract.lines[0]!, weight))
  // The galvanized bundle is fourth so that, after two coils have gone to the first two orders, it
  // is the second of the next three and meets the thin sheets.
  enter([...coils(3), bundle(contract.lines[1]!, 10), ...coils(3)])
  const joined = enter(coils(6), 'approved', 804)
  told.ago(1)
  // Reads the free lines afresh on each call, so bundles that are already drawn on aren't taken
  // twice.
  const next = (count = 1) => freeLines(order).slice(0, count)
  const usual = [[longSheets, shortSheets]]

  sendToPlant(next(), usual, 'waiting')
  sendToPlant(next(), usual)
  // The first coil is planned as 4 and 6 tons of long sheets, the galvanized one as 10 tons of
  // thin sheets, and the third has no products yet. Accepting one product leaves the other two
  // outstanding.
  const partly = sendToPlant(next(3), [[{ ...longSheets, quantity: 12, weight: 4 }, longSheets], [thinSheets], []])
  accept(partly, 1)
  accept(sendToPlant(next(), usual))

  const { corp, corpID } = findDepot(804)!
  const states: [Outcome, Fields][] = [
    ['waiting', { emPermit: 1 }],
    ['refused', { emPermit: 2 }],
    ['waiting', { emPermit: 3 }],
    ['approved', { emPermit: 4 }],
    ['approved', { emPermit: 4, emCheckFlag: 1, isCheckCon: 1 }],
    ['waiting', { isProcJoinDepot: null }],
  ]
  for (const [at, [outcome, state]] of states.entries()) {
    // Each state takes one of the six coils entered at depot 804, so a further state needs a
    // further coil. The depot replaces the usual plant, and the last state sets isProcJoinDepot
    // back to null.
    sendToPlant([joined.lines[at]!], usual, outcome, { corp, corpID, details: { isProcJoinDepot: 1, ...state } })
  }
}

/** Orders with goods to process, and one with a processing order in every state. */
export function seedProcessing(trade: Trade) {
  seedInputs(trade)
  seedProgress(trade)
}
