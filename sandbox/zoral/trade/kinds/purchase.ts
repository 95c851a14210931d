/*
 * Describes purchase bills, whose approval adds to boughtWeight and opens three stages.
 */
import type { Kind } from '../model.ts'

export const purchase: Kind = {
  prefix: 'CG',
  adds: { boughtWeight: 'weight' },
  isCost: true,
  opens: () => ['purIndex', 'changeOwner', 'newPay'],
  keepsOrder: -3,
}
