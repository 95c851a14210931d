import {
  inject,
  nextTick,
  onScopeDispose,
  provide,
  ref,
  shallowReactive,
  shallowRef,
  type AllowedComponentProps,
  type Component,
  type Ref,
  type VNodeProps,
} from 'vue'
import type { PageTable } from '@/pageTable'
import type { Route } from '@/pageTable/page'
import { actAs, carry, currentAction, GoneOn, hasLeft, isOnTop, pageKey, passOn, stack, topPage } from './action'
import { reportFault } from './faults'
import { addEntry, dropAllEntries, dropEntry, goBack, releaseEntry, showPath } from './history'
import { loadFile, Outdated } from './loadFile'
import { preload } from './preload'
import { findRoute, resolveRoute, routes, type Path } from './routes'
import { showToast } from './toast'

export { stack, type Path }
/** For how long people wait for an answer, in milliseconds. */
const patience = 15_000
/** Stepping back from here leaves the app. From any other page that has none below it, it leads here. */
const entryPage = '/pages/home/home'
type PropsOf<P extends Path> = InstanceType<Awaited<ReturnType<PageTable[P]['load']>>['default']>['$props']
/** What a screen is opened with: its props. */
export type ParamsOf<P extends Path> = Omit<PropsOf<P>, 'onAnswer' | keyof VNodeProps | keyof AllowedComponentProps>
/** What a screen gives back: the value of its `answer` event. */
type AnswerOf<P extends Path> = PropsOf<P> extends { onAnswer?: (value: infer Answer) => unknown } ? Answer : undefined
export type Given<P extends Path> = {} extends ParamsOf<P> ? [params?: ParamsOf<P>] : [params: ParamsOf<P>]

type Hook = 'show' | 'return' | 'hide' | 'pullDown' | 'scroll'

const isRecord = (value: unknown): value is { id?: unknown } => typeof value === 'object' && value !== null

/** Numbers, texts and records arrive as the opener's own copy. */
const copy = (params: object = {}) =>
  Object.fromEntries(
    Object.entries(params).map(([key, value]) => [key, isRecord(value) ? JSON.parse(JSON.stringify(value)) : value]),
  )

const codeOf = (value: unknown) => String(isRecord(value) ? (value.id ?? JSON.stringify(value)) : value)
/** A number or a text that only one page was given may be missing. */
const agree = ([one, another]: readonly [unknown, unknown]) =>
  one == null || another == null ? !isRecord(one ?? another) : codeOf(one) === codeOf(another)

/** A tap is answered by a frame of its own before the screen loads. A hidden app draws none. */
const nextFrame = () =>
  document.visibilityState === 'visible' && new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))

/** What a page tells of its form. */
interface Form {
  /** Whether it holds something that would be lost with the page. */
  isBegun: () => boolean
  /** Asks before that. */
  ask: () => Promise<boolean>
  /** What it holds has been filed, or given up. */
  forget: () => void
  /** Whether its own actions are running. What lies over or beside it has others. */
  sending: Ref<boolean>[]
}

/** One opened screen. Covered screens stay alive below the top one. */
export class Page {
  readonly id = Symbol('page')
  readonly hooks: Record<Hook, Set<(value?: unknown) => unknown>> = {
    show: new Set(),
    return: new Set(),
    hide: new Set(),
    pullDown: new Set(),
    scroll: new Set(),
  }
  /** Its line of the page table; a page that is opened early waits for it. */
  readonly route = shallowRef<Route>()
  /** Empty until the screen's file has come. */
  readonly component = shallowRef<Component>()
  readonly failed = ref<false | 'network' | 'release'>(false)
  readonly title = ref('')
  /** Its record, for news that comes after it was left, where the title doesn't tell. */
  about?: string | number | null
  /** The bar's own colours, where a screen sets some; its text has the page table's. */
  readonly bar = ref<{ background: string; color?: string }>()
  readonly params: { [name: string]: unknown }
  /** The params that `returnTo` has given last. */
  readonly given = shallowRef<object>({})
  /** Counts up when the screen is to start afresh. */
  readonly starts = ref(0)
  /** What the page has to hear when it is on top again. */
  dueOnReturn?: 'uncovered' | 'outdated'
  /**
   * Files that are coming or going, each with what a form of this page says instead of being sent. An element is a field or
   * an uploader that needs its user: what stands there is lost with the page.
   */
  readonly unfinished = new Map<object, string>()
  /** Binding requests that are still to be answered, and when the last of them was sent. */
  readonly unanswered = ref(0)
  sentAt = 0
  /** Something binding has ended, and the page has asked for nothing since. */
  isOutdated = false
  /** It loads again by itself: what its user has ticked, and where they read, stays. */
  isRenewing = false
  /** What it read when it last sent a payment; null once that action has ended. */
  paidFrom?: Map<Node, string | null> | null
  /** It loads again, or that has failed: it may still show old figures. */
  isStale = false
  /** A late answer has made it load again under the question whether to send something. */
  isOvertaken = false
  /** How many actions keep touches off it. */
  holds = 0
  /** Something has been entered that no field tells of: scanned, photographed, or chosen on another page. */
  readonly isBegun = ref(false)
  form?: Form
  /** Stands while it is asked. */
  asked?: Promise<boolean>
  scroller?: HTMLElement
  entry?: ReturnType<typeof addEntry>
  answer: (value?: unknown) => void = () => {}

