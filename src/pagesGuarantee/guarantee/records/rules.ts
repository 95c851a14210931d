import type { GuaranteeApplication } from '@/api/guarantee'
import { sameCode } from '@/common/codes'
import type { Status } from '@/components/records/StatusTag.vue'

/** For the merchant's total, or for one company within it. */
export type Kind = 'total' | 'company'

const isUnderReview = ({ permit }: GuaranteeApplication) => sameCode(permit, 0)
const isApproved = ({ permit }: GuaranteeApplication) => sameCode(permit, 1)
const hasSignedLetter = ({ isPermit }: GuaranteeApplication) => sameCode(isPermit, 1)

export const isRemote = ({ isRemotely }: GuaranteeApplication) => sameCode(isRemotely, 1)
export const isSigned = (record: GuaranteeApplication) => isApproved(record) && hasSignedLetter(record)
/** Also when it has expired. */
export const canCancel = isUnderReview
/** Whoever signs remotely hands in a video of the signing and the letter. */
export const wantsUploads = (record: GuaranteeApplication) =>
  isApproved(record) && isRemote(record) && !hasSignedLetter(record)

/** A grant can be used for business only once the letter is signed. */
export const usableGrant = (record: GuaranteeApplication) => (hasSignedLetter(record) ? record.grantAmount : undefined)
export const guaranteedAmount = (record: GuaranteeApplication) =>
  isApproved(record) ? record.grantAmount : record.maxMoney

export function stateOf(record: GuaranteeApplication, kind: Kind): Status {
  if (kind === 'company' && sameCode(record.isOut, 1)) return { tone: 'cancelled', text: '已过期' }
  if (isUnderReview(record)) return { tone: 'waiting', text: '审核中' }
  if (sameCode(record.permit, -1)) return { tone: 'refused', text: '审核未通过' }
  return { tone: 'approved', text: '审核通过' }
}

const cancelRefusals = [
  [-1, '提交失败,请联系Tevrin客服'],
  [-3, '您申请的担保金额小于使用中的担保金额，请重新申请! '],
  [-4, '您申请的总额担保评审还在审核中…'],
] as const
export const whyNotCancelled = (reply: unknown) => cancelRefusals.find(([code]) => sameCode(reply, code))?.[1]

export const uploads = [
  { name: '视频上传', tabletdID: 62, video: true },
  { name: '担保函上传', tabletdID: 6, video: false },
]
export type SigningUpload = (typeof uploads)[number]
