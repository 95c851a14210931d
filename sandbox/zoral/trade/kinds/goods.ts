import type { Kind } from '../model.ts'
import { passesWarehouse } from '../terms.ts'

/** The goods have arrived at a warehouse, or the supplier has sent them off. */
export const entry: Kind = {
  prefix: 'RK',
  adds: { inWeight: 'weight' },
  opens: ({ terms }) => (passesWarehouse(terms) ? ['shortTrans', 'procIndex', 'trans'] : ['trans']),
}

export const shortTransport: Kind = {
  prefix: 'DB',
  adds: { shortWeight: 'weight' },
  isCost: true,
  opens: () => ['shortTrans'],
  keepsOrder: -5,
}

export const processing: Kind = {
  prefix: 'JG',
  adds: { procWeight: 'weight' },
  isCost: true,
  opens: () => ['procIndex'],
  keepsOrder: -6,
}

export const transport: Kind = {
  prefix: 'YS',
  adds: { transWeight: 'weight' },
  isCost: true,
  opens: () => ['trans', 'sign'],
  keepsOrder: -4,
}

/** What the customer has signed for has left the order's stock. */
export const signOff: Kind = { prefix: 'QS', adds: { signedWeight: 'weight', signedMoney: 'amount' } }
