// Functions don't bring their looks along, as components do.
import 'vant/es/toast/style'
import { closeToast, showToast as show } from 'vant'
import { watch } from 'vue'
import { currentAction, hasLeft, isOnTop, stack } from './action'
import { notOpened, openLayer } from './layers'
import type { Branch } from './layers/PathPicker.vue'
import type { Page } from './pages'

/** The page whose loading sign is showing. */
let loading: Page | undefined
/** The toast that shows, and when it goes. */
let last: { toast: object; end: number; isOutcome: boolean; isNews: boolean; isMask: boolean } | undefined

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
  const toast = {
    message: subject + String(text ?? '系统繁忙'),
    type: icon === 'success' ? 'success' : icon === 'error' ? 'fail' : 'text',
    wordBreak: 'break-word',
  } as const
  const isMask = mask && !hasLeft()
  show({ ...toast, duration, forbidClick: isMask })
  last = { toast, end: Date.now() + duration, isOutcome, isNews, isMask }
}
/** What was said about the last try would lie over the questions of the next one. */
export function dropToast() {
  if (loading || !last) return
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
  const sign = last?.toast ?? { type: 'loading', message: text }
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
watch(() => stack[stack.length - 1], freePage, { flush: 'sync' })

/** Long enough for news that nobody was waiting for. */
const newsTime = 4000
export const dialogBox = () => import('./layers/DialogBox.vue')

/** Where a dialog can't show any more, a toast tells what it was to say, unless that was only a question. */
function ask(box: { title?: string; message: string; confirmText: string; cancelText?: string }) {
  const { hasBound } = currentAction()
  return openLayer(dialogBox, box, (why) => {
    if (hasBound || (why === 'failed' && !box.cancelText)) showToast(box.message || box.title, { time: newsTime })
    else if (why === 'failed') showToast(notOpened)
  })
}

interface Question {
  title?: string
  confirmText?: string
  cancelText?: string
}
/** For a question whose two answers both lead on; undefined when the user dismisses it. */
export const askYesOrNo = (message: string, { title, confirmText = '确定', cancelText = '取消' }: Question = {}) =>
  ask({ title, message, confirmText, cancelText })
/** Asks; false also when the user dismisses the question. */
export const confirm = async (message: string, question?: Question) => (await askYesOrNo(message, question)) ?? false

/** Says something that the user acknowledges. */
export const inform = (message: string, { title, confirmText = '确定' }: Omit<Question, 'cancelText'> = {}) =>
  ask({ title, message, confirmText })

/** The index of the chosen action, undefined when none was. */
export const chooseAction = (actions: string[], title?: string) =>
  openLayer(() => import('./layers/ActionSheet.vue'), { title, actions })

export const previewImages = (images: string[], start = 0) =>
  openLayer(() => import('./layers/PicturePreview.vue'), { images, start })

interface Days {
  title?: string
  value?: string
  min?: Date
  max?: Date
}
const tenYears = 3650 * 864e5
/** The wheels have to end somewhere. */
const limits = ({ min, max, ...rest }: Days) => ({
  min: min ?? new Date(1900, 0),
  max: max ?? new Date(Date.now() + tenYears),
  ...rest,
})
/** Pickers tell each confirmation, also of what was chosen before; undefined when the user leaves them. */
export const pickDay = (days: Days = {}) =>
  openLayer(() => import('./layers/DayPicker.vue'), { months: false, ...limits(days) })
export const pickMonth = (days: Days = {}) =>
  openLayer(() => import('./layers/DayPicker.vue'), { months: true, ...limits(days) })
/** An index for each column. */
export const pickColumns = (columns: string[][], { title, start = [] }: { title?: string; start?: number[] } = {}) =>
  openLayer(() => import('./layers/ColumnPicker.vue'), { title, columns, start })
/** The texts of choices that depend on one another. */
export const pickPath = (branches: Branch[], { title, start = [] }: { title?: string; start?: string[] } = {}) =>
  openLayer(() => import('./layers/PathPicker.vue'), { title, branches, start })

export const pickRegion = ({ title, names = [] }: { title?: string; names?: string[] } = {}) =>
  openLayer(() => import('./layers/RegionPicker.vue'), { title, start: names })

export async function copyText(text: string) {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return false
  }
}
/** Leads out of the app, into the phone's browser. */
export const openBrowser = (address: string) => {
  if (/^https?:/.test(address)) window.open(address, '_blank', 'noopener')
}
