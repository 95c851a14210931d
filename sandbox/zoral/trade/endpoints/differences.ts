/*
 * Reconciles a contract with what was really delivered, by filing a difference in price or money
 * before settlement. Each form route loads a contract of the kinds it names and builds a record
 * from it. The submit routes share one path: find the contract, refuse if it is closed or
 * unsigned, read the change from the form, compare the form with the current balance, then file.
 * Purchase prices can also be saved as proposals on the signed lines, which files nothing.
 */
import { Hono, type Context } from 'hono'
import { caller } from '../../../accounts.ts'
import { figure, minus, plus } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { file } from '../bills.ts'
import { rowsOf, text } from '../forms.ts'
import { finalPriceOf } from '../goods/signed.ts'
import { findIn } from '../goods/trail.ts'
import { processing, shortTransport, transport } from '../kinds/goods.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, FiledLine, Kind, Order, Trade } from '../model.ts'
import { findContract, signedLinesOf, signedOn } from '../money/accounts.ts'
import { notesOf, openOn, whyClosed, whyStale } from '../settling/balance.ts'
import { differenceDraft, differenceKindFor, differenceNameOf, type DifPrices } from '../settling/differences.ts'
import {
  carriageRecord,
  deliveredOf,
  inboundRows,
  processingRecord,
  purchaseRecord,
  saleRecord,
  soldRows,
  type Proposal,
} from '../settling/rows.ts'
import { loaderOn } from './settlements.ts'

const contractKey = 'applyPayMain.allBillID'
const linesIn = (form: Fields) => rowsOf(form, 'applyPayLineList')

/** A form states the price after the change; without one the price stays. */
const proposalOf = (line: FiledLine, { balPrice, surplusWeight }: Fields): Proposal => ({
  difPrice: figure(balPrice) && minus(figure(balPrice), finalPriceOf(line)),
  surplusWeight: figure(surplusWeight),
})

/** What a form changes of its contract, or nothing when it lacks one of the lines. */
function changeIn(form: Fields, order: Order, contract: Bill) {
  const rows = linesIn(form)
  // Maps the id of a signed line to its price change. Sales and purchases fill it from different
  // rows, and the check at the end needs every signed line in it.
  const difPrices: DifPrices = {}
  if (contract.kind === sale) {
    for (const sold of contract.lines) {
      const row = rows.find(({ allLineID }) => Number(allLineID) === sold.id)
      // A sale form has one row for each sold line, and its change goes to all lines delivered for
      // it. A change of 5 on a line delivered as 21 and 22 gives 5 for both.
      if (row) for (const { id } of deliveredOf(order, sold)) difPrices[id] = figure(row.difPrice)
    }
  } else if (contract.kind === purchase) {
    for (const line of signedLinesOf(order, contract)) {
      const row = rows.find(({ detailLineID }) => Number(detailLineID) === line.id)
      // A purchase form states the new price, so the change is worked out: 4000 against a final
      // price of 3950 gives 50.
      if (row) difPrices[line.id] = proposalOf(line, row).difPrice
    }
  } else {
    // Other kinds change by one sum for the whole contract, not line by line.
    return figure(form['applyPayMain.difConMoney'])
  }
  // Tests for the key and not the value, because a change of 0 is a valid answer for a line.
  return signedLinesOf(order, contract).every(({ id }) => id in difPrices) ? difPrices : undefined
}

function apply(trade: Trade, c: Context, form: Fields, ...kinds: Kind[]) {
  const found = findContract(trade, form[contractKey], ...kinds)
  if (!found) return '合同不存在'
  const { order, contract } = found
  const closed = whyClosed(order, contract)
  if (closed) return closed
  if (!signedOn(order, contract).signWeight) return '该合同尚未签收，不能补差'
  const change = changeIn(form, order, contract)
  // Compared with undefined on purpose: a change of 0 is falsy but complete.
  if (change === undefined) return '补差明细不完整，请刷新后重试'
  const draft = differenceDraft(order, contract, change, caller(c))
  // The form is held against the balance with this difference included. With 1000 open and a draft
  // of -50, that is 950.
  const stale = whyStale(form, contract, plus(openOn(order, contract), draft.amount))
  if (stale) return stale
  file(trade, order, differenceKindFor(contract), { ...draft, remark: notesOf(form) })
  return '申请成功'
}

