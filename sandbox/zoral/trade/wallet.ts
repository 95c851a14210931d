import type { Account } from '../../accounts.ts'
import { sum } from '../../exact.ts'
import type { Product } from '../../pavex/ledger.ts'
import type { BusinessOrder } from '../../pavex/orders.ts'
import type { Trade } from './model.ts'

export interface WalletEntry {
  kind: 'bill' | 'recharge' | 'investment' | 'repayment' | 'dividend' | 'interest' | 'cashOut' | 'meal'
  date: string
  /** Below 0: it has left the wallet. */
  amount: number
  /** The bill that it was put up for, or has come back from. */
  billID?: number
  /** Of an investment and its repayment. */
  product?: Product
  order?: BusinessOrder
  /** What was withheld before it was paid. */
  tax?: number
}
/** One ledger for each person. */
export type Wallets = Map<Account, WalletEntry[]>

export const balanceOf = ({ wallets }: Trade, owner: Account) => sum(wallets.get(owner) ?? [], ({ amount }) => amount)

export function enter({ wallets, now }: Trade, owner: Account, entry: Omit<WalletEntry, 'date'>) {
  if (entry.amount) wallets.set(owner, [...(wallets.get(owner) ?? []), { ...entry, date: now() }])
}

export const book = (trade: Trade, owner: Account, amount: number, billID: number) =>
  enter(trade, owner, { kind: 'bill', amount, billID })

/** Returns what the wallet still has out for a bill. */
export function giveBack(trade: Trade, owner: Account, billID: number) {
  const entries = (trade.wallets.get(owner) ?? []).filter((entry) => entry.billID === billID)
  book(trade, owner, -sum(entries, ({ amount }) => amount), billID)
}
