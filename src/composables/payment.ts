import { onScopeDispose } from 'vue'
import type { Id } from '@/common/codes'
import { actAs, carry, currentAction, hasLeft } from '@/shell/action'
import { orNothing } from '@/shell/faults'
import { hideLoading, showLoading } from '@/shell/feedback'
import { openPage } from '@/shell/pages'
import { pay } from '@/shell/pay'
import { tellUnconfirmed } from './unconfirmed'

const pause = 3000
const rounds = 10
/** How long the last question may take. */
const patience = 10_000

/**
 * After the phone has paid, the money takes a while to arrive. The function that this gives asks for it every 3 seconds,
 * ten times at most, and perhaps once at once. False means only that nobody has confirmed it. It ends with its page.
 */
export function usePaymentArrival() {
  const { page } = currentAction()
  let disposed = false
  let giveUp = () => {}
  const isClosed = () => disposed || page?.closed
  onScopeDispose(() => {
    disposed = true
    giveUp()
  })

  function waitFor(hasArrived: () => Promise<boolean>, askAtOnce: boolean, resolve: (arrived: boolean) => void) {
    let timer: ReturnType<typeof setTimeout> | undefined
    let unanswered = rounds + (askAtOnce ? 1 : 0)
    let ended = false

    function end(arrived: boolean) {
      if (ended) return
      ended = true
      clearTimeout(timer)
      actAs(page, hideLoading)
      resolve(arrived)
    }
    async function ask() {
      // A question that fails after the end would contradict what the user has been told.
      const arrived = await actAs(
        page,
        () => orNothing(hasArrived),
        () => ended,
      )
      unanswered--
      if (arrived || !unanswered) end(Boolean(arrived))
    }
    function round(count: number) {
      if (isClosed()) return end(false)
      timer = count < rounds ? setTimeout(round, pause, count + 1) : setTimeout(end, patience, false)
      actAs(page, () => {
        // In every round, since the toast of a failed question takes the sign's place.
        showLoading('查询充值状态中....')
        if (count > 0 || askAtOnce) void ask()
      })
    }
    giveUp = () => end(false)
    round(0)
  }

  return (hasArrived: () => Promise<boolean>, askAtOnce = true) =>
    carry(new Promise<boolean>((resolve) => waitFor(hasArrived, askAtOnce, resolve)))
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
}
/** Only `refused` is sure to have moved no money. */
export type Outcome = 'done' | 'refused' | 'unknown'

/**
 * A payment by Alipay: order, cashier, questions, and then the result page or the dialog. The function that this gives
 * ends when the user has left those; called inside `useSubmit`, it holds the button all that time.
 */
export function useAlipay() {
  const arrival = usePaymentArrival()

  return async ({ order, hasArrived, askAtOnce, isSettlement }: AlipayRun): Promise<Outcome> => {
    const ordered = await order()
    if (!ordered || hasLeft()) return 'refused'

    if ((await pay(ordered.text)) !== 'paid') {
      await carry(openPage('/pagesOrder/payment/payErr'))
      return 'refused'
    }
    if (!(await arrival(() => hasArrived(ordered.logID), askAtOnce))) {
      await tellUnconfirmed()
      return 'unknown'
    }
    await carry(openPage('/pagesOrder/payment/paySuccess', { isSettlement }))
    return 'done'
  }
}
