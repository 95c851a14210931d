/*
 * Groups a mobile number as it is typed and finds the first thing wrong with an address form.
 */
import { firstRefusal } from '@/common/firstRefusal'
import { digits } from '@/common/typing'
import { withoutBlanks } from '../records/rules'

/** In groups of three, four and four. */
export const mobileNumber = (text: string) =>
  digits(text)
    .slice(0, 11)
    .replace(/^(\d{3})(?=\d)/, '$1 ')
    .replace(/( \d{4})(?=\d)/, '$1 ')

export function addressProblem(form: { recName: string; recPhone: string; recCorp: string; detail: string }) {
  // The blanks put in by the grouping go first: 138 0000 0001 is tested as 13800000001, which is a
  // 1 and ten more digits.
  const mobile = withoutBlanks(form.recPhone)
  return firstRefusal([
    [!form.recName.trim(), '请输入收件人', '收件人'],
    [!form.detail.trim(), '请输入收件地址', '详细地址'],
    [!mobile, '请输入手机号码', '手机号码'],
    [!/^1\d{10}$/.test(mobile), '请输入正确的手机号码', '手机号码'],
    [!form.recCorp.trim(), '请输入收件单位', '收件单位'],
    [/^\d+$/.test(form.recCorp.trim()), '收件单位不能为数字', '收件单位'],
  ])
}
