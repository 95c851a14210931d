/*
 * Answers queries about the goods in the depots and offers the choices for filtering them. The
 * list and its total both start from `selected`, so they cover the same bundles for the same form.
 * Nothing is kept between requests: rows, locks and names are worked out from the plant each time
 * and follow its changes.
 */
import { Hono } from 'hono'
import { answer, has, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { depots } from './depots.ts'
import { goodsMatch, goodsOf, grouped, offered, ok, paged } from './replies.ts'
import { awaitingPickUp, awaitingWork, inStock, totalOf, whole, type Line, type Product } from './state.ts'

/** Products and mills are also found by their initials. */
const initials: { [name: string]: string } = {
  热轧卷板: 'RZJB',
  冷轧卷板: 'LZJB',
  冷轧板: 'LZB',
  酸洗卷板: 'SXJB',
  镀锌板卷: 'DXBJ',
  彩涂板卷: 'CTBJ',
  不锈钢卷: 'BXGJ',
  中厚板: 'ZHB',
  开平板: 'KPB',
  岑北钢厂: 'CBGC',
  沣南钢铁: 'FNGT',
  昱衡钢铁: 'YHGT',
  稷山特钢: 'JSTG',
  岱北不锈: 'DBBX',
}

/** What the company has in the depots, and the choices of its filter. */
export function stock({ plant }: World) {
  const selected = (form: Form) =>
    inStock(plant)
      .map((bundle) => whole(bundle))
      .filter((line) => goodsMatch(form, line))

  function rowOf(line: Line) {
    const { inDate, oddmentsCode, isConsignee = 0, mainID = null, unitPrice = null } = line.bundle
    // An open line for even a part of the bundle sets the lock: 10 of 40 sheets are enough.
    // Consigned goods show as locked without any bill.
    const isPickLock = isConsignee || Number(awaitingPickUp(plant, line.bundle).length > 0)
    const isProcLock = Number(awaitingWork(plant, line.bundle).length > 0)
    return { ...goodsOf(line), inDate, oddmentsCode, isPickLock, isProcLock, isConsignee, mainID, unitPrice }
  }

  // Numbered before filtering, so a name keeps its id whatever is searched for. The names come
  // from all bundles on record, including announced ones and those that have gone. A search for
  // RZJB can find 热轧卷板.
  const names = (of: keyof Product, field: string, memoCode?: string) =>
    [...new Set(plant.bundles.map((bundle) => bundle[of]))]
      .map((name, at) => ({ id: at + 1, name }))
      .filter(({ name }) => has(name, memoCode) || has(initials[name] ?? '', memoCode))
      .map(({ id, name }) => ({ id, [field]: name }))
  const suggestions = (of: keyof Product, field: string) =>
    answer((form) => offered(paged(form, names(of, field, form.memoCode))))

  const list = answer((form) => {
    // Grouped before paging, so a page counts products and not single bundles.
    const groups = grouped(selected(form).map(rowOf))
    return ok(
      paged(
        form,
        groups.map(({ data, ...product }) => ({ ...product, tempStockLines: data })),
      ),
    )
  })
  const total = answer((form) => ok([totalOf(selected(form))]))

  return new Hono()
    .post('/stock/myStockList', list)
    .post('/stock/myStockListOfSum', total)
    .post('/stock/querySteNameInfo1', (c) => c.json(offered(names('steName', 'steName'))))
    .post('/stock/querySteNameInfoTop', suggestions('steName', 'steName'))
    .post('/stock/querySteAreaInfo', suggestions('steArea', 'areaName'))
    .post('/stock/querySteQualityInfo', suggestions('steQuality', 'qualityName'))
    .post('/wareHouseOut/loadDepotByStock', (c) => c.json(offered(depots)))
}
