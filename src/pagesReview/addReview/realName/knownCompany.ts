import type { MobileOwner } from '@/api/reviews/mobiles'
import { questions } from '../../shared/admission'
import { noCompanyData, noCustMap, type Draft } from '../../shared/draft'
import type { LateAnswer } from '../../shared/lateAnswer'

/** Those of the named fields that have a value. */
const given = <Of extends object>(record: Of | null | undefined, names: string[]) =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([name, value]) => names.includes(name) && value != null))

/** Writes the fields into the record, and gives a function that takes them out again, but for `corrected` ones. */
export function layOver(record: object, fields: object, corrected = false) {
  const before = Object.entries(fields).map(([name, laid]) => [name, laid, Reflect.get(record, name)] as const)
  Object.assign(record, fields)
  return () => {
    for (const [name, laid, former] of before) {
      if (!corrected || Reflect.get(record, name) === laid) Reflect.set(record, name, former)
    }
  }
}

// Landline, fax and agents are asked of the merchant, also for a known company.
const memberFields = Object.keys(noCustMap()).filter((name) => !['cust', 'mobile', 'telNo', 'custfax'].includes(name))
const realNameFields = [
  'id',
  'account',
  'corpType',
  'corpTypeName',
  'companyType',
  'conType',
  'custSort',
  'custSortName',
  'invoice',
]

const blanks = (names: string[]) => Object.fromEntries(names.map((name) => [name, '']))
const unanswered = Object.fromEntries(['taxGrade', ...questions.map(({ flag }) => flag)].map((name) => [name, null]))

/** What was looked up, entered or decided for the confirmed company must not fill the gaps of another. */
function setAside(draft: Draft) {
  const { record, company, custMap, realName } = draft
  const agentIsController = !!realName.agentMobile && realName.agentMobile === realName.realControlPhone
  const ofAgent = agentIsController ? ['agentUserName', 'agentMobile'] : []
  return [
    layOver(company, noCompanyData()),
    layOver(custMap, blanks(memberFields)),
    layOver(realName, blanks([...realNameFields, 'realControl', 'realControlPhone', ...ofAgent])),
    layOver(record, { ...blanks(['actualPerson', 'actualPersonCard', 'qccData']), ...unanswered }),
    layOver(draft, { isComType: false, simplified: false, replacedName: custMap.cust }),
  ]
}

/** Puts the company that owns the account mobile in place of the confirmed one. Gives the way back. */
export function takeOver(draft: Draft, { custMap: member, applyRealName }: MobileOwner, open: LateAnswer['open']) {
  const { record, company, custMap, realName } = draft
  const cust = member?.cust || custMap.cust
  const isAnother = cust !== custMap.cust
  const controller = company.actualPerson
  /** What was entered for the confirmed company while its number was checked stays, unless another one is meant. */
  const known = (of: object, fields: object) => (isAnother ? fields : open(of, fields, { renewed: true }))
  const undos = [
    ...(isAnother ? setAside(draft) : []),
    layOver(company, known(company, given(member, Object.keys(noCompanyData())))),
    // What the merchant has corrected stays with the company that it was said of.
    layOver(custMap, { ...known(custMap, given(member, memberFields)), cust }, !isAnother),
    layOver(realName, known(realName, given(applyRealName, realNameFields)), !isAnother),
    layOver(record, { corp: cust, condition: company.isGoodcompany }),
  ]
  custMap.mobile = applyRealName?.account || member?.mobile || custMap.mobile

  /** Where the controller's name was copied, it follows the company. */
  function followController(former: string) {
    if (record.actualPerson === former) record.actualPerson = company.actualPerson
    if (realName.realControl === former) realName.realControl = company.actualPerson
  }
  if (isAnother) record.actualPerson = company.actualPerson
  else followController(controller)

  return () => {
    const former = company.actualPerson
    for (const undo of undos.reverse()) undo()
    if (!isAnother) followController(former)
  }
}
