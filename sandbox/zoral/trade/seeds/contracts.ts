/*
 * Seeds the orders on which sales and purchase contracts can be tried out, each under a fixed id.
 * `order` opens a story with common defaults that the opening may replace, and `sold` adds a sale
 * with the default outcome. Some orders stop there, and others go on to purchases in various
 * states.
 */
import type { Trade } from '../model.ts'
import { lot } from '../stock.ts'
import { inCash, paidOnUnloading, story, type Opening } from './story.ts'

const unpriced = (...weights: number[]) => weights.map((weight) => ({ weight }))
/**
 * A sale price of 4000 against a purchase price of 3800 leaves 200 between them on each ton.
 */
const priced = (...weights: number[]) => weights.map((weight) => ({ weight, salePrice: 4000, purPrice: 3800 }))

/** Orders at their first two stages: one for every turn that a sales or a purchase contract can take. */
export function seedContracts(trade: Trade) {
  function order(id: number, opening: Partial<Opening>) {
    const told = story(trade, id, { corp: '江苏澜沣', age: 112, lines: unpriced(10), ...opening })
    told.ago(1)
    return told
  }
  function sold(id: number, opening: Partial<Opening>) {
    const told = order(id, opening)
    told.sell()
    return told
  }

  // The ways of the wallet: none, a deposit, a shortfall of credit, and the quick channel.
  order(90201, inCash)
  order(90202, { lines: unpriced(10, 5) })
  order(90203, { corp: '宁波岑海', lines: unpriced(25) })
  order(90204, { ...paidOnUnloading, corp: '上海稷川' })

  order(90205, { ...inCash, corp: 'A&B钢铁', transType: 1 })
  // The lot goes into the stock before an order refers to it by `stockID`.
  const coil = { ...lot(30), weight: 25.4, unitPrice: 3820 }
  trade.stock.push(coil)
  order(90206, { ...inCash, lines: [{ ...coil, stockID: coil.id }] })
  // Fifty lines of 2 tons, for a long list.
  order(90207, { lines: unpriced(...Array<number>(50).fill(2)) })
  order(90208, { corp: '南通昱泽' })
  order(90209, { corp: '安徽祁门' })
  order(90210, { ...inCash, lines: priced(10) }).sell('refused')
  order(90211, { ...inCash, corp: '山东沣泰' })
  order(90212, { lines: priced(10) }).sell('waiting', { deposit: 4000 })

  sold(90213, { ...inCash, lines: priced(10) })
  sold(90214, { lines: priced(10, 5) })

  const halfBought = sold(90215, { ...inCash, lines: priced(20, 10) })
  // Halving 20 and 10 gives 10 and 5, the 15 that is bought. Both lines stay half supplied,
  // instead of one being full and the other empty.
  const halves = halfBought.tons(30, 'purPrice').map((line) => ({ ...line, weight: line.weight / 2, quantity: 1 }))
  halfBought.buy(15, 'approved', { lines: halves })

  const busy = order(90216, { ...inCash, lines: [{ ...priced(100)[0], quantity: 20 }] })
  // The approved sale comes last, after the refused and the cancelled one, and the purchases
  // follow it.
  for (const outcome of ['refused', 'cancelled', 'approved'] as const) busy.sell(outcome)
  for (const outcome of ['approved', 'waiting', 'refused', 'cancelled'] as const) busy.buy(10, outcome)
  // `findContract` finds this purchase by 7021601 as well as by its own id.
  busy.buy(10, 'approved', { details: { isCorvuOrder: 1, corvuOrder: 70216, purMainID: 7021601 } })

  // Two purchases of 10 leave 10 of the 30 tons to buy. Only the first names an `allBillID`.
  const consigned = sold(90217, { ...inCash, submitType: 2, zyType: 2, lines: [{ ...priced(30)[0], quantity: 6 }] })
  consigned.buy(10, 'approved', { details: { allBillID: 8021701 } })
  consigned.buy(10)

  sold(90218, { ...inCash, corp: '昆山沣南', lines: priced(60) })
}
