import { tellRefusal } from '@/composables/refusal'
import { showToast } from '@/shell/feedback'
import { answered, type Envelope } from '@/shell/request'
import { refusalOf } from './refusal'

const underWay = new Set<string>()

/**
 * A payment goes on when its screen is left, while the list below still has its fees ticked. So they are held until the
 * function that this gives is called. It gives nothing, and says why, when one of them is held already.
 */
export function holdFees(idsStr: string) {
  const ids = idsStr.split(',')
  if (ids.some((id) => underWay.has(id))) {
    showToast('所选费用正在处理中，请稍后查看结果')
    return undefined
  }
  for (const id of ids) underWay.add(id)
  return () => {
    for (const id of ids) underWay.delete(id)
  }
}

/** Neither yes nor no: nothing came, or something that isn't the back-end's reply. */
export const isLost = (reply: Envelope<unknown>) => typeof reply !== 'object' || !answered(reply)

/** The reason may stand in the data or beside it. */
export const tellWhy = (reply: Envelope<unknown>, inData?: string | null) =>
  tellRefusal(reply, inData || reply.msg || refusalOf(reply))
