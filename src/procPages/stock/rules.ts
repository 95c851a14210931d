import type { StockBundle } from '@/api/procApi/stock'
import { sameCode } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import type { Status } from '@/components/records/StatusTag.vue'

/** An offer that has been taken off the market keeps this for its price. */
const noPrice = '999999999'
const isOffered = ({ mainID, unitPrice }: StockBundle) =>
  Boolean(mainID) && !String(unitPrice).includes(noPrice) && exceeds(unitPrice, 0)

/** A bundle can be on a bill of lading and in processing at once. */
export function statesOf(bundle: StockBundle): Status[] {
  const locks: Status[] = []
  if (sameCode(bundle.isPickLock, 1)) {
    locks.push({ tone: 'running', text: sameCode(bundle.isConsignee, 0) ? '提货中' : '已代售' })
  }
  if (sameCode(bundle.isProcLock, 1)) locks.push({ tone: 'running', text: '加工中' })
  if (locks.length) return locks
  return [isOffered(bundle) ? { tone: 'waiting', text: '挂牌中' } : { tone: 'approved', text: '仓储中' }]
}
