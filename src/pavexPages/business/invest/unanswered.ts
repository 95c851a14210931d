import { showToast } from '@/shell/feedback'

/** An investment outlives the page that sent it, and whoever has left that page may think that it came to nothing. */
let unanswered = false

export async function sendInvestment<Answer>(request: Promise<Answer>) {
  unanswered = true
  try {
    return await request
  } finally {
    unanswered = false
  }
}

/** Tells the user why not. */
export function mayInvestNow() {
  if (unanswered) showToast('上一笔投资正在处理中，请勿重复操作')
  return !unanswered
}
