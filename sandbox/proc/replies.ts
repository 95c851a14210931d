import type { Context } from 'hono'
import { dayOf } from '../days.ts'
import { figure } from '../exact.ts'
import { answer, byID, has, is, isBetween, isBlank, type Form } from '../forms.ts'
import { pageOf } from '../pager.ts'
import { depotOf } from './depots.ts'
import type { Amounts, Line, Paper, Product } from './state.ts'

export const ok = (data?: unknown) => ({ code: 200, message: 'OK', data })
/** Suggestions and choices have a code of their own. */
export const offered = (data: unknown) => ({ code: 0, data })
export const refused = (why: string) => ({ code: 400, message: 'error', data: why })

/** Confirms all that wait. The back-end spells its word for none so. */
export function batch<Item>(waiting: Item[], confirm: (item: Item) => unknown) {
  for (const item of waiting) confirm(item)
  return { code: 200, message: waiting.length ? 'OK' : 'zore' }
}

export const paged = <Item>({ page }: Form, list: Item[]) => pageOf(page?.pageNum, list, Number(page?.pageSize ?? 10))
/** For the endpoints that are about one record, named by the form's `id`; `missing` refuses an id that is none. */
export const answersAbout =
  <Item extends { id: number }>(items: () => Item[], missing: string) =>
  (reply: (item: Item, form: Form, c: Context) => object) =>
    answer((form, c) => {
      const item = byID(items(), form.id)
      return item ? reply(item, form, c) : refused(missing)
    })
/** The filter of the stock list, the picker and the reports. */
export const goodsMatch = (form: Form, { bundle, weight }: Omit<Line, 'id'>) =>
  is(bundle.depotID, form.depotID) &&
  is(bundle.oddmentsCode, form.oddmentsCode) &&
  (['steName', 'steArea', 'steQuality', 'steSpec', 'bagCode', 'resourceCode'] as const).every((key) =>
    has(bundle[key], form[key]),
  ) &&
  (isBlank(form.startWeight) || weight >= figure(form.startWeight)) &&
  (isBlank(form.endWeight) || weight <= figure(form.endWeight))

/** The filter of the lists of receipts, orders and bills. */
export const paperMatches = (form: Form, paper: Paper, moment = paper.createDate) =>
  has(paper.billNo, form.billNo) &&
  is(depotOf(paper).procCorpID, form.procCorpID) &&
  isBetween(moment, form.createDateStart || form.startDate, form.createDateEnd || form.endDate) &&
  (isBlank(form.bagCode) || paper.lines.some(({ bundle }) => has(bundle.bagCode, form.bagCode)))

export function headOf(paper: Paper) {
  const { id, billNo, depotID, payType, createDate } = paper
  return { id, billNo, depotID, depot: depotOf(paper).depot, payType, createDate, bizDate: dayOf(createDate) }
}

export function goodsOf({ id, bundle, quantity, weight }: Line) {
  const { depotID, steName, steQuality, steArea, steSpec, bagCode, unitName, resourceCode, productCode } = bundle
  const named = { steName, steQuality, steArea, steSpec, bagCode, resourceCode, productCode }
  return { id, depotID, ...named, quantity, unitName, weight, remark: bundle.remark ?? null }
}

/** One group for each product, in the order in which they first occur. */
export function grouped<Row extends Product & Amounts>(rows: Row[]) {
  const groups = new Map<string, Product & { rowNumber: number; data: Row[] }>()
  for (const row of rows) {
    const { steName, steQuality, steArea } = row
    const key = [steName, steQuality, steArea].join()
    if (!groups.has(key)) groups.set(key, { rowNumber: groups.size + 1, steName, steQuality, steArea, data: [] })
    groups.get(key)!.data.push(row)
  }
  return [...groups.values()]
}
