import { documentCapitals, plainCapitals, type Amount, type InCapitals } from '@/common/capitals'
import { isIdCard } from '@/common/idCard'
import { showToast } from '@/shell/toast'

// Rules of `common` for screens, which want the user to hear what is wrong.

function told({ text, problem }: InCapitals) {
  if (problem) showToast(problem)
  return text
}
/** With 整, as documents have it. */
export const Arabia_to_Chinese = (amount: Amount) => told(documentCapitals(amount))
export const changeMoneyToChinese = (amount: Amount) => told(plainCapitals(amount))

export function checkIdcard(number: string, label: string) {
  const valid = isIdCard(number)
  if (!valid) showToast(`请填写正确的${label}`)
  return valid
}
