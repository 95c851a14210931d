/*
 * Answers what work was counted in a period and gives the detail of a single bill. The list works
 * on the counted entries, which hold only a table, an id and a weight; the three details look the
 * id up in the warehouse's own lists of received, shipped and processed bills. Pictures are joined
 * on at reply time by table and record id, so a newly stored one shows without a change to the
 * bill.
 */
import { Hono } from 'hono'
import { rounded, sum, times } from '../exact.ts'
import { answer, byID } from '../forms.ts'
import { windowOf } from '../pager.ts'
import type { World } from '../world.ts'
import { filesOf, ok, refused, within } from './replies.ts'
import { tables, weightIn, weightOut, type Counted } from './state.ts'

/** Yuan a tonne. */
const prices = { [tables.input]: 8, [tables.output]: 12, [tables.processing]: 65 }

/**
 * The price depends on the kind of bill, and the other two amounts are shares of the rounded
 * procProfit. An input of weight 10 gives 80, then 32 and 4.
 */
function valued({ table, weight }: Counted) {
  const procProfit = rounded(times(weight, prices[table]))
  return {
    weight,
    procProfit,
    eveGrossProfit: rounded(times(procProfit, 0.4)),
    benefit: rounded(times(procProfit, 0.05)),
  }
}

/** What the clerk's work has come to. */
export function report(world: World) {
  const list = answer((form, c) => {
    const found = within(world.warehouse.counted, form.bizDateStart, form.bizDateEnd)
    // Totals run over all bills found, not just the page in rows, so they stay the same while the
    // reader pages on.
    const total = (key: 'weight' | 'procProfit' | 'benefit') => sum(found, (bill) => valued(bill)[key])
    const rows = windowOf(form, found).map((bill) => {
      const { table, allBillID, allBillNo, bizDate } = bill
      return { allBillID, allBillNo, bizDate, ...valued(bill), billFlowFiles: filesOf(world, c, table, allBillID) }
    })
    // An undefined value is left out of the JSON, so an empty page has no operatorinOuts at all,
    // while the totals are still sent.
    return ok({
      operatorinOuts: rows.length ? rows : undefined,
      operatorinOut: {
        inCount: found.length,
        weight: total('weight'),
        procProfit: total('procProfit'),
        benefit: total('benefit'),
      },
      isShowXy: 1,
    })
  })

  const input = answer((_, c) => {
    const bill = byID(world.warehouse.received, c.req.query('id'))
    if (!bill) return refused('入库单不存在')
    const { id, billNo, depot, crew, lines } = bill
    // The spread lays the crew's names and ids flat beside the bill's own fields; inOuter repeats
    // the receiver's name under a second key.
    return ok({
      wareHouseinMain: { id, billNo, depot, totalWeight: weightIn(bill), ...crew, inOuter: crew.receiver },
      billFlowFiles: filesOf(world, c, tables.input, id),
      wareHouseinLines: lines.map((line) => ({
        ...line,
        billFlowFileList: filesOf(world, c, tables.inputLine, line.id),
      })),
    })
  })

  const output = answer((_, c) => {
    const bill = byID(world.warehouse.shipments, c.req.query('id'))
    if (!bill) return refused('出库单不存在')
    const { id, outNo, billNo, crew, lines } = bill
    // The numbers change places: billNo carries the shipment's own outNo, and the number of the
    // bill of lading moves to managerBillNo. In the lines, quantity is replaced by the real one,
    // so it has to follow the spread.
    return ok({
      wareHouseOutMain: {
        id,
        billNo: outNo,
        managerBillNo: billNo,
        weight: weightOut(bill),
        ...crew,
        outUser: crew.receiver,
      },
      billFlowFiles: filesOf(world, c, tables.output, id),
      wareHouseOutLines: lines.map((line) => ({ ...line, quantity: line.realQuantity, weight: line.realWeight })),
    })
  })

  const processing = answer((_, c) => {
    const bill = byID(world.warehouse.processing, c.req.query('id'))
    return bill
      ? ok({ ...bill, billFlowFiles: filesOf(world, c, tables.processing, bill.id) })
      : refused('加工单不存在')
  })

  return new Hono()
    .post('/personReportForWeChat', list)
    .post('/searchOperatorinOutWareHouseinMainDetail', input)
    .post('/searchOperatorinOutWareHouseOutMainDetail', output)
    .post('/searchOperatorinOutProcMainDetail', processing)
}
