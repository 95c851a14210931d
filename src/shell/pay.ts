import { carry, lasting } from './action'
import { inform } from './dialogs'
import { openLayer } from './layers'

/**
 * `paid` also when the money is still on its way: the back-end has the last word, and is asked for it next. The other
 * two are final.
 */
export type Payment = 'paid' | 'failed' | 'cancelled'

/** Hands a payment order to Alipay and tells how the user has left it. */
export const pay = lasting(async (order: string): Promise<Payment> => {
  if (import.meta.env.MODE === 'production') return carry(payByAlipay(order))
  return (await openLayer(() => import('./layers/SandboxCashier.vue'), { order })) ?? 'cancelled'
})

interface AlipayBridge {
  call: (name: 'tradePay', order: { orderStr: string }, done: (result: { resultCode: string | number }) => void) => void
}
const outcomes: { [resultCode: string]: Payment } = {
  9000: 'paid',
  8000: 'paid', // in progress
  6004: 'paid', // not known yet
  6001: 'cancelled',
}

/** Alipay gives this call to pages that it shows itself; a wrapper around the app can offer the same. */
async function payByAlipay(orderStr: string): Promise<Payment> {
  const { AlipayJSBridge } = window as { AlipayJSBridge?: AlipayBridge }
  if (AlipayJSBridge) {
    return new Promise((resolve) =>
      AlipayJSBridge.call('tradePay', { orderStr }, ({ resultCode }) => resolve(outcomes[resultCode] ?? 'failed')),
    )
  }
  await inform('这里不能调起支付宝付款，请在支付宝中打开本页面后再试')
  return 'failed'
}
