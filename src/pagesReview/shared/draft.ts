import { inject, provide, reactive, type InjectionKey } from 'vue'
import type { Member, RealName, ReviewLine, ReviewRecord } from '@/api/reviews/records'
import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Depot } from './depots/rules'
import { reviewFiles, type ReviewFiles } from './files'
import type { Kind } from './kinds'

/** A company as the company-information service has it. Capitals are in 万. */
export type CompanyData = Record<'legalPerson' | 'actualPerson' | 'currency' | 'webSite', string> &
  Record<'regCapital' | 'alreadyPaidMoney' | 'regDate' | 'businessTime', string> &
  Record<'id' | 'isList' | 'isGoodcompany', Figure>

/** What a new application says of its company besides the `CompanyData`. `mobile` becomes the user name. */
export type CustMap = Record<'cust' | 'mobile' | 'taxNo' | 'bankofposit' | 'accountNo' | 'cardNO', string> &
  Record<'usdBankAddress' | 'usdSwiftCode' | 'checkMoney' | 'reg_Addr' | 'detailAreas', string> &
  Record<'telNo' | 'custfax' | 'email', string> &
  Record<'custID' | 'isRealName', Figure>

/** One more agent of a new customer. `key` is ours, as is `knownPhone`: a number that the platform was found to know. */
export type Agent = { key: number; knownPhone?: string } & Record<'agentUserName' | 'agentUserPhone', string> &
  Record<'directorName' | 'directorJob' | 'directorPhone', string>

/** A review as it stands on screen. The screen owns it, its cards edit it, and checks read it. */
export interface Draft {
  kind: Kind
  /** A first upload, a look at what was filed, a re-review, a second guarantor handed in, or a new application. */
  mode: 'upload' | 'view' | 'again' | 'supplement' | 'new'
  /** The review's entry in the list. */
  adminIndexId?: Figure
  record: ReviewRecord
  line: ReviewLine
  realName: RealName
  customer?: Member | null
  company: CompanyData
  /** Until the look-up of `company` has answered, no rule may take its capital for zero. */
  companyState: 'unasked' | 'loading' | 'known' | 'failed'
  custMap: CustMap
  /** What the back-end has given out for a new application. No step opens without them. */
  ids: Record<'applyID' | 'applyRealNameID' | 'depotID', Id>
  /** The industry was found in the company data, and can't be chosen. */
  isComType?: boolean
  /** An account mobile that was found to be registered already. */
  registeredMobile?: string
  /** The confirmed name, while the company that the account mobile belongs to stands in its place. */
  replacedName?: string
  /** Whether the company has a landline and a fax. */
  hasLine: Record<'telNo' | 'custfax', boolean>
  agents: Agent[]
  files: ReviewFiles
  /** 1: one video, 2: one for each scene. */
  selectMethod: 1 | 2
  /** The kinds of parking lot for which a carrier is said to have a paper. */
  provenLots: Record<string, boolean>
  /** A supplier that needs no evidence but a photo of its letterhead. */
  simplified?: boolean
  /** A customer's materials: the chips that are on, and the text behind 其它. */
  materials: { chosen: string[]; other: string }
  /** Whether a customer has its plant's title deed or lease to show. Unanswered until a file or a tap tells. */
  hasPlantPaper: { deed?: boolean; lease?: boolean }
  /** Those of a plant or a warehouse. */
  depots: Depot[]
  /** Why the guarantor company that stands in the record is refused. */
  guarantorRefusal?: string
  /** The controller's name as the merchant has typed it. One from elsewhere can't be edited. */
  typedController?: string
  /** Checks that cards have asked the back-end for. Sending waits for them. */
  running: Set<Promise<unknown>>
}

export const noCompanyData = (): CompanyData => ({
  id: '',
  isList: '',
  legalPerson: '',
  actualPerson: '',
  regCapital: '',
  alreadyPaidMoney: '',
  currency: '',
  regDate: '',
  businessTime: '',
  webSite: '',
  isGoodcompany: '',
})

export const noCustMap = (): CustMap => ({
  cust: '',
  mobile: '',
  taxNo: '',
  bankofposit: '',
  accountNo: '',
  cardNO: '',
  usdBankAddress: '',
  usdSwiftCode: '',
  checkMoney: '',
  reg_Addr: '',
  detailAreas: '',
  telNo: '',
  custfax: '',
  email: '',
  custID: '',
  isRealName: '',
})

export function newDraft(start: Pick<Draft, 'kind' | 'mode'> & Partial<Draft>) {
  const draft: Draft = reactive({
    record: {},
    line: {},
    realName: {},
    company: noCompanyData(),
    companyState: 'unasked',
    custMap: noCustMap(),
    ids: { applyID: '', applyRealNameID: '', depotID: '' },
    files: reviewFiles(() => draft.record.id),
    hasLine: { telNo: true, custfax: true },
    agents: [],
    selectMethod: 1,
    provenLots: {},
    materials: { chosen: [], other: '' },
    hasPlantPaper: {},
    depots: [],
    running: new Set(),
    ...start,
  })
  return draft
}

/** Nothing of the review itself can be changed. */
export const isLocked = ({ mode }: Draft) => mode === 'view' || mode === 'supplement'

/** Has sending wait for a card's check. */
export async function holdSending<T>(draft: Draft, check: Promise<T>) {
  draft.running.add(check)
  try {
    return await check
  } finally {
    draft.running.delete(check)
  }
}

const draftKey: InjectionKey<Draft> = Symbol('draft')
export const provideDraft = (draft: Draft) => provide(draftKey, draft)
/** For the cards of a review. */
export const useDraft = () => inject(draftKey)!
