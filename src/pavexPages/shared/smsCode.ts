import { checkApplyMoneyMSG, insertApplyMoneyMSG } from '@/api/pavexApi/business'
import { tellRefusal } from '@/composables/refusal'
import { showToast } from '@/shell/toast'

// The code with which a holder confirms a cash-out or a new mobile number.

type Mobile = string | null | undefined

/** Seconds until the next code can be asked for. */
export const codePause = 120
export const codeLength = 4

/** Tells whether a code is on its way, as `CodeButton` wants it. */
export async function sendSmsCode(mobile: Mobile) {
  const reply = await insertApplyMoneyMSG(mobile ?? '')
  const sent = reply.message === 'success'
  if (sent) showToast('已发送验证码，请注意查收。')
  else tellRefusal(reply)
  return sent
}

/** Tells whether the code is the one that was sent to that number. If not, the user has been told why. */
export async function checkSmsCode(code: string, mobile: Mobile) {
  const reply = await checkApplyMoneyMSG(code, mobile ?? '')
  const right = reply.message === 'success'
  if (!right) tellRefusal(reply, '验证码错误，请重新输入!')
  return right
}
