import type { Id } from '@/common/codes'
import { GET, POST, type Values } from '@/shell/request'

// A carrier takes goods to the customer, or to another depot.
export const shortTrans = (orderID: Id) => POST<Values>('wechat/shortTrans/shortTrans', undefined, { orderID })
export const transInfo = (orderID: Id) => GET<Values>('wechat/trans/trans', { orderID })
