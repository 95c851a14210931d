/*
 * Checks the company application's messages, its three-year period and the cleaning of ID numbers,
 * all without opening a page.
 */
import { expect, test } from 'vitest'
import { idNumber } from '@/common/typing'
import { firstFailed } from '../form/rules'
import { companyChecks, newForm, periodFrom } from './rules'

/**
 * Passes every check. The amount equals the limit of 5000.1 used below, so the limit itself is
 * still allowed.
 */
const complete = {
  ...newForm(),
  cardNo: '31010419850312001X',
  maxMoney: '5000.10',
  region: ['上海市', '上海市', '宝山区'],
  zhucedizhi: '友谊路1号',
  isChecked: true,
  corp: '澜沣',
  corpID: 3001,
}

// Rows with two faults fix the order of the checks: only the first failing one is told. 3101X4 is
// both malformed and too short, and the malformed message wins.
test.each([
  [{}, undefined],
  [{ maxMoney: '1.', cardNo: '310104850312001' }, undefined],
  [{ maxMoney: ' ', corp: '' }, '申请金额不能为空！'],
  [{ maxMoney: '1.2.3' }, '输入的申请金额不是数字！'],
  [{ maxMoney: '0.5' }, '输入的申请金额应大于0！'],
  [{ maxMoney: '5000.11', corp: '' }, '申请金额不得大于个人总额额度!'],
  [{ corp: ' ', corpID: '' }, '担保单位不能为空！'],
  [{ corpID: '', region: [] }, '担保单位不存在，请重新检索！'],
  [{ region: [], zhucedizhi: '' }, '本人通讯地址不能为空！'],
  [{ zhucedizhi: ' ', isChecked: false }, '请填写详细地址！'],
  [{ isChecked: false, cardNo: '' }, '请认真阅读Tevrin网担保协议后勾选“我已阅读并同意《Tevrin网担保协议》”！'],
  [{ cardNo: '3101X4' }, '输入的身份证号不正确！'],
  [{ cardNo: '31010419850312001' }, '输入的身份证长度不正确,身份证长度为15位或18位!'],
])('a form with %j is told %s', (changes, text) => {
  const form = { ...complete, ...changes }
  // `form` also serves as the company, since it holds `corp` and `corpID`. The `leftMoney` of 1
  // shows that only `maxMoney` limits the amount.
  expect(firstFailed(companyChecks(form, form, { guarantee: { maxMoney: 5000.1, leftMoney: 1 } }))?.text).toBe(text)
})

// Months count from 0 in `Date`, so 2 is March.
test.each([
  [new Date(2026, 2, 5), '2026-3-5', '2029-3-5'],
  [new Date(2026, 11, 31), '2026-12-31', '2029-12-31'],
  [new Date(2028, 1, 29), '2028-2-29', '2031-2-28'],
])('the period that begins on %s', (start, startDate, endDate) => {
  expect(periodFrom(start)).toEqual({ startDate, endDate })
})

test('an ID number keeps digits and X, also wide ones', () => {
  expect(idNumber('３１0 a-1号xＸ')).toBe('3101xX')
})
