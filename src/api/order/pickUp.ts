import type { Id } from '@/common/codes'
import { GET, type Values } from '@/shell/request'

// The customer fetches goods, or takes over their title.
export const checkPickSince = (orderID: Id) => GET<Values>('wechat/trans/checkPickSince', { orderID })
