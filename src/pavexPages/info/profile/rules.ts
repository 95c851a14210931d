import type { Id } from '@/common/codes'
import { codeLength } from '../../shared/smsCode'

/** What the name field keeps of typed text. The check before saving is stricter. */
export const nameSigns = (text: string) => text.replace(/[^\w\u4E00-\u9FA5]/g, '')

export interface Referrer {
  id?: Id | null
  name?: string | null
  /** Stands below the field: the name, or what is wrong with the number. */
  note?: string | null
  invalid?: boolean
  /** No answer came about the number. */
  unchecked?: boolean
}

/** What a typed number stands for as long as nobody has been found by it. */
export function unfoundReferrer(number: string, isOwn: boolean, unchecked = false): Referrer {
  if (!number) return {}
  if (unchecked) return { unchecked, note: '推荐人账号暂时无法核对，提交时将再次核对' }
  return { invalid: true, note: isOwn ? '不能填写本人为推荐人,请重新输入' : '请确认您输入的推荐人账号是否正确' }
}

export function personalDataProblem(userName: string, cardNo: string, referrer: Referrer) {
  if (!userName) return '请输入名称!'
  if (/[^\u2E80-\u9FFF]/.test(userName)) return '您输入的姓名中带有非法字符，请检查后重新提交！'
  if (!/^(\d{15}|\d{17}[\dXx])$/.test(cardNo)) return '身份证号填写有误'
  if (referrer.unchecked) return '推荐人账号暂时无法核对，请稍后重新提交'
  if (referrer.invalid) return '您输入的推荐人账号有误,请重新输入'
  return undefined
}

export const mobileLength = 11

export function newMobileProblem(mobile: string, code: string) {
  if (!mobile) return '请输入手机号!'
  if (!code) return '请输入验证码!'
  if (mobile.length !== mobileLength) return '请输入正确的手机号码！'
  if (code.length !== codeLength) return '验证码长度不正确!'
  return undefined
}

export const isPassword = (text: string) => /^\S{6,18}$/.test(text)

export function passwordProblem({ opsw, psw, again }: Record<'opsw' | 'psw' | 'again', string>) {
  if (/\s/.test(opsw + psw)) return '密码不能为空或空格，请您重新输入'
  if (!opsw) return '请输入旧密码!'
  if (!psw) return '请输入新密码!'
  if (!isPassword(opsw) || !isPassword(psw)) return '密码必须是6-18位!'
  if (!again) return '请输入确认密码！'
  if (psw === opsw) return '新密码不能与旧密码一致！'
  if (psw !== again) return '两次密码不一致！'
  return undefined
}
