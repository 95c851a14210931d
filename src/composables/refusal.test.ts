import { expect, test } from 'vitest'
import { openSystem } from '../../tests/openApp'

const wallet = 'wechat/pavex/'
const order = { billtype: 31, selfMoney: 10000 }

test.each([
  ['pavex', '/pavexPages/business/pavexproduct', 'wechat/index/pavexproduct', '可用余额'],
  ['pavex', '/pavexPages/business/chooseOrders', 'wechat/index/chooseOrders', '立即充值', order],
  ['pavex', '/pavexPages/business/wxrecharge', `${wallet}realWxrecharge`, '可用余额'],
  ['pavex', '/pavexPages/business/bankRecharge', `${wallet}bankRecharge`, '招商银行'],
  ['pavex', '/pavexPages/business/businessDetails', `${wallet}account`, 'Ostrel'],
  ['pavex', '/pavexPages/business/cashOut', `${wallet}cashOut`, '招商银行'],
  ['pavex', '/pavexPages/info/personal', `${wallet}personal`, '旧手机号'],
  ['pavex', '/pavexPages/info/food', `${wallet}food`, '饭卡充值记录'],
  ['pavex', '/pavexPages/info/myBankinfo', `${wallet}myBankinfo`, '招商银行'],
  ['zoral', '/pagesOrder/payment/payment', `${wallet}toAccount`, '100,000.00'],
  ['zoral', '/pagesGuarantee/guarantee/applyDetail', 'wechat/guarantee/dbsq', '元'],
] as const)('%s %s says why it is refused, and can be loaded again', async (system, route, path, loaded, params?) => {
  const app = await openSystem(system)
  for (const [msg, told] of [
    ['系统维护中', '系统维护中'],
    [null, '系统繁忙'],
  ]) {
    await app.steer({ backend: system, path, body: { code: 500, msg, data: null } })
    await app.open(route, params)
    expect(app.text()).toContain(told)
    expect(app.text()).not.toContain('请检查网络')
  }
  await app.tap('重新加载')
  expect(app.text()).toContain(loaded)
  expect(app.text()).not.toContain('重新加载')
})
