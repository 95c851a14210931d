import { cancelPayment } from '@/api/procApi/invoice/alipay'
import { cancelFeeAgency, holdFees, saveProcgetMoneyJiaGongByCustomer } from '@/api/procApi/invoice/fees'
import { sameCode } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { money } from '@/common/figures'
import { payByAlipay, tellUnconfirmed, type AlipayRun } from '@/composables/payment'
import { sendEvent } from '@/shell/events'
import { usePage } from '@/shell/pages'
import { answered, hasCode } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { alipayRun } from '../../shared/alipay'
import { isLost, tellWhy } from '../../shared/feeRequests'
import { paymentOf, whyNotPayable, type OwnMeans } from './payRules'
import type { HandOver } from './rules'

type News = 'refreshData' | 'refreshSettlementData'

/**
 * What the payment screen can do. Once money has moved, or may have, its balances and its token are out of date: the
 * list hears of it, also when the user has left, and the screen closes.
 */
export function usePaying(info: HandOver) {
  const page = usePage()

  async function leave(news: News, after = 0) {
    sendEvent(news, info.idsStr)
    // Whoever has left may be on another payment screen, which closes at this news.
    if (after && !page.closed) await page.wait(after)
    await page.close()
  }

  async function payOwn(means: OwnMeans) {
    const problem = whyNotPayable(info, means)
    if (problem) return showToast(problem)
    const reply = await saveProcgetMoneyJiaGongByCustomer(paymentOf(info, means))

    if (isLost(reply)) {
      await tellUnconfirmed()
      return leave('refreshData')
    }
    const data = hasCode(reply, 0) ? reply.data : undefined
    if (sameCode(data?.status, 1)) {
      showToast(data?.msg || '支付成功')
      return leave('refreshSettlementData', 2000)
    }
    return tellWhy(reply, data?.msg)
  }

  /** `lateNews` is what the list hears of a success that comes after the user has left, with the fees that it has paid. */
  async function throughAlipay(run: AlipayRun, lateNews: News, paidIDs: string) {
    let isLate = false
    function onEnd() {
      isLate = page.closed
      run.onEnd?.()
    }
    const outcome = await payByAlipay({ ...run, isSettlement: true, onEnd })
    if (outcome === 'refused') return
    if (outcome === 'unknown') return leave('refreshData')
    if (isLate) return sendEvent(lateNews, paidIDs)
    // The success page's own buttons have told the list and closed this screen already; going back from it has not.
    if (!page.closed) await leave('refreshSettlementData')
  }
  async function recharge(amount: string, isWanted: () => boolean) {
    const { about } = page
    page.about = `充值${money(amount)}元`
    await throughAlipay(alipayRun(amount, undefined, isWanted), 'refreshData', '').finally(() => (page.about = about))
  }

  async function payFeesByAlipay() {
    if (!exceeds(info.allPrice, 0)) return showToast('请输入充值金额')
    const run = { ...alipayRun(info.allPrice, info.idsStr), cancel: cancelPayment, onEnd: holdFees(info.idsStr) }
    await throughAlipay(run, 'refreshSettlementData', info.idsStr)
  }

  async function withdrawAgency() {
    const reply = await cancelFeeAgency(info.idsStr)
    if (hasCode(reply, 200)) {
      showToast('代付取消成功')
      return leave('refreshData', 1500)
    }
    if (answered(reply)) tellWhy(reply)
    return leave('refreshData', 1500)
  }

  return { payOwn, payFeesByAlipay, recharge, withdrawAgency }
}
