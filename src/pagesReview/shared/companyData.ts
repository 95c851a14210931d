import { searchCorpDataByQCC, searchTaxGradeForQCC, type CorpData, type TaxGrade } from '@/api/reviews/company'
import type { Admission, AdmissionFlag } from '@/api/reviews/records'
import { sameCode, type Id } from '@/common/codes'
import type { Received } from '@/common/received'
import type { CompanyData, Draft } from './draft'
import { lateAnswer } from './lateAnswer'

type BasicFact = 'OperName' | 'RegistCapi' | 'RecCap' | 'StartDate' | 'TermStart' | 'TeamEnd'
type BasicDetails = { Status: Id; Result: Record<BasicFact, string> & { IsOnStock: Id } }
type Control = { Result: { ControllerData: { Name: string } } }
type Contacts = { Result: { ContactInfo: { WebSite: { Url: string }[] } } }
export type BaseInfo = { result: Record<'regCapital' | 'actualCapital', Id> }

/** One of the service's JSON texts. Nothing for one that is missing or broken. */
export function parsed<T>(text?: string | null): Received<T> | undefined {
  try {
    return JSON.parse(text ?? '') ?? undefined
  } catch {
    return undefined
  }
}

/** Why a company can't stand alone. A capital that nobody knows isn't 0. */
export const lacksCapital = (capital: string) =>
  Number.parseFloat(capital) === 0 ? '该单位实缴资本为0' : '没有查到该单位的实缴资本'

/** A capital comes as a text such as 500万元人民币. */
export const beforeWan = (capital: Id) => String(capital).split('万')[0]!
const amountOf = (capital: string) => (capital ? Number.parseFloat(beforeWan(capital)) : 0)
const dayOf = (moment?: string | null) => String(moment ?? '').split(' ')[0]!

export interface CompanyReading {
  /** The service has two sources for each capital. Of both, the larger one counts. */
  capitals: 'both' | 'first'
  /** The actual controller's name goes into the review too. */
  namesController?: boolean
  /** For a new application, which takes the currency of the paid-in capital and has the web site typed in. */
  isNew?: boolean
}

/** What an answer says of the company. What it lacks is left out. */
export function readCompanyData(answer: CorpData, { capitals, isNew }: CompanyReading): Partial<CompanyData> {
  const isGoodcompany = answer.condition ?? ''
  const basic = parsed<BasicDetails>(answer.GetBasicDetailsByName)
  if (!sameCode(basic?.Status, 200)) return { isGoodcompany }

  const facts = basic?.Result ?? {}
  const second = parsed<BaseInfo>(answer.baseinfo)?.result
  function textOf(given?: Id | null) {
    const text = String(given ?? '')
    return isNew && Number.isNaN(amountOf(text)) ? '' : text
  }
  function capital(ofFirst?: Id | null, ofSecond?: Id | null) {
    const [first, other] = [textOf(ofFirst), textOf(ofSecond)]
    return capitals === 'first' || amountOf(first) >= amountOf(other) ? first : other
  }
  const registered = capital(facts.RegistCapi, second?.regCapital)
  const paidIn = capital(facts.RecCap, second?.actualCapital)
  // A bare 0 names no currency.
  const inCurrency = isNew && paidIn && paidIn !== '0' ? paidIn : registered

  return {
    isGoodcompany,
    isList: facts.IsOnStock ?? '',
    legalPerson: facts.OperName ?? '',
    actualPerson: parsed<Control>(answer.SuspectedActualControl)?.Result?.ControllerData?.Name ?? '',
    regCapital: beforeWan(registered || '0'),
    ...(inCurrency && { currency: inCurrency.includes('人民币') ? '人民币' : '美元' }),
    alreadyPaidMoney: beforeWan(paidIn || '0'),
    regDate: dayOf(facts.StartDate),
    businessTime: [facts.TermStart, facts.TeamEnd].map(dayOf).join(isNew ? ' ~ ' : '-'),
    webSite: isNew ? '' : (parsed<Contacts>(answer.GetInfo)?.Result?.ContactInfo?.WebSite?.[0]?.Url ?? ''),
  }
}

/** An answer that holds an error's code and none of the fields asked for is no answer. */
export const isError = (answer: unknown, field: string) =>
  typeof answer !== 'object' || (!(field in answer!) && 'code' in answer! && !sameCode(answer.code, 200))

/** Fills `draft.company`, and says in `draft.companyState` how far it has come. */
export async function lookUpCompany(draft: Draft, reading: CompanyReading) {
  const { record } = draft
  draft.companyState = 'loading'
  const { answer, open } = await lateAnswer(searchCorpDataByQCC(record.corp ?? ''), record)
  if (!answer || isError(answer, 'GetBasicDetailsByName')) {
    draft.companyState = 'failed'
    return
  }
  const company = readCompanyData(answer, reading)
  Object.assign(draft.company, company, 'regDate' in company && { id: draft.customer?.id ?? '' })
  const { actualPerson } = company
  if (reading.namesController && actualPerson) Object.assign(record, open(record, { actualPerson }))
  draft.companyState = 'known'
}

const flags: AdmissionFlag[] = [
  'isBreakPromise',
  'isLitigation',
  'isPersonChange',
  'isSamePerson',
  'isTradingCompany',
  'relationShip',
]

/** Only a plain no clears a company: a flag that is missing, or the text "0", counts as a risk. */
export function readAdmission(answer: TaxGrade): Admission {
  const admission: Admission = { taxGrade: answer.taxGrade || 'M', qccData: JSON.stringify(answer) }
  for (const flag of flags) {
    const value = answer[flag]
    if (value === '') admission[flag] = ''
    else admission[flag] = value === 0 || value === false ? 0 : 1
  }
  return admission
}

/** Brings the record's tax grade and risks up to date. False when no answer came, which changes nothing. */
export async function lookUpAdmission({ record }: Draft) {
  const { answer, open } = await lateAnswer(searchTaxGradeForQCC(record.corp ?? ''), record)
  if (!answer || isError(answer, 'taxGrade')) return false
  Object.assign(record, open(record, readAdmission(answer), { renewed: true }))
  return true
}

/** The company data as the saves take them. */
export function companyFields({ company }: Draft) {
  const { isGoodcompany: _, ...fields } = company
  return fields
}
