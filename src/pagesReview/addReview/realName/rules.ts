/*
 * Decides what the real-name step still lacks, which numbers block it, and how its further agents
 * are filed. The questions form an ordered list of checks, and the first that fails becomes the
 * lack shown to the user, with the field and part to go to. Further agents follow once the main
 * form is complete, and the admission answers come last when another company has taken the place.
 * The refusals are kept apart: they read the numbers that the number checks have stored in the
 * draft, so those must have answered before the result counts.
 */
import { asChoices } from '@/common/choices'
import { sameCode } from '@/common/codes'
import { formMap } from '@/common/formMap'
import { isMobile } from '@/common/mobile'
import { admissionLack } from '../../shared/admission'
import type { Agent, Draft } from '../../shared/draft'
import type { Lack } from '../../shared/lacks'

export const wrongMobile = '请输入正确的手机号!'
export const registeredAccount = '该手机号已被注册,不能再进行注册!'
export const registeredAgent = '该手机号已被注册!'

/**
 * The text itself is what the form files as companyType, so rewording an entry changes the data
 * sent.
 */
export const industries = asChoices([
  '机电制造类企业',
  '家电制造类企业',
  '机械制造类企业',
  '电梯制造类企业',
  '汽车制造类企业',
  '家具制造类企业',
  '飞机船舶制造类企业',
  '钢结构类企业',
  '工程建筑类企业',
  '基础建设类企业',
  '冶金锻压类企业',
  '大型多元化企业',
  '石油化工类企业',
  '物流仓储类企业',
  '其他',
])

/**
 * Here the code is filed as custSort and the text is only shown.
 */
export const categories = [
  { value: 93002, text: '终端客户' },
  { value: 93006, text: '贸易商' },
]

/**
 * A landline needs its area code, a fax may go without: seven digits alone pass as a fax but not
 * as a landline. The keys match those of hasLine and custMap.
 */
export const lines = {
  telNo: { pattern: /^\d{3,4}-\d{7,8}$/, wrong: '请输入正确的固话格式!' },
  custfax: { pattern: /^(\d{3,4}-)?\d{7,8}$/, wrong: '请输入正确的传真格式!' },
}
/**
 * Two empty numbers don't count as equal. The comparison is textual, so the same number with and
 * without its area code counts as different.
 */
export const faxIsLandline = ({ custMap }: Draft) => !!custMap.telNo && custMap.telNo === custMap.custfax

/**
 * False for verdict 0 and also while there is no verdict, so it can't be negated to find the
 * companies that need a controller.
 */
export const hasTracker = ({ company }: Draft) => sameCode(company.isGoodcompany, 1)
export const agentPart = ({ key }: Agent) => `agent${key}`

/** A known company's account needn't be a mobile number. */
export const isAccount = ({ custMap, realName }: Draft) =>
  isMobile(custMap.mobile) || (!!realName.account && custMap.mobile === realName.account)

/**
 * Text of nothing but spaces is empty, as are null and undefined. The number 0 is not, since it
 * becomes "0".
 */
const empty = (value: unknown) => !String(value ?? '').trim()

/**
 * The first entry is true when the check fails, not when it passes. A check without a field
 * reports a lack that points to no input.
 */
type Check = [fails: boolean, text: string, field?: string]
function firstLack(checks: Check[], part?: string): Lack | undefined {
  const failed = checks.find(([fails]) => fails)
  return failed && { text: failed[1], field: failed[2], part }
}

/**
 * The order of the list is the order in which the user is asked, so moving a line changes which
 * message comes first. An empty mobile, for instance, fails the first two checks and is reported
 * as missing, not as wrong.
 */
