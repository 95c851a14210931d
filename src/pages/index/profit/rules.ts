import {
  difference,
  exceeds,
  fixed,
  numberOf,
  product,
  quotient,
  read,
  round,
  sum,
  type Figure,
} from '@/common/decimal'

/** As typed: tons, and yuan for each of them. */
export const emptyLine = () => ({ weight: '', salePrice: '', purPrice: '', procPrice: '', tranPrice: '' })
export type GoodsLine = ReturnType<typeof emptyLine>

/** What a trade has to yield by its term, and what its capital costs a day: .01 stands for 1%. */
interface Rates {
  fifteenDayMain: Figure
  thirtyDayMain: Figure
  /** For each 30 days. */
  thirtyupperDayMain: Figure
  capitalinterestMain: Figure
}

/** Undefined unless all of them are there. */
export function readRates(text = ''): Rates | undefined {
  try {
    const { fifteenDayMain, thirtyDayMain, thirtyupperDayMain, capitalinterestMain }: Rates = JSON.parse(text)
    const rates = { fifteenDayMain, thirtyDayMain, thirtyupperDayMain, capitalinterestMain }
    return Object.values(rates).every(read) ? rates : undefined
  } catch {
    return undefined
  }
}

/** The margin that a trade has to yield, as a fraction. */
export function requiredMargin(days: Figure, rates: Rates) {
  if (!exceeds(days, 7)) return 0
  if (!exceeds(days, 15)) return numberOf(rates.fifteenDayMain)
  if (!exceeds(days, 30)) return numberOf(rates.thirtyDayMain)
  const months = quotient(days, 30)
  return round(product(rates.thirtyupperDayMain, months, 1.1 ** (months - 1)), 5)
}

const total = (lines: GoodsLine[], price: keyof GoodsLine) =>
  lines.reduce((all, line) => round(sum([all, product(line.weight, line[price])]), 5), 0)

/** Amounts in yuan, margins in percent. */
export function estimateProfit(lines: GoodsLine[], days: Figure, rates: Rates) {
  const sales = total(lines, 'salePrice')
  const purchases = total(lines, 'purPrice')
  const processing = total(lines, 'procPrice')
  const transport = total(lines, 'tranPrice')
  const costs = sum([purchases, processing, transport])
  const interest = round(product(costs, rates.capitalinterestMain, days), 5)
  const profit = difference(sales, costs, interest)
  return {
    ygml: fixed(profit, 2),
    xszj: fixed(sales, 2),
    cgzj: fixed(purchases, 2),
    jgfy: fixed(processing, 2),
    ysfy: fixed(transport, 2),
    zjzylx: fixed(interest, 2),
    /** Nothing sold has no margin. */
    sjml: sales ? fixed(quotient(product(profit, 100), sales), 5) : profit ? '--' : '0',
    yqml: fixed(product(requiredMargin(days, rates), 100), 5),
  }
}
export type ProfitEstimate = ReturnType<typeof estimateProfit>
