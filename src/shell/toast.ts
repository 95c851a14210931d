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
/** The toast that shows, and when it goes. */
let last:
  | {
      toast: { message: string }
      start: number
      end: number
      isOutcome: boolean
      isNews: boolean
      isMask: boolean
      page?: Page
    }
  | undefined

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
  const { page, expired, hasBound, isQuiet } = currentAction()
  if (expired || isQuiet?.()) return
  const isOutcome = Boolean(hasBound)
  if (yields && last?.isOutcome && last.end > Date.now()) return
  // Whoever has filed something and left hears how it ended, whatever the page shows that they are on now.
  const isNews = isOutcome && hasLeft()
  if (loading && hasLeft() && !isNews) return
  loading = undefined
  const duration = isNews ? Math.max(time, newsTime) : time
  const subject = isNews && page?.title.value ? `${page.title.value}：` : ''
  let message = subject + String(text ?? '系统繁忙')
  // The same words would look like the news that still stands.
  if (isNews && last?.toast.message === message && last.end > Date.now()) message += '（再次）'
  placeTexts()
  const toast = {
    message,
    type: icon === 'success' ? 'success' : icon === 'error' ? 'fail' : 'text',
    wordBreak: 'break-word',
    position: icon && icon !== 'none' ? 'middle' : 'bottom',
  } as const
  const isMask = mask && !hasLeft()
  show({ ...toast, duration, forbidClick: isMask })
  const start = Date.now()
  last = { toast, start, end: start + duration, isOutcome, isNews, isMask, page }
}
/** It has been read once the user goes on. The second half of a double tap doesn't count. */
function touched() {
  if (loading || !last || last.isOutcome || last.isMask || Date.now() - last.start < 600) return
  closeToast()
  last = undefined
}
addEventListener('pointerdown', touched, true)
/**
 * What was said about the last try would lie over the questions of the next one, or be taken for its outcome. News of
 * another record stays.
 */
export function dropToast({ news = false } = {}) {
  const isOther = last?.isNews && !last.page?.isLike(currentAction().page)
  if (loading || !last || (isOther && !news && last.end > Date.now())) return
  // While it fades, it could be taken for the answer to that.
  show({ message: '', className: 'gone' })
  closeToast()
  last = undefined
}
/** The sign belongs to the page that shows it, and goes when that is covered or closed. */
export function showLoading(text = '加载中') {
  const { page } = currentAction()
  if (!isOnTop(page)) return
  loading = page
  if (!last?.isNews || last.end < Date.now()) last = undefined
  const sign = last?.toast ?? ({ type: 'loading', message: text } as const)
  show({ ...sign, duration: 0, forbidClick: true, transition: 'none' })
}
/** Ends the loading sign; a toast that has taken its place stays. */
export function hideLoading() {
  if (loading && loading === currentAction().page) freePage()
}
/** What is left of a toast goes on without keeping touches off. */
function unmask() {
  const rest = last ? last.end - Date.now() : 0
  if (rest > 1) show({ ...last!.toast, duration: rest })
  else closeToast()
  if (last) last.isMask = false
}
function freePage() {
  if (loading || last?.isMask) unmask()
  loading = undefined
}
watch(topPage, freePage, { flush: 'sync' })
