import { hasInjectionContext, inject, shallowReactive, type InjectionKey } from 'vue'
import type { Page } from './pages'

/**
 * Ends an action that is no fault: its user has gone on to another page, or a refusal has been told. The message is what
 * is still to be said.
 */
export class GoneOn extends Error {}
export const calledOff = '已离开页面，操作没有完成'
export const outOfDate = '页面信息已更新，请核对后再提交'

/** The opened pages, the top one last. */
export const stack = shallowReactive<Page[]>([])
export const topPage = () => stack.at(-1)
export const isOnTop = (page?: Page) => topPage() === page
export const pageKey: InjectionKey<Page> = Symbol('page')

/**
 * What a page has begun: a tap or a load, with all that follows its `await`s. The shell asks whose code is running, so
 * that a late reply opens no dialog over another page, stores nothing and leads nowhere once its own page has closed.
 */
export interface Action {
  page?: Page
  /** The app has gone over to another back-end while the action waited: it can send nothing more. */
  stranded?: boolean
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
export const hasLeft = () => Boolean(currentAction().page?.closed)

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

type Send<Given extends unknown[], Answer> = (...given: Given) => Promise<Answer>

/**
 * For what goes on without its page: a file that is stored or deleted, a payment in the phone's hands. Whoever goes back
 * before it has begun calls it off, also while they are still asked whether they want to.
 */
export const lasting =
  <Given extends unknown[], Answer>(send: Send<Given, Answer>): Send<Given, Answer> =>
  async (...given) => {
    const action = currentAction()
    const { page, hasBound } = action
    const isGivenUp = !hasBound && page?.asked && (await carry(page.asked))
    if (!hasBound && (isGivenUp || action.stranded || page?.closed)) throw new GoneOn(calledOff)
    if (!hasBound && page?.isHeld && page.isOvertaken) throw new GoneOn(outOfDate)
    return runAs({ ...action, hasBound: true, binds: true }, () => send(...given))
  }

/**
 * For an endpoint that files, pays, changes or withdraws something. Its page stays until the answer is there, or for as
 * long as its user has patience. What whoever has left sees then has loaded too early, and does so again.
 */
export const binding = <Given extends unknown[], Answer>(send: Send<Given, Answer>) =>
  lasting(async (...given: Given) => {
    const answer = await awaited(send(...given))
    if (hasLeft()) void topPage()?.renew()
    return answer
  })
function awaited<T>(request: Promise<T>) {
  const { page } = currentAction()
  if (!page) return request
  page.sentAt = Date.now()
  page.unanswered.value++
  const outdate = () => (page.isOutdated = true)
  // An expired session has nothing to say, and nothing more to load.
  request.then(outdate, ({ message }) => message && outdate())
  return request.finally(() => page.unanswered.value--)
}

/** For the rare result that is meant for other pages, and counts as long as the user stays in the same system. */
export function evenIfLeft(finish: () => unknown) {
  if (!currentAction().stranded) actAs(undefined, finish)
}

/** An action that closes its own page goes on with the page that is then on top. */
export function passOn() {
  running = undefined
}
