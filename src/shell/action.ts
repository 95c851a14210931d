import { hasInjectionContext, inject, shallowReactive, type InjectionKey } from 'vue'
import type { Page } from './pages'

/** The opened pages, the top one last. */
export const stack = shallowReactive<Page[]>([])
export const isOnTop = (page?: Page) => stack.at(-1) === page
export const pageKey: InjectionKey<Page> = Symbol('page')

/**
 * What a page has begun: a tap or a load, with all that follows its `await`s. The shell asks whose code is running, so
 * that a late reply opens no dialog over another page, stores nothing and leads nowhere once its own page has closed.
 */
interface Action {
  page?: Page
  /** The app has gone over to another back-end while the action waited: it can send nothing more. */
  stranded?: boolean
  /** Asked when its request has failed: nobody waits for it, so the failure isn't told. */
  isQuiet?: () => boolean
}
let running: Action | undefined

/** What isn't drawing a page and hasn't waited comes from the user, who sees the top page. */
export function currentAction(): Action {
  const drawn = hasInjectionContext() && inject(pageKey, undefined)
  return drawn ? { page: drawn } : (running ?? { page: stack.at(-1) })
}
export const hasLeft = () => Boolean(currentAction().page?.closed)

/** Browsers pass nothing along an `await`. So the action counts as running while the promises behind it are settled. */
async function resume(action: Action) {
  running = action
  for (let step = 0; step < 100 && running === action; step++) await undefined
  if (running === action) running = undefined
}

/** For all that the shell lets a page wait for: whoever awaits this goes on as the same action. */
export function carry<T>(work: Promise<T>, isStranded = () => false) {
  const { page, stranded } = currentAction()
  return work.finally(() => void resume({ page, stranded: stranded || isStranded() }))
}

/** Starts something on behalf of a page that may be covered. */
export function actAs<T>(page: Page | undefined, start: () => T, isQuiet?: () => boolean) {
  const before = running
  const action = (running = { page, isQuiet })
  try {
    return start()
  } finally {
    if (running === action) running = before
  }
}

/** For the rare result that is meant for other pages, and counts as long as the user stays in the same system. */
export function evenIfLeft(finish: () => unknown) {
  if (!currentAction().stranded) actAs(undefined, finish)
}

/** An action that closes its own page goes on with the page that is then on top. */
export function passOn() {
  running = undefined
}
