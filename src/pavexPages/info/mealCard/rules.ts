import { plainFigures } from '@/common/plainFigures'

const minimum = 50

/** The typed amount without blanks and leading zeros. */
export const cleanAmount = (text: string) =>
  plainFigures(text)
    .replace(/\s/g, '')
    .replace(/^0+(?=\d)/, '')

/** The meal card takes whole yuan only. */
export function amountProblem(amount: string) {
  if (!amount) return '充值金额不能为空'
  if (Number(amount) < minimum) {
    return `大侠，您好，您当前充值金额小于${minimum}元，不符合系统最低充值要求，请修改您的充值金额，感谢配合！`
  }
  if (!/^\d+$/.test(amount)) return '对不起，您输入的金额格式不正确!'
  return undefined
}
