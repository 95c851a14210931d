import { computed, shallowRef, watch } from 'vue'
import { checkMoney, getNowTime, saleApply, type SaleOrder } from '@/api/order/sale'
import { sameCode } from '@/common/codes'
import { orDash } from '@/common/texts'
import { cash } from '@/common/trade'
import { guardInput, useForm } from '@/composables/form'
import { tellUnknownOutcome } from '@/composables/submit'
import { carry } from '@/shell/action'
import { confirm, inform } from '@/shell/dialogs'
import { openPage, usePage } from '@/shell/pages'
import { hasCode, type Values } from '@/shell/request'
import { storage } from '@/shell/storage'
import { showToast } from '@/shell/toast'
import { getProduction } from '@/store/url'
import { failure } from '../shared/failure'
import { isUnchanged } from '../shared/isUnchanged'
import { capitalRefusal, marginWarning, salesTotal, walletDecision } from './money'
import { canSubmit, contractForm, earlyRefusal, lateRefusal, type Contract, type Refusal } from './rules'
import { refusalsFor, submitQuestion, successText } from './texts'

interface Screen {
  /** The contract as it stands now. */
  contract: () => Contract
  /** Waits for a load that is under way and repeats one that has failed; false when the record is still the old one. */
  isFresh: () => Promise<boolean>
  refuse: (refusal: Refusal) => unknown
  reload: () => unknown
  startAfresh: () => unknown
}
const title = '提示'

/** A contract's way from the tap on 提交 through checks, questions and the wallet to the back-end's answer. */
export function useSubmission({ contract, isFresh, refuse, reload, startAfresh }: Screen) {
  const page = usePage()

  function decide() {
    const { sale, lines } = contract()
    return walletDecision(sale, salesTotal(lines), storage.get('userInfo')?.classify)
  }
  /** The prompt stays open while the merchant tops the wallet up, and follows the balance that is loaded after that. */
  const answerPrompt = shallowRef<(accepted: boolean) => void>()
  const prompt = computed(() => answerPrompt.value && decide().prompt)
  const showPrompt = () =>
    new Promise((resolve) => {
      answerPrompt.value = (accepted) => {
        if (!accepted) answerPrompt.value = undefined
        resolve(accepted)
      }
    })
  // That load may also show that the customer's credit is enough by now.
  watch(prompt, (shown) => shown || answerPrompt.value?.(false))

  guardInput(() => canSubmit(contract().sale))
  /** Files belong to a contract by template only; a choice that is still to be made belongs to each. */
  const waitsFor = (unfinished: object) => unfinished instanceof Element || contract().terms.isConsult
  const { submit, submitting } = useForm(async () => {
    const checked = contract()
    const form = contractForm(checked)
    if (!(await passesChecks(checked)) || !(await isConfirmed(checked))) return
    const wallet = await settleWallet()
    if (!isUnchanged(form, contractForm(contract()))) {
      return inform('订单信息有更新，请核对后重新提交。', { title })
    }
    if (wallet) await send({ ...form, ...wallet }, checked.sale.order)
  }, waitsFor)

  function passes(refusal?: Refusal) {
    if (refusal) refuse(refusal)
    return !refusal
  }
  async function passesChecks(checked: Contract) {
    if (!passes(earlyRefusal(checked))) return false
    const inTime = await getNowTime(checked.sale.order.delIDate)
    if (inTime === undefined) return false
    if (sameCode(inTime, 0)) return passes({ text: '交货日期已过,不可以提交!' })
    if (!passes(lateRefusal(checked, storage.get('userInfo')?.userName))) return false

    const warning = marginWarning(checked.sale, checked.lines)
    if (warning?.mayGoOn) return confirm(warning.text, { title })
    if (warning) await inform(warning.text, { title })
    return !warning
  }
  async function isConfirmed({ sale, lines }: Contract) {
    if (!(await confirm(submitQuestion(sale), { title }))) return false
    const { conType, custName, custMapID } = sale.order
    if (!sameCode(conType, cash) || !getProduction()) return true
    const capital = await checkMoney({ custName, custMapID })
    if (capital === undefined) return false
    const text = capital && capitalRefusal(capital, salesTotal(lines))
    return passes(text ? { text } : undefined)
  }

  /** What is sent of the wallet, once the merchant has agreed to it. */
  async function settleWallet() {
    const { refusal, notices = [], prompt, question, shortage, send } = decide()
    if (refusal) refuse(refusal)
    for (const notice of notices) if (!(await inform(notice, { title }))) return undefined
    if (prompt) return offerWallet().finally(() => (answerPrompt.value = undefined))
    if (question && !(await confirm(question, { title }))) return undefined
    if (shortage) refuse(shortage)
    return send
  }
  async function offerWallet() {
    while (await carry(showPrompt())) {
      const hasBalance = await isFresh()
      if (!prompt.value) break // closed meanwhile
      if (!hasBalance) continue
      const { question, shortage, send } = decide()
      if (shortage) refuse(shortage)
      else if (await confirm(question!)) return send
    }
    return undefined
  }

  async function send(form: Values, order: SaleOrder) {
    const reply = await saleApply(form)
    if (reply.code == null) return tellUnknownOutcome('合同', '请先刷新查看。', { kept: '填写的内容会保留。' })

    const refusal = refusalsFor(orDash(order.custName))[reply.code]
    if (refusal?.needsGuarantee) {
      if (!(await confirm(refusal.text, { cancelText: '我再看看', confirmText: '现在去' }))) return
      void openPage('/pagesGuarantee/guarantee/totalCustomers', { corp: order.custName ?? '' })
      return
    }
    if (refusal) return showToast(refusal.text)

    if (!hasCode(reply, 1)) {
      showToast(reply.msg || failure)
      return reload()
    }
    showToast(successText(order))
    await page.wait(1000)
    await startAfresh()
  }

  return { submit, submitting, prompt, answerPrompt }
}