  constructor(
    readonly path: Path,
    params?: object,
  ) {
    this.params = shallowReactive(copy(params))
  }

  /** What news of this page begins with. */
  get subject() {
    const title = this.title.value
    return title && (this.about ? `${title}（${this.about}）：` : `${title}：`)
  }
  get closed() {
    return !stack.includes(this)
  }
  /** It takes no input: what was entered is being sent. */
  get isHeld() {
    return this.holds > 0
  }
  get isForm() {
    return Boolean(this.form?.isBegun())
  }
  /**
   * Whether the other is the same screen of the same record. One for a new record is like no other. Not every way there
   * gives all params, and an address gives its numbers as text.
   */
  isLike(other?: Page) {
    if (this.path !== other?.path) return false
    const names = Object.keys({ ...this.params, ...other.params })
    const pairs = names.map((name) => [this.params[name], other.params[name]] as const)
    return pairs.some(([one, another]) => one != null && another != null) && pairs.every(agree)
  }
  /** For what would close a form without leaving its page. */
  mayLeave() {
    return mayClose([this])
  }

  async load() {
    this.failed.value = false
    try {
      const route = routes.get(this.path) ?? (await findRoute(this.path))!
      this.route.value = route
      this.title.value = route.title
      if (stack.length) await nextFrame()
      this.component.value = (await loadFile(route.load)).default
    } catch (error) {
      console.error('pages.ts', this.path, error)
      this.failed.value = error instanceof Outdated ? 'release' : 'network'
    }
    void preload(this.path)
  }
  /** What stands in several of the hooks runs once. */
  fire(hooks: Hook | Hook[], value?: unknown, isQuiet?: () => boolean) {
    const reactions = new Set([hooks].flat().flatMap((hook) => [...this.hooks[hook]]))
    const run = () => Promise.all([...reactions].map(async (react) => react(value)))
    return actAs(this, run, isQuiet).catch(reportFault)
  }
  /**
   * Loads again what may have changed behind its user's back: as on a return, or else as whenever the page shows. Gives
   * false when something didn't come, which isn't told: it would cover what they are to read.
   */
  async renew() {
    let hasFailed = false
    const giveUp = () => (hasFailed = true)
    const limit = new Promise((resolve) => setTimeout(() => resolve(giveUp()), patience))
    this.isRenewing = this.isStale = true
    if (this.isHeld) this.isOvertaken = true
    await Promise.race([this.fire(this.hooks.return.size ? 'return' : 'show', undefined, giveUp), limit])
    await nextTick()
    // What hasn't come may still do so, or comes when the user scrolls there.
    if (!hasFailed) this.isRenewing = this.isStale = false
    return !hasFailed
  }
  /** Closes this page and all above it; the page below gets the answer before it shows. */
  close(answer?: unknown) {
    const at = stack.indexOf(this)
    if (at < 0) return
    if (at === 0) return this.path === entryPage ? undefined : relaunch(entryPage)
    return uncover(at, answer)
  }
  /**
   * A pause before what follows a success. It ends on this page only, so nothing happens to a user who has left or gone
   * on. A form that is being sent goes on when its page is back.
   */
  wait(ms: number) {
    if (this.form?.sending.some(({ value }) => value)) {
      this.form.forget()
      // What a form of the same record further down holds has been filed as well.
      for (const page of stack.slice(0, -1)) if (page.isForm && page.isLike(this)) takeOut(page)
    }
    const pause = new Promise<void>((resolve, reject) => {
      setTimeout(() => {
        if (!isOnTop(this) && !this.closed && !this.holds) reject(new GoneOn())
        else this.onceOnTop(resolve)
      }, ms)
    })
    return carry(pause)
  }
  /** Now, or when the page is back. */
  private onceOnTop(run: () => void) {
    if (isOnTop(this)) return run()
    const { show } = this.hooks
    const runOnce = () => {
      show.delete(runOnce)
      run()
    }
    show.add(runOnce)
  }
  /** A covered page can't be scrolled before it is back. */
  scrollTo(height: number) {
    this.onceOnTop(() => {
      if (this.scroller) this.scroller.scrollTop = height
    })
  }
}

