/*
 * Ends an application for payment, either with a notice that its outcome is unknown or with a
 * delayed return to the hub.
 */
import type { Id } from '@/common/codes'
import { tellUnknownOutcome } from '@/composables/submit'
import { openPage, returnTo, type Page } from '@/shell/pages'

export function tellNoAnswer(orderID?: Id | null) {
  const look = orderID ? (['查看记录', () => openPage('/pagesOrder/apply/apply', { orderID })] as const) : undefined
  return tellUnknownOutcome('付款申请', '请先查看付款记录，再决定是否重新提交。', { look })
}

/** Once there has been time to read the answer. */
export async function leaveForHub(page: Page, orderID?: Id | null, readingTime = 2000) {
  await page.wait(readingTime)
  // Without an order there is no hub to name, so the page just closes.
  await (orderID ? returnTo('/pagesOrder/apply/apply', { orderID }) : page.close())
}
