/*
 * Checks the forms for basic data and for a new password, and reads whether a notice is wanted.
 */
import type { NoticeKind } from '@/api/procApi/info'
import { firstRefusal } from '@/common/firstRefusal'

const isBlank = (text: string) => !text.trim()

export interface BasicsForm {
  bankofposit: string
  accountNo: string
  contactTel: string
  custfax: string
  detailAreas: string
}
export function basicsProblem({ contactTel, bankofposit, accountNo, custfax, detailAreas }: BasicsForm) {
  // Only the length is tested, so blanks must be gone by now: 138 0000 12 has eleven signs but
  // nine digits.
  if (contactTel.length !== 11) return '手机号码不正确'
  if ([bankofposit, accountNo, custfax, detailAreas].some(isBlank)) return '请将信息填写完整'
  return undefined
}

/**
 * The first test lets in only letters and digits, so \D can only find a letter.
 */
export const isPassword = (text: string) => /^[A-Za-z\d]{6,18}$/.test(text) && /\d/.test(text) && /\D/.test(text)

export const passwordProblem = ({ code, password, repeated }: { code: string; password: string; repeated: string }) =>
  firstRefusal([
    [isBlank(code), '请将信息填写完整', '验证码'],
    [isBlank(password), '请将信息填写完整', '新密码'],
    [isBlank(repeated), '请将信息填写完整', '确认密码'],
    [!isPassword(password), '密码格式不正确！请重新设置密码', '新密码'],
    [password !== repeated.trim(), '两次密码不一致！', '确认密码'],
  ])

/**
 * A missing flag counts as wanted.
 */
export const isWanted = ({ isRefuse }: NoticeKind) => !['true', '1'].includes(String(isRefuse))