/** `lineIds` are the positions of the form's rows that count. */
function savePrices(trade: Trade, form: Fields) {
  const found = findContract(trade, form[contractKey], purchase)
  if (!found) return '合同不存在'
  const closed = whyClosed(found.order, found.contract)
  if (closed) return closed
  const lines = signedLinesOf(found.order, found.contract)
  const chosen = text(form.lineIds).split(',')
  // Positions count from 0 in the unfiltered list, so "0,2" picks the first and third rows.
  // Filtering the rows earlier would shift them.
  const rows = linesIn(form).filter((_, at) => chosen.includes(String(at)))
  if (!rows.length) return '未选择任何明细'
  for (const row of rows) {
    const line = findIn(lines, row.detailLineID)
    // Replaces an earlier proposal and keeps the line's other details.
    if (line) line.details = { ...line.details, proposal: proposalOf(line, row) }
  }
  return '调整成功'
}

/**
 * An empty text filter matches everything, as every string contains the empty one. Both price
 * limits are inclusive, and an empty priceEnd sets no upper limit.
 */
function matches(row: Fields, filter: Fields) {
  const price = figure(row.unitPrice)
  return (
    ['steName', 'steSpec', 'steQuality'].every((name) => text(row[name]).includes(text(filter[name]))) &&
    price >= figure(filter.priceStart) &&
    (!text(filter.priceEnd) || price <= figure(filter.priceEnd))
  )
}

const saleForm = (order: Order, contract: Bill) => ({
  ...saleRecord(order, contract),
  pickBillLines: soldRows(order, contract),
})
const purchaseForm = (order: Order, contract: Bill) => ({
  ...purchaseRecord(order, contract),
  inLineList: inboundRows(order, contract),
})
const processingForm = (order: Order, contract: Bill) => ({
  ...processingRecord(order, contract),
  applyBalMain: differenceNameOf(contract),
})

/** The forms that reconcile a contract before it is settled. */
export function differenceEndpoints(world: World) {
  const loader = loaderOn(world, contractKey)
  // Reads the form from a JSON body. The purchase route calls apply itself, since its form comes
  // in the query.
  const posted = async (c: Context, ...kinds: Kind[]) => apply(world.trade, c, await c.req.json(), ...kinds)

  return new Hono()
    .get('/wechat/bal/saleDif', loader([sale], saleForm))
    .get('/wechat/bal/purDif', loader([purchase], purchaseForm))
    .get('/wechat/bal/procDif', loader([processing], processingForm))
    .get('/wechat/bal/transDif', loader([transport, shortTransport], carriageRecord))
    .post('/wechat/bal/purDifLines', async (c) => {
      const form = await c.req.json<Fields>()
      const found = findContract(world.trade, form[contractKey], purchase)
      if (!found) return c.json({ code: 500, msg: '合同不存在' })
      const filter = fieldsOf(form, 'inLine.')
      const inLineList = inboundRows(found.order, found.contract).filter((row) => matches(row, filter))
      return c.json({ code: 200, data: { inLineList } })
    })
    .get('/bal/updateDif', (c) => c.json({ code: 200, msg: savePrices(world.trade, c.req.query()) }))
    .get('/bal/addPurDif', (c) => c.json({ code: 200, data: { msg: apply(world.trade, c, c.req.query(), purchase) } }))
    .post('/bal/addSaleDif', async (c) => c.json({ code: 200, data: { msg: await posted(c, sale) } }))
    .post('/bal/addProcDif', async (c) => c.json({ code: 200, msg: await posted(c, processing) }))
    .post('/bal/addTransDif', async (c) =>
      c.json({ code: 200, data: { msg: await posted(c, transport, shortTransport) } }),
    )
}
