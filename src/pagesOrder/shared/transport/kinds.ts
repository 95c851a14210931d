import { saveShort, saveTrans, shortTrans, transInfo } from '@/api/order/transport'
import type { Id } from '@/common/codes'
import { recordOrReason } from '@/composables/refusal'
import { dataOf } from '../stage'

/** A carrier takes the goods to the customer; a short transport takes them to another depot. */
export const kinds = {
  carrier: {
    form: '/pagesOrder/checkPickSince/trans',
    list: '/pagesOrder/checkPickSince/shortTransList',
    load: async (orderID: Id) => dataOf(await transInfo(orderID)),
    save: saveTrans,
    /** What its bills are called when one is cancelled, and when it is voided. */
    billType: 5,
    balType: 2,
    texts: {
      stage: '货物运输',
      bill: '运输单',
      records: '代运申请记录',
      list: '申请记录',
      goods: '选择资源',
      submit: '提交申请',
    },
  },
  short: {
    form: '/pagesOrder/shortTrans/shortTrans',
    list: '/pagesOrder/shortTrans/shortTransList',
    load: async (orderID: Id) => recordOrReason(await shortTrans(orderID)),
    save: saveShort,
    billType: 4,
    balType: 1,
    texts: {
      stage: '短驳',
      bill: '短驳单',
      records: '申请记录',
      list: '开提单申请记录',
      goods: '资源清单',
      submit: '提交',
    },
  },
} as const
export type Kind = keyof typeof kinds
