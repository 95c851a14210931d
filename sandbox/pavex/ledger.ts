/*
 * Works out what a holder owns, has invested and has earned. No total is stored: each figure is
 * computed anew from the wallet's entries, which entriesOf picks by kind, and from the terms in
 * products. Money that leaves the balance is a negative entry, so investments change sign before
 * they are shown or used to reckon dividends.
 */
import { userOf, type Account } from '../accounts.ts'
import { dayOf, daysAfter, daysBetween, dayText } from '../days.ts'
import { divided, minus, plus, sum, times } from '../exact.ts'
import type { World } from '../world.ts'
import { balanceOf, type WalletEntry } from '../zoral/trade/wallet.ts'
import { holderOf } from './holders.ts'

/**
 * The keys double as the billtype that requests send and rows return. The rate is for a year of
 * 365 days.
 */
export const products = {
  31: { name: 'Velbrook', days: 30, rate: 0.09 },
  32: { name: 'Marnith', days: 90, rate: 0.11 },
}
export type Product = keyof typeof products
export const isProduct = (code: number): code is Product => code in products

/** What an amount earns in so many days; the daily share is cut to cents. */
export function dividendOf(product: Product, amount: number, days = products[product].days) {
  // 10000 in product 31 earns 10000 × 0.09 × 100 = 90000 cents a year, or 246.57 a day, cut to
  // 246. Over 30 days that makes 73.80. Cutting after multiplying by the days would give more.
  const cents = Math.floor(divided(times(amount, products[product].rate, 100), 365, 10))
  return times(cents, 0.01, days)
}

const dueDay = ({ date, product }: WalletEntry) => daysAfter(dayOf(date), products[product!].days)
const total = (entries: WalletEntry[]) => sum(entries, ({ amount }) => amount)

/** A holder's entries of these kinds, the newest first. */
export const entriesOf = ({ trade }: World, owner: Account, ...kinds: WalletEntry['kind'][]) =>
  (trade.wallets.get(owner) ?? []).filter(({ kind }) => kinds.includes(kind)).reverse()

/** What is at work in orders now. */
export function investedBy(world: World, owner: Account, product?: Product) {
  const entries = entriesOf(world, owner, 'investment', 'repayment')
  // Investments are negative and repayments offset them: -10000, -20000 and +10000 add up to
  // -20000, so 20000 is still at work. Without a product, both products count.
  return minus(0, total(entries.filter((entry) => !product || entry.product === product)))
}

/** What has been paid in the month of this day, and what running investments will still pay in it. */
export function dividendsInMonth(world: World, owner: Account, day: string) {
  const inMonth = (date: string) => date.slice(0, 7) === day.slice(0, 7)
  const paid = entriesOf(world, owner, 'dividend').filter(({ date }) => inMonth(date))
  // An investment due today still counts as coming; one due earlier is left to the dividends
  // already paid. The comparisons work on texts, which relies on days being written as year,
  // month, day.
  const due = entriesOf(world, owner, 'investment').filter((one) => dueDay(one) >= dayText() && inMonth(dueDay(one)))
  const coming = sum(due, ({ product, amount }) => dividendOf(product!, -amount))
  return plus(total(paid), coming)
}

export function figuresOf(world: World, owner: Account) {
  const balance = balanceOf(world.trade, owner)
  return {
    pavexincrbalance: balance,
    yestotalsy: total(entriesOf(world, owner, 'interest').filter(({ date }) => dayOf(date) === dayText(-1))),
    totalsy: total(entriesOf(world, owner, 'dividend')),
    totalmoney: plus(balance, investedBy(world, owner)),
  }
}

export function moneyMainOf(world: World, owner: Account) {
  const balance = balanceOf(world.trade, owner)
  return {
    operator: holderOf(world, owner).userName,
    operatorID: userOf(owner).userID,
    pavexincrbalance: balance,
    pavexye: balance,
    leftMoney: balance,
    leftMoneyRate: total(entriesOf(world, owner, 'interest')),
    selfMoney: investedBy(world, owner),
    integral: 0,
  }
}

/**
 * Interest is singled out first, because it would otherwise fall under the entries without a
 * product. recordsOf spreads this result last, so endjxTime replaces the null set there.
 */
function termsOf(entry: WalletEntry) {
  const { kind, product, date, amount } = entry
  if (kind === 'interest') return { billtype: 16, billTypeName: 'Pavex收益记录', lxMoney: amount }
  if (!product) return { billtype: 15, billTypeName: 'Ostrel', lxMoney: amount }
  const { name, days } = products[product]
  // An investment shows what it has earned so far, and the days stop counting at the end of the
  // term. 10000 put into product 32 twelve days ago gives 301 cents × 12 = 36.12, and never more
  // than 270.90.
  return {
    billtype: product,
    billTypeName: name,
    orderCycle: days,
    endjxTime: dueDay(entry),
    lxMoney: dividendOf(product, -amount, Math.min(days, daysBetween(dayOf(date), dayText()))),
  }
}

/** The list of the assets page: investments, and what has been earned. */
export const recordsOf = (world: World, owner: Account) =>
  entriesOf(world, owner, 'investment', 'dividend', 'interest').map((entry) => ({
    orderID: null,
    endjxTime: null,
    ...entry.order,
    orderDate: entry.order?.createDate ?? null,
    createDate: entry.date,
    selfMoney: Math.abs(entry.amount),
    monthsTotalinTerest: entry.tax ?? null,
    ...termsOf(entry),
  }))
