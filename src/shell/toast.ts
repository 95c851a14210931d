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
interface Shown {
  toast: { message: string }
  start: number
  end: number
  /** Tells what has become of something binding. */
  isOutcome: boolean
  isMask: boolean
  page?: Page
}
/** The toast that shows, and what whoever had left was told last. Until that has been read, all else stands below it. */
let last: Shown | undefined
let news: Shown | undefined
const unread = () => (news && news.end > Date.now() ? news : undefined)
/** What has become of something, for as long as it shows. */
const outcome = () => (last?.isOutcome && last.end > Date.now() ? last : undefined)

/** Just above the page's foot and the keyboard, clear of the fields that a text speaks of. */
function placeTexts() {
  const feet = [...document.querySelectorAll('.action-bar')].map((foot) => foot.getBoundingClientRect())
  const { height = innerHeight, offsetTop = 0 } = window.visualViewport ?? {}
  const top = Math.min(height + offsetTop, ...feet.filter((foot) => foot.height).map((foot) => foot.top))
  document.body.style.setProperty('--van-toast-position-bottom-distance', `${innerHeight - top + 12}px`)
}

interface ToastOptions {
  icon?: 'none' | 'success' | 'error'
  /** Milliseconds. */
  time?: number
  /** Keeps touches off the page meanwhile. */
  mask?: boolean
  /** Leaves what has become of something binding in place. */
  yields?: boolean
}
/** Toasts and the loading sign share one place: a new one replaces the old. */
export function showToast(text?: unknown, { icon, time = 2000, mask = false, yields }: ToastOptions = {}) {
  const { page, hasBound, isQuiet } = currentAction()
  if (isQuiet?.()) return
  const isOutcome = Boolean(hasBound)
  if (yields && outcome()) return
  // Whoever has filed something and left hears how it ended, whatever the page shows that they are on now.
  const isNews = isOutcome && hasLeft()
  if (loading && hasLeft() && !isNews) return
  loading = undefined
  const earlier = (isNews && outcome()) || unread()
  let message = (page && hasLeft() ? page.subject : '') + String(text ?? '系统繁忙')
  // The same words would look like those that still stand.
  if (earlier?.toast.message === message) message += '（再次）'
  else if (earlier && earlier.page !== page) message = `${earlier.toast.message}\n${message}`
  placeTexts()
  const toast = {
    message,
    type: earlier || !icon || icon === 'none' ? 'text' : icon === 'error' ? 'fail' : icon,
    wordBreak: 'break-word',
    position: icon && icon !== 'none' ? 'middle' : 'bottom',
  } as const
  const start = Date.now()
  const end = Math.max(start + (isNews ? Math.max(time, newsTime) : time), earlier?.end ?? 0)
  const isMask = mask && !hasLeft()
  show({ ...toast, duration: end - start, forbidClick: isMask })
  last = { toast, start, end, isOutcome, isMask, page }
  if (isNews) news = last
}
/** It has been read once the user goes on. The second half of a double tap doesn't count. */
function touched() {
  if (loading || !last || last.isOutcome || last.isMask || Date.now() - last.start < 600) return
  last = unread()
  showRest()
}
addEventListener('pointerdown', touched, true)
/**
 * What was said about the last try would lie over the questions of the next one, or be taken for its outcome. News of
 * another record stays.
 */
export function dropToast({ all = false } = {}) {
  const { page } = currentAction()
  const kept = all ? undefined : unread()
  if (loading || !last) return
  last = kept && kept.page !== page && !kept.page?.isLike(page) ? kept : undefined
  if (last) return showRest()
  news = undefined
  // While it fades, it could be taken for the answer to that.
  show({ message: '', className: 'gone' })
  closeToast()
}
/** The sign belongs to the page that shows it, and goes when that is covered or closed. */
export function showLoading(text = '加载中') {
  const { page } = currentAction()
  if (!isOnTop(page)) return
  loading = page
  last = unread()
  const sign = last?.toast ?? ({ type: 'loading', message: text } as const)
  show({ ...sign, duration: 0, forbidClick: true, transition: 'none' })
}
/** Ends the loading sign; a toast that has taken its place stays. */
export function hideLoading() {
  if (loading && loading === currentAction().page) freePage()
}
/** What is left of a toast goes on without keeping touches off. */
function showRest() {
  const rest = last ? last.end - Date.now() : 0
  if (rest > 1) show({ ...last!.toast, duration: rest })
  else closeToast()
  if (last) last.isMask = false
}
function freePage() {
  if (loading || last?.isMask) showRest()
  loading = undefined
}
watch(topPage, freePage, { flush: 'sync' })
