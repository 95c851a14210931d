import type { Kind } from '../model.ts'

export const receipt: Kind = { prefix: 'SK', adds: { gatherMoney: 'amount' }, keepsOrder: -8 }
export const payment: Kind = { prefix: 'FK', adds: { payMoney: 'amount' }, keepsOrder: -8 }
export const invoice: Kind = { prefix: 'KP', adds: { saleVoiceMoney: 'amount' } }
export const settlement: Kind = { prefix: 'JS', reaches: 3 }
export const dividend: Kind = { prefix: 'FH', reaches: 4 }
