import { plus } from '../../../exact.ts'
import type { Trade } from '../model.ts'

/** What a customer, supplier, plant, depot or carrier has with the platform that isn't set against a contract. */
export const corpMoneyOf = ({ corpMoney }: Trade, corp: string) => corpMoney.get(corp) ?? 0

/** Below 0: it leaves the account. */
export function bookTo(trade: Trade, corp: string, amount: number) {
  trade.corpMoney.set(corp, plus(corpMoneyOf(trade, corp), amount))
}
