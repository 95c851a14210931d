import type { Account } from '../../accounts.ts'
import { sum } from '../../exact.ts'
import type { Trade } from './model.ts'

export interface WalletEntry {
  date: string
  /** Below 0: it has left the wallet. */
  amount: number
  /** The bill that it was put up for, or has come back from. */
  billID?: number
}
/** One ledger for each person. */
export type Wallets = Map<Account, WalletEntry[]>

export const balanceOf = ({ wallets }: Trade, owner: Account) => sum(wallets.get(owner) ?? [], ({ amount }) => amount)

export function book({ wallets, now }: Trade, owner: Account, amount: number, billID?: number) {
  if (amount) wallets.set(owner, [...(wallets.get(owner) ?? []), { date: now(), amount, billID }])
}

/** Returns what the wallet still has out for a bill. */
export function giveBack(trade: Trade, owner: Account, billID: number) {
  const entries = (trade.wallets.get(owner) ?? []).filter((entry) => entry.billID === billID)
  book(trade, owner, -sum(entries, ({ amount }) => amount), billID)
}
