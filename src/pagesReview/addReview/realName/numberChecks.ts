import { searchCorpDataByQCC } from '@/api/reviews/company'
import { checkMobileIsAgented, checkMobileIsExit } from '@/api/reviews/mobiles'
import { sameCode } from '@/common/codes'
import { numberOf } from '@/common/decimal'
import { newestOnly } from '@/composables/newest'
import { showToast } from '@/shell/toast'
import { barringField } from '../../shared/admission'
import { capitalProof } from '../../shared/companyFacts'
import type { Agent, Draft } from '../../shared/draft'
import { lateAnswer } from '../../shared/lateAnswer'
import { admissionOf, admissionWarning } from '../admission'
import { takeOver } from './knownCompany'
import { isAccount, registeredAccount, registeredAgent, wrongMobile } from './rules'

const agentOfOthers = '该手机号已存在其他公司代理人使用，请核实并重新输入！'

/** Filed under a known company's real-name record, or else under the new one. */
export const proofOf = ({ realName, ids }: Draft) => ({
  ...capitalProof,
  applyID: realName.id || ids.applyRealNameID,
  optional: true,
})

/** Gives the check of the account mobile, which decides whose application this is. */
export function accountCheck(draft: Draft) {
  const { custMap, record } = draft
  const startCheck = newestOnly()
  /** The number that the draft is in step with. Asking for it again would overwrite what has been typed since. */
  let settled: string | undefined
  let undos: (() => void)[] = []

  function bringBack() {
    for (const undo of undos) undo()
    undos = []
    settled = undefined
  }

  async function askAdmission() {
    const asked = undos
    const { answer, open } = await lateAnswer(admissionOf(custMap.cust), record)
    if (undos !== asked) return
    // It goes again with the company.
    Object.assign(record, open(record, answer))
    if (barringField(record)) showToast(admissionWarning)
  }

  /** It decides between controller and tracker, and not every company on the platform has one stored. */
  async function askVerdict() {
    if (draft.company.isGoodcompany !== '') return
    const asked = undos
    const condition = (await searchCorpDataByQCC(custMap.cust))?.condition ?? ''
    if (undos !== asked) return
    // Both go again with the company.
    draft.company.isGoodcompany = condition
    record.condition = condition
  }

  return async () => {
    const isNewest = startCheck()
    const { mobile } = custMap
    if (mobile === settled) return
    if (!isAccount(draft)) {
      bringBack()
      return showToast(wrongMobile)
    }

    const { answer: owner, open } = await lateAnswer(checkMobileIsExit(mobile), custMap, draft.company, draft.realName)
    if (!isNewest() || custMap.mobile !== mobile) return
    bringBack()
    if (!owner) return
    draft.registeredMobile = sameCode(owner.msg, 2) ? mobile : undefined
    if (draft.registeredMobile) return showToast(registeredAccount)
    if (!sameCode(owner.msg, 1)) return

    undos.push(takeOver(draft, owner, open))
    settled = custMap.mobile
    // The tap that left the field may have been on 下一步, which hides the card's note.
    if (draft.replacedName) showToast(`评审单位已改为“${custMap.cust}”`)
    await Promise.all([
      draft.realName.id && draft.files.load([proofOf(draft)]),
      ...(draft.replacedName ? [askAdmission(), askVerdict()] : []),
    ])
  }
}

const actsForOthers = async ({ custMap }: Draft, mobile: string) =>
  numberOf((await checkMobileIsAgented(mobile, custMap.cust))?.count) > 0

/** Only warns. */
export async function checkMainAgent(draft: Draft, mobile: string) {
  const stands = () => draft.realName.agentMobile === mobile
  const owner = await checkMobileIsExit(mobile)
  if (!stands()) return
  if (sameCode(owner?.msg, 2)) showToast(registeredAgent)
  if ((await actsForOthers(draft, mobile)) && stands()) showToast(agentOfOthers)
}

export async function checkFurtherAgent(draft: Draft, agent: Agent, mobile: string) {
  const stands = () => draft.agents.includes(agent) && agent.agentUserPhone === mobile
  function refuse(reason: string) {
    agent.agentUserPhone = ''
    showToast(reason)
  }

  const owner = await checkMobileIsExit(mobile)
  if (!stands()) return
  if (owner) agent.knownPhone = sameCode(owner.msg, 1) ? mobile : undefined
  if (sameCode(owner?.msg, 1) || sameCode(owner?.msg, 2)) showToast(registeredAgent)

  const taken = await actsForOthers(draft, mobile)
  if (!stands()) return
  if (taken) return refuse(agentOfOthers)
  const others = draft.agents.filter((other) => other !== agent).map((other) => other.agentUserPhone)
  if ([draft.realName.agentMobile, ...others].includes(mobile)) refuse('代理人手机号已存在!')
}

export function checkTracker({ agents, realName }: Draft, agent: Agent, mobile: string) {
  const others = agents.filter((other) => other !== agent).map((other) => other.directorPhone)
  if (![realName.directorPhone, ...others].includes(mobile)) return
  agent.directorPhone = ''
  showToast('跟踪人手机号已存在!')
}
