import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { GET } from '@/shell/request'

/** What a trade order has earned, the taxes on it, and what is paid out of it. */
export type Dividend = Received<{
  orderID: number | string
  /** 1 settled, 0 not yet. */
  isGrossStart: Figure
  bizDate: string
  corp: string
  leftMoney: Figure
  /** 1: the taxes are known. 0: this order or one linked to it isn't settled. */
  isBalEnd: Figure
  sumRatel: Figure
  /** Value-added tax, surcharges, stamp duty, corporate and personal income tax. */
  addRatel: Figure
  elseRatel: Figure
  printRatel: Figure
  companyRatel: Figure
  personRatel: Figure
  /** 1: the dividend has been paid. */
  isGrossEnd: Figure
  orderType: Figure
  payGross: Figure
  /** Orders that are taxed together with this one. */
  linkOrderIDs: Figure
  /** 1 fixed, others tiered. */
  grossType: Figure
  gatherMoney: Figure
  payMoney: Figure
  feePayMoney: Figure
  capitalMoney: Figure
  transPayMoney: Figure
  beyondWeight: Figure
}>
export const profitIndex = (search: { 'pager.pageNum': number } | { 'grossProfit.orderID': string }) =>
  GET<{ pager?: Paged<Dividend> }>('wechat/profit/profitIndex', search)
