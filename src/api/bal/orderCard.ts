import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { GET } from '@/shell/request'

/** What the money forms tell of their order. `transStorage` 1: transport and warehouse are paid on one invoice. */
export type OrderCard = Received<{ orderConTypeName: string; transStorage: Id }>
export const orderCard = (orderID: Id) => GET<OrderCard>('wechat/bal/orderCard', { orderID })
