interface SignInForm {
  mobile: string
  password: string
  code: string
  bySms: boolean
  consent: boolean
}

/** The first thing that keeps the form from being sent. */
export function signInProblem({ mobile, password, code, bySms, consent }: SignInForm) {
  if (!mobile) return '请输入账号!'
  if (bySms && !code) return '请输入验证码!'
  if (!bySms && !password) return '请输入密码!'
  if (!consent) return '请先勾选页面下方的“同意并接受”《Tevrin网服务协议》和《隐私政策》'
}
