/*
 * Takes one screen after another through the same course: its request is refused, the screen says
 * why, and a tap on the reload button brings the content. The rows of the table differ only in the
 * data; the steps are shared. Each test starts its own app for the system named in the row.
 */
import { expect, test } from 'vitest'
import { openSystem } from '../../tests/openApp'

const wallet = 'wechat/pavex/'
/**
 * Only the beginning of a path, which the rows complete: `MainOutPage` for the list,
 * `LineDetailByID` for the detail.
 */
const outputs = 'wechat/wareHouseOutPut/searchWareHouseOut'
const order = { billtype: 31, selfMoney: 10000 }

// A row holds the system, the route, the request to refuse, a text that proves the content is
// there, and parameters if the screen needs them. The text must be one that doesn't show on a
// refused screen, or the check after the reload would prove nothing.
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
  ['zoral', '/pages/order/order', 'wechat/order/orderList', '90318'],
  ['zoral', '/pages/order/orderDetail', 'wechat/order/orderInfo', '办理进度', { orderID: 90318 }],
  ['zoral', '/pagesOrder/gatherList/gatherList', 'wechat/order/gatherList', '账户余额'],
  ['zoral', '/pagesOrder/pur/pur', 'wechat/pur/purIndex', '买新货', { orderID: 90318 }],
  ['zoral', '/pagesOrder/sign/sign', 'wechat/sign/sign', '签收', { orderID: 90318 }],
  ['zoral', '/pagesCustomized/kcStock/kcStock', 'wechat/order/kcStock', '采购单价'],
  ['zoral', '/pagesReview/review/reviewList', 'wechat/review/reviewLocal', '流程节点', { index: 0 }],
  ['proc', '/procPages/remind/remind', 'api/procMain/selectProcOrderIndexForPage', 'JG1000'],
  [
    'proc',
    '/procPages/orderRecord/preLoading',
    'api/procMain/searchAllWareHouseinLineListDetailsForPreInfo',
    'YRK10005202',
    { id: 5202 },
  ],
  ['proc', '/procPages/business/settlement/settlement', 'api/gather/paymentForBalOfCustomer', 'JG10008001'],
  ['dispatch', '/dispatchPages/wareHouseOutMain/wareHouseOutMain', `${outputs}MainOutPage`, '提单号码'],
  [
    'dispatch',
    '/dispatchPages/wareHouseOutMain/wareHouseOutLineDetail',
    `${outputs}LineDetailByID`,
    '捆包号',
    { id: 6201 },
  ],
  ['logistic', '/logisticPages/account/accountIndex/hadAccountOrder', 'trans/clearApplyMnged', '运单号'],
  ['logistic', '/logisticPages/index/hadPriceDetail', 'trans/quoteLine', '85.50元/吨', { id: 7201 }],
] as const)('%s %s says why it is refused, and can be loaded again', async (system, route, path, loaded, params?) => {
  const app = await openSystem(system)
  // A message from the back-end is shown as it stands; null falls back to the general 系统繁忙. Both
  // passes run in the same app, so the second opens the route again.
  for (const [msg, told] of [
    ['系统维护中', '系统维护中'],
    [null, '系统繁忙'],
  ]) {
    // Steered before the route is opened, since the screen asks while it opens. The refusal lies
    // in the code of the body.
    await app.steer({ backend: system, path, body: { code: 500, msg, data: null } })
    await app.open(route, params)
    expect(app.text()).toContain(told)
    // A refusal is an answer, so the advice to check the network would mislead.
    expect(app.text()).not.toContain('请检查网络')
  }
  // Nothing is steered anew here: the reload can only succeed if the last refusal was used up by
  // the opening.
  await app.tap('重新加载')
  expect(app.text()).toContain(loaded)
  expect(app.text()).not.toContain('重新加载')
})
