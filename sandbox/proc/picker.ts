/*
 * Lists the goods a new bill may take and checks a choice of them again. A list passes the plant's
 * bundles through what is free, the form's filter and the basket; a check repeats the test for
 * free weight, as goods may have gone to another bill meanwhile. Both serve stock and announced
 * goods.
 */
import { Hono } from 'hono'
import { answer, byID, idsIn } from '../forms.ts'
import type { World } from '../world.ts'
import { goodsMatch, goodsOf, grouped, ok, paged, refused } from './replies.ts'
import { announced, freeOf, inStock, type Bundle, type Line } from './state.ts'

/** A row has two ids. Goods in stock are applied for by `stockID`, announced ones by `id`; the other is of no use. */
const otherID = (id: number) => id + 500_000
/**
 * Bundle 40004 becomes a row with `stockID` 40004 and `id` 540004.
 */
const stockRow = (line: Line) => ({ ...goodsOf(line), id: otherID(line.id), stockID: line.id, checked: false })
const announcedRow = (line: Line) => ({ ...goodsOf(line), stockID: otherID(line.id), checked: false })

/** The goods that can go on a new bill. */
export function picker({ plant }: World) {
  const list = (source: typeof inStock, rowOf: typeof stockRow) =>
    answer((form) => {
      // Compared with the finished row's `id`, so for stock the basket has to hold 540004, not
      // 40004.
      const inBasket = idsIn(form.idsStr)
      const rows = source(plant)
        .map((bundle) => ({ id: bundle.id, bundle, ...freeOf(plant, bundle) }))
        .filter((line) => line.weight > 0 && goodsMatch(form, line))
        .map(rowOf)
        .filter(({ id }) => !inBasket.includes(id))
      // Pages count groups, not single rows.
      return ok(paged(form, grouped(rows)))
    })

  function stillFree(bundles: Bundle[], ids: unknown) {
    // Stops at the first id that fails; with no ids the answer is 204.
    for (const id of idsIn(ids)) {
      const bundle = byID(bundles, id)
      if (!bundle) return refused('所选货物已不在库存中，请重新选择')
      if (freeOf(plant, bundle).weight <= 0) return refused(`捆包号${bundle.bagCode}已被其他单据占用，请重新选择`)
    }
    return { code: 204 }
  }
  const checkAnnounced = answer(({ idsStr }) => stillFree(announced(plant), idsStr))
  const checkStock = answer((_, c) => stillFree(inStock(plant), c.req.query('stockIDs')))

  return new Hono()
    .post('/stock/searchAllPreStockListForOut', list(announced, announcedRow))
    .post('/stock/searchAllStockListForOut', list(inStock, stockRow))
    .post('/stock/searchAllStockListForOutBatch', list(inStock, stockRow))
    .post('/stock/searchAllStockListForPreOut', checkAnnounced)
    .post('/wareHouseOut/searchAllStockListByStockIDForDelivery', checkStock)
}
