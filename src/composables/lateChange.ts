import { hasLeft, isOnTop, stack } from '@/shell/action'
import type { Path } from '@/shell/pages'

/**
 * After a request that may have changed a record. If the user went back before its answer came, the page that they see
 * has loaded too early: it does again what it does on a return, or else what it does whenever it shows.
 */
export function tellIfLate() {
  const seen = stack.at(-1)
  if (hasLeft()) void seen?.fire(seen.hooks.return.size ? 'return' : 'show')
}

/** The same for a list that doesn't load on every return: it starts over as on pull-down, as soon as it is in view. */
export function outdateList(path: Path) {
  const list = stack.findLast((page) => page.path === path)
  if (!list) return
  if (isOnTop(list)) void list.fire('pullDown')
  else list.news = 'outdated'
}
