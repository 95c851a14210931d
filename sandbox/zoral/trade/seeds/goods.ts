/*
 * Seeds orders whose goods are at some point between purchase and delivery. Each function covers
 * one stretch: entry, picking up, transport, short transport, and customers who are held back.
 * They all write to the same trade under fixed order ids, so an id must not be used twice. Within
 * an order the bills build on each other: goods are carried or shifted, then loaded, then
 * released, and only then arrive.
 */
import { dayText } from '../../../days.ts'
import { slots } from '../goods/files.ts'
import { settlement } from '../kinds/money.ts'
import type { Trade } from '../model.ts'
import { quoted } from './road.ts'
import { bought, byCarrier, onCredit, priced, stocked, tens } from './stocked.ts'
import { paidOnUnloading } from './story.ts'

/**
 * A transport whose price is still open.
 */
const unquoted = { details: { transPrice: null } }

function seedEntries(trade: Trade) {
  const plate = { steSort: '板材类', steName: '中厚板', steSpec: '16*2200*L', steQuality: 'Q355B', steArea: '不限' }
  const fresh = bought(trade, 90101, { lines: [priced(20), priced(10, 2), priced(10, 2, plate)] })
  const long = bought(trade, 90103, { lines: Array.from({ length: 50 }, () => priced(2, 1)) })
  for (const { attach, contract } of [fresh, long]) attach(contract, slots.proof, '转货权证明.jpg')

  const { contract, bundle, enter } = bought(trade, 90102, { lines: [priced(60), priced(40)] }, false)
  // Makes `count` bundles from one line of the contract, so that a line can be entered in several
  // bills with different outcomes.
  const of = (at: number, count: number) => tens(count).map((weight) => bundle(contract.lines[at]!, weight))
  enter(of(0, 2))
  enter(of(0, 3), 'waiting')
  enter(of(1, 2), 'refused')
  enter(of(0, 1), 'cancelled')
  // The index serves as the permit: the first line gets `futuresPermit` 0 and the second 1.
  const futures = of(1, 2).map((line, at) => ({ ...line, details: { futuresFlag: 2, futuresPermit: at } }))
  enter(futures, 'waiting')

  const straight = bought(trade, 90110, { transType: 1 })
  straight.enter(straight.cut(10))
  // Settled before its goods came.
  bought(trade, 90117, {}).add(settlement)
}

function seedPickUps(trade: Trade) {
  stocked(trade, 90104, [3])
  stocked(trade, 90109, [2], { transType: 2 })

  const { next, fetch, load } = stocked(trade, 90106, [9], { ...onCredit, transType: 6, corp: '南通昱泽' })
  fetch(next(), 'waiting', { hasLetter: false })
  fetch(next(), 'waiting')
  fetch(next(), 'refused')
  fetch(next(2), 'approved', { isTransfer: true })
  load(fetch(next()))
  fetch(next(), 'approved', { hasLetter: false })

  const linked = stocked(trade, 90111, [2])
  // Refers to the order that `seedEntries` opens.
  linked.order.corvuOrderID = 90101
  const pledged = stocked(trade, 90112, [2], { conTypeName: '客户单位Marovel业务' })
  for (const told of [linked, pledged]) told.load(told.fetch(told.next()))

  const many = stocked(trade, 90116, [20])
  // Twenty bills of one line each, not one bill of twenty lines.
  for (const line of many.next(20)) many.fetch([line])
}

function seedTransports(trade: Trade) {
  // Its margin bears no freight.
  stocked(trade, 90105, [4, 2], { ...paidOnUnloading, ...byCarrier }, 3920)

  const { next, carry, load, release, process, attach } = stocked(trade, 90107, [15, 1], byCarrier)
  carry(next(), 'waiting', unquoted)
  carry(next(), 'waiting', quoted(450))
  carry(next(), 'refused')
  carry(next(2))
  // The seven lines of this bill are shared out below by index, 0 to 6, each loaded once. A line
  // added to a stage here needs a larger count and new indexes after it.
  const old = carry(next(7), 'approved', { details: { billVersion: 20190603 } })
  const loaded = (from: number, count = 1) => load(old, old.lines.slice(from, from + count))
  // Loads `count` lines of the one transport, starting at `from`, as a bill of their own.
  loaded(0, 2)
  attach(loaded(2), slots.signOffSheet, '签收单.jpg')
  release(loaded(3), 'waiting')
  release(loaded(4), 'refused')
  release(loaded(5))
  release(loaded(6), 'waiting', { isSureSignFile: -1 })
  // Read from the inside out: the goods are processed, the resulting lines are carried, and that
  // transport is loaded.
  load(carry(process(next()).lines))
}

function seedShortTransports(trade: Trade) {
  const { next, shift, load, release, arrive } = stocked(trade, 90108, [19])
  shift(next(), 'waiting', unquoted)
  shift(next(), 'waiting', quoted(180))
  shift(next(), 'refused')
  shift(next(2))
  // Its ten lines are loaded by index below, 0 to 9, without a gap or an overlap.
  const moved = shift(next(10))
  const loaded = (from: number, count = 1) => load(moved, moved.lines.slice(from, from + count))
  // Gives back the loading and not the release, because `arrive` is called with the loading.
  function out(bill: ReturnType<typeof load>) {
    release(bill)
    return bill
  }
  // These two stay loaded without a release; the following lines each go one step further.
  loaded(0, 2)
  release(loaded(2), 'waiting')
  release(loaded(3), 'refused')
  out(loaded(4, 2))
  arrive(out(loaded(6, 2)), 'waiting')
  arrive(out(loaded(8)), 'refused')
  arrive(out(loaded(9)))
  out(load(shift(next(2), 'approved', {}, 204)))
}

/** Customers who get no goods: one hasn't paid in time, one owes too much. */
function seedDebtors(trade: Trade) {
  // The payment was due two days before the seed's day, which makes the customer late.
  const late = stocked(trade, 90113, [3], { ...byCarrier, payDate: dayText(-2) })
  late.carry(late.next())
  late.shift(late.next())
  const owing = { ...onCredit, corp: '浙江岑岱' }
  // The same debtor twice, with the carrier's terms and with `transType` 6, so that both ways of
  // handing over goods can be tried.
  for (const told of [
    stocked(trade, 90114, [7], { ...owing, ...byCarrier }),
    stocked(trade, 90115, [7], { ...owing, transType: 6 }),
  ]) {
    told.send(told.next())
  }
}

/** Orders whose goods are on their way: one for every turn that the road can take. */
export function seedGoods(trade: Trade) {
  // The steps share no order, but 90111 in `seedPickUps` refers to 90101 from `seedEntries`, which
  // therefore runs first.
  seedEntries(trade)
  seedPickUps(trade)
  seedTransports(trade)
  seedShortTransports(trade)
  seedDebtors(trade)
}
