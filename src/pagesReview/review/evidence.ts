import type { ReviewDetail } from '@/api/reviews/records'
import { sameCode } from '@/common/codes'
import { hasLeft } from '@/shell/action'
import { showToast } from '@/shell/toast'
import { admissionRefusal, notAdmitted } from '../shared/admission'
import { lookUpAdmission, lookUpCompany } from '../shared/companyData'
import { holdSending, isLocked, type Draft } from '../shared/draft'
import { admissionBar, guarantorBar, inTime } from '../shared/gate'
import { noSecondGuarantor } from '../shared/guarantee/rules'
import { kinds, operations } from '../shared/kinds'
import type { Lack } from '../shared/lacks'
import { putVideos, scenePapers } from '../shared/scene/rules'
import type { Column, Opening } from './column'

export function modeOf({ titles }: Column, { operation, bu }: Opening) {
  if (sameCode(operation, operations.upload)) return 'upload'
  if (sameCode(operation, operations.again)) return 'again'
  return sameCode(bu, 1) && titles.supplement ? 'supplement' : 'view'
}

/** A re-review asks afresh for the guarantor company, the real controller and the second guarantor. */
const noGuarantors = {
  guaranteeCorp: '',
  guaranteeCorpRealMoney: '',
  ...noSecondGuarantor(null),
  isHaveaBilityForq: null,
  isHaveAbility: null,
  isHaveEnhancePerson: null,
}

export function takeDetail(column: Column, draft: Draft, detail: ReviewDetail) {
  const name = kinds[column.kind].record
  const stored = detail[name] ?? {}
  draft.record = {
    ...stored,
    // A form starts with 1 in place of a 0, but what was filed shows as it is.
    oneself: Number(stored.oneself) || (isLocked(draft) && sameCode(stored.oneself, 0)) ? stored.oneself : 1,
    annexType: stored.annexType || 2,
    ...(column.gated && draft.mode === 'again' && noGuarantors),
  }
  draft.line = { ...detail[`${name}Line`] }
  draft.line.remark ??= ''
  draft.realName = { ...detail.applyRealName }
  draft.customer = detail.customer && { ...detail.customer }
  putVideos(draft, detail)
  column.prepare?.(draft, detail)
}

export const loadFiles = (column: Column, draft: Draft) =>
  draft.files.load([...(draft.mode === 'supplement' ? [] : scenePapers(draft)), ...column.papers(draft)])

async function askCompany(column: Column, draft: Draft) {
  const { company } = column.lookUps(draft)
  if (company) await lookUpCompany(draft, company)
  if (!hasLeft()) await column.afterCompany?.(draft)
}

async function askAdmission(draft: Draft) {
  const hasAnswer = await lookUpAdmission(draft)
  // A second guarantor can be handed in all the same.
  if (draft.mode === 'supplement' || hasLeft()) return
  if (hasAnswer && admissionRefusal(draft.record)) showToast(notAdmitted)
}

export function startLookUps(column: Column, draft: Draft) {
  if (column.lookUps(draft).taxGrade) void holdSending(draft, askAdmission(draft))
  void holdSending(draft, askCompany(column, draft))
}

/** Why 提交 is dimmed. */
export const gateOf = ({ gated }: Column, draft: Draft) =>
  gated ? (admissionBar(draft) ?? guarantorBar(draft)) : undefined

/** The first thing that keeps the review from being sent. A number that is none has been emptied by its field. */
export function lackOf(column: Column, draft: Draft): Lack | undefined {
  const lack = column.lack(draft)
  if (lack) return lack
  if (!draft.realName.agentUserName?.trim()) return { text: '请输入代理人姓名!', field: '业务代理人' }
  if (!draft.realName.agentMobile) return { text: '请输入代理人手机号码!', field: '代理人手机号' }
}

/** Asks once more for what didn't come on opening. */
export async function catchUp(column: Column, draft: Draft) {
  const company = draft.companyState === 'failed' ? holdSending(draft, askCompany(column, draft)) : undefined
  await inTime(Promise.all([company, ...draft.files.failed().map(({ retry }) => retry?.())]))
}
