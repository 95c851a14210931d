/*
 * Compares the names and screens that `stagesOf` gives for the ways of delivery, which needs no
 * app. The last test then has the back-end offer orders, fetches them with `getMenu` and reads
 * what that leaves in storage.
 */
import { expect, test } from 'vitest'
import { storage } from '@/shell/storage'
import { openSystem } from '../../tests/openApp'
import { getMenu, stagesOf } from './orderStages'

// Numbers and strings take turns because both must lead to the same stages. Gaps in the ids are
// stages without a name in that way: way 1 has neither 3 nor 5. Way 7 has no entry of its own and
// gets the default names, with the longer ending of all above 3.
test.each([
  [1, '0销售合同 1采购合同 2供应商发货确认 4加工 6客户签收确认 7付款申请 8对账/结算'],
  ['2', '0销售合同 1采购合同 2供应商发货确认 4加工 5运输合同 6客户签收确认 7付款申请 8对账/结算'],
  [3, '0销售合同 1采购合同 2供应商发货确认 4加工 6客户签收确认 7付款申请 8对账/结算'],
  ['4', '0销售合同 1采购合同 2采购货物入库 3短驳 4加工 5转货权申请 6出库申请 7签收确认 8付款申请 9对账/结算'],
  [5, '0销售合同 1采购合同 2采购货物入库 3短驳 4加工 5运输合同 6出库申请 7签收确认 8付款申请 9对账/结算'],
  [6, '0销售合同 1采购合同 2采购货物入库 3短驳 4加工 5自提确认 6出库申请 7签收确认 8付款申请 9对账/结算'],
  [7, '0销售合同 1采购合同 2货权入库 3短驳 4加工 5货物运输 6出库申请 7签收确认 8付款申请 9对账/结算'],
])('an order that is delivered in way %o goes through %s', (transType, names) => {
  const stages = stagesOf(transType, 90211)
  expect(stages.map(({ id, name }) => id + name).join(' ')).toBe(names)
})

// `transType` is handed on in the type it came in, so '4' stays a string. Way 7 has no screen for
// stage 5.
test.each<[transType: number | string, id: number, screen: string | undefined, params?: object]>([
  [1, 0, 'sale/sale'],
  [1, 1, 'pur/pur'],
  [1, 2, 'changeOwner/changeOwner'],
  [4, 3, 'shortTrans/shortTrans'],
  [4, 4, 'process/process'],
  [2, 5, 'checkPickSince/checkPickSince', { transType: 2 }],
  ['4', 5, 'checkPickSince/checkPickSince', { transType: '4' }],
  [5, 5, 'checkPickSince/trans'],
  [6, 5, 'checkPickSince/checkPickSince', { transType: 6 }],
  [7, 5, undefined],
  [1, 6, 'sign/sign', { transType: 1, index: 6 }],
  [4, 6, 'sign/sign', { transType: 4, index: 6 }],
  [4, 7, 'sign/sign', { transType: 4, index: 7 }],
  [1, 7, 'apply/apply'],
  [4, 8, 'apply/apply'],
  [1, 8, 'bal/bal'],
  [4, 9, 'bal/bal'],
])('in way %o stage %i opens %s', (transType, id, path, params) => {
  const { screen } = stagesOf(transType, 90211).find((stage) => stage.id === id)!
  expect(screen).toEqual(path && { path: `/pagesOrder/${path}`, params: { orderID: 90211, ...params } })
})

test('an order is kept for its stages as far as it came, with the stages that it offers', async () => {
  const app = await openSystem('zoral')
  const offer = (transType: number, orderInfo: object) => {
    const data = { order: { id: 7, transType }, orderInfo, qkywmlv: { k: 0.012 } }
    return app.steer({ backend: 'zoral', path: 'wechat/order/orderInfo', body: { code: '200', data } })
  }
  const names = () => storage.get('saleTab')?.map(({ name }) => name)

  // A stage is offered when its key is present, even with null, so `purIndex` counts. The
  // settlement has no key and always stays.
  await offer(4, { shortTrans: {}, purIndex: null })
  expect(await getMenu(7)).toMatchObject({ order: { id: 7 }, orderInfo: { purIndex: null } })
  expect(names()).toEqual(['采购合同', '短驳', '对账/结算'])
  // In way 1 both offered stages have an empty name, which drops them.
  await offer(1, { shortTrans: {}, trans: {} })
  await getMenu(7)
  expect(names()).toEqual(['对账/结算'])

  // Without `build` the order is replaced but the tabs aren't: building them would have added
  // 销售合同.
  await offer(5, { saleIndex: {} })
  await getMenu(7, false)
  expect(names()).toEqual(['对账/结算'])
  expect(storage.get('orderInfo')).toEqual({ id: 7, transType: 5 })
  // A refusal returns before anything is stored, so order 7 remains.
  expect(await getMenu(1)).toBe('订单不存在')
  expect(storage.get('orderInfo')?.id).toBe(7)
  expect(storage.get('qkywmlv')).toEqual({ k: 0.012 })
})
