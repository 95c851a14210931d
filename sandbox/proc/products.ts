/*
 * Shows finished processing orders as receipts of their products and takes the company's
 * confirmation of them. There is no list of receipts: `finished` and `waiting` filter
 * `plant.orders` anew on each call, so a newly finished order appears by itself and a confirmed
 * one drops out of the count. Confirming only sets a flag on the order.
 */
import { Hono } from 'hono'
import { newestFirst } from '../days.ts'
import { answer } from '../forms.ts'
import type { World } from '../world.ts'
import { sheetOf } from './qualitySheet.ts'
import { answersAbout, batch, goodsOf, grouped, headOf, ok, paged, paperMatches, refused } from './replies.ts'
import { numbered, operator, totalOf, type Order } from './state.ts'

/**
 * `oddmentsFlag` is compared as text, so a number 1 would not count.
 */
export const awaitsConfirmation = ({ doneDate, oddmentsFlag, isSteConfirm }: Order) =>
  Boolean(doneDate) && oddmentsFlag === '1' && !isSteConfirm

const productsOf = ({ lines }: Order) => lines.flatMap(({ products }) => products ?? [])
const confirm = (order: Order) => (order.isSteConfirm = 1)

function productRow(order: Order) {
  const { billNo: mainBillNo, doneDate: bizDate, procTypeName, oddmentsFlag, isSteConfirm, displayStatus } = order
  const state = { oddmentsFlag, isSteConfirm, displayStatus }
  // The totals are those of the products, not of the goods that went in.
  return { ...headOf(order), ...totalOf(productsOf(order)), ...state, mainBillNo, bizDate, procTypeName, operator }
}

/** What finished processing orders have brought into stock. Such a receipt has the id of its order. */
export function products({ plant }: World) {
  const finished = () => plant.orders.filter(({ doneDate }) => doneDate)
  const waiting = () => plant.orders.filter(awaitsConfirmation)
  const about = answersAbout(finished, '成品入库单不存在')

  const list = answer((form) => {
    // The products take the place of the order's lines, so filters on goods look at what was made,
    // and dates are matched with the day of completion.
    const found = finished().filter((order) =>
      paperMatches(form, { ...order, lines: productsOf(order) }, order.doneDate),
    )
    const page = paged(form, newestFirst(found, (order) => order.doneDate!).map(productRow))
    // `procCount` ignores the form's filter and counts every order still waiting.
    return ok({ page, totalPage: page.totalPage, procCount: waiting().length })
  })

  const detail = about((order) => {
    // Relies on each line of a finished order having its products.
    const rows = order.lines.map((line) => ({ ...goodsOf(line), checkProductLines: line.products!.map(goodsOf) }))
    const procMainChecks = order.sheet ? [{ id: order.sheet.id, billNo: numbered('ZJ', order.sheet.id) }] : []
    return ok({ fee: productRow(order), procLineGroups: grouped(rows), procMainChecks })
  })

  const display = about((order, { displayStatus }) => {
    order.displayStatus = Number(displayStatus)
    return ok()
  })
  const confirmOne = about((order) => {
    if (!awaitsConfirmation(order)) return refused('该成品入库单已确认')
    confirm(order)
    return ok()
  })

  const qualitySheet = answer(({ id }) => {
    // The id asked for is the sheet's own, not the order's.
    const order = finished().find(({ sheet }) => sheet?.id === Number(id))
    return order ? ok(sheetOf(order)) : refused('质量跟踪单不存在')
  })

  return new Hono()
    .post('/searchAllProcMainForProductInfo', list)
    .post('/searchAllProcMainDetailsForProductInfo', detail)
    .post('/changeDisplayStatus', display)
    .post('/changeSteConfirm', confirmOne)
    .post('/changeSteConfirmBatch', (c) => c.json(batch(waiting(), confirm)))
    .post('/selectProcMainOfProcMainCheckDetail', qualitySheet)
}
