/*
 * Builds the wallet entries that accounts start with. Busy accounts get a past of investments,
 * repayments, dividends, interest and meals, dated relative to the day of the call; the others get
 * none. Each wallet then opens with a recharge worked out backwards from the balance it should end
 * on.
 */
import { accounts } from '../accounts.ts'
import { daysAgo, timeText } from '../days.ts'
import { minus, sum } from '../exact.ts'
import type { WalletEntry, Wallets } from '../zoral/trade/wallet.ts'
import { dividendOf, products, type Product } from './ledger.ts'
import { closedOrder } from './orders.ts'

/**
 * The amount is negative because the money leaves the balance; repaid adds the positive entries
 * that bring it back.
 */
const running = (product: Product, amount: number, age: number): WalletEntry => ({
  kind: 'investment',
  date: daysAgo(age),
  amount: -amount,
  product,
  order: closedOrder(age),
})

function repaid(product: Product, amount: number, age: number, tax?: number): WalletEntry[] {
  const investment = running(product, amount, age)
  // Repayment and dividend fall on the day the product's term ends, so age must not be less than
  // the product's days if they are to lie in the past.
  const date = daysAgo(age - products[product].days)
  return [
    investment,
    { kind: 'repayment', date, amount, product },
    { kind: 'dividend', date, amount: dividendOf(product, amount), order: investment.order, tax },
  ]
}

/** The dividends of this month come to 1000 on whatever day the sandbox starts. */
function busyPast(): WalletEntry[] {
  const today = new Date()
  // Day 0 of the next month is the last day of this one. On 10 June that leaves 30 - 10 = 20 days,
  // which makes the running investment of 20,000 10 days old; its age stays between 0 and 30.
  const daysLeft = new Date(today.getFullYear(), today.getMonth() + 1, 0).getDate() - today.getDate()
  const entries: WalletEntry[] = [
    ...repaid(32, 50_000, 300, 110.9),
    ...repaid(31, 10_000, 260),
    ...repaid(32, 40_000, 200, 56.9),
    ...repaid(31, 25_000, 170),
    ...repaid(32, 60_000, 150, 165.44),
    ...repaid(31, 15_000, 95),
    ...repaid(31, 30_000, 70),
    running(31, 20_000, 30 - daysLeft),
    running(32, 30_000, 0),
    { kind: 'dividend', date: daysAgo(0), amount: 852.1, tax: 10.42 },
    { kind: 'interest', date: daysAgo(3), amount: 19.86 },
    { kind: 'interest', date: daysAgo(2), amount: 19.87 },
    { kind: 'interest', date: daysAgo(1), amount: 19.88, tax: 3.98 },
    { kind: 'meal', date: daysAgo(64), amount: -100 },
    { kind: 'meal', date: daysAgo(35), amount: -300 },
    { kind: 'meal', date: daysAgo(6), amount: -200 },
  ]
  // Entries of the same date keep the order they were listed in, as the sort is stable: a
  // repayment stays ahead of its dividend.
  return entries.sort((a, b) => a.date.localeCompare(b.date))
}

/** The seeded orders go on to take 4000 of the first merchant's. */
const balances: { [loginCode: string]: number } = { 13800000001: 104_000, 13800000003: 0, 13800000013: 80.567 }
const busy = ['13800000001', '13800000005']

/** Each ledger opens with the recharge that leaves its balance after all that has happened since. */
export const seededWallets = (): Wallets =>
  new Map(
    accounts.map((owner) => {
      const past = busy.includes(owner.mobile) ? busyPast() : []
      // Adds up amounts alone; tax is carried on the entries but does not count here.
      const moved = sum(past, ({ amount }) => amount)
      // If the past comes to -46,000 and the balance should be 104,000, the recharge is 150,000. A
      // listed balance of 0 is kept, since the 100,000 stands in for unlisted accounts alone.
      const amount = minus(balances[owner.mobile] ?? 100_000, moved)
      return [owner, [{ kind: 'recharge', date: timeText(-365), amount }, ...past]]
    }),
  )
