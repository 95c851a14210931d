import { tellUnknownOutcome } from '@/composables/submit'
import { confirm } from '@/shell/dialogs'
import { dropBelow, findPage, openPage, returnTo, type usePage } from '@/shell/pages'
import { showToast } from '@/shell/toast'
import { kinds, type Kind } from './kinds'

const reviewList = '/pagesReview/review/reviewList'

export const confirmSending = (question = '您确定要提交吗？') => confirm(question)

/** After every answer: even a failed one may have changed a review. */
export function outdateReviews() {
  const list = findPage(reviewList)
  if (list) list.isOutdated = true
}

/** What a form whose answer got lost offers. */
export const lookAtReviews = (kind: Kind) =>
  ['查看评审列表', () => openPage(reviewList, { index: kinds[kind].listIndex })] as const

export const tellUnknownEvidence = (kind: Kind) =>
  tellUnknownOutcome('评审资料', '请先到评审列表查看，再决定是否重新提交。', { look: lookAtReviews(kind) })

/** Says that it is filed, and then shows the list of its kind. */
export async function endInList(page: ReturnType<typeof usePage>, kind: Kind, text = '提交成功') {
  dropBelow('/pagesReview/reviewNotes/reviewNotes') // which lead to what has been filed
  showToast(text, { icon: 'success' })
  await page.wait(1500)
  await returnTo(reviewList, { index: kinds[kind].listIndex })
}
