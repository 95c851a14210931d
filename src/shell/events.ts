import { onScopeDispose } from 'vue'
import { actAs, currentAction } from './action'

type Name = 'refreshData' | 'refreshSettlementData' | 'reviewCounts' | 'invested'
const events = new EventTarget()

/** News for screens that may be covered: their lists are out of date. `ids` says which records it is about. */
export const sendEvent = (name: Name, ids?: string) => void events.dispatchEvent(new CustomEvent(name, { detail: ids }))
export function onEvent(name: Name, react: (ids?: string) => unknown) {
  const { page } = currentAction()
  const run = (event: Event) => actAs(page, () => react((event as CustomEvent).detail ?? undefined))
  events.addEventListener(name, run)
  onScopeDispose(() => events.removeEventListener(name, run))
}
