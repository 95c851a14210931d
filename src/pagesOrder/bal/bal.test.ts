/*
 * Tests which applications an order's contracts may start, and how the hub page moves between its
 * two tabs, the forms and back. Two pure functions give the offer for each tab; the remaining
 * tests drive an opened app against steered back-end replies. Replies are steered before the page
 * or tap that asks for them, because loading starts there. Navigation is read from the page stack,
 * loading from the requests sent.
 */
import { expect, test } from 'vitest'
import type { BalContract } from '@/api/bal/hub'
import { back, returnTo, stack } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'
import { differenceOffer, settlementOffer } from './hub/rules'

const path = '/pagesOrder/bal/bal'
const orderID = 90161
/**
 * Path and parameters in one flat object, so that an extra or missing parameter fails the
 * comparison as well.
 */
const top = () => ({ path: stack.at(-1)!.path, ...stack.at(-1)!.params })
const contract = (given: Partial<BalContract>): BalContract => ({
  id: 7,
  paytype: 1,
  difStatus: 2,
  balStatus: 2,
  isCorvuOrder: 0,
  ...given,
})

async function openHub(tab?: string, data?: object) {
  const app = await openSystem('zoral')
  if (data) await app.steer({ backend: 'zoral', path: 'wechat/bal/balList', body: { data } })
  await app.open(path, { orderID, tab })
  return app
}

const noDifference = '该合同已申请结算，无法申请对账/补差'
// An offer tells its state's text first, then what bars it, then its button. Codes count alike as
// numbers and strings, and a null status or `isCorvuOrder` of null leaves no offer on either tab.
test.each([
  [{}, '申请', '申请'],
  [{ balStatus: '-1' }, '申请', '重新申请'],
  [{ balStatus: 0 }, noDifference, '该合同已申请结算'],
  [{ difStatus: -1 }, '重新申请', '申请'],
  [{ difStatus: '3', balStatus: -1 }, '重新申请', '重新申请'],
  [{ difStatus: 3, balStatus: 1 }, noDifference, '该合同已申请结算'],
  [{ difStatus: 1, balStatus: 1 }, '审核通过', '该合同已申请结算'],
  [{ difStatus: 0 }, '审核中', '申请'],
  [{ balStatus: null }, undefined, undefined],
  [{ difStatus: null, isCorvuOrder: null }, undefined, undefined],
  [{ paytype: 2 }, undefined, undefined],
])('a contract of %o has %s on the first tab and %s on the second', (given, ...told) => {
  const offers = [differenceOffer(contract(given)), settlementOffer(contract(given))]
  expect(offers.map((offer) => offer?.state?.text ?? offer?.barred ?? offer?.button)).toEqual(told)
})

const linked = { isCorvuOrder: 1, purMainID: 8, corvuOrder: 70216 }
// A linked contract opens `purBal` with `purMainID` 8 and its `corvuOrder`, but once `balStatus`
// is -1 it goes by its own id 7 and the order.
test.each([
  [{ paytype: 6 }, '0', 'saleDif', { id: 7, orderID }],
  [linked, '0', 'purDif', { id: 7, orderID }],
  [{ paytype: 5 }, '0', 'transDif', { id: 7, orderID }],
  [{ paytype: 3 }, '1', 'procBal', { id: 7, orderID }],
  [{ paytype: 4 }, '1', 'transBal', { id: 7, orderID }],
  [linked, '1', 'purBal', { id: 8, corvuOrder: 70216 }],
  [{ ...linked, balStatus: -1 }, '1', 'purBal', { id: 7, orderID }],
])('a contract of %o opens from tab %s the form %s', async (given, tab, form, params) => {
  const app = await openHub(tab, { contractInfoList: [contract(given)] })
  await app.tap(contract(given).balStatus === 2 ? '申请' : '重新申请')
  expect(top()).toEqual({ path: `/pagesOrder/bal/${form}`, ...params })
})

test('the tabs have their own amounts, counts and refusals', async () => {
  const names = ['销售结算', '采购作废', '无货退款对账', '销售补差', '运输对账', '其他', null]
  const app = await openHub(undefined, {
    contractInfoList: [
      contract({ contype: '采购合同', penalty: 12, difMoney: 0, balMoney: 3800, balStatus: 0 }),
      contract({ contype: '销售合同', penalty: 34 }),
    ],
    applyBalMainList: names.map((subSortTypeName, id) => ({ id, subSortTypeName })),
  })
  // Seven records are given, and the tabs count 2 and 3 of them, so at least two appear under
  // neither.
  expect(app.text()).toMatch(
    /申请记录（2）.*结算审核中采购合同.*其他应收\/付金额12.00元差额 0.00元.*其他应收\/付金额0.00元/,
  )
  await app.tap('申请')
  expect([app.toast(), top().path]).toEqual([noDifference, path])
  await app.tap('结算/作废')
  expect(app.text()).toMatch(/申请记录（3）.*结算金额 3,800.00元/)
  // Both tabs draw on a single load; switching between them asks for nothing.
  expect(await app.sent('balList')).toHaveLength(1)
})

test('each return loads once: a form’s sets the tab, and going back leaves it', async () => {
  const app = await openHub('1')
  async function comeBack(leave: () => unknown) {
    await app.tap('申请记录')
    // Drops the requests made so far, so that the count below holds only what the return itself
    // loads.
    await app.forget()
    await leave()
    await app.settle()
    expect(await app.sent('balList')).toHaveLength(1)
    return app.top().querySelector('[aria-selected=true]')!.textContent.trim()
  }
  expect(await comeBack(back)).toBe('结算/作废')
  await app.tap('对账补差')
  expect(await comeBack(back)).toBe('对账补差')
  expect(await comeBack(() => returnTo(path, { orderID, tab: '1' }))).toBe('结算/作废')
  // The second tab was open before this, so a return without `tab` goes to the first one and
  // doesn't keep the last.
  expect(await comeBack(() => returnTo(path, { orderID }))).toBe('对账补差')
})

test('a return with another order never shows the first one’s contracts under its number', async () => {
  const app = await openHub('1')
  expect(app.text()).toContain('400,000.00')
  await app.tap('申请记录')
  // With the load failing, anything still on the page could only come from order 90161.
  await app.steer({ backend: 'zoral', path: 'wechat/bal/balList', status: 500 })
  await returnTo(path, { orderID: 90162, tab: 1 })
  await app.settle()
  expect(app.text()).toContain('订单处理-90162')
  expect(app.text()).not.toContain('400,000.00')
  await app.tap('重新加载')
  expect(app.text()).toContain('200,000.00')
})
