import {
  inject,
  onScopeDispose,
  provide,
  ref,
  shallowReactive,
  shallowRef,
  type AllowedComponentProps,
  type Component,
  type VNodeProps,
} from 'vue'
import type { PageTable } from '@/pageTable'
import type { Route } from '@/pageTable/page'
import { actAs, carry, GoneOn, hasLeft, isOnTop, pageKey, passOn, stack, topPage } from './action'
import { reportFault } from './faults'
import { addEntry, dropAllEntries, dropEntry, releaseEntry, showPath } from './history'
import { loadFile, Outdated } from './loadFile'
import { preload } from './preload'
import { findRoute, resolveRoute, routes, type Path } from './routes'

export { stack, type Path }
/** Stepping back from here leaves the app. From any other page that has none below it, it leads here. */
const entryPage = '/pages/home/home'
type PropsOf<P extends Path> = InstanceType<Awaited<ReturnType<PageTable[P]['load']>>['default']>['$props']
/** What a screen is opened with: its props. */
export type ParamsOf<P extends Path> = Omit<PropsOf<P>, 'onAnswer' | keyof VNodeProps | keyof AllowedComponentProps>
/** What a screen gives back: the value of its `answer` event. */
type AnswerOf<P extends Path> = PropsOf<P> extends { onAnswer?: (value: infer Answer) => unknown } ? Answer : undefined
export type Given<P extends Path> = {} extends ParamsOf<P> ? [params?: ParamsOf<P>] : [params: ParamsOf<P>]

type Hook = 'show' | 'return' | 'hide' | 'pullDown' | 'scroll'

/** Numbers, texts and records arrive as the opener's own copy. */
const copy = (params: object = {}) =>
  Object.fromEntries(
    Object.entries(params).map(([key, value]) => [
      key,
      typeof value === 'object' && value !== null ? JSON.parse(JSON.stringify(value)) : value,
    ]),
  )

/** A tap is answered by a frame of its own before the screen loads. A hidden app draws none. */
const nextFrame = () =>
  document.visibilityState === 'visible' && new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))

/** One opened screen. Covered screens stay alive below the top one. */
export class Page {
  private static last = 0
  readonly id = ++Page.last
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
  /** The bar's own colours, where a screen sets some; its text has the page table's. */
  readonly bar = ref<{ background: string; color?: string }>()
  readonly params: { [name: string]: unknown }
  /** The params that `returnTo` has given last. */
  readonly given = shallowRef<object>({})
  /** Counts up when the screen is to start afresh. */
  readonly starts = ref(0)
  /** What the page has to hear when it is on top again. */
  news?: 'uncovered' | 'outdated'
  /** Stands while the hooks of one return are called. */
  arrival?: symbol
  /** Files that are coming or going, each with what a form of this page says instead of being sent. */
  readonly unfinished = new Map<object, string>()
  /** Binding requests that are still to be answered. */
  readonly unanswered = ref(0)
  /** Something binding was answered, and it has asked for nothing since. */
  isOutdated = false
  /** Its last request was binding and got no answer, so what it shows may be out of date. */
  isUnsure = false
  /** Stands while its lists load again for a form that is still to be sent: they keep their ticks. */
  retry = false
  /** How many actions keep touches off it. */
  holds = 0
  /** Something has been entered that would be lost with the page. */
  readonly isBegun = ref(false)
  /** What a form asks before that. */
  question?: () => Promise<boolean>
  scroller?: HTMLElement
  entry?: ReturnType<typeof addEntry>
  answer: (value?: unknown) => void = () => {}

  constructor(
    readonly path: Path,
    params?: object,
  ) {
    this.params = shallowReactive(copy(params))
  }

