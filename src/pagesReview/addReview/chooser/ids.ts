import { ref } from 'vue'
import { addReviews } from '@/api/reviews/application'
import { tellRefusal, whyNone } from '@/composables/refusal'
import { hasLeft } from '@/shell/action'
import { hasCode } from '@/shell/request'
import type { Draft } from '../../shared/draft'
import { applications } from '../../shared/kinds'

/** The ids of a new application, without which its documents would be filed nowhere. */
export function useIds(draft: Draft) {
  const { opening, recordID, realNameID } = applications[draft.kind]
  const failed = ref(false)
  let asked: Promise<boolean> | undefined

  async function ask() {
    failed.value = false
    const reply = await addReviews(opening)
    const given = hasCode(reply, 200) ? reply.data : undefined
    if (!given?.[recordID] || !given[realNameID] || !given.applyRealNameID) {
      if (!hasLeft()) tellRefusal(reply, whyNone(reply))
      failed.value = true
      asked = undefined
      return false
    }
    draft.ids = { applyID: given.applyID ?? '', applyRealNameID: given.applyRealNameID, depotID: given.depotID ?? '' }
    draft.record.id = given[recordID]
    return true
  }

  /** `obtain` asks again only after a failure, and tells whether they are there. */
  return { failed, obtain: () => (asked ??= ask()) }
}
