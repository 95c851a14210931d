import { hasInjectionContext, inject, shallowReactive, type InjectionKey } from 'vue'
import type { Page } from './pages'

/**
 * Ends an action that is no fault: its user has gone on to another page, or a refusal has been told. The message is what
 * is still to be said.
 */
export class GoneOn extends Error {}
export const calledOff = '已离开页面，操作没有完成'

/** The opened pages, the top one last. */
export const stack = shallowReactive<Page[]>([])
export const topPage = () => stack.at(-1)
export const isOnTop = (page?: Page) => topPage() === page
export const pageKey: InjectionKey<Page> = Symbol('page')
/** Stands in parts of a form that is sent through `useSubmit`. */
export const submitKey: InjectionKey<boolean> = Symbol('submit')

/**
 * What a page has begun: a tap or a load, with all that follows its `await`s. The shell asks whose code is running, so
 * that a late reply opens no dialog over another page, stores nothing and leads nowhere once its own page has closed.
 */
export interface Action {
  page?: Page
  /** The app has gone over to another back-end while the action waited: it can send nothing more. */
  stranded?: boolean
  /** Its session has expired, which is all that its user is to hear. */
  expired?: boolean
  /** Something binding has been sent: the action goes on to its end, and what comes of it is told in any case. */
  hasBound?: boolean
  /** What it sends right now is binding. */
  binds?: boolean
  /** Asked when it has something to say: nobody waits for it, so a failure isn't told. */
  isQuiet?: () => boolean
  /** Hears which part of its files has gone out, from 0 to 1. */
  onSent?: (part: number) => void
  /** Stops them. */
  signal?: AbortSignal
}
let running: Action | undefined

/** What isn't drawing a page and hasn't waited comes from the user, who sees the top page. */
export function currentAction(): Action {
  const drawn = hasInjectionContext() && inject(pageKey, undefined)
  if (drawn) return { page: drawn }
  if (import.meta.env.MODE === 'sandbox' && !running && !window.event && stack.length) {
    console.error(new Error('an action has lost its thread: await what it waits for through carry()'))
  }
  return running ?? { page: topPage() }
}
export function hasLeft() {
  const { page, expired } = currentAction()
  return Boolean(expired || page?.closed)
}

/** Browsers pass nothing along an `await`. So the action counts as running while the promises behind it are settled. */
async function resume(action: Action) {
  running = action
  for (let step = 0; step < 100 && running === action; step++) await undefined
  if (running === action) running = undefined
}

/** For all that the shell lets a page wait for: whoever awaits this goes on as the same action. */
export function carry<T>(work: Promise<T>, change: () => Partial<Action> = () => ({})) {
  const action = { ...currentAction(), binds: false }
  return work.finally(() => void resume({ ...action, ...change() }))
}

export function runAs<T>(action: Action, start: () => T) {
  const before = running
  running = action
  try {
    return start()
  } finally {
    if (running === action) running = before
  }
}
/** Starts something on behalf of a page that may be covered. */
export const actAs = <T>(page: Page | undefined, start: () => T, isQuiet?: () => boolean) =>
  runAs({ page, isQuiet }, start)

/**
 * For an endpoint that files, pays, changes or withdraws something. Whoever goes back before it is sent has called it
 * off. If they go back before its answer comes, the page that they see has loaded too early, and does so again.
 */
export const binding =
  <Given extends unknown[], Answer>(send: (...given: Given) => Promise<Answer>) =>
  async (...given: Given) => {
    const action = currentAction()
    const { page } = action
    if (!action.hasBound && (action.stranded || page?.closed)) throw new GoneOn(calledOff)
    if (page) page.unanswered.value++
    const answer = await runAs({ ...action, hasBound: true, binds: true }, () => send(...given)).finally(() => {
      if (!page) return
      page.unanswered.value--
      if (!currentAction().expired) page.isOutdated = true
    })
    if (currentAction().expired) throw new GoneOn()
    if (hasLeft()) void loadTopAgain()
    return answer
  }

/**
 * The page in view does again what it does on a return, or else what it does whenever it shows. A failure isn't told: it
 * would cover the news that the user is to read.
 */
function loadTopAgain() {
  const seen = topPage()
  return seen?.fire(seen.hooks.return.size ? 'return' : 'show', undefined, () => true)
}

/** For the rare result that is meant for other pages, and counts as long as the user stays in the same system. */
export function evenIfLeft(finish: () => unknown) {
  if (!currentAction().stranded) actAs(undefined, finish)
}

/** An action that closes its own page goes on with the page that is then on top. */
export function passOn() {
  running = undefined
}
