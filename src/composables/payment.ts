import { onScopeDispose } from 'vue'
import { hideLoading, showLoading, showToast } from '@/shell/feedback'

/**
 * After the phone has paid, the money takes a while to arrive. The function that this gives asks for it at once and then
 * every 3 seconds, up to ten times, and tells the user when it hasn't come. Nothing follows once the page is closed.
 */
export function usePaymentArrival() {
  let stop = () => {}
  onScopeDispose(() => stop())

  return (hasArrived: () => Promise<boolean>) =>
    new Promise<boolean>((resolve) => {
      let waiting = true
      let late = 0
      async function ask() {
        const arrived = await hasArrived()
        if (!waiting || (!arrived && late++ < 10)) return
        stop()
        if (!arrived) showToast('支付失败，联系管理员！')
        resolve(arrived)
      }
      const timer = setInterval(ask, 3000)
      stop = () => {
        if (waiting) hideLoading()
        waiting = false
        clearInterval(timer)
      }
      showLoading('查询充值状态中....')
      void ask()
    })
}
