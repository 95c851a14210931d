import { confirm } from '@/shell/dialogs'
import { textOf } from '@/shell/onceAtATime'
import type { Page } from '@/shell/pages'
import { showToast } from '@/shell/toast'

// A company agrees to an order or a bill as a whole, and cancels single lines of it: the buttons that ask say which.
export const toAll = { cancelText: '暂不同意', confirmText: '同意整单' }
export const ofTicked = { cancelText: '保留明细', confirmText: '取消明细' }

/**
 * Asks whether the company agrees to a record as its page shows it. Only the record's id is sent: what has changed while
 * the question stood has to be read first.
 */
export async function agreesTo(page: Page, question: string, buttons: Parameters<typeof confirm>[1]) {
  const shown = textOf(page)
  if (!(await confirm(question, buttons))) return false
  if (textOf(page) === shown) return true
  showToast('页面信息已更新，请核对后再确认')
  return false
}
