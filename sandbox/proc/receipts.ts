/*
 * Serves the plant's receipts in two halves: without an inDate a receipt is a forecast, with one
 * it has been received. The same list and detail builders serve both, each given a function that
 * filters the receipts anew, since withdrawing goods replaces plant.receipts. Withdrawal also
 * reaches into the orders and bundles that hold the same goods.
 */
import { Hono } from 'hono'
import { newestFirst } from '../days.ts'
import { rounded, times } from '../exact.ts'
import { answer, byID, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { depots } from './depots.ts'
import { answersAbout, batch, goodsOf, grouped, headOf, ok, paged, paperMatches, refused } from './replies.ts'
import { awaitingPickUp, isLive, operator, orderPermit, totalOf, type Line, type Receipt } from './state.ts'

/** With wrapping and straps. */
export const grossWeightOf = ({ weight }: Line) => rounded(times(weight, 1.004), 3)

/**
 * The label type depends on the id alone: odd ids keep the maker's label, even ones get the
 * depot's.
 */
function receiptRow(receipt: Receipt) {
  const { inDate, shiprequirement, isUserConfirmOfWare } = receipt
  const { quantity, weight } = totalOf(receipt.lines)
  const totals = { totalPick: quantity, totalWeight: weight, sumWeight: weight }
  const tagTypeName = receipt.id % 2 ? '保留原厂标签' : '贴仓库标签'
  return { ...headOf(receipt), ...totals, inDate, shiprequirement, isUserConfirmOfWare, tagTypeName, operator }
}

const confirm = (receipt: Receipt) => (receipt.isUserConfirmOfWare = 1)

/** Goods that are announced, and raw material that has come in. */
export function receipts({ plant }: World) {
  const forecasts = () => plant.receipts.filter(({ inDate }) => !inDate)
  const received = () => plant.receipts.filter(({ inDate }) => inDate)
  // Makes a new array, so the batch can confirm receipts while walking it without skipping one.
  const unconfirmed = () => received().filter(({ isUserConfirmOfWare }) => !isUserConfirmOfWare)
  // Forecasts have no inDate and are filtered and sorted by their creation date instead.
  const momentOf = ({ inDate, createDate }: Receipt) => inDate ?? createDate

  const list = (source: () => Receipt[]) =>
    answer((form) => {
      const found = source().filter((receipt) => paperMatches(form, receipt, momentOf(receipt)))
      return ok(paged(form, newestFirst(found, momentOf).map(receiptRow)))
    })
  const detail = (source: () => Receipt[]) =>
    answersAbout(
      source,
      '入库单不存在',
    )((receipt) => {
      const rows = receipt.lines.map((line) => ({
        ...goodsOf(line),
        crossWeight: grossWeightOf(line),
        billFlowFileList: line.billFlowFileList ?? [],
      }))
      return ok({ wareHouseinMain: receiptRow(receipt), wareHouseinLineGroups: grouped(rows), fees: receipt.fees })
    })

  // Searching among the unconfirmed makes a second confirmation of the same receipt a refusal.
  const confirmOne = answersAbout(
    unconfirmed,
    '该入库单不存在或已确认',
  )((receipt) => {
    confirm(receipt)
    return ok()
  })

  const ofForecast = ({ id }: Form) => byID(forecasts(), id)?.lines ?? []
  // Gives a list of one, or an empty list for an unknown id, just as ofForecast does, so both fit
  // the handlers below.
  const ofLine = ({ id }: Form) => forecasts().flatMap(({ lines }) => byID(lines, id) ?? [])
  // Compares the bundle objects themselves, because a receipt and an order have lines of their own
  // that point to the same bundle.
  const isAmong = (lines: Line[]) => (line: Line) => lines.some(({ bundle }) => bundle === line.bundle)

  const tiedOrder = (linesOf: (form: Form) => Line[]) =>
    answer((form) => {
      const lines = linesOf(form)
      if (!lines.length) return refused('入库预报不存在')
      const order = plant.orders.find((one) => isLive(one) && one.lines.some(isAmong(lines)))
      return ok({ procflag: order ? 1 : 0, procBillNo: order?.billNo ?? null })
    })

  const withdraw = (linesOf: (form: Form) => Line[]) =>
    answer((form) => {
      const lines = linesOf(form)
      if (!lines.length) return refused('入库预报不存在')
      // Comes before the first change, so a refusal leaves the plant as it was. One bundle
      // awaiting pick-up blocks the whole request.
      const onBill = lines.find(({ bundle }) => awaitingPickUp(plant, bundle).length)
      if (onBill) return refused(`捆包号${onBill.bundle.bagCode}已申请预提货，请先取消提货单`)

      const isWithdrawn = isAmong(lines)
      for (const order of plant.orders.filter((one) => one.lines.some(isWithdrawn))) {
        // An order for A and B keeps B when A is withdrawn; an order for A alone is left empty and
        // cancelled. The filter makes a new array and leaves the lines being withdrawn untouched
        // for the steps below.
        order.lines = order.lines.filter((line) => !isWithdrawn(line))
        if (!order.lines.length) order.permit = orderPermit.cancelled
      }
      for (const forecast of forecasts()) forecast.lines = forecast.lines.filter((line) => !isWithdrawn(line))
      // Has to follow the loop above, which is what empties a forecast.
      plant.receipts = plant.receipts.filter((receipt) => receipt.lines.length)
      plant.bundles = plant.bundles.filter((bundle) => !lines.some((line) => line.bundle === bundle))
      return ok()
    })

  const processors = depots.map(({ procCorp, procCorpID }) => ({ procCorp, procCorpID }))

  return new Hono()
    .post('/searchAllProcCorpByWareHouseinMain', (c) => c.json(ok(processors)))
    .post('/searchAllWareHouseinMainListForPreInfo', list(forecasts))
    .post('/searchAllWareHouseinLineListDetailsForPreInfo', detail(forecasts))
    .post('/queryProcMainByStockID', tiedOrder(ofForecast))
    .post('/queryProcLineByStockID', tiedOrder(ofLine))
    .post('/deleteWareHouseinMain', withdraw(ofForecast))
    .post('/deleteWareHouseinLine', withdraw(ofLine))
    .post('/searchAllWareHouseinMainListForNormalInfo', list(received))
    .post('/searchAllWareHouseinMainListDetailsForNormalInfo', detail(received))
    .post('/updateInputInfo', confirmOne)
    .post('/updateInputInfoOfBatch', (c) => c.json(batch(unconfirmed(), confirm)))
}
