/*
 * Builds the merchant's main run of orders, from freshly opened to settled, with every step filed
 * as a bill. begin opens an order with default lines and days; running and settled then pass it to
 * deliver, which sells, buys and moves the goods, before they add money, invoices and follow-ups.
 * Goods have to be delivered before they can be charged, since the invoices draw on
 * deliveredLines. Other orders stop early on purpose, with one bill or none.
 */
import { dayText, timeText } from '../../../days.ts'
import { divided, minus, sum, times } from '../../../exact.ts'
import { live } from '../bills.ts'
import { marginOf, total } from '../figures.ts'
import { deliveredLines } from '../goods/signed.ts'
import { byDepot, freeLines } from '../goods/trail.ts'
import { lading } from '../kinds/goods.ts'
import { dividend, payment, receipt, settlement } from '../kinds/money.ts'
import type { Trade } from '../model.ts'
import { cancelOrder } from '../orders.ts'
import { passesWarehouse } from '../terms.ts'
import { road } from './road.ts'
import { inCash, merchant, paidOnUnloading, story, suppliers, type Opening, type Story } from './story.ts'

/**
 * Pieces are rounded up, at most 21 tons to a coil and 5 to a beam: 252.36 tons make 13 coils and
 * 68.14 make 14 beams. No beams still gives a line of zero, which a caller has to slice off.
 */
const pair = (coils: number, beams: number) => [
  { weight: coils, quantity: Math.ceil(coils / 21), salePrice: 4000, purPrice: 3800 },
  { weight: beams, quantity: Math.ceil(beams / 5), salePrice: 4065, purPrice: 3860 },
]
const usual = pair(252.36, 68.14)

/** What the staff have noted of an order. The papers are stored as files of each record. */
function followUp({ order, attach }: Story, ago: number, fields: object, [tabletdID, fileName]: string[]) {
  // The order number with a running digit: 90318 gives 903181, then 903182. An eleventh record
  // would take the number of the next order's first.
  const id = order.id * 10 + order.followUps.length + 1
  const noted = { operator: merchant.contact, isappend: null, dispute: null, remark: '', createDate: timeText(-ago) }
  // Newest first, so callers note the older record before the later one. The fields come last and
  // override the defaults.
  order.followUps.unshift({ id, executeStatus: 0, createUser: '周志远', ...noted, ...fields })
  attach({ id }, [tabletdID!, '1'], fileName!)
}

/** Sells and buys the whole order, and takes its goods to the customer, but for what is to come and what stays. */
function deliver(told: Story, toCome: number, inStock: number) {
  const { order, sell, buy } = told
  const { cut, enter, shift, load, release, arrive, process, send } = road(told)
  const weight = sum(order.lines, (line) => line.weight)
  // With the usual 320.5 tons, 32.56 to come and 32.56 in stock, 255.38 are sent: three coils of
  // 26.18 and a remainder of 176.84. An order must send at least 78.54 tons, or there is nothing
  // left for the remainder.
  const sent = minus(weight, toCome, inStock)
  const coil = 26.18
  sell()
  buy(weight, 'approved', suppliers.second)

  const { lines } = enter(cut(coil, coil, coil, minus(sent, times(coil, 3))))
  // Two coils change depots and the third becomes sheets, so the goods now lie in more than one
  // place.
  if (passesWarehouse(order.terms)) {
    const moved = load(shift(lines.slice(0, 2)))
    release(moved)
    arrive(moved)
    process(lines.slice(2, 3))
  }
  // One application for each depot, since the goods of one load are fetched from a single place.
  for (const there of byDepot(freeLines(order)).values()) load(send(there))
  for (const bill of live(order, lading)) release(bill)
  // Entered only now. Had it come before the loop, freeLines would have included it and it would
  // have gone to the customer.
  if (inStock) enter(cut(inStock))
}

/** Invoices as many tons of the coils as make this amount. */
function chargeFirst(told: Story, amount: number) {
  const { id, salePrice } = told.order.lines[0]!
  // At 4000 a ton, 860,000 makes 215 tons, kept to three decimals. Delivered coils are used up in
  // turn, the last in part, and other lines get weight 0 and drop out. If less was delivered, only
  // that much is charged.
  let left = divided(amount, salePrice, 3)
  const lines = deliveredLines(told.order).flatMap((line) => {
    const weight = line.lineID === id ? Math.min(left, line.weight) : 0
    left = minus(left, weight)
    return weight ? [{ ...line, weight }] : []
  })
  road(told).charge(lines)
}

