import {
  checkCorpExists,
  searchCorpDataByQCC,
  searchCorpInfoByName,
  type CorpData,
  type CorpLookup,
} from '@/api/reviews/company'
import type { Admission } from '@/api/reviews/records'
import { sameCode } from '@/common/codes'
import { carry } from '@/shell/action'
import { isError, parsed, readCompanyData } from '../../shared/companyData'
import { noCompanyData, noCustMap, type Draft } from '../../shared/draft'

export const nameHint = '输入公司全名，点击“确认公司名称”按钮验证信息'
const tooShort = '公司名称只能输入汉字或英文,且必须大于5个字符'
export const ownName = '大侠，您好！您填写的公司名称含有“Tevrin”二字，请重新填写!'

export function nameRefusal(name: string) {
  if (name.length < 6) return tooShort
  return name.includes('Tevrin') ? ownName : undefined
}

/** What the look-ups say of one name. */
export interface Findings {
  register?: CorpLookup
  data?: CorpData
  /** One of them got no answer. */
  failed?: boolean
}

export async function lookUpName(name: string, isWanted: () => boolean): Promise<Findings> {
  const known = await checkCorpExists(name)
  // The data of a company that isn't on the platform are typed in.
  if (sameCode(known?.status, 1) || !isWanted()) return {}
  const [register, answer] = await carry(Promise.all([searchCorpInfoByName(name), searchCorpDataByQCC(name)]))
  const data = answer && !isError(answer, 'GetBasicDetailsByName') ? answer : undefined
  return { register, data, failed: !register || !data }
}

/** What the business register holds against the company. It only warns. */
export function registerWarning({ register }: Findings) {
  if (!register || sameCode(register.statusCd, 200)) return undefined
  if (sameCode(register.statusCd, 201)) return '你的公司名称尚未在工商局注册，不能提交!'
  return register.status ? `你的公司经营状态:${register.status}，不能提交!` : undefined
}

type Trade = { Result: { Data: { Industry: string } } }

/** Puts a company into the draft, in place of all that an earlier name has brought. */
export function takeCompany(draft: Draft, name: string, { register, data }: Findings, admission: Admission) {
  const company = data ? readCompanyData(data, { capitals: 'both', isNew: true }) : {}
  const isFound = 'regDate' in company
  draft.company = { ...noCompanyData(), ...company }
  draft.companyState = 'known'
  draft.custMap = {
    ...noCustMap(),
    cust: name,
    taxNo: register?.taxNo ?? '',
    bankofposit: register?.bankName ?? '',
    accountNo: register?.bankCard ?? '',
    reg_Addr: register?.address ?? '',
    detailAreas: register?.address ?? '',
  }
  // A supplier isn't asked for its industry, so none goes out unseen.
  draft.isComType =
    draft.kind !== 'supplier' && isFound && parsed<Trade>(data?.companyType)?.Result?.Data?.Industry === '建筑业'
  draft.realName.companyType = draft.isComType ? '工程建筑类企业' : ''
  Object.assign(draft.record, admission, { corp: name, condition: isFound ? data?.condition : undefined })
}
