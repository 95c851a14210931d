import { accounts } from '../../../accounts.ts'
import { dayOf, daysAfter, dayText, minutesAgo, timeText } from '../../../days.ts'
import { minus } from '../../../exact.ts'
import { createStaff } from '../../../staff.ts'
import { cancel, decide, file, type Draft } from '../bills.ts'
import { attachSample, type Slot } from '../goods/files.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale, saleDraft } from '../kinds/sale.ts'
import type { BillLine, Fields, Kind, Terms, Trade } from '../model.ts'
import { enterOrder } from '../orders.ts'
import { cash, onUnloading } from '../terms.ts'

export const merchant = accounts[0]!
export const suppliers = {
  first: { corpID: 5001, corp: '岑北钢铁销售有限公司' },
  second: { corpID: 5002, corp: '沣南钢铁贸易有限公司' },
}

export const inCash = { conType: cash, conTypeName: '现款业务' }
export const paidOnUnloading = { conType: onUnloading, conTypeName: '款到卸货' }

const goods = [
  { steSort: '卷板类', steName: '热轧卷板', steSpec: '4.75*1500*C', steQuality: 'Q235B', steArea: '岑北钢厂' },
  { steSort: '型材类', steName: 'H型钢', steSpec: '300*300*10*15', steQuality: 'Q355B', steArea: '沣南钢铁' },
  { steSort: '涂镀类', steName: '镀锌板卷', steSpec: '1.2*1250*C', steQuality: 'DX51D+Z', steArea: '昱衡钢铁' },
].map((names, at) => ({
  ...names,
  steSortID: 1 + at,
  steNameID: 11 + at,
  steSpecID: 21 + at,
  steQualityID: 31 + at,
  steAreaID: 41 + at,
  measure: 14002,
  measureName: '过磅',
  unit: 15006,
}))

export interface Opening extends Partial<Terms> {
  /** The beginning of the customer's name. */
  corp: string
  /** Days since it was entered. */
  age: number
  /** Each line is of the next kind of goods. */
  lines: Fields[]
}
/** How the staff have dealt with a bill. One that is left waiting waits for good. */
export type Outcome = 'approved' | 'waiting' | 'refused' | 'cancelled'

/** Enters an order in the past, and gives the steps that take it on from there. */
export function story(trade: Trade, id: number, { corp, age, lines, ...terms }: Opening) {
  let time = timeText(-age)
  // The companies' accounts are seeded as they stand today, so the past books nothing to them.
  const then = (): Trade => ({ ...trade, corpMoney: new Map(), staff: createStaff(), now: () => time })
  const customer = trade.customers.find(({ corpName }) => corpName.startsWith(corp))!
  const days = { delIDate: dayText(5), payDate: dayText(terms.conType === cash ? 5 : 25) }
  const rows = lines.map((line, at) => ({ ...goods[at % goods.length], quantity: 2, ...line }))
  const order = enterOrder(then(), id, customer, { ...days, ...terms }, rows)

  /** So many tons of the order, from its first line on. */
  function tons(weight: number, price: 'salePrice' | 'purPrice') {
    const taken: BillLine[] = []
    let left = weight
    for (const line of order.lines) {
      const part = Math.min(left, line.weight)
      const quantity = Math.ceil((line.quantity * part) / line.weight)
      if (part > 0) taken.push({ lineID: line.id, weight: part, quantity, price: line[price] ?? 0 })
      left = minus(left, part)
    }
    return taken
  }

  function add(kind: Kind, draft: Partial<Draft> = {}, outcome: Outcome = 'approved') {
    const past = then()
    const remark = outcome === 'refused' ? '拒绝' : ''
    const bill = file(past, order, kind, { by: merchant, corp: customer.corpName, remark, ...draft })
    if (outcome === 'cancelled') cancel(past, bill)
    if (outcome === 'waiting') return bill
    past.staff.steer('now')
    decide(past, order, bill)
    return bill
  }

  /** The merchant's usual terms: only cash comes before the invoice. */
  const agreed = () => {
    const invoice = terms.conType === cash ? { inVoiceType: 1 } : { inVoiceType: 2, inVoiceDate: order.terms.payDate }
    return { consult: 0, qualityType: 1, ...invoice }
  }

  return {
    order,
    attach: (record: { id: number }, slot: Slot, fileName: string) => attachSample(trade, record, slot, fileName),
    /** The day on which it happens, or one so much later. */
    today: (later = 0) => daysAfter(dayOf(time), later),
    tons,
    add,
    /** What follows happened so many days ago. */
    ago: (count: number) => (time = timeText(-count)),
    minutesAgo: (count: number) => (time = minutesAgo(count)),
    sell: (outcome?: Outcome, draft?: Partial<Draft>) =>
      add(
        sale,
        { ...saleDraft(order, order.lines, merchant), ...draft, details: { ...agreed(), ...draft?.details } },
        outcome,
      ),
    buy: (weight: number, outcome?: Outcome, draft?: Partial<Draft>) =>
      add(purchase, { ...suppliers.first, lines: tons(weight, 'purPrice'), ...draft }, outcome),
  }
}
export type Story = ReturnType<typeof story>
