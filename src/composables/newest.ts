import { currentAction } from '@/shell/action'

/**
 * For searches that overtake one another: each says when it starts, and gets a question in return that only the newest
 * one answers with yes.
 */
export function newestOnly() {
  let latest = 0
  return () => {
    const started = ++latest
    return () => started === latest
  }
}

/** One return to a page calls several of its hooks. The function that this gives tells a loader that it has run in it. */
export function oncePerReturn() {
  let last: symbol | undefined
  return () => {
    const before = last
    last = currentAction().page?.arrival
    return last !== undefined && last === before
  }
}