/** The merchant's orders of the last months: every way of delivery, and every state. */
export function seedOrders(trade: Trade) {
  const signedContract = ['10', '销售合同盖章件.pdf']
  // Delivery is due five days after the order began, so an age of 18 puts it 13 days ago. Anything
  // in the opening overrides these defaults.
  const begin = (id: number, opening: Omit<Opening, 'lines'> & Partial<Opening>) =>
    story(trade, id, { lines: usual, delIDate: dayText(5 - opening.age), payDate: dayText(12), ...opening })

  function running(told: Story, { inStock = 32.56, received = 860_000, invoiced = 860_000, paid = 1_102_300 } = {}) {
    const { add, ago } = told
    deliver(told, 32.56, inStock)
    add(payment, { ...suppliers.second, amount: paid })
    // Half the money comes 16 days ago and half 8 days ago, 430,000 each by default. The clock
    // stays at 8 days for the invoice that follows.
    for (const days of [16, 8]) {
      ago(days)
      add(receipt, { amount: times(received, 0.5) })
    }
    chargeFirst(told, invoiced)
    followUp(told, 11, { isSaleBack: 1, isPickBack: 1 }, signedContract)
    const promise = {
      executeStatus: 6,
      isappend: 1,
      isPayLetter: 1,
      createUser: '林芷若',
      remark: '客户承诺月底前付清',
    }
    followUp(told, 4, promise, ['16', '付款承诺函.pdf'])
  }
  // Nothing is to come or stays in stock, and both payment and receipt cover the full sums before
  // the settlement is filed. Payment is due 30 days after the start and the receipt comes after
  // 28.
  function settled(id: number, opening: Omit<Opening, 'lines'>) {
    const told = begin(id, { payDate: dayText(30 - opening.age), ...opening })
    const { order, add, ago } = told
    deliver(told, 0, 0)
    add(payment, { ...suppliers.second, amount: marginOf(order).cbMoney })
    ago(opening.age - 28)
    add(receipt, { amount: total(order, 'saleConMoney') })
    road(told).charge(deliveredLines(order))
    add(settlement)
    followUp(told, opening.age - 28, { isSaleBack: 1, isPickBack: 1, isApplyVoiceBack: 1 }, signedContract)
    return told
  }

  running(begin(90318, { corp: '江苏澜沣', age: 18, isTeamDividend: 1, payDate: dayText(-12) }))
  const large = { ...paidOnUnloading, orderType: 2, transType: 5, lines: pair(2480.5, 596.215) }
  running(begin(90316, { ...large, corp: '内蒙古', age: 18 }), {
    inStock: 1204.385,
    received: 12_345_613.98,
    invoiced: 6_800_000,
    paid: 11_600_250,
  })
  cancelOrder(begin(90311, { corp: '上海稷川', age: 23, transType: 1, lines: pair(103, 0).slice(0, 1) }).order)
  story(trade, 90297, { ...inCash, corp: '无锡祁衡', age: 28, transType: 1, lines: pair(26.18, 8.365) })
  settled(90288, { corp: '浙江岑岱', age: 43, transType: 6, grossType: '0' })
  const consigned = { conTypeName: '欠款业务', submitType: 2, zyType: 2, isNew: 1 }
  running(begin(90281, { ...consigned, corp: '昆山沣南', age: 46, transType: 2 }))
  running(begin(90274, { corp: '南通昱泽', age: 50, transType: 3 }))
  running(begin(90267, { corp: '安徽祁门', age: 54 }))
  running(begin(90256, { corp: '常州稷安', age: 59, transType: 1 }))
  // Its day of delivery has passed.
  begin(90255, { corp: '常州稷安', age: 59, transType: 1 }).order.saleOrderID = 30255

  // Without an approved sale, and yet each has a bill that keeps it from being cancelled.
  const held = (id: number) => begin(id, { ...inCash, corp: '宁波岑海', age: 67, payDate: dayText(-62) })
  held(90249).sell('waiting')
  held(90248).buy(52.36, 'approved', suppliers.second)
  const booked = { weight: 52.36 }
  // No purchase means no lines to carry, so the weight is given outright: 52.36 tons at 45 come to
  // 2356.20. The plant order below needs its amount as well, because sendToPlant counts only
  // lines.
  road(held(90247)).carry([], 'approved', booked)
  road(held(90246)).shift([], 'approved', booked)
  road(held(90245)).sendToPlant([], [], 'approved', { ...booked, amount: 3141.6 })
  held(90244).add(receipt, { amount: 50_000 })

  // Numbers fall by 3 from 90240 to 90219 while the age grows from 89 to 110 days. The transport
  // types run from 1 to 6 and start again, and every second order also has a dividend.
  for (let at = 0; at < 8; at++) {
    const { add } = settled(90240 - at * 3, { corp: '山东沣泰', age: 89 + at * 3, transType: 1 + (at % 6) })
    if (at % 2) add(dividend)
  }
}
