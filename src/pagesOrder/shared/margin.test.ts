/*
 * Checks walletNeed on an order whose margin is exactly zero, changing the price, the order or the
 * kind of bill, and then how walletBalance cuts the balance.
 */
import { expect, test } from 'vitest'
import { walletBalance, walletNeed, type CostKind } from './margin'

// With 10 t at 100 the costs are 9000: 10000 - 9000 × 1.1 - 10000 × 0.01 leaves exactly nothing.
const even = { saleConMoney: 10000, cbMoney: 8000, x: 0.01, k: 0.1, y: 0.2 }

// At 100.001 the costs are 9000.01, and 10000 - 9900.011 - 100 leaves -0.011. At 100.0004 the bill
// of 1000.004 is first rounded to 1000, so no gap arises.
test.each<[string, CostKind, object, number | string, object | undefined]>([
  ['a margin of exactly 0', 'short', {}, 100, undefined],
  ['a cent too much', 'short', {}, 100.001, { pavexMoney: 0.011, mlmsg: 0.01 }],
  ['less than half a cent too much', 'short', {}, 100.0004, undefined],
  ['a gap that the wallet has covered before', 'short', { pavexMoney: 110 }, 110, undefined],
  ['a gap that it has covered in part', 'short', { pavexMoney: '100.1' }, '110', { pavexMoney: 9.9, mlmsg: 0.01 }],
  ['no price on an order that is short already', 'short', { cbMoney: 9100 }, '', { pavexMoney: 110, mlmsg: 0.01 }],
  ['sales of their own record', 'carrier', {}, 100, { pavexMoney: 990, mlmsg: 0.01 }],
  ['the other interest, in cents', 'processing', {}, 100.001, { pavexMoney: 1890.01, mlmsg: 0 }],
])('%s (%s)', (_, kind, changed, price, need) => {
  // Carrier and processing bills take their sales from saleML: 9000 - 9900 - 90 gives -990, where
  // 10000 would give 0.
  const stage = { qkywmlv: { ...even, ...changed }, saleML: { saleConMoney: 9000 } }
  expect(walletNeed(kind, stage, price, 10)).toEqual(need)
})

test('only the processing order leaves out parts of a cent, that nobody can spend', () => {
  const stage = { availablePavexMoney: '10.567' }
  expect([walletBalance('carrier', stage), walletBalance('processing', stage)]).toEqual([10.567, 10.56])
})
