import type { NoticeKind } from '@/api/procApi/info'

const isBlank = (text: string) => !text.trim()

export interface BasicsForm {
  bankofposit: string
  accountNo: string
  contactTel: string
  custfax: string
  detailAreas: string
}
export function basicsProblem({ contactTel, bankofposit, accountNo, custfax, detailAreas }: BasicsForm) {
  if (contactTel.length !== 11) return '手机号码不正确'
  if ([bankofposit, accountNo, custfax, detailAreas].some(isBlank)) return '请将信息填写完整'
  return undefined
}

export const isPassword = (text: string) => /^[A-Za-z\d]{6,18}$/.test(text) && /\d/.test(text) && /\D/.test(text)

export function passwordProblem({ code, password, repeated }: { code: string; password: string; repeated: string }) {
  if ([code, password, repeated].some(isBlank)) return '请将信息填写完整'
  if (!isPassword(password)) return '密码格式不正确！请重新设置密码'
  if (password !== repeated.trim()) return '两次密码不一致！'
  return undefined
}

export const isWanted = ({ isRefuse }: NoticeKind) => !['true', '1'].includes(String(isRefuse))
