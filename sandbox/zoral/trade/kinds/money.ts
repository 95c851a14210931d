import type { Bill, Kind } from '../model.ts'

export const receipt: Kind = { prefix: 'SK', adds: { gatherMoney: 'amount' }, keepsOrder: -8 }
export const payment: Kind = { prefix: 'FK', adds: { payMoney: 'amount' }, keepsOrder: -8 }
export const settlement: Kind = { prefix: 'JS', reaches: 3 }
export const dividend: Kind = { prefix: 'FH', reaches: 4 }

/** What the customer is charged beside the goods: expected loss, interest subsidy and the lawyer. */
export const fees = {
  penaltyInterest: { prefix: 'YQ' },
  discountFee: { prefix: 'TX' },
  lsMoney: { prefix: 'LS' },
} satisfies { [name: string]: Kind }
export type Fee = keyof typeof fees

export const issue = (bill: Bill) => (bill.details.voiceNO = `2${bill.id}`)

/** It waits for the merchant's own approval. After that the finance desk issues it. */
export const invoice: Kind = {
  prefix: 'KP',
  adds: { saleVoiceMoney: 'amount' },
  objection: '开票抬头有误',
  onFiling: () => {},
  onApproval: (trade, _, bill) => trade.staff.later(() => issue(bill)),
}
