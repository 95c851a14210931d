import { difference, round, type Figure } from '@/common/decimal'

/** What is open between the platform and a contract's other party: one of the two is 0. */
export interface Balance {
  receivable: number
  payable: number
}

/** `owed` is what the platform owes the other party, `given` what that party has had of it, in money or in goods. */
export function splitBalance(owed: Figure, given: Figure): Balance {
  const rest = round(difference(owed, given), 2)
  return rest < 0 ? { receivable: -rest, payable: 0 } : { receivable: 0, payable: Math.abs(rest) }
}
