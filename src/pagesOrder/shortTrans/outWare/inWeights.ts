import { checkTempWeight } from '@/api/order/lading'
import { sameCode } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { carry } from '@/shell/action'
import { answered } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { hasNewInWeight, type Line } from './rules'

/**
 * Has the back-end check a line's changed in-weight, once for each value. The function that this gives says false when
 * the user has been told something that they should read before the form goes.
 */
export function inWeightCheck() {
  const checks = new Map<Line, { weight: Figure; passes: Promise<boolean> }>()

  async function ask(line: Line, weight: Figure) {
    const reply = await checkTempWeight(line)
    if (checks.get(line)?.weight !== weight) return false
    checks.delete(line)
    if (!answered(reply) || line.rkWeight !== weight) return false
    if (sameCode(reply.msg, 2)) {
      line.rkWeight = line.loadedWeight
      showToast('入库总重量不能大于采购合同重量的30%！')
      return false
    }
    // A weight that the back-end only doubts may be sent, once the user has heard of it.
    checks.set(line, { weight, passes: Promise.resolve(true) })
    const isDoubted = sameCode(reply.msg, 3)
    if (isDoubted) showToast('输入重量有误，请联系管理员')
    return !isDoubted
  }

  return (line: Line) => {
    if (!hasNewInWeight(line)) return true
    const weight = line.rkWeight
    if (checks.get(line)?.weight !== weight) checks.set(line, { weight, passes: ask(line, weight) })
    return carry(checks.get(line)!.passes)
  }
}
