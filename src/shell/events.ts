import { onScopeDispose } from 'vue'
import { actAs, currentAction } from './action'

type Name = 'refreshData' | 'refreshSettlementData' | 'reviewCounts' | 'invested'
const events = new EventTarget()

/** News for screens that may be covered: their lists are out of date. */
export const sendEvent = (name: Name) => void events.dispatchEvent(new Event(name))
export function onEvent(name: Name, react: () => unknown) {
  const { page } = currentAction()
  const run = () => actAs(page, react)
  events.addEventListener(name, run)
  onScopeDispose(() => events.removeEventListener(name, run))
}
