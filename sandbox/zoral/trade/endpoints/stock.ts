/*
 * Offers a merchant's lots for sale, either as lines of a new order or against a line of a sales
 * contract. The searches narrow freeStock with fits and change nothing. Only sellStock hands lots
 * over, and it looks them up in freeStock again because they may have gone since the search.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { fieldsOf } from '../../../forms.ts'
import { pageOf } from '../../../pager.ts'
import type { World } from '../../../world.ts'
import { approved } from '../bills.ts'
import { rowsOf, text } from '../forms.ts'
import { sale } from '../kinds/sale.ts'
import { matchStock } from '../kinds/stockMatch.ts'
import type { Fields, Trade } from '../model.ts'
import { findLine } from '../orders.ts'
import { formerSupplier, freeStock, type Lot } from '../stock.ts'
import { balanceOf } from '../wallet.ts'
import { stockSaleRow } from './purchase.ts'
import { coverIn } from './sale.ts'

/** Somebody else is about to take this one. */
const locked = 60213

/**
 * Text fields match on any part, and an empty one matches every lot: 901 finds former order 90101.
 * The weight must be equal as a number. An empty orderID still counts as given, so formerOrderID
 * is read only when orderID is absent.
 */
const fits = (lot: Lot, search: Fields) =>
  String(lot.formerOrderID).includes(text(search.orderID ?? search.formerOrderID)) &&
  (['steName', 'steSpec', 'depot', 'bagCode'] as const).every((field) => lot[field].includes(text(search[field]))) &&
  (!text(search.weight) || lot.weight === Number(search.weight))

const asLine = (lot: Lot) => ({
  ...lot,
  stockID: lot.id,
  preOrderID: lot.formerOrderID,
  preOrderLineID: lot.id + 100000,
  orderNumber: 1,
})

/** 1: matched; 0: there is no sales contract; -1: a lot has gone meanwhile, or the wallet is short. */
function sellStock(trade: Trade, form: Fields, merchant: Account) {
  // Rows without a stockID were not chosen. The first chosen row names the contract line that all
  // the lots go to.
  const rows = rowsOf(form, 'needStockList').filter(({ stockID }) => stockID)
  const found = findLine(trade, rows[0]?.id)
  if (!found || !approved(found.order, sale).length) return 0
  // Each free lot is taken at most once, so a lot that is gone, or named by two rows, leaves fewer
  // lots than rows and ends in -1.
  const lots = freeStock(trade).filter(({ id }) => rows.some(({ stockID }) => Number(stockID) === id))
  const cover = coverIn(form)
  if (lots.length < rows.length || cover > balanceOf(trade, merchant)) return -1
  matchStock(trade, found.order, found.line, lots, merchant, cover)
  return 1
}

/** A merchant's own stock goes into a new order, or serves a line of a sales contract. */
export const stockEndpoints = (world: World) =>
  new Hono()
    .post('/wechat/order/kcStock', async (c) => {
      const form = await c.req.json<Fields>()
      const search = fieldsOf(form, 'stock.')
      const chosen = text(search.stockIdStr).split(',')
      // Lots already chosen for the order are left out. The check type must be 全部 or exactly the
      // lot's own.
      const found = freeStock(world.trade).filter(
        (lot) =>
          !chosen.includes(String(lot.id)) &&
          fits(lot, search) &&
          ['全部', lot.checkTypeName].includes(text(search.checkTypeName)),
      )
      return c.json({ code: 200, data: { pager: pageOf(form['pager.pageNum'], found) } })
    })
    .post('/resource/selectStockList.html', (c) => {
      const ids = text(c.req.query('idstr')).split(',')
      // One lot that is taken refuses the whole request, even if the others could be had.
      if (ids.includes(String(locked))) return c.json({ code: 500, msg: '中厚板 16*2200*10000 已被其它订单占用' })
      // The lines come in the order of the stock, not of idstr, and ids without a lot are passed
      // over.
      const stocklist = world.trade.stock.filter(({ id }) => ids.includes(String(id))).map(asLine)
      return c.json({ code: 200, stocklist })
    })
    .post('/wechat/pur/queryStock', async (c) => {
      const { trade } = world
      const form = await c.req.json<Fields>()
      const found = findLine(trade, form['needStock.id'])
      if (!found) return c.json({ code: 500, msg: '销售明细不存在' })
      const search = fieldsOf(form, 'stock.')
      const lots = freeStock(trade).filter((lot) => fits(lot, search))
      const data = {
        stockList: lots.map((lot) => ({ ...lot, stockID: lot.id, orderID: lot.formerOrderID })),
        stock: search,
        needStock: stockSaleRow(found.order, found.line),
        oldSup: formerSupplier,
        availablePavexMoney: balanceOf(trade, caller(c)),
      }
      return c.json({ code: 200, data })
    })
    .post('/pur/saveKCXS', async (c) => c.json(sellStock(world.trade, await c.req.json(), caller(c))))
