import { supplierCheck } from '@/api/reviews/guarantor'
import { sameCode } from '@/common/codes'
import { isLocked, type Draft } from '../draft'
import { isEstablished } from './rules'

/** Of a state-owned or an established supplier one photo of its letterhead is enough, unless it is overdue. */
export async function decideSimplified(draft: Draft) {
  const { corp } = draft.record
  const answer = await supplierCheck(corp ?? '')
  if (draft.record.corp !== corp) return
  const says = (flag: 'isNew' | 'isOverDays') => sameCode(answer?.code, 1) && sameCode(answer?.[flag], 1)
  const isStateOwned = draft.realName.corpTypeName === '国企'
  const simplified = !says('isOverDays') && (isStateOwned || (isEstablished(draft.company) && !says('isNew')))

  // A review that is only looked at shows the evidence that it was filed with.
  if (simplified && !isLocked(draft)) draft.record.annexType = 1
  draft.simplified = simplified
}