  get closed() {
    return !stack.includes(this)
  }
  /** It takes no input: what was entered is being sent. */
  get isHeld() {
    return this.holds > 0
  }
  get isForm() {
    return this.isBegun.value && this.question !== undefined
  }
  /** Whether the other is the same screen of the same record. One for a new record is like no other. */
  isLike(other?: Page) {
    const recordOf = ({ params }: Page) => JSON.stringify(params)
    return this.path === other?.path && Object.keys(this.params).length > 0 && recordOf(this) === recordOf(other)
  }
  /** Asked by all ways that lead off a page, but for those that its own action takes. */
  mayLeave() {
    return !this.isForm || this.question!()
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
  fire(hook: Hook, value?: unknown, isQuiet?: () => boolean) {
    const run = () => Promise.all([...this.hooks[hook]].map(async (react) => react(value)))
    return actAs(this, run, isQuiet).catch(reportFault)
  }
  /** For a list that doesn't load on every return: it starts over as on pull-down, as soon as it is in view. */
  outdate() {
    if (isOnTop(this)) void this.fire('pullDown')
    else this.news = 'outdated'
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
    this.isBegun.value = false
    // What a form of the same record further down holds has been filed as well.
    for (const page of stack.slice(0, -1)) if (page.isForm && page.isLike(this)) takeOut(page)
    const pause = new Promise<void>((resolve, reject) => {
      const goOn = () => {
        if (!isOnTop(this)) return
        this.hooks.show.delete(goOn)
        resolve()
      }
      setTimeout(() => {
        if (!isOnTop(this) && !this.closed && !this.holds) return reject(new GoneOn())
        this.hooks.show.add(goOn)
        goOn()
      }, ms)
    })
    return carry(pause)
  }
  /** Scrolls to a height, or to where an element stands. A covered page can't be scrolled before it is back. */
  scrollTo(place: number | Element, ms = 0) {
    const scroller = this.scroller
    if (!scroller) return
    if (!isOnTop(this)) {
      const onceBack = () => {
        this.hooks.show.delete(onceBack)
        this.scrollTo(place)
      }
      this.hooks.show.add(onceBack)
      return
    }
    const from = scroller.scrollTop
    const offset = (element: Element) => element.getBoundingClientRect().top - scroller.getBoundingClientRect().top
    const covered = parseFloat(getComputedStyle(scroller).scrollPaddingTop) || 0
    const to = typeof place === 'number' ? place : from + offset(place) - covered
    const start = performance.now()
    const step = () => {
      const part = ms ? Math.min(1, (performance.now() - start) / ms) : 1
      scroller.scrollTop = from + (to - from) * part
      if (part < 1) requestAnimationFrame(step)
    }
    step()
  }
}

let showing: Promise<unknown> | undefined
/** Several pages that close at once show the one below them once. */
const showTop = () =>
  (showing ??= new Promise((resolve) => setTimeout(resolve)).then(() => {
    showing = undefined
    return arrive(topPage()!)
  }))

/** A page that `returnTo` has led to loads once: by the first of these ways that its screen has. A begun form stays. */
function arrive(page: Page) {
  const { news, hooks } = page
  page.news = undefined
  const hook = news === 'outdated' && !hooks.return.size && !page.isForm ? 'pullDown' : 'return'
  if (hook === 'pullDown' && !hooks.pullDown.size) {
    page.starts.value++
    return undefined
  }
  page.retry = false
  page.arrival = Symbol()
  const heard = Promise.all([news && page.fire(hook), page.fire('show')])
  page.arrival = undefined
  return heard
}

function uncover(at: number, answer?: unknown) {
  const [closed] = stack.splice(at)
  dropEntry(closed!.entry!) // after that, since forms that are open ask first
  passOn()
  topPage()!.news ??= 'uncovered'
  closed!.answer(answer)
  return showTop() // the opener goes on first
}

/** The user steps back over a page by its arrow or the phone's button. */
const enter = (page: Page, path?: string) => addEntry(() => stepBackFrom(page), path)
function stepBackFrom(page: Page) {
  if (page.closed) return
  const sure = actAs(page, () => page.mayLeave())
  if (sure === true) return void page.close()
  // Until that is settled, the form stands where it stood.
  const entry = enter(page, page.entry?.path)
  if (page.entry) page.entry = entry
  void sure.then((isSure) => isSure && page.close())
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
  if (hasLeft()) return Promise.resolve(undefined)
  const page = new Page(path, params)
  const opener = topPage()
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
export function replacePage<P extends Path>(path: P, ...[params]: Given<P>) {
  if (hasLeft()) return Promise.resolve()
  const old = topPage()
  if (!old || stack.length === 1) return relaunch(path, ...([params] as unknown as Given<P>))
  const page = new Page(path, params)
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
  if (hasLeft()) return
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

/** Back to that screen as the user left it; undefined if it isn't open below. */
export function backTo(path: Path) {
  const page = findPage(path)
  return page && stack[stack.indexOf(page) + 1]?.close()
}

/**
 * Back to that screen if it is open below, else it opens in this one's place. Below, it gets the params and loads once:
 * by its `onReturn`, else as on pull-down, else by starting afresh.
 */
export async function returnTo<P extends Path>(path: P, ...[params]: Given<P>) {
  if (hasLeft()) return
  const page = findPage(path)
  if (!page) return replacePage(path, ...([params] as unknown as Given<P>))
  page.given.value = copy(params)
  Object.assign(page.params, page.given.value)
  page.news = 'outdated'
  await (backTo(path) ?? showTop())
}

/**
 * Takes covered screens out of the pile, while those above them stay: the ones of a path, or all that are meant.
 * `isNewest` is true for the uppermost of its path.
 */
export function dropBelow(which: Path | ((path: Path, isNewest: boolean) => boolean)) {
  const covered = stack.slice(0, -1)
  const isNewest = (page: Page) => covered.findLast(({ path }) => path === page.path) === page
  const isMeant = (page: Page) => (typeof which === 'string' ? page.path === which : which(page.path, isNewest(page)))
  for (const page of covered.filter(isMeant)) {
    // The others stand on the first page. A form keeps its input.
    if (page.entry && !page.isForm) takeOut(page)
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
