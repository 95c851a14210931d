import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding, carry } from '@/shell/action'
import { bare, bareList, GET, POST, type Values } from '@/shell/request'

/** An application for the total guarantee, or for one company within it. */
export type GuaranteeApplication = Received<{
  id: Id
  createDate: string
  createUser: string
  /** When the merchant joined the platform. */
  regDate: string
  cardNo: string
  corp: string
  isRemotely: Id
  /** What was asked for. */
  maxMoney: Figure
  grantAmount: Figure
  leftMoney: Figure
  /** 0 under review, -1 refused, 1 approved. */
  permit: Id
  /** 1: the letter is signed. */
  isPermit: Id
  /** 1: expired. */
  isOut: Id
  startDate: string
  endDate: string
  signZoneName: string
  files: { fileName: string; fileUrl: string }[]
}>

export type GuaranteeData = Received<{
  /** The id under which the next application and its files are filed. */
  applyID: Id
  promoteLimit: Figure
  /** The total guarantee and, with BH, the amounts for stock. */
  guarantee: { leftMoney: Figure; maxMoney: Figure; leftBHMoney: Figure; totalBHMoney: Figure }
  applyGuarantee: { cardNo: string; gender: string }
  talentMain: { nativePlace: string; educatedName: string }
  talentEducation: { school: string }
  /** 0: the ID card's data are incomplete. */
  isUploadSFZ: Id
  /** The applications for a total, and those for companies. */
  ZEList: GuaranteeApplication[]
  KHList: GuaranteeApplication[]
}>

export const dbsq = () => POST<GuaranteeData>('wechat/guarantee/dbsq')
export const desqHistory = (type: 3) => POST<GuaranteeData>('wechat/guarantee/dbsq', undefined, { type })
let filed: Promise<unknown> | undefined
/** Answers with a bare code; 1 says that it is filed. */
export const insertApplyGuprantee = binding((form: Values) => {
  const answer = GET('guarantee/insertApplyGuprantee', form)
  filed = answer.catch(() => {})
  return answer
})
/** For a new application. Until the one before is answered, both would get the same id. */
export async function newApplication() {
  // A moment later, since the one before goes on with its own outcome first.
  if (filed) await carry(filed.then(() => new Promise((resolve) => setTimeout(resolve))))
  return dbsq()
}
/** 1 says that it is cancelled. */
export const cancelApplyGuarantee = binding((vID: Id) => bare<Id>(GET('guarantee/cancelApplyGuarantee', { vID })))
export const listCorpNew = (text: string) =>
  bareList<{ id: Id; corpName: string }>(GET('data/listCorpNew', { 'corp.memoCode': text, t: Date.now() }))
// No screen calls this.
export const guaranteeModel = () => GET('guarantee/guaranteeModel')
