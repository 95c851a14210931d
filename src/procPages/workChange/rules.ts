import type { NameChange, Registration } from '@/api/procApi/workChange'
import { sameCode } from '@/common/codes'
import { formatHMS, getS } from '@/common/dates'
import type { RegisterEntry } from '../shared/register'

export const shortestName = 5
export const pendingText = '当前有条待审批的变更记录！'

/** The two documents of a change that has to be reviewed, in the order in which they are sent. */
export const papers = [
  { label: '营业执照', tabletdID: '27', fileName: 'businessImg', missing: '请上传营业执照' },
  { label: '变更通知书', tabletdID: '28', fileName: 'commercialChangImg', missing: '请上传工商名称变更通知书' },
] as const
export type Paper = (typeof papers)[number]

export const hasPendingChange = (company?: Registration) => sameCode(company?.corpChangePermit, 0)
export const isDeregistered = (entry: RegisterEntry) => entry.Status === '注销'
/** The register knows the new name under the company's own tax number, so nobody needs to review the change. */
export const isSameCompany = (entry: RegisterEntry, { taxNo }: Registration) =>
  Boolean(taxNo) && entry.CreditCode === taxNo

export function nameProblem(name: string, company: Registration) {
  if (hasPendingChange(company)) return pendingText
  if (!name) return '请输入变更后的公司名称！'
  if (name.length < shortestName) return '公司名称只能输入汉字或英文,且必须大于5个字符'
  if (name === company.cust) return '变更名称不能和原名称一致'
  return undefined
}

/** The new code laid over the old one, place by place. */
export const comparedCodes = (newCode: string, taxNo?: string | null) =>
  [...(taxNo || newCode)].map((_, at) => ({ sign: newCode[at] ?? '', differs: newCode[at] !== taxNo?.[at] }))

export function reviewOf({ permit }: NameChange) {
  if (sameCode(permit, 1)) return 'approved'
  if (sameCode(permit, 0)) return 'waiting'
  return sameCode(permit, -1) ? 'refused' : undefined
}

const reviewSeconds = 1800
/** As 19:58; nothing once the time is over. */
export function reviewTimeLeft({ createDate }: NameChange) {
  const left = createDate ? Math.min(reviewSeconds, reviewSeconds - getS(createDate, formatHMS())) : 0
  if (!(left > 0)) return undefined
  return [Math.floor(left / 60), left % 60].map((part) => String(part).padStart(2, '0')).join(':')
}
