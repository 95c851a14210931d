import { sum } from '../exact.ts'
import { pageOf } from '../pager.ts'
import { ownCompany } from '../proc/companies.ts'
import { idsIn, type Form } from '../proc/replies.ts'
import { dueOf, weightOf, type Bill } from './state.ts'

export { answer, byID, type Form } from '../proc/replies.ts'

export const ok = (data?: unknown, msg: unknown = '操作成功') => ({ code: 200, msg, data })
export const refused = (msg: string) => ({ code: 400, msg })

/** Of the carrier's records, what the company named under `key` may see: all or nothing. */
export const seenBy = <Item>(form: Form, items: Item[], key = 'transCorpID') => (isCarrier(form[key]) ? items : [])
export const isCarrier = (corpID: unknown) => String(corpID) === String(ownCompany.id)

export function paged(form: Form, rows: object[], pageSize?: number) {
  const { list, totalPage } = pageOf(form.pageNo, rows, pageSize)
  return ok({ transBillMains: list, pageCount: totalPage })
}

/** The items of a list of ids; nothing unless it names some, each once, and all are among these. */
export function allOf<Item extends { id: number }>(items: Item[], idList: unknown) {
  const ids = idsIn(idList)
  const found = items.filter(({ id }) => ids.includes(id))
  return ids.length && found.length === ids.length ? found : undefined
}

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
