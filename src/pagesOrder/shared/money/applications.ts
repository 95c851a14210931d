import type { Application } from '@/api/bal/records'
import { sameCode } from '@/common/codes'
import type { Status } from '@/components/records/StatusTag.vue'

export type Reviews = { [permit: string]: Status | undefined }
/** The states of a review, by `permit`. */
export const reviewsCalled = (approved: string, refused: string, waiting: string): Reviews => ({
  1: { tone: 'approved', text: approved },
  '-1': { tone: 'refused', text: refused },
  0: { tone: 'waiting', text: waiting },
})
export const staffReviews = reviewsCalled('审核通过', '审核不通过', '审核中')

export const isUnderReview = ({ permit }: Application) => sameCode(permit, 0)

const hour = 3_600_000
const quickKinds = [115, 65, 14]
/** How long the platform may take over an application, in milliseconds. */
export const reviewTime = ({ subSortType }: Application) =>
  quickKinds.some((kind) => sameCode(subSortType, kind)) ? hour : 1.5 * hour
