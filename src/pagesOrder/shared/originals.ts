import type { StageOrder } from '@/api/order/goods'
import { sameCode } from '@/common/codes'
import { orDash } from '@/common/texts'
import { credit, onUnloading } from '@/common/trade'

/** Goods go before they are paid for. */
export const isOnCredit = ({ conType }: Pick<StageOrder, 'conType'>) =>
  sameCode(conType, credit) || sameCode(conType, onUnloading)
export const customerCollects = ({ outType }: Pick<StageOrder, 'outType'>) => sameCode(outType, 3001)

/** Which originals have to be sent in after the bill of lading, and by when; nothing for other kinds of business. */
export function originalsReminder(order: StageOrder) {
  if (!isOnCredit(order)) return undefined
  const lines = [
    '大侠，请您在完成开提单后按以下要求及时将原件寄到风控部：',
    `1.双方签章的销售合同原件，请于${orDash(order.saleBackDate)}前交与风控部。`,
    `2.客户签章，承运商签章的签收单原件，请于${orDash(order.pickBackDate)}前交与风控部。`,
    `3.客户签章的对账函（如果出库码单原件有客户手签实际重量与签收日期并盖鲜章，则可不用收回对账函）请于${orDash(order.applyVoiceBackDate)}前交与风控部。`,
  ]
  if (customerCollects(order) && order.sinceBackDate)
    lines.push(`4.自提委托书原件，请于${order.sinceBackDate}前交与风控部。`)
  if (sameCode(order.outType, 3002))
    lines.push(
      `4.承运商签章的运输指令单原件，请于${orDash(order.pickBackDate)}前交于风控部,若7天内收回签收单原件，则无需收回运输指令单原件。`,
    )
  return lines.join('\n')
}