let showing: Promise<unknown> | undefined
/** Several pages that close at once show the one below them once. */
const showTop = () =>
  (showing ??= new Promise((resolve) => setTimeout(resolve)).then(() => {
    showing = undefined
    return arrive(topPage()!)
  }))

/** A page that `returnTo` has led to loads by the first of these ways that its screen has. A begun form stays. */
function arrive(page: Page) {
  const { dueOnReturn, hooks } = page
  page.dueOnReturn = undefined
  const hook = dueOnReturn === 'outdated' && !hooks.return.size && !page.isForm ? 'pullDown' : 'return'
  if (hook === 'pullDown' && !hooks.pullDown.size) {
    page.starts.value++
    return undefined
  }
  page.isRenewing = false
  return page.fire(dueOnReturn ? [hook, 'show'] : 'show')
}

function uncover(at: number, answer?: unknown) {
  const [closed] = stack.splice(at)
  dropEntry(closed!.entry!) // after that, since forms that are open ask first
  passOn()
  topPage()!.dueOnReturn ??= 'uncovered'
  closed!.answer(answer)
  return showTop() // the opener goes on first
}

/**
 * Whether these pages may close: asked by all ways that lead off a page, but for those that an action takes once it has
 * filed something. Only the uppermost form asks.
 */
function mayClose(pages: Page[]): boolean | Promise<boolean> {
  if (goesOn()) return true
  if (pages.some(mustStay)) return false
  const form = pages.findLast(({ isForm }) => isForm)
  return !form || (form.asked ??= ask(form, pages))
}
function goesOn() {
  const { page, hasBound } = currentAction()
  return !page || Boolean(hasBound)
}
/** Whoever has just sent something binding waits for what comes of it. */
function mustStay({ unanswered, sentAt }: Page) {
  const isWaiting = unanswered.value > 0 && Date.now() < sentAt + patience
  if (isWaiting) showToast('正在提交，请稍候')
  return isWaiting
}
async function ask(form: Page, pages: Page[]) {
  const isSure = await carry(form.form!.ask())
  form.asked = undefined
  if (isSure) for (const page of pages) page.form?.forget() // nobody is asked twice
  return isSure
}
/** For what can't be undone before the app starts over. */
export const mayStartOver = () => mayClose(stack)

/** For an arrow that leads to a fixed place: whoever has left a form only for a look goes back to it. */
export const backOr = (leave: () => unknown) => (stack.at(-2)?.isForm ? goBack() : leave())

/** The user steps back over a page by its arrow or the phone's button. */
const enter = (page: Page, path?: string) => addEntry(() => stepBackFrom(page), path)
function stepBackFrom(page: Page) {
  if (page.closed) return
  const sure = actAs(page, () => page.mayLeave())
  if (sure === true) return void page.close()
  // Until that is settled, the page stands where it stood.
  const entry = enter(page, page.entry?.path)
  if (page.entry) page.entry = entry
  void Promise.resolve(sure).then((isSure) => isSure && page.close())
}

function push(page: Page) {
  stack.push(page)
  page.entry = enter(page, page.path)
  void page.load()
}

/** The opened page of a screen, the newest if there are several. */
export const findPage = (path: Path) => stack.findLast((page) => page.path === path)
/** Whether the user came from that screen, and goes back to it. */
export const isBelow = (path: Path) => stack.at(-2)?.path === path

