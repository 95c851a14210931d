/*
 * Checks the rules that turn amounts into Chinese capitals and test ID card numbers, together with
 * what the user is told. The toast is replaced by a mock, so each case can look at both the
 * returned value and the message, or at the absence of one.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { showToast } from '@/shell/toast'
import { Arabia_to_Chinese, changeMoneyToChinese, checkIdcard } from './toldRules'

vi.mock('@/shell/toast', () => ({ showToast: vi.fn() }))
// Without this, the message of a refused row would still be the last call when a later row expects
// none.
beforeEach(() => vi.mocked(showToast).mockClear())
const toast = () => vi.mocked(showToast).mock.lastCall?.[0]

describe('amounts in capitals', () => {
  // Commas, the currency sign and spaces are ignored, and decimals after the second are cut off:
  // 3.14159 ends at 肆分. 整 follows unless there are 分.
  test.each([
    ['1,200', '壹仟贰佰元整'],
    ['1,200.50', '壹仟贰佰元伍角整'],
    ['￥ 50', '伍拾元整'],
    ['305', '叁佰零伍元整'],
    ['100.25', '壹佰元贰角伍分'],
    ['100010', '壹拾万零壹拾元整'],
    ['105000', '壹拾万伍仟元整'],
    ['200001000', '贰亿壹仟元整'],
    ['123456789', '壹亿贰仟叁佰肆拾伍万陆仟柒佰捌拾玖元整'],
    ['10.01', '壹拾元壹分'],
    ['3.14159', '叁元壹角肆分'],
    ['0.5', '元伍角整'],
    ['0', '元整'],
    ['007', '柒元整'],
    ['', ''],
  ])('%s reads %s', (amount, text) => {
    expect(Arabia_to_Chinese(amount)).toBe(text)
    expect(toast()).toBeUndefined()
  })

  test.each([
    ['12a', '请检查小写金额是否正确'],
    ['-5', '请检查小写金额是否正确'],
    ['1e5', '请检查小写金额是否正确'],
    ['0x10', '请检查小写金额是否正确'],
    ['1.2.3', '请检查小写金额是否正确'],
    ['12345678901', '位数过大，无法计算'],
  ])('%s is refused: %s', (amount, message) => {
    expect(Arabia_to_Chinese(amount)).toBe('')
    expect(toast()).toBe(message)
  })

  // This variant reads up to four decimals, so 1.23456 stops at 伍毫, and it leaves out 元 when there
  // are only decimals.
  test.each([
    ['1200', '壹仟贰佰元'],
    ['1010', '壹仟零壹拾元'],
    ['10100', '壹万零壹佰元'],
    ['100000000', '壹亿元'],
    ['100.25', '壹佰元贰角伍分'],
    ['0.05', '伍分'],
    ['1.23456', '壹元贰角叁分肆厘伍毫'],
    ['999999999999999.99', '玖佰玖拾玖兆玖仟玖佰玖拾玖亿玖仟玖佰玖拾玖万玖仟玖佰玖拾玖元玖角玖分'],
    ['0.00', '零元'],
    ['', ''],
    ['1.2.3', ''],
  ])('without 整, %s reads %s', (amount, text) => expect(changeMoneyToChinese(amount)).toBe(text))

  // One more than the largest whole part above, fifteen nines, is refused.
  test('there is an end to it', () => {
    expect(changeMoneyToChinese('1000000000000000')).toBe('')
    expect(toast()).toBe('超出最大处理数字!')
  })
})

// The day may be 01 to 31 whatever the month, so 0231 passes while 00 and 32 fail.
test.each([
  ['31010519900231123x', true],
  ['310105201012301234', true],
  ['010105199002311234', false],
  ['310105179902311234', false],
  ['310105199013011234', false],
  ['310105199012001234', false],
  ['310105199012321234', false],
  ['31010519901230123', false],
])('ID card %s: %s', (number, valid) => {
  expect(checkIdcard(number, '负责人身份证号')).toBe(valid)
  expect(toast()).toBe(valid ? undefined : '请填写正确的负责人身份证号')
})
