import { reactive } from 'vue'
import { searchCorpInfo, searchCorpInfoById, type InvoiceTitle } from '@/api/procApi/info'
import { sameCode } from '@/common/codes'
import { tellRefusal } from '@/composables/refusal'
import { hasLeft } from '@/shell/action'
import { answered } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { useUrl } from '@/store/url'
import { readRegister, whyUnreadable } from '../../shared/register'
import { inFours } from '../records/rules'
import { complaintOf, registerRefusal, titleFields, type TitleField, type TitleForm } from './rules'

type Found = Pick<InvoiceTitle, TitleField>
const anyTaxNo = '**'

/** The fields of an invoice title, which the back-end and the business register help to fill in. */
export function useTitleForm(stored: Found = {}) {
  const form = reactive({ corpName: '', taxNo: '', bankAccount: '', accountNo: '', tel: '', addr: '' })
  const complaints = reactive<Partial<TitleForm>>({})
  // Counts the inputs, so that an answer can tell what has been typed after its question.
  let clock = 0
  let questionsFrom = 0
  const typedAt = { corpName: 0, taxNo: 0, bankAccount: 0, accountNo: 0, tel: 0, addr: 0 }

  /** What an answer has filled in may be another company's by now: the next answer replaces it, also by nothing. */
  const filledIn = new Set<TitleField>()

  /** Fills in what was found, but nothing that has been typed after `since`. */
  function take(found: Found, since: number) {
    for (const field of titleFields) {
      const value = String(found[field] ?? '')
      if (typedAt[field] > since || (!value && !filledIn.has(field))) continue
      form[field] = field === 'accountNo' ? inFours(value) : value
      complaints[field] = undefined
      if (field !== 'corpName') filledIn.add(field)
    }
  }
  /** What stands in the form counts as typed, and no answer that is on its way changes it any more. */
  function keepAsItIs() {
    questionsFrom = ++clock
    filledIn.clear()
    for (const field of titleFields) if (field !== 'corpName' && form[field]) typedAt[field] = clock
  }
  const isOutdated = (askedAt: number) => askedAt < questionsFrom || typedAt.corpName > askedAt || hasLeft()

  take(stored, clock)
  keepAsItIs()

  /** Tells whether the back-end knows the name. */
  async function lookUpName() {
    const askedAt = clock
    const reply = await searchCorpInfoById({ corpName: form.corpName.trim(), taxNo: anyTaxNo })
    if (!answered(reply) || !sameCode(reply.data?.Status, 200)) return false
    if (!isOutdated(askedAt)) take(reply.data?.Result ?? {}, typedAt.corpName)
    return true
  }

  async function fillFromRegister(askedAt: number) {
    const corpName = form.corpName.trim()
    if (!corpName || !useUrl().isFormal || isOutdated(askedAt)) return
    const answer = readRegister(await searchCorpInfo({ corpName, taxNo: anyTaxNo }))
    if (isOutdated(askedAt)) return
    if (answer.kind === 'found') {
      const { Name, CreditCode, Address, Tel, Bank, BankAccount } = answer.entry
      const entry = { corpName: Name, taxNo: CreditCode, addr: Address, tel: Tel, bankAccount: Bank }
      take({ ...entry, accountNo: BankAccount }, askedAt)
    }
    const refusal = registerRefusal(answer)
    if (refusal) showToast(refusal)
  }

  function type(field: TitleField, text: string) {
    form[field] = text
    typedAt[field] = ++clock
    filledIn.delete(field)
    complaints[field] = complaintOf(field, text)
    if (field === 'corpName') void lookUpName()
    if (field === 'taxNo' && !complaints.taxNo) void fillFromRegister(clock)
  }

  async function leaveName() {
    const leftAt = clock
    const isKnown = await lookUpName()
    if (!isKnown && form.corpName.trim().length > 5) await fillFromRegister(leftAt)
  }

  /** The last check before saving. Name and tax number become the register's. */
  async function passesRegister() {
    keepAsItIs()
    if (!useUrl().isFormal) return true
    const reply = await searchCorpInfo({ corpName: form.corpName.trim(), taxNo: form.taxNo })
    const answer = readRegister(reply)
    if (answer.kind === 'unreadable') {
      tellRefusal(reply, whyUnreadable(reply))
      return false
    }
    if (answer.kind === 'found') take({ corpName: answer.entry.Name, taxNo: answer.entry.CreditCode }, clock)
    const refusal = registerRefusal(answer)
    if (refusal) showToast(refusal)
    return !refusal
  }

  return { form, complaints, type, leaveName, passesRegister }
}
