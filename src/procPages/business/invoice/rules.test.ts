/*
 * Pins down the rules for ticking items, adding up their amounts and choosing the terms of an
 * invoice. Each case states just the fields in which it departs from one acceptable item.
 */
import { expect, test } from 'vitest'
import type { PendingItem } from '@/api/procApi/invoice/invoices'
import { termsOf, tickAllRefusal, tickRefusal, totalsOf } from './rules'

const item = (more: Partial<PendingItem> = {}): PendingItem => ({
  id: 1,
  feeSum: 100,
  realMoney: 0,
  couponSum: 0,
  payType: 1,
  balFlag: 1,
  gatherType: 1,
  feeCorp: '甲公司',
  feeCorpID: 1,
  ...more,
})
const unpaid = expect.stringContaining('尚未付款的现结订单')
const otherPayer = '结算单位不一致！'
const toPrivate = '结算单位为私人的费用不能申请开票！'
const barred = '该费用不能申请开票！'

// The order of the checks matters as well: a different payer is reported before a barred
// `gatherType`, as the sixth case shows.
test.each([
  [{}, undefined],
  [{ balFlag: '0', feeCorp: '私人' }, unpaid],
  [{ balFlag: 0, payType: 0 }, undefined],
  [{ feeCorp: '周（私人）' }, toPrivate],
  [{ feeCorp: '乙公司' }, otherPayer],
  [{ feeCorpID: 2, gatherType: 2 }, otherPayer],
  [{ feeCorpID: '1' }, undefined],
  [{ gatherType: 2 }, barred],
  [{ gatherType: 2, feeSum: -5 }, undefined],
  [{ couponSum: 50, feeSum: 0 }, barred],
])('beside an item of 甲公司, %j gets %j', (more, refusal) => {
  expect(tickRefusal(item(more), item())).toEqual(refusal)
})

// In the second case the private item is passed over as the one to compare with, so the others are
// not refused for a different payer.
test.each([
  [[{}, {}], undefined],
  [[{ feeCorp: '私人' }, {}, {}], toPrivate],
  [[{}, { feeCorpID: 2 }, { gatherType: 2 }], otherPayer],
  [[{}, { feeCorpID: 2 }, { balFlag: 0 }], unpaid],
])('ticking all of %j gets %j', (items, refusal) => {
  expect(tickAllRefusal(items.map(item))).toEqual(refusal)
})

test('the business amount is realMoney where there is one, and coupons are not invoiced', () => {
  const items = [item({ couponSum: 20 }), item({ realMoney: '120.1', couponSum: 20.2 }), item({ realMoney: null })]
  // Business is 100 + 120.1 + 100 = 320.10, the missing `realMoney` giving way to `feeSum`.
  // Coupons of 40.20 come off that, which leaves 279.90.
  expect(totalsOf(items)).toEqual({ allPrice: '279.90', realMoney: '320.10' })
})

test.each([
  ['9', 13, 2, '加工发票单', 112999.99, 'processing'],
  [3, 6, 0, '其他费用', 105999.99, undefined],
  ['6', 13, 2, '其他费用', 105999.99, undefined],
  ['', 13, 2, '加工发票单', 112999.99, 'storage'],
])('the terms of fee kind %j', (feeType, taxRateNew, isCC, billTypeName, ceiling, firstName) => {
  expect(termsOf(feeType)).toEqual({ codes: { taxRateNew, taxRate: 1, isCC, billTypeName }, ceiling, firstName })
})