/** Opens a screen above this one and waits for its answer; undefined when the user just goes back. */
export function openPage<P extends Path>(path: P, ...[params]: Given<P>): Promise<AnswerOf<P> | undefined> {
  const opener = topPage()
  if (hasLeft() || (opener && !goesOn() && mustStay(opener))) return Promise.resolve(undefined)
  const page = new Page(path, params)
  void opener?.fire('hide')
  return new Promise((resolve) => {
    page.answer = (value) => {
      // What was chosen on another page has been entered on this one.
      if (opener && value !== undefined) opener.isBegun.value = true
      resolve(value as AnswerOf<P>)
    }
    push(page)
  })
}

/** Opens a screen in place of the top one, whose opener goes on when the new one closes. */
export async function replacePage<P extends Path>(path: P, ...given: Given<P>): Promise<void> {
  const old = topPage()
  if (hasLeft() || !(await mayClose(old ? [old] : []))) return undefined
  if (!old || stack.length === 1) return relaunch(path, ...given)
  const page = new Page(path, ...given)
  page.answer = () => old.answer()
  page.entry = old.entry
  page.entry!.closed = () => stepBackFrom(page)
  stack.splice(-1, 1, page)
  passOn()
  showPath(path)
  return page.load()
}

/** Closes everything and starts over with one screen. */
export async function relaunch<P extends Path>(path: P, ...[params]: Given<P>) {
  if (hasLeft() || !(await mayStartOver())) return
  const page = new Page(path, params)
  const loaded = page.load()
  if (!stack.length) await loaded // the start screen stays until then
  stack.splice(0, Infinity, page)
  passOn()
  dropAllEntries()
  showPath(path)
  if (path !== entryPage) enter(page)
  await loaded
}

const pagesAbove = (page: Page) => stack.slice(stack.indexOf(page) + 1)

/** Back to that screen as the user left it, if it is open below, else the app starts over with it. */
export async function backTo<P extends Path>(path: P, ...params: Given<P>) {
  const page = findPage(path)
  if (!page) return relaunch(path, ...params)
  const above = pagesAbove(page)
  if (await mayClose(above)) await above[0]?.close()
}

/**
 * Back to that screen if it is open below, else it opens in this one's place. Below, it gets the params and loads once:
 * by its `onReturn`, else as on pull-down, else by starting afresh.
 */
export async function returnTo<P extends Path>(path: P, ...given: Given<P>) {
  const page = findPage(path)
  if (!page) return replacePage(path, ...given)
  const above = pagesAbove(page)
  if (hasLeft() || !(await mayClose(above))) return
  page.given.value = copy(...given)
  Object.assign(page.params, page.given.value)
  page.dueOnReturn = 'outdated'
  await (above[0]?.close() ?? showTop())
}

/** Takes covered screens out of the pile, while those above them stay: the ones of a path, or all that are meant. */
export function dropBelow(which: Path | ((path: Path) => boolean)) {
  for (const page of stack.slice(0, -1)) {
    const isMeant = typeof which === 'string' ? page.path === which : which(page.path)
    // The others stand on the first page. A form keeps its input.
    if (isMeant && page.entry && !page.isForm) takeOut(page)
  }
}
function takeOut(page: Page) {
  stack.splice(stack.indexOf(page), 1)
  if (page.entry) releaseEntry(page.entry)
  page.answer()
}

export const back = (levels = 1) =>
  hasLeft() ? undefined : (stack[Math.max(1, stack.length - levels)] ?? stack[0])?.close()

/** Opens a link that was written outside of this app's code: only a route of the page table leads anywhere. */
export async function openLink(link: string) {
  const route = await resolveRoute(link, topPage()?.path)
  if (!route) return false
  await openPage(route.path, route.params)
  return true
}

export const providePage = (page: Page) => provide(pageKey, page)
export const usePage = () => inject(pageKey)!
const on =
  <Value = void>(hook: Hook) =>
  (run: (value: Value) => unknown) => {
    const { hooks } = usePage()
    hooks[hook].add(run as () => unknown)
    onScopeDispose(() => hooks[hook].delete(run as () => unknown))
  }
/** After opening, on return, and when the app comes back to the foreground. */
export const onShow = on('show')
/** Only when the page is uncovered: the hook for loading again. */
export const onReturn = on('return')
export const onHide = on('hide')
export const onPullDown = on('pullDown')
export const onScroll = on<number>('scroll')

document.addEventListener('visibilitychange', () => topPage()?.fire(document.hidden ? 'hide' : 'show'))
