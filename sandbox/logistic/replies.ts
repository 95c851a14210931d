/*
 * Shapes the answers of the carrier's paths: the envelope with code and msg, pages of bills, and a
 * bill as a row or in detail. It also decides whose records are shown, by comparing the company in
 * the form with the own one.
 */
import { sum } from '../exact.ts'
import type { Form } from '../forms.ts'
import { pageOf } from '../pager.ts'
import { ownCompany } from '../proc/companies.ts'
import { dueOf, weightOf, type Bill } from './state.ts'

export const ok = (data?: unknown, msg: unknown = '操作成功') => ({ code: 200, msg, data })
export const refused = (msg: string) => ({ code: 400, msg })

/** Of the carrier's records, what the company named under `key` may see: all or nothing. */
export const seenBy = <Item>(form: Form, items: Item[], key = 'transCorpID') => (isCarrier(form[key]) ? items : [])
/**
 * Compared as text, so 501 and "501" both match; a missing id doesn't.
 */
export const isCarrier = (corpID: unknown) => String(corpID) === String(ownCompany.id)

export function paged(form: Form, rows: object[], pageSize?: number) {
  const { list, totalPage } = pageOf(form.pageNo, rows, pageSize)
  return ok({ transBillMains: list, pageCount: totalPage })
}

/**
 * Quantity and weight are worked out anew for each row. Without a price transMoneySum holds that
 * empty price instead of a sum, and a missing state is sent as null so that the key stays in the
 * JSON.
 */
export const rowOf = (bill: Bill) => ({
  id: bill.id,
  orderID: bill.orderID,
  allBillNo: bill.allBillNo,
  billNo: bill.billNo,
  bizDate: bill.bizDate,
  startAddr: bill.startAddr,
  startDate: bill.startDate,
  endPlace: bill.endPlace,
  endDate: bill.endDate,
  stename: bill.stename,
  steSpec: bill.steSpec,
  quantity: sum(bill.transBillLines, ({ quantity }) => quantity),
  weight: weightOf(bill),
  quoteType: 1,
  transTypeName: bill.transTypeName,
  transPrice: bill.transPrice,
  transMoneySum: bill.transPrice && dueOf(bill),
  orderTransType: bill.orderTransType ?? null,
})

export function detailOf(bill: Bill) {
  const { transBillLines, pickBillMains, transCars } = bill
  return { ...rowOf(bill), transBillLines, pickBillMains, transCars }
}
