import type { Account } from '../../../accounts.ts'
import { secondsUntil } from '../../../days.ts'
import { figure } from '../../../exact.ts'
import { text } from '../forms.ts'
import { attachSample, filesOf, slots, type Slot } from '../goods/files.ts'
import type { Fields, LogStep, Trade } from '../model.ts'

/** A merchant's application for a total guarantee, or for that of one company. Its files lie under its id. */
export interface Application {
  id: number
  by: Account
  createDate: string
  /** None for a total. */
  corp?: string
  maxMoney: number
  grantAmount: number | null
  /** 0: under review, 1: approved, -1: refused. */
  permit: number
  isSigned: boolean
  /** The form, by the back-end's names. */
  details: Fields
  log: LogStep[]
}

export interface Applications {
  /** The newest first. */
  filed: Application[]
  /** The id that a merchant's next application will have. */
  prepared: Map<Account, number>
  lastID: number
}

const secondsUntilSigned = 12

export const applicationsOf = ({ guaranteeApplications }: Trade, merchant: Account) =>
  guaranteeApplications.filed.filter(({ by }) => by === merchant)

export function preparedID({ guaranteeApplications: all }: Trade, merchant: Account) {
  if (!all.prepared.has(merchant)) all.prepared.set(merchant, ++all.lastID)
  return all.prepared.get(merchant)!
}

export const isRemote = ({ details }: Application) => Number(details.isRemotely) === 1

function note(trade: Trade, { log }: Application, permitType: LogStep['permitType'], name: string, opinion = '') {
  log.push({ permitType, permitTypeName: name, remarkToOperator: opinion, permitDate: trade.now() })
}

export function add(trade: Trade, id: number, by: Account, corp: string | undefined, details: Fields) {
  const application: Application = {
    id,
    by,
    createDate: trade.now(),
    corp,
    maxMoney: figure(details.maxMoney),
    grantAmount: null,
    permit: 0,
    isSigned: false,
    details,
    log: [],
  }
  note(trade, application, 3, '审核中')
  trade.guaranteeApplications.filed.unshift(application)
  return application
}

export function approve(trade: Trade, application: Application, grantAmount = application.maxMoney) {
  application.permit = 1
  application.grantAmount = grantAmount
  note(trade, application, 1, '审核通过')
}

export function refuse(trade: Trade, application: Application) {
  application.permit = -1
  note(trade, application, 2, '审核不通过', '担保资料不完整，请补充后重新申请')
}

/** The grant takes the place of the one before it. */
export function sign(trade: Trade, application: Application) {
  const { by, corp, grantAmount } = application
  const guarantee = trade.guarantees.get(by) ?? { maxMoney: 0, floatRate: 0.05, companies: new Map() }
  if (corp) guarantee.companies.set(corp, grantAmount!)
  else guarantee.maxMoney = grantAmount!
  trade.guarantees.set(by, guarantee)
  application.isSigned = true
  attachSample(trade, application, slots.signedGuarantee, '保证函.pdf')
}

/** For a remote signing the staff keep looking until the video and the letter have come. */
export function awaitSigning(trade: Trade, application: Application, seconds?: number) {
  trade.staff.later(() => {
    const has = (slot: Slot) => filesOf(trade, application.id, slot).length > 0
    if (!isRemote(application) || (has(slots.signingVideo) && has(slots.guaranteeLetter))) sign(trade, application)
    else awaitSigning(trade, application)
  }, seconds)
}

/** The staff refuse an application when its note on property or its address says 拒绝. */
export function review(trade: Trade, application: Application) {
  const { corp, maxMoney, details } = application
  const signingTime = Date.now() + secondsUntilSigned * 1000
  trade.staff.later(() => {
    if (!trade.guaranteeApplications.filed.includes(application)) return
    if ([details.remark, details.selfAddress, details.domicile].some((said) => text(said).includes('拒绝'))) {
      refuse(trade, application)
      return
    }
    approve(trade, application, corp ? maxMoney : Math.min(maxMoney, figure(details.valuationAmount)))
    awaitSigning(trade, application, secondsUntil(signingTime))
  })
}
