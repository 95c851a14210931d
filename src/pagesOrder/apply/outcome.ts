import type { Id } from '@/common/codes'
import { tellUnknownOutcome } from '@/composables/submit'
import { returnTo, type Page } from '@/shell/pages'

export const tellNoAnswer = () => tellUnknownOutcome('付款申请', '请先查看付款记录，再决定是否重新提交。')

/** Once there has been time to read the answer. */
export async function leaveForHub(page: Page, orderID?: Id | null, readingTime = 2000) {
  await page.wait(readingTime)
  await (orderID ? returnTo('/pagesOrder/apply/apply', { orderID }) : page.close())
}
