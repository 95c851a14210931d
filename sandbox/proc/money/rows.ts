/*
 * Shapes what the money lists send: a fee is joined with its bill and depot into one flat row, and
 * a list is cut to the page asked for.
 */
import type { Form } from '../../forms.ts'
import { pageOf } from '../../pager.ts'
import { depotOf, depots } from '../depots.ts'
import type { Fee } from '../state.ts'

export const processorsList = depots.map(({ procCorpID, procCorp }) => ({ corpid: procCorpID, name: procCorp }))

/** A page that can be sent back, with its number raised, to ask for the next. */
export function pagerFor<Item>(asked: Form | undefined, items: Item[], rowOf: (item: Item) => object) {
  // Form values may be text, so both become numbers; only null or undefined gives way to 1 and 10.
  const [pageNum, pageSize] = [Number(asked?.pageNum ?? 1), Number(asked?.pageSize ?? 10)]
  const { list, totalPage } = pageOf(pageNum, items, pageSize)
  // Only this page's items go through `rowOf`, while `resultCount` counts the whole list.
  return { pageNum, pageSize, resultCount: items.length, totalPage, list: list.map((item) => rowOf(item)) }
}

export function feeRow({ id, paper, feeType, feeTypeName, feeSum, bizDate }: Fee, owner: string) {
  const { procCorpID, procCorp } = depotOf(paper)
  const bill = { mainID: paper.id, mainBillNo: paper.billNo, payType: paper.payType, procCorpID, procCorp }
  return { id, owner, ...bill, feeType, feeTypeName, feeSum, bizDate }
}
