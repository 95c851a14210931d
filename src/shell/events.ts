import { onScopeDispose } from 'vue'
import { actAs, currentAction } from './action'

type Name = 'refreshData' | 'refreshSettlementData' | 'reviewCounts' | 'invested'
const listeners = new Map<Name, Set<() => unknown>>()

/** News for screens that may be covered: their lists are out of date. */
export function sendEvent(name: Name) {
  listeners.get(name)?.forEach((run) => run())
}
export function onEvent(name: Name, react: () => unknown) {
  const { page } = currentAction()
  const run = () => actAs(page, react)
  const known = listeners.get(name) ?? new Set()
  listeners.set(name, known.add(run))
  onScopeDispose(() => known.delete(run))
}