function checksOf(draft: Draft): Check[] {
  const { kind, custMap, company, realName, hasLine } = draft
  const isSupplier = kind === 'supplier'
  // With a blank verdict neither this nor needsController holds, so a vip is then asked for
  // neither tracker nor controller.
  const needsTracker = kind === 'vip' && hasTracker(draft)
  const needsController = kind === 'vip' && sameCode(company.isGoodcompany, 0)
  // Capital and listing are compared with null rather than tested by `empty`: a capital of 0 is an
  // answer.
  return [
    [empty(custMap.mobile), '请输入注册手机号', '手机号码'],
    [!isAccount(draft), wrongMobile, '手机号码'],
    [empty(realName.corpTypeName), '请选择企业性质', '企业性质'],
    [empty(realName.custSort), '请选择企业类别', '企业类别'],
    [company.regCapital == null, '注册资本不能为空'],
    [company.alreadyPaidMoney == null, '实缴资本不能为空'],
    [empty(custMap.cust), '请填写公司名称'],
    [empty(custMap.taxNo), '公司税号不能为空', '公司税号'],
    [empty(custMap.bankofposit), '开户银行不能为空', '开户银行'],
    [empty(custMap.accountNo), '银行账号不能为空', '银行账号'],
    [!hasLine.telNo && empty(realName.noTelNoReason), '请填写没有固话的原因', '无固定电话原因'],
    [!hasLine.custfax && empty(realName.noFaxReason), '请填写没有传真的原因', '无公司传真原因'],
    [faxIsLandline(draft) && empty(realName.telFaxSameReason), '请填写固话和传真一致的原因', '固定电话与传真一致原因'],
    [hasLine.telNo && empty(custMap.telNo), '固定电话不能为空', '固定电话'],
    [hasLine.telNo && empty(realName.telNoDepartment), '固话部门不能为空', '固定电话所属部门'],
    [hasLine.custfax && empty(custMap.custfax), '公司传真不能为空', '公司传真'],
    [!isSupplier && empty(custMap.email), 'E-mail不能为空', 'E-mail'],
    [!isSupplier && empty(realName.companyType), '请选择行业分类', '行业分类'],
    [empty(realName.conType), '请选择业务类型', '业务类型'],
    [company.isList == null, '请选择是否上市'],
    [empty(custMap.reg_Addr), '注册详细地址不能为空', '注册地址'],
    [empty(custMap.detailAreas), '联系详细地址不能为空', '联系地址'],
    [empty(realName.agentUserName), '请输入代理人姓名!', '业务代理人'],
    [empty(realName.agentMobile), '请输入代理人手机号码!', '代理人手机号'],
    [isSupplier && empty(realName.agentJob), '请输入代理人职务!', '代理人职务'],
    [needsTracker && empty(realName.businessDirector), '请输入业务跟踪人姓名!', '业务跟踪人'],
    [needsTracker && empty(realName.directorPosition), '请输入业务跟踪人职位!', '业务跟踪人职位'],
    [needsTracker && empty(realName.directorPhone), '请输入业务跟踪人手机号!', '业务跟踪人手机号'],
    [needsController && empty(realName.realControlPhone), '请输入实控人电话!', '实控人手机号'],
  ]
}

/** That of the last incomplete agent. Without a verdict on the company nobody is tested. */
function agentLack(draft: Draft) {
  const tracked = hasTracker(draft)
  if (!tracked && !sameCode(draft.company.isGoodcompany, 0)) return undefined
  const lackOf = (agent: Agent) =>
    firstLack(
      [
        [empty(agent.agentUserName), '请输入代理人姓名', '业务代理人'],
        [empty(agent.agentUserPhone), '请输入代理人手机号', '代理人手机号'],
        [tracked && empty(agent.directorName), '请输入跟踪人姓名', '业务跟踪人'],
        [tracked && empty(agent.directorJob), '请输入跟踪人职位', '业务跟踪人职位'],
        [tracked && empty(agent.directorPhone), '请输入跟踪人手机号', '业务跟踪人手机号'],
      ],
      agentPart(agent),
    )
  // `map` has made a new array, so reversing it leaves the agents' own order, which the form
  // depends on, untouched.
  return draft.agents.map(lackOf).reverse().find(Boolean)
}

/** The step before this one was passed with the answers of the company that has been replaced. */
const newAdmissionLack = ({ replacedName, kind, record }: Draft) =>
  replacedName && (kind === 'vip' || kind === 'supplier') ? admissionLack(record) : undefined

/**
 * Each part is consulted only if the one before it found no lack, so a missing admission answer
 * shows up once everything on this step is filled in.
 */
export const realNameLack = (draft: Draft) => firstLack(checksOf(draft)) ?? agentLack(draft) ?? newAdmissionLack(draft)

/**
 * Since the current number is compared, typing another one lifts the refusal at once, before its
 * own check has answered.
 */
export const isRegistered = ({ custMap, registeredMobile }: Draft) => custMap.mobile === registeredMobile
/**
 * A row with an empty number doesn't match, because knownPhone is undefined until a check has
 * found an account.
 */
export const isKnown = (agent: Agent) => agent.agentUserPhone === agent.knownPhone

/** The numbers that close the gate for as long as they stand. */
export function realNameRefusal(draft: Draft): Lack | undefined {
  // The account mobile goes first. Among several known agents the first row is named, whereas
  // agentLack names the last.
  if (isRegistered(draft)) return { text: registeredAccount, field: '手机号码' }
  const known = draft.agents.find(isKnown)
  return known && { text: registeredAgent, field: '代理人手机号', part: agentPart(known) }
}

/**
 * Tracker details typed earlier remain in the draft but are left out unless the verdict is 1. Rows
 * are numbered by position, so removing one leaves no gap.
 */
export const furtherAgentFields = (draft: Draft) =>
  formMap(
    'agentUserList',
    draft.agents.map(({ agentUserName, agentUserPhone, directorName, directorJob, directorPhone }) => ({
      agentUserName,
      agentUserPhone,
      ...(hasTracker(draft) && { directorName, directorJob, directorPhone }),
    })),
  )
