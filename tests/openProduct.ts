// The wallet's way from a product to its orders.
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from './openApp'

export const product = '/pavexPages/business/pavexproduct'
export const orders = '/pavexPages/business/chooseOrders'
export const assets = '/pavexPages/business/businessDetails'
await loadScreens(product, orders, assets, '/pagesOrder/payment/paySuccess', '/pagesOrder/payment/payErr')
await import('@/shell/layers/SandboxCashier.vue')

export const topPath = () => stack.at(-1)!.path
export async function goBack(app: OpenedApp) {
  void stack.at(-1)!.close()
  await app.settle()
}
export async function openProduct(account?: string, index = 2) {
  const app = await openSystem('pavex', account)
  await app.open(product, { index })
  return app
}
/** With 10000 typed and an order chosen; from here on the test moves the timers. */
export async function openOrders(account?: string) {
  const app = await openProduct(account)
  await app.type('充值金额', '10000.00')
  await app.tap('下一步')
  await app.tap('选择订单 91001')
  holdTimers()
  return app
}
