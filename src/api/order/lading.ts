import { sameCode, type Id } from '@/common/codes'
import { GET, POST, type Values } from '@/shell/request'
import type { Stock } from './goods'

// Bills of lading, from their making until the goods are out.

export interface LadingForm {
  /** What no bill of lading has taken yet. */
  stocks: Stock[]
}
/** Kind 1 from a self pick-up, any other from a transport. */
export const createPick = (id: Id, kind?: Id) =>
  sameCode(kind, 1)
    ? GET<LadingForm>('wechat/trans/createPickForZT', { 'steelPicksinceMain.id': id })
    : GET<LadingForm>('wechat/trans/createPick', { 'transBillMain.id': id })

export const dbOut = (orderID: Id) => POST<Values>('wechat/shortTrans/dbOut', undefined, { orderID })
/** Kind 1 when the receipt is being signed off. */
export const signOutLine = (id: Id, kind?: Id) =>
  GET<Values>(`wechat/${sameCode(kind, 1) ? 'sign' : 'shortTrans'}/signOutLine`, { 'pickBillMain.id': id })
