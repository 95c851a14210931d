/*
 * Holds the terms of the two products and the rules for dividend, tax, a holder's standing and the
 * reply to an investment. A plan is picked by index and then feeds the dividend, which is added to
 * the month's earnings before the tax is taken. Sums go through the decimal helpers, since binary
 * fractions could lose a cent where a figure is cut.
 */
import type { BusinessOrder, Investment, WalletProduct } from '@/api/pavexApi/business'
import { sameCode, type Id } from '@/common/codes'
import { cut, difference, exceeds, product, quotient, round, type Figure } from '@/common/decimal'

const velbrook = {
  name: 'Velbrook',
  billtype: 31,
  days: 30,
  yearlyRate: 0.09,
  investedKey: 'allSelfmoneyvbk',
  monthKey: 'thisMonth',
} as const
const marnith = {
  name: 'Marnith',
  billtype: 32,
  days: 90,
  yearlyRate: 0.11,
  investedKey: 'allSelfmoneymrn',
  monthKey: 'Three',
} as const
export type Plan = typeof velbrook | typeof marnith
/**
 * Any index but 3, a missing one included, gives velbrook.
 */
export const planOf = (index: Id): Plan => (sameCode(index, 3) ? marnith : velbrook)

export const minimum = 10000

/** Each day earns whole cents. */
export function dividendOf(amount: Figure, { yearlyRate, days }: Plan) {
  // The cut must come before the multiplication: 2.46 × 30 is 73.80, while cutting at the end
  // would give 73.97.
  const daily = cut(quotient(product(amount, yearlyRate), 365), 2)
  return product(daily, days)
}

/** What is withheld from a month's income, by the income tax's scale for labour remuneration. */
export function taxOn(income: number) {
  if (income < 800) return 0
  if (income <= 4000) return round(product(difference(income, 800), 0.2), 2)
  // The steps join without a jump: at 4000 both deductions leave 3200, and at 50000 taxable both
  // rates give 13000.
  const taxable = product(income, 0.8)
  if (taxable <= 20000) return round(product(taxable, 0.2), 2)
  if (taxable <= 50000) return round(difference(product(taxable, 0.3), 2000), 2)
  return round(difference(product(taxable, 0.4), 7000), 2)
}

export const isTaxed = (wallet: WalletProduct) => sameCode(wallet.isStatus, 0)
export const canInvest = (wallet: WalletProduct) => sameCode(wallet.isCanTZ, 1)
export const isIncomplete = (wallet: WalletProduct) => sameCode(wallet.isPerfectInfo, 1)
export const isNoMerchant = (wallet: WalletProduct) => sameCode(wallet.custMap?.sale_flag, 4)
/**
 * An amount equal to the balance is covered.
 */
export const covers = (wallet: WalletProduct, amount: Figure) => !exceeds(amount, wallet.availablePavexMoney)

export const isPaidByAlipay = (investment: Investment) => sameCode(investment.billtype, 1)

/** The line by which the back-end describes the order in an investment. */
export const summaryOf = (order: BusinessOrder) =>
  [order.createDate, order.orderID, order.conMoney, order.conBillNo ?? '--', order.conTypeName, order.conSteName].join(
    ',',
  )

/**
 * An empty text or an object isn't a code, and such a reply leaves the outcome open.
 */
export const isBareCode = (reply: unknown): reply is Id =>
  (typeof reply === 'number' || typeof reply === 'string') && /^-?\d+$/.test(String(reply))

export function whyNotInvested(code: Id) {
  if (sameCode(code, -2)) return '数据异常，请稍后再试!'
  if (sameCode(code, -3)) return '账户余额不足，请先充值!'
  return '投资失败,请联系Tevrin客服!'
}
