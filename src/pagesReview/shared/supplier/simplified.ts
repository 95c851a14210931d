import { supplierCheck } from '@/api/reviews/guarantor'
import { sameCode } from '@/common/codes'
import { isLocked, type Draft } from '../draft'
import { lateAnswer } from '../lateAnswer'
import { hasVideo } from '../scene/rules'
import { isEstablished } from './rules'

/** Of a state-owned or an established supplier one photo of its letterhead is enough, unless it is overdue. */
export async function decideSimplified(draft: Draft) {
  const { record } = draft
  const { corp } = record
  const { answer, open } = await lateAnswer(supplierCheck(corp ?? ''), record)
  if (draft.record.corp !== corp) return
  const says = (flag: 'isNew' | 'isOverDays') => sameCode(answer?.code, 1) && sameCode(answer?.[flag], 1)
  const isStateOwned = draft.realName.corpTypeName === '国企'
  const simplified = !says('isOverDays') && (isStateOwned || (isEstablished(draft.company) && !says('isNew')))

  // A review that is only looked at shows the evidence that it was filed with. A later check changes no choice, and one
  // that comes late leaves what has been filmed in view.
  if (simplified && !draft.simplified && !isLocked(draft) && !hasVideo(draft))
    Object.assign(record, open(record, { annexType: 1 }, { renewed: true }))
  draft.simplified = simplified
}
