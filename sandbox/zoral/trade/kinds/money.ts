import { slots } from '../goods/files.ts'
import type { Bill, Kind, Order, Trade } from '../model.ts'

export const receipt: Kind = { prefix: 'SK', adds: { gatherMoney: 'amount' }, keepsOrder: -8 }
/** Somebody else has paid for the customer (`recordType` 0), or a payment is promised (1). */
export const behalf: Kind = { prefix: 'DF' }

/** What a difference or a refund books to a contract is no application, and doesn't go through the bank. */
export const wasAppliedFor = ({ sourceID, details }: Bill) => !sourceID || 'subSortType' in details

function transfer({ files }: Trade, _: Order, bill: Bill) {
  if (!wasAppliedFor(bill)) return
  bill.details.isPayEnd = 1
  const [tabletdID, nodeID] = slots.bankReceipt
  const filePath = 'sample/contract.pdf'
  const slot = { applyID: String(bill.id), tabletdID, nodeID }
  files.push({ id: bill.id, ...slot, fileName: '银行回单.pdf', filePath, fileUrl: filePath })
}

export const payment: Kind = {
  prefix: 'FK',
  adds: { payMoney: 'amount' },
  keepsOrder: -8,
  objection: '付款金额与合同约定不符',
  onApproval: transfer,
}
export const settlement: Kind = { prefix: 'JS', reaches: 3 }
export const dividend: Kind = { prefix: 'FH', reaches: 4 }

/** What the customer is charged beside the goods: expected loss, interest subsidy and the lawyer. */
export const fees = {
  penaltyInterest: { prefix: 'YQ' },
  discountFee: { prefix: 'TX' },
  lsMoney: { prefix: 'LS' },
} satisfies { [name: string]: Kind }
export type Fee = keyof typeof fees
/** For a breach of the contract. It isn't invoiced. */
export const penalty: Kind = { prefix: 'WY' }

export const issue = (bill: Bill) => (bill.details.voiceNO = `2${bill.id}`)

/** It waits for the merchant's own approval. After that the finance desk issues it. */
export const invoice: Kind = {
  prefix: 'KP',
  adds: { saleVoiceMoney: 'amount' },
  objection: '开票抬头有误',
  onFiling: () => {},
  onApproval: (trade, _, bill) => trade.staff.later(() => issue(bill)),
}
