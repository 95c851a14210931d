// Functions don't bring their looks along, as components do.
import 'vant/es/toast/style'
import { closeToast, showToast as show } from 'vant'
import { watch } from 'vue'
import { currentAction, hasLeft, isOnTop, stack } from './action'
import { openLayer } from './layers'
import type { Branch } from './layers/PathPicker.vue'
import type { Page } from './pages'

/** The page whose loading sign is showing. */
let loading: Page | undefined
/** Shows the rest of a toast that keeps touches off its page, without doing so. */
let unmask: (() => void) | undefined

interface ToastOptions {
  icon?: 'none' | 'success' | 'error'
  /** Milliseconds. */
  time?: number
  /** Keeps touches off the page meanwhile. */
  mask?: boolean
}
/** Toasts and the loading sign share one place: a new one replaces the old. */
export function showToast(text?: unknown, { icon, time, mask = false }: ToastOptions = {}) {
  if (loading && hasLeft()) return // the sign is that of the page which the user is on now
  loading = undefined
  const duration = time || 2000
  const toast = {
    message: String(text ?? '系统繁忙'),
    type: icon === 'success' ? 'success' : icon === 'error' ? 'fail' : 'text',
    wordBreak: 'break-word',
  } as const
  const forbidClick = mask && !hasLeft()
  show({ ...toast, duration, forbidClick })
  const end = Date.now() + duration
  unmask = forbidClick ? () => end > Date.now() + 1 && show({ ...toast, duration: end - Date.now() }) : undefined
}
/** The sign belongs to the page that shows it, and goes when that is covered or closed. */
export function showLoading(text = '加载中') {
  const { page } = currentAction()
  if (!isOnTop(page)) return
  loading = page
  unmask = undefined
  show({ type: 'loading', message: text, duration: 0, forbidClick: true, transition: 'none' })
}
/** Ends the loading sign; a toast that has taken its place stays. */
export function hideLoading() {
  if (loading === currentAction().page) endLoading()
}
function endLoading() {
  if (loading) closeToast()
  loading = undefined
}
function freeNextPage() {
  endLoading()
  unmask?.()
  unmask = undefined
}
watch(() => stack[stack.length - 1], freeNextPage, { flush: 'sync' })

const dialogBox = () => import('./layers/DialogBox.vue')

interface Question {
  title?: string
  confirmText?: string
  cancelText?: string
}
/** For a question whose two answers both lead on; undefined when the user dismisses it. */
export const askYesOrNo = (message: string, { title, confirmText = '确定', cancelText = '取消' }: Question = {}) =>
  openLayer(dialogBox, { title, message, confirmText, cancelText })
/** Asks; false also when the user dismisses the question. */
export const confirm = async (message: string, question?: Question) => (await askYesOrNo(message, question)) ?? false

/** Says something that the user acknowledges. */
export const inform = (message: string, { title, confirmText = '确定' }: Omit<Question, 'cancelText'> = {}) =>
  openLayer(dialogBox, { title, message, confirmText })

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
