/*
 * Takes a finished application through the credit check, an optional reminder of unpaid fees, the
 * filing and the success page. Pick-ups and transfers have their own calls and their own test for
 * success, but share `creditIn` before the filing and `conclude` after it. The user may leave at
 * any await, so the shared basket and the page stack are touched only while the form's page is
 * open.
 */
import { onScopeDispose } from 'vue'
import {
  autoCheckStockByOwnerIDForOut,
  autoCheckStockByOwnerIDForWeo,
  insertOutInfo,
  insertOutInfoPre,
  insertWeoInfo,
  type Credit,
  type Owner,
} from '@/api/procApi/output'
import { tellUnknownOutcome } from '@/composables/submit'
import { carry } from '@/shell/action'
import { openPage, replacePage, usePage } from '@/shell/pages'
import { answered, hasCode, type Reply } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { whyRefused, textInData } from '../shared/refusal'
import { basket } from './basket'
import {
  announced,
  creditQuestion,
  hasUnpaidFees,
  passes,
  pickUpBill,
  reasonOf,
  transferBill,
  unpaidFeesNotice,
  type Application,
} from './rules'

/** The way of a finished application: the credit check, the filing, the success page. */
export function useFiling(name: '提货申请' | '转货申请') {
  const page = usePage()
  // Registers with the Vue scope that is active during the call, so `useFiling` has to be called
  // in a component's setup and not after an await.
  const left = new Promise<void>((resolve) => onScopeDispose(resolve))
  /** Ends at once when the user leaves the form. */
  const pause = (ms: number) => carry(Promise.race([left, new Promise<void>((resolve) => setTimeout(resolve, ms))]))

  /** The check's result, if the application may go on. */
  function creditIn(reply: Reply<Credit>) {
    if (!hasCode(reply, 200)) {
      const reason = whyRefused(reply)
      if (reason) showToast(reason)
      return undefined
    }
    // A reply with code 200 may lack its data; the empty object then goes through `passes` like
    // any other result.
    const credit = reply.data ?? {}
    if (passes(credit)) return credit
    showToast(reasonOf(credit) || textInData(reply) || '操作失败!')
    return undefined
  }

  /** `refusalIn` gives undefined for a success. */
  async function conclude(reply: Reply, refusalIn: (reply: Reply) => string | undefined) {
    // The filing may have been done, so the form and the basket are kept and neither success nor
    // refusal is claimed.
    if (!answered(reply)) {
      const look = ['查看待办事项', () => openPage('/procPages/remind/remind')] as const
      return tellUnknownOutcome(name, '请先到待办事项查看，再决定是否重新提交。', { look })
    }
    const refusal = refusalIn(reply)
    // Compared with undefined because an empty string is a refusal too, one without a reason. A
    // test for truth would turn it into a success.
    if (refusal !== undefined) return showToast(refusal || '操作失败!')

    // Once the form has gone, the basket may be that of the next one.
    if (!page.closed) {
      page.form?.forget()
      basket.empty()
      await pause(2000)
    }
    // Asked again, since the user may have left during the two seconds. Replacing the page would
    // then hit whatever is open now.
    if (page.closed) showToast(`${name}已提交成功`)
    else await replacePage('/procPages/submit/success', { data: name })
  }
  const figuresOf = ({ owingSum, restValue, restWeight }: Credit) => ({ owingSum, restValue, restWeight })

  async function filePickUp(form: Application, vehicles: object[]) {
    // Built before the first await. The check and the filing thus get the same bill, even if the
    // form changes during the reminder.
    const bill = pickUpBill(form, vehicles)
    const insert = form.kind === announced ? insertOutInfoPre : insertOutInfo
    const question = { ...creditQuestion(form), pickCorpID: bill.pickCorpID, wareHouseOutMain: bill }
    const credit = creditIn(await autoCheckStockByOwnerIDForOut(question))
    if (!credit) return
    if (hasUnpaidFees(credit)) {
      showToast(unpaidFeesNotice)
      await pause(3000)
    }
    // Success is judged by the message here: code 200 with 库存不足 is a refusal. A missing message
    // becomes '', for which `conclude` has its general text.
    await conclude(await insert({ ...bill, ...figuresOf(credit) }), ({ message }) =>
      message === '成功' || message === 'OK' ? undefined : (message ?? ''),
    )
  }

  async function fileTransfer(form: Application, owner: Owner) {
    const bill = transferBill(form, owner)
    const credit = creditIn(await autoCheckStockByOwnerIDForWeo(creditQuestion(form)))
    if (!credit) return
    // Unlike a pick-up, a transfer doesn't wait for the notice to be read.
    if (hasUnpaidFees(credit) && credit.message) showToast(credit.message)
    await conclude(await insertWeoInfo({ ...bill, ...figuresOf(credit) }), (reply) =>
      hasCode(reply, 200) ? undefined : `${textInData(reply) || '操作失败'}!`,
    )
  }
  return { filePickUp, fileTransfer }
}
