/*
 * Puts two pure functions through tables of cases: `enter`, which turns typed text into a quantity
 * with its matching weight, and `termsOf`, which judges a way of settling. No page or backend
 * takes part.
 */
import { expect, test } from 'vitest'
import { atOnce, clearance, monthly } from '../shared/payTypes'
import { enter } from './amounts'
import { termsOf } from './rules'

// Half the weight means half the pieces: 5 of 10 tons gives 2 of 4. Going beyond the stock, or
// below zero, falls back to the whole stock, while unreadable text leaves both amounts as they
// were.
test.each([
  // In stock, what is entered, and the amounts that follow. Before, 1 piece and 0.5 tons were asked for.
  [4, 10, 'quantity', '1', '1.000', '2.500', undefined],
  [4, 10, 'weight', '5', '2.000', '5.000', undefined],
  [4, 10, 'weight', '', '0.000', '0.000', undefined],
  [4, 10, 'quantity', '5', 4, 10, '预提数量不能大于库存数量！'],
  [4, 10, 'weight', '-1', 4, 10, '预提重量不能大于库存重量！'],
  [4, 10, 'weight', '1..2', 1, 0.5, '请输入正确的数字！'],
  [3000, 5, 'quantity', '1000', '1000.000', '1.667', undefined],
  [3000, 5, 'quantity', '3000', '3000.000', '5.000', undefined],
  [3000, 5, 'quantity', '2999.9', '2999.900', '5.000', undefined],
  [3000, 5, 'weight', '5', '3000.000', '5.000', undefined],
  [9000, 4, 'weight', '3.999', '9000.000', '3.999', undefined],
  [9000, 4, 'quantity', '9000', '9000.000', '4.000', undefined],
  [2, 1.2345, 'quantity', '2', '2.000', '1.2345', undefined],
  [0, 3, 'weight', '2', 1, '2.000', undefined],
  [0, 3, 'quantity', '0', 1, 0.5, undefined],
] as const)('of %d pieces and %d tons, %s "%s"', (quantity, weight, measure, text, newQuantity, newWeight, refusal) => {
  // 1 and 0.5 match none of the stocks' ratios, so an amount that was left alone can be told from
  // one worked out anew.
  const line = { id: 1, quantity, weight, newQuantity: 1, newWeight: 0.5 }
  expect(enter(line, measure, text)).toEqual({ newQuantity, newWeight, refusal })
})

test.each([
  [monthly, undefined, false, false, '月结协议尚未加载，请稍后再试'],
  [monthly, null, false, false, '尚未签订月结协议，请先申请在线签约'],
  [monthly, { id: '' }, false, false, '尚未签订月结协议,无法先择现货月结'],
  [monthly, { id: '0', isConfrim: 1 }, false, false, '尚未签订月结协议,无法先择现货月结'],
  [monthly, { id: 9, isConfrim: 0 }, false, false, undefined],
  [monthly, { id: 9, isConfrim: 1 }, false, true, '名下货物价值大于总欠款时方能有货月结'],
  [monthly, undefined, true, true, undefined],
  [clearance, undefined, true, true, undefined],
  [clearance, undefined, false, true, '至仓库提货时须付清在Tevrin平台中的所有欠款后才能提货。'],
  [atOnce, undefined, true, true, '至仓库提货时需付清所提货物的加工及相关出库费用后才能提货'],
])('settlement %d with agreement %j, platform %s', (payType, agreement, isPlatform, allowed, notice) => {
  // `toEqual` ignores keys that are undefined, so a result without a notice matches too.
  expect(termsOf(payType, agreement, isPlatform)).toEqual({ allowed, notice })
})
