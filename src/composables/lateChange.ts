import { isOnTop, stack } from '@/shell/action'
import type { Path } from '@/shell/pages'

/** For a change to a list that doesn't load on every return: it starts over as on pull-down, as soon as it is in view. */
export function outdateList(path: Path) {
  const list = stack.findLast((page) => page.path === path)
  if (!list) return
  if (isOnTop(list)) void list.fire('pullDown')
  else list.news = 'outdated'
}
