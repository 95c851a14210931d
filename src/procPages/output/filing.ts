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
import { actAs, currentAction } from '@/shell/action'
import { showToast } from '@/shell/feedback'
import { replacePage, usePage } from '@/shell/pages'
import { answered, follow, hasCode, type Reply } from '@/shell/request'
import { isExpired } from '@/store/session'
import { refusalOf, textInData } from '../shared/refusal'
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

/**
 * The way of a finished application: the credit check, the filing, the success page. It goes on when the user leaves the
 * form, as long as the app talks to the plant's back-end; they are then told wherever they are how it has ended.
 */
export function useFiling(name: '提货申请' | '转货申请') {
  const page = usePage()
  const left = new Promise<void>((resolve) => onScopeDispose(resolve))
  /** Ends at once when the user leaves the form: their next step may take the app away from the plant's back-end. */
  const pause = (ms: number) => follow(Promise.race([left, new Promise((resolve) => setTimeout(resolve, ms))]))
  const tellElsewhere = (text: string) => actAs(undefined, () => showToast(name + text, { time: 4000 }))
  function refuse(reason?: string | null) {
    if (page.closed) tellElsewhere(`没有提交：${reason || '操作失败!'}`)
    else showToast(reason || '操作失败!')
  }

  /** The check's result, if the application may go on. */
  function creditIn(reply: Reply<Credit>) {
    if (hasCode(reply, 200)) {
      const credit = reply.data ?? {}
      if (passes(credit)) return credit
      refuse(reasonOf(credit) || textInData(reply))
    } else {
      const reason = refusalOf(reply)
      if (reason || page.closed) refuse(reason)
    }
    return undefined
  }

  /** `refusalIn` gives undefined for a success. */
  async function file(send: () => Promise<Reply>, refusalIn: (reply: Reply) => string | undefined) {
    if (currentAction().stranded) return refuse('已离开Tevrin加工')
    const reply = await send()
    if (isExpired(reply, 'proc')) return
    if (!answered(reply)) return tellUnknownOutcome(name, '请先到待办事项查看，再决定是否重新提交。')
    const refusal = refusalIn(reply)
    if (refusal !== undefined) return refuse(refusal)

    // Once the form has gone, the basket may be that of the next one.
    if (!page.closed) {
      basket.empty()
      await pause(2000)
    }
    if (page.closed) tellElsewhere('已提交成功')
    else await replacePage('/procPages/submit/success', { data: name })
  }
  const figuresOf = ({ owingSum, restValue, restWeight }: Credit) => ({ owingSum, restValue, restWeight })

  async function filePickUp(form: Application, vehicles: object[]) {
    const bill = pickUpBill(form, vehicles)
    const insert = form.kind === announced ? insertOutInfoPre : insertOutInfo
    const question = { ...creditQuestion(form), pickCorpID: bill.pickCorpID, wareHouseOutMain: bill }
    const credit = creditIn(await autoCheckStockByOwnerIDForOut(question))
    if (!credit) return
    if (hasUnpaidFees(credit)) {
      showToast(unpaidFeesNotice)
      await pause(3000)
    }
    await file(
      () => insert({ ...bill, ...figuresOf(credit) }),
      ({ message }) => (message === '成功' || message === 'OK' ? undefined : (message ?? '')),
    )
  }

  async function fileTransfer(form: Application, owner: Owner) {
    const bill = transferBill(form, owner)
    const credit = creditIn(await autoCheckStockByOwnerIDForWeo(creditQuestion(form)))
    if (!credit) return
    if (hasUnpaidFees(credit) && credit.message) showToast(credit.message)
    await file(
      () => insertWeoInfo({ ...bill, ...figuresOf(credit) }),
      (reply) => (hasCode(reply, 200) ? undefined : `${textInData(reply) || '操作失败'}!`),
    )
  }
  return { filePickUp, fileTransfer }
}
