import { digits } from '@/common/typing'
import { withoutBlanks } from '../records/rules'

/** In groups of three, four and four. */
export const mobileNumber = (text: string) =>
  digits(text)
    .slice(0, 11)
    .replace(/^(\d{3})(?=\d)/, '$1 ')
    .replace(/( \d{4})(?=\d)/, '$1 ')

export function addressProblem(form: { recName: string; recPhone: string; recCorp: string; detail: string }) {
  const mobile = withoutBlanks(form.recPhone)
  if (!form.recName.trim()) return '请输入收件人'
  if (!form.detail.trim()) return '请输入收件地址'
  if (!mobile) return '请输入手机号码'
  if (!/^1\d{10}$/.test(mobile)) return '请输入正确的手机号码'
  if (!form.recCorp.trim()) return '请输入收件单位'
  if (/^\d+$/.test(form.recCorp.trim())) return '收件单位不能为数字'
  return undefined
}
