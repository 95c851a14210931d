import type { Carrier } from '@/api/order/transport'
import { sameCode } from '@/common/codes'
import { showToast } from '@/shell/toast'

/** False, and the user is told, for a carrier or a depot that the platform has barred. */
export function mayDealWith({ transporterBanned }: Pick<Carrier, 'transporterBanned'>) {
  const isBarred = sameCode(transporterBanned, 1)
  if (isBarred) showToast('该客户为异常客户，无法与其进行交易。详情请咨询风控部！')
  return !isBarred
}
