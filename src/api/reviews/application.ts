import type { Id } from '@/common/codes'
import { binding } from '@/shell/action'
import { GET, POST, type Values } from '@/shell/request'

export type ApplicationIds = Record<'applyID' | 'applyRealNameID' | 'depotID', Id>

/** Gives out the ids under which a new application's documents are filed. The kind's code is the whole body. */
export const addReviews = (kind: Id) => POST<ApplicationIds>('wechat/review/addReviews', kind)
/** Code 1: filed. Each kind has a code below 0 for a company that is under review already. */
export const addReviewsByType = binding((form: Values) => GET('customer/addReviewsByType', form))
