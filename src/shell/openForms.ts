import { isOnTop, stack } from './action'
import { findPage, type Page } from './pages'
import type { Path } from './routes'

/** Whether the user has left a form only for a look, and goes back to it. */
export const isFormBelow = () => Boolean(stack.at(-2)?.isForm)
/** Asked before the user returns to a screen, or starts over: forms that lie above it would close too. */
export function mayReturn(to?: Path) {
  const found = to && findPage(to)
  const closes = (page: Page) => isOnTop(page) || !to || (found && stack.indexOf(page) > stack.indexOf(found))
  return stack.findLast((page) => page.isForm && closes(page))?.mayLeave() ?? true
}
