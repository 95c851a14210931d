import type { CreditReport } from '@/api/reviews/credit'
import type { AttachmentFile } from '@/common/attachments'
import { sameCode } from '@/common/codes'
import type { Status } from '@/components/records/StatusTag.vue'

/** Also one whose state is still empty. */
export const isPending = ({ permit }: CreditReport) => Number(permit ?? 0) === 0

/** Why no report can be handed in now. */
export function reportProblem(reports: CreditReport[], files: AttachmentFile[]) {
  if (reports.some(isPending)) return '您有征信在评审中，请勿重复提交！'
  if (!files.length) return '请上传征信附件！'
}

export function reviewState({ permit }: CreditReport): Status {
  if (sameCode(permit, 1)) return { tone: 'approved', text: '审批通过' }
  return sameCode(permit, -1) ? { tone: 'refused', text: '审批未通过' } : { tone: 'waiting', text: '审批中' }
}
