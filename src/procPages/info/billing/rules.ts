/*
 * Holds the rules of the invoice title form. keptOf cuts typed text down to what a field can hold,
 * complaintOf judges the result, and titleProblem gathers empty fields and complaints into the one
 * message shown. registerRefusal judges the company itself by the register's answer.
 */
import { firstRefusal, type Rule } from '@/common/firstRefusal'
import { plainFigures } from '@/common/plainFigures'
import { cardNumber, plainSigns } from '@/common/typing'
import type { RegisterAnswer } from '../../shared/register'

export const titleFields = ['corpName', 'taxNo', 'bankAccount', 'accountNo', 'tel', 'addr'] as const
export type TitleField = (typeof titleFields)[number]
export type TitleForm = Record<TitleField, string>

export const labels: TitleForm = {
  corpName: '单位名称',
  taxNo: '公司税号',
  bankAccount: '开户银行',
  accountNo: '银行账号',
  tel: '联系电话',
  addr: '注册地址',
}

/** What a field keeps of typed text. */
export function keptOf(field: TitleField, text: string) {
  if (field === 'accountNo') return cardNumber(text)
  if (field === 'taxNo') {
    // Signs are made plain before the filter, and the cut comes last, so separators do not use up
    // any of the 18 places.
    const plain = plainSigns(text).replace(/[^a-z\d]/gi, '')
    return plain.toUpperCase().slice(0, 18)
  }
  if (field === 'tel') {
    const plain = plainFigures(text).replace(/[^\d-]/g, '')
    return plain.slice(0, plain.startsWith('1') ? 11 : 14)
  }
  return text
}

/** What is wrong with typed text. What was stored or looked up is never judged. */
export function complaintOf(field: TitleField, text: string) {
  if (field === 'taxNo') return text.length === 18 ? undefined : '公司税号只能输入18位，含数字和字母 '
  if (field !== 'tel') return undefined
  if (text.startsWith('1')) return /^1\d{10}$/.test(text) ? undefined : '请按手机号的格式输入'
  // 0512-57001234 passes: an area code of four digits, a dash, and eight digits of which the first
  // is not 0.
  return /^0\d{2,3}-[1-9]\d{6,9}$/.test(text) ? undefined : '请按区号+固话的格式输入'
}

/**
 * All the empty fields come before the complaints, so a missing address is told before a wrong tax
 * number.
 */
export const titleProblem = (form: TitleForm, complaints: Partial<TitleForm>) =>
  firstRefusal([
    ...titleFields.map((field): Rule => [!form[field].trim(), `${labels[field]}必填`, labels[field]]),
    ...titleFields.map((field): Rule => [Boolean(complaints[field]), complaints[field] ?? '', labels[field]]),
  ])

/** Why the register's answer rules a title out. */
export function registerRefusal(answer: RegisterAnswer) {
  if (answer.kind === 'unregistered') return '你的公司名称尚未在工商局注册，不能提交。'
  // An unreadable answer refuses nothing here, so a caller that must be sure has to check for that
  // kind itself.
  if (answer.kind !== 'found') return undefined
  // An entry without a status matches none of the active states and is refused.
  const state = answer.entry.Status ?? ''
  return /存续|在业|在营|开业|在册/.test(state) ? undefined : `你的公司经营状态:${state}不能提交。`
}
