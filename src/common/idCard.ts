import { showToast } from '@/shell/feedback'

const area = '[1-9]\\d{5}'
const born = '(18|19|20|3\\d)\\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\\d|3[01])'
const idCard = new RegExp(`^${area}${born}\\d{3}[\\dXx]$`)

/** Tells the user when the number can't be one. */
export function checkIdcard(number: string, label: string) {
  const valid = idCard.test(number)
  if (!valid) showToast(`请填写正确的${label}`)
  return valid
}
