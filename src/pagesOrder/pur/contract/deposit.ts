/*
 * Keeps the two deposit fields, ratio and amount, in step with the total of the contract's lines.
 * After an entry in one field the matching function gives both back, or empties both with a
 * refusal to show. On filing, `finalDeposit` works the amount out anew from the ratio.
 */
import { exceeds, fixed, numberOf, product, quotient, round } from '@/common/decimal'
import { selected, totalOf, type Line, type Terms } from './proposal'

export type Deposit = Pick<Terms, 'percentMoney' | 'frontMoney'>
/** Both fields after an entry. One that is refused empties them. */
export type Judged = Deposit & { refusal?: { text: string; time: number } }

export const noDeposit: Deposit = { percentMoney: '', frontMoney: '' }
const refused = (text: string, time = 5000): Judged => ({ ...noDeposit, refusal: { text, time } })

/**
 * Lets a minus sign and a trailing point through, so the range has to be checked apart from this.
 */
export const isNumber = (text: string) => /^-?(\d+\.?\d*|\.\d+)$/.test(text)
/** Nothing yet, or the "0." of 0.5. */
export const isUnfinished = (text: string) => /^0*\.?0*$/.test(text)

/**
 * A ratio of 30 on a total of 2000 gives 600.00.
 */
export const depositOf = (total: number, percent: string) => fixed(product(total, percent, 0.01), 2)
const percentOf = (total: number, amount: string) => quotient(product(amount, 100), total)

/** The amount follows the ratio; a ratio that was left empty follows the amount. */
export function afterRatio({ percentMoney, frontMoney }: Deposit, lines: Line[]): Judged {
  if (!selected(lines).length) return refused('请选择采购明细!')
  const total = totalOf(lines)
  if (!total) return refused('请填写采购单价!')

  if (percentMoney) {
    if (!isNumber(percentMoney)) return refused('定金比例存在非法数字!')
    const percent = numberOf(percentMoney)
    if (percent >= 100 || percent <= 0) return refused('请输入正确的定金比例!', 2000)
    return { percentMoney, frontMoney: depositOf(total, percentMoney) }
  }
  if (!frontMoney) return noDeposit
  if (!isNumber(frontMoney)) return refused('请输入合法金额!')
  // The amount has to be above 0 and below the total, so 2000 of 2000 is refused here.
  if (!exceeds(total, frontMoney) || !exceeds(frontMoney, 0)) return refused('预付款金额大于采购合同金额，不允许提交!')
  return { frontMoney, percentMoney: fixed(percentOf(total, frontMoney), 2) }
}

export function afterAmount({ frontMoney }: Deposit, lines: Line[]): Judged {
  // Passing an unfinished entry keeps the fields from being emptied on the way to 0.5.
  if (!isNumber(frontMoney) && !isUnfinished(frontMoney)) return refused('请输入合法金额!')
  const total = totalOf(lines)
  const percent = round(percentOf(total, frontMoney), 2)
  // Without a total there is no ratio to judge by, so any amount above 0 is refused outright.
  if (percent > 100 || (!total && exceeds(frontMoney, 0))) return refused('付款金额大于采购合同金额!')
  return { frontMoney, percentMoney: String(percent) }
}

/** What goes into the contract: the ratio counts, whatever amount was typed. */
export const finalDeposit = ({ payType, percentMoney }: Terms, lines: Line[]): Deposit =>
  payType === '定金'
    ? { percentMoney: String(numberOf(percentMoney)), frontMoney: depositOf(totalOf(lines), percentMoney) }
    : noDeposit
