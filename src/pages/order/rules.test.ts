/*
 * Pins down the rules of the order list as pure functions, without opening the app. A base order
 * that may be cancelled is varied by a field or two per case, so a changed result can be traced to
 * those fields. Codes appear as numbers and as strings, because the rules have to treat both
 * alike.
 */
import { expect, test } from 'vitest'
import type { OrderRow } from '@/api/order/order'
import {
  canCancel,
  isCreditValid,
  needsCredit,
  orderNumber,
  pageQuery,
  papersToReturn,
  returnedPapers,
  type FollowUp,
} from './rules'

const order = (more: Partial<OrderRow> = {}): OrderRow => ({
  id: 90297,
  corp: '无锡祁衡板材加工厂',
  conType: 131009,
  conTypeName: '供应链业务',
  transType: 1,
  createDate: '2026-11-28',
  orderType: 1,
  status: 0,
  isCancel: 0,
  isgrossend: 0,
  ...more,
})

test.each<[Partial<OrderRow>, string]>([
  [{ saleOrderID: 30297 }, 'Y30297-1'],
  [{ saleOrderID: 30297, status: '0', orderType: '1' }, 'Y30297-1'],
  [{ saleOrderID: null }, '90297'],
  [{ saleOrderID: 30297, orderType: 2 }, '90297'],
  [{ saleOrderID: 30297, status: 1 }, '90297'],
])('an order with %o goes by the number %s', (more, number) => {
  expect(orderNumber(order(more))).toBe(number)
})

// 87245 and 87233 are refused for their ids alone, as a number or a string. isgrossend blocks only
// when it is 1, so null passes, whereas isCancel has to be 0, so 2 blocks as well.
test.each<[Partial<OrderRow>, boolean]>([
  [{}, true],
  [{ status: '0', isCancel: '0', isgrossend: null }, true],
  [{ id: 87245 }, false],
  [{ id: '87233' }, false],
  [{ status: 1 }, false],
  [{ isgrossend: 1 }, false],
  [{ isCancel: 1 }, false],
  [{ isCancel: 2 }, false],
])('an order with %o can be cancelled: %s', (more, can) => {
  expect(canCancel(order(more))).toBe(can)
})

// The fourth paper needs both outType 3001 and conType 131009; either one alone leaves three.
test.each<[OrderRow['outType'], OrderRow['conType'], number]>([
  [3001, 131009, 4],
  ['3001', '131001', 3],
  [3002, 131009, 3],
])('of an order of the kinds %s and %s, %s papers come back', (outType, conType, count) => {
  expect(papersToReturn({ outType, conType })).toBe(count)
})

// Digits alone search by number, and one letter among them makes it a company's name. An empty
// text is still a search; only undefined asks for all orders.
test.each<[number, string | undefined, object]>([
  [2, undefined, { 'pager.pageNum': 2 }],
  [1, '87245', { 'order.id': '87245' }],
  [1, '87245a', { 'order.corp': '87245a' }],
  [1, '澜沣', { 'order.corp': '澜沣' }],
  [1, '', { 'order.corp': '' }],
  [2, '澜沣', { 'order.corp': '澜沣', 'pager.pageNum': 2 }],
])('page %s of a search for %j asks for %o', (pageNum, searched, query) => {
  expect(pageQuery(pageNum, searched)).toEqual(query)
})

test('a credit report is asked for above an order id, and a refusal is none', () => {
  // The threshold itself is still exempt: 90255 needs no report, 90256 does.
  expect([90255, 90256, '90256'].map((id) => needsCredit(order({ id })))).toEqual([false, true, true])
  // An answer without a code counts as 200, so a bare true or a record passes.
  expect([true, 1, { id: 3 }, { code: 200 }].map(isCreditValid)).toEqual([true, true, true, true])
  expect([false, 0, '', { code: 500, msg: '系统繁忙' }].map(isCreditValid)).toEqual([false, false, false, false])
})

test('papers that are back keep to their own files; the letter for collecting goods is for those who collect', () => {
  // Nine slots, one for each paper, with the slot's position as the file name. The names below
  // thus show that filtering doesn't shift files: 签收单 keeps slot 1 although 销售合同 before it is left
  // out.
  const img = Array.from({ length: 9 }, (_, at) => ({ imgList: [{ id: at, fileName: `${at}`, fileUrl: '' }] }))
  const record: FollowUp = { id: 1, isSaleBack: 0, isPickBack: '1', isSinceBack: 1, isLetterBack: 1, img }
  const shown = (outType?: number) =>
    returnedPapers(record, outType).map(({ name, slot }) => name + slot.imgList[0]!.fileName)
  expect(shown(3001)).toEqual(['签收单1', '自提委托书3', '质量异议函8'])
  expect(shown(3002)).toEqual(['签收单1', '质量异议函8'])
  expect(shown()).toEqual(['签收单1', '质量异议函8'])
})
