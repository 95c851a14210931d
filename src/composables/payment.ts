import type { Id } from '@/common/codes'
import { settings } from '@/settings'
import { actAs, carry, currentAction, hasLeft, topPage } from '@/shell/action'
import { inform } from '@/shell/dialogs'
import { orNothing } from '@/shell/faults'
import { layers } from '@/shell/layers'
import { openPage } from '@/shell/pages'
import { pay } from '@/shell/pay'
import { backEnd } from '@/shell/request'
import { dropToast, hideLoading, showLoading, showToast } from '@/shell/toast'

/** For money that may or may not have moved. */
export function tellUnconfirmed() {
  dropToast() // which says the same
  const advice = `请勿重复操作。如有问题请拨打客户热线：${settings.serviceHotline}`
  return inform(`结果尚未确认，请稍后查看余额和记录，${advice}`, { title: 'Tevrin提醒' })
}

const pause = 3000
const rounds = 10
/** How long the last question may take. */
const patience = 10_000

/**
 * After the phone has paid, the money takes a while to arrive. This asks for it every 3 seconds, ten times at most, and
 * perhaps once at once, also when the user has left the page meanwhile. False means only that nobody has confirmed it:
 * only the system that was paid can, so going over to another one ends the questions.
 */
export function waitForPayment(hasArrived: () => Promise<boolean>, askAtOnce = true) {
  const { page } = currentAction()
  const before = backEnd()
  const hasMoved = () => backEnd() !== before
  const arrival = new Promise<boolean>((resolve) => {
    let timer: ReturnType<typeof setTimeout>
    let answersDue = rounds + (askAtOnce ? 1 : 0)
    let ended = false

    function end(arrived: boolean) {
      ended = true
      clearTimeout(timer)
      actAs(page, hideLoading)
      resolve(arrived)
    }
    async function ask() {
      // A question that fails after the end would contradict what the user has been told.
      const isQuiet = () => ended || Boolean(page?.closed)
      const arrived = await actAs(page, () => orNothing(hasArrived), isQuiet)
      answersDue--
      if (!ended && (arrived || !answersDue)) end(Boolean(arrived))
    }
    function round(count: number) {
      if (hasMoved()) return end(false)
      timer = count < rounds ? setTimeout(round, pause, count + 1) : setTimeout(end, patience, false)
      actAs(page, () => {
        // In every round, since the toast of a failed question takes the sign's place. It would bar a dialog's buttons.
        if (!layers.some(({ open }) => open.value)) showLoading('查询充值状态中....')
        if (count > 0 || askAtOnce) void ask()
      })
    }
    round(0)
  })
  return carry(arrival, () => ({ stranded: hasMoved() }))
}

export interface AlipayOrder {
  /** What the phone hands to Alipay. */
  text: string
  /** What the back-end knows the payment by. */
  logID: Id
}
export interface AlipayRun {
  /** Tells the user why when it gives no order. */
  order: () => Promise<AlipayOrder | undefined>
  hasArrived: (logID: Id) => Promise<boolean>
  askAtOnce: boolean
  /** The success page then leads back past the paying screen. */
  isSettlement?: boolean
  /** Withdraws an order that wasn't paid, or whose payment nobody has confirmed. */
  cancel?: (logID: Id) => unknown
  /** Nothing is on its way any more; the result is still to be shown. */
  onEnd?: () => void
}
/** Only `refused` is sure to have moved no money. */
export type Outcome = 'done' | 'refused' | 'unknown'

/**
 * A payment by Alipay: order, cashier, questions, and then the result page or the dialog. It ends when the user has left
 * those; inside `useSubmit`, it holds the button all that time.
 */
export async function payByAlipay({ order, hasArrived, askAtOnce, isSettlement, cancel, onEnd }: AlipayRun) {
  let ordered: AlipayOrder | undefined
  let outcome: Outcome = 'refused'
  try {
    ordered = await order()
    if (ordered) {
      const { text, logID } = ordered
      if ((await pay(text)) === 'paid')
        outcome = (await waitForPayment(() => hasArrived(logID), askAtOnce)) ? 'done' : 'unknown'
    }
  } finally {
    if (ordered && outcome !== 'done') void cancel?.(ordered.logID)
    onEnd?.()
  }

  // What whoever has left sees then has loaded too early.
  if (outcome !== 'refused' && hasLeft()) void topPage()?.renew()
  if (outcome === 'unknown') await tellUnconfirmed()
  else if (outcome === 'done' && hasLeft()) showToast('支付成功')
  else if (outcome === 'done') await carry(openPage('/pagesOrder/payment/paySuccess', { isSettlement }))
  else if (ordered) await carry(openPage('/pagesOrder/payment/payErr'))
  return outcome
}
