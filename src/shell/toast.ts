// Functions don't bring their looks along, as components do.
import 'vant/es/toast/style'
import { closeToast, showToast as show } from 'vant'
import { watch } from 'vue'
import { currentAction, hasLeft, isOnTop, topPage } from './action'
import type { Page } from './pages'

/** Long enough for news that nobody was waiting for. */
export const newsTime = 4000

/** The page whose loading sign is showing. */
let loading: Page | undefined

interface ToastOptions {
  icon?: 'success' | 'fail'
  /** Milliseconds. */
  time?: number
  /** Keeps touches off the page meanwhile. */
  mask?: boolean
  /** Leaves what has become of something binding in place. */
  yields?: boolean
}
interface Line extends ToastOptions {
  text: string
  page?: Page
  start: number
  end: number
  /** Tells what has become of something binding. */
  isOutcome: boolean
  /** Tells that to somebody who had left its page. It covers no outcome, and until it is read, all else stands below. */
  isNews: boolean
}
/** What the toast says, the newest last. */
let lines: Line[] = []
const standing = () => lines.filter(({ end }) => end > Date.now())

/** Just above the page's foot and the keyboard, clear of the fields that a text speaks of. */
function placeTexts() {
  const feet = [...document.querySelectorAll('.action-bar')].map((foot) => foot.getBoundingClientRect())
  const { height = innerHeight, offsetTop = 0 } = window.visualViewport ?? {}
  const top = Math.min(height + offsetTop, ...feet.filter((foot) => foot.height).map((foot) => foot.top))
  document.body.style.setProperty('--van-toast-position-bottom-distance', `${innerHeight - top + 12}px`)
}

/** Toasts and the loading sign share one place: a new one replaces the old. */
export function showToast(message?: unknown, { icon, time = 2000, mask, yields }: ToastOptions = {}) {
  const { page, hasBound, isQuiet } = currentAction()
  const isOutcome = Boolean(hasBound)
  if (isQuiet?.() || (yields && standing().at(-1)?.isOutcome)) return
  // Whoever has filed something and left hears how it ended, whatever the page shows that they are on now.
  const isNews = isOutcome && hasLeft()
  if (loading && hasLeft() && !isNews) return
  loading = undefined

  let text = (page && hasLeft() ? page.subject : '') + String(message ?? '系统繁忙')
  const unread = standing().filter((line) => line.isNews || (isNews && line.isOutcome))
  const others = unread.filter((line) => line.page !== page && line.text !== text)
  // The same words would look like those that still stand.
  if (unread.some((line) => line.text === text)) text += '（再次）'
  const start = Date.now()
  const end = start + (isNews ? Math.max(time, newsTime) : time)
  placeTexts()
  draw([...others, { text, icon, page, start, end, isOutcome, isNews, mask }])
}
function draw(next: Line[]) {
  lines = next
  const last = lines.at(-1)
  if (!last) return closeToast()
  show({
    message: lines.map(({ text }) => text).join('\n'),
    type: (lines.length === 1 && last.icon) || 'text',
    wordBreak: 'break-word',
    position: last.icon ? 'middle' : 'bottom',
    duration: loading ? 0 : Math.max(1, ...lines.map(({ end }) => end - Date.now())),
    forbidClick: Boolean(loading || (last.mask && isOnTop(last.page))),
  })
}
/** It has been read once the user goes on. The second half of a double tap doesn't count. */
function touched() {
  const last = lines.at(-1)
  if (loading || !last || last.isOutcome || last.mask || Date.now() - last.start < 600) return
  draw(standing().filter(({ isNews }) => isNews))
}
addEventListener('pointerdown', touched, true)
/**
 * What was said about the last try would lie over the questions of the next one, or be taken for its outcome. News of
 * another record stays.
 */
export function dropToast({ all = false } = {}) {
  const { page } = currentAction()
  if (loading || !lines.length) return
  // While it fades, it could be taken for the answer to that.
  show({ message: '', className: 'gone' })
  const isSame = (other?: Page) => other === page || (other?.isLike(page) && other.subject === page!.subject)
  draw(standing().filter((line) => !all && line.isNews && !isSame(line.page)))
}
/** The sign belongs to the page that shows it, and goes when that is covered or closed. */
export function showLoading(text = '加载中') {
  const { page } = currentAction()
  if (!isOnTop(page)) return
  loading = page
  draw(standing().filter(({ isNews }) => isNews))
  if (!lines.length) show({ type: 'loading', message: text, duration: 0, forbidClick: true, transition: 'none' })
}
/** Ends the loading sign; a toast that has taken its place stays. */
export function hideLoading() {
  if (loading && loading === currentAction().page) freePage()
}
/** What still stands goes on without keeping touches off. */
function freePage() {
  loading = undefined
  draw(standing())
}
watch(topPage, freePage, { flush: 'sync' })
