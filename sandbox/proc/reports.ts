/*
 * Reports the goods that came into the depots and those that left. Receipts and bills are first
 * brought into one shape, Movement, then filtered by selected, which feeds both the pages and the
 * sums, so the two cover the same goods for the same form.
 */
import { Hono } from 'hono'
import { dayOf, newestFirst } from '../days.ts'
import { answer, has, isBetween, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { grossWeightOf } from './receipts.ts'
import { goodsMatch, goodsOf, grouped, headOf, ok, paged } from './replies.ts'
import { outDateOf } from './shipping.ts'
import { totalOf, type Paper, type Plant } from './state.ts'

/** A paper with the lines that have moved, when they did and on what. */
interface Movement extends Paper {
  /**
   * The time by which movements are filtered and sorted.
   */
  moment: string
  trainShipName: string
  /**
   * The fields that one direction has and the other lacks; reportRow spreads them into the row.
   */
  head: object
}

const inbound = ({ receipts }: Plant) =>
  receipts.flatMap((receipt): Movement[] => {
    const { inDate, inType } = receipt
    // An empty list makes flatMap leave the receipt out, so forecasts are not counted.
    return inDate ? [{ ...receipt, moment: inDate, head: { inType, inDate: dayOf(inDate) } }] : []
  })

const outbound = ({ bills }: Plant) =>
  bills.flatMap((bill): Movement[] => {
    const moment = outDateOf(bill)
    if (!moment) return []
    // A bill may have left in part; lines without an outDate do not count yet.
    const lines = bill.lines.filter(({ outDate }) => outDate)
    const trainShipName = bill.vehicles.map(({ transCarNo }) => transCarNo).join()
    return [{ ...bill, lines, moment, trainShipName, head: { outType: bill.billType, outNowDate: dayOf(moment) } }]
  })

function reportRow(movement: Movement) {
  const { billNo, lines, trainShipName, head } = movement
  const rows = lines.map((line) => ({ ...goodsOf(line), crossWeight: grossWeightOf(line), trainShipName }))
  return { ...headOf(movement), ...head, allBillNo: billNo, data: grouped(rows) }
}

/** What has come into the depots and what has left them. */
export function reports({ plant }: World) {
  // Lines are filtered on a copy of the movement, so the plant's papers keep theirs. A movement
  // with no matching line drops out.
  const selected = (source: (plant: Plant) => Movement[], form: Form) =>
    source(plant)
      .filter(({ billNo }) => has(billNo, form.mainBillNo))
      .filter(({ moment }) => isBetween(moment, form.createDateStart, form.createDateEnd))
      .map((movement) => ({ ...movement, lines: movement.lines.filter((line) => goodsMatch(form, line)) }))
      .filter(({ lines }) => lines.length)

  const list = (source: typeof inbound) =>
    answer((form) => ok(paged(form, newestFirst(selected(source, form), ({ moment }) => moment).map(reportRow))))
  // Sums the whole selection, not one page. The keys are passed in because the two endpoints name
  // their sums differently.
  const total = (source: typeof inbound, quantityKey: string, weightKey: string) =>
    answer((form) => {
      const { quantity, weight } = totalOf(selected(source, form).flatMap(({ lines }) => lines))
      return ok([{ [quantityKey]: quantity, [weightKey]: weight }])
    })

  return new Hono()
    .post('/selectOrderWareHouseinMainDetailForReport', list(inbound))
    .post('/selectOrderWareHouseinMainDetailForReportOfSum', total(inbound, 'totalQuantity', 'totalWeight'))
    .post('/selectOrderWareHouseOutMainDetailForReport', list(outbound))
    .post('/selectOrderWareHouseOutMainDetailForReportOfSum', total(outbound, 'sumRealQuantity', 'sumRealWeight'))
}
