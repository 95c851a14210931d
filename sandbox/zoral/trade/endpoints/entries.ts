/*
 * Books the lines of a purchase contract into a depot and shows what has been entered so far.
 * Typed and matched forms are turned into lines by their own readers, then pass through one
 * routine that checks the depot, the lines, the bundle codes and the total weight before filing.
 * That routine returns a refusal or undefined, which each submit route wraps in its own reply
 * shape. Lines can be deleted from an application until it is approved.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure, plus } from '../../../exact.ts'
import type { World } from '../../../world.ts'
import { listedDepots, type Depot } from '../../depots.ts'
import { approved, billsOf, cancel, file, findBill, live, setLines, weightOf } from '../bills.ts'
import { rowsOf, text } from '../forms.ts'
import {
  bagCodesOf,
  booksTwice,
  bundleLine,
  ceilingOf,
  enteredWeight,
  entriesFor,
  entryLineRow,
  entryRow,
  feesOf,
  isCounted,
  linesToEnter,
  placed,
} from '../goods/entries.ts'
import { filesOf, slots, takeProof } from '../goods/files.ts'
import { goodsRow } from '../goods/rows.ts'
import { drawOn, findIn, linesOf } from '../goods/trail.ts'
import { arrival, entry } from '../kinds/goods.ts'
import { payment } from '../kinds/money.ts'
import { purchase } from '../kinds/purchase.ts'
import type { Bill, BillLine, Fields, Order, Trade } from '../model.ts'
import { isContractSettled } from '../money/accounts.ts'
import { findOrder, goodsOf } from '../orders.ts'

const takesEntries = (order: Order, contract: Bill) => contract.permit === 1 && !isContractSettled(order, contract)
/**
 * Spans all live entries of the order, not just those of one contract, so a code can't be used
 * again under a sister contract.
 */
const usedCodes = (order: Order) => bagCodesOf(linesOf(live(order, entry)))

const contractRow = ({ id, corp, billNo, details }: Bill) => ({
  id,
  billNo,
  sup: corp,
  transActionTypeName: details.transActionTypeName ?? '现货',
  isCorvuOrder: details.isCorvuOrder ?? 0,
})

function entryForm(order: Order, contract: Bill) {
  const { id, billNo, corpID, details } = contract
  // Matches by company alone: an approved payment to the same company counts even if it was made
  // for another contract of the order.
  const isPaid = approved(order, payment).some((paid) => paid.corpID === corpID)
  // Two flags read backwards: isShowBtn is 0 while entries are taken and '1' when they are not,
  // and isMsg is null once a payment is approved.
  return {
    mainID: id,
    tpContractMain: { id, billNo, endDeliDate: `${text(details.endDeliDate) || order.terms.delIDate} 00:00:00` },
    purLines: linesToEnter(order, contract).map((line) => ({
      ...goodsRow(order, line),
      mainID: id,
      mainBillNo: billNo,
      unitName: '件',
      surplusWeight: 0,
    })),
    isShowBtn: takesEntries(order, contract) ? 0 : '1',
    billWeight: ceilingOf(contract),
    inLineWeight: enteredWeight(order, contract),
    isMsg: isPaid ? null : '1',
    isIn0: 0,
    bagCodes: usedCodes(order),
    fileGuid: `entry-${id}-${order.bills.length}`,
    // The first entry settles it for the whole contract.
    transStorage: entriesFor(order, contract)[0]?.details.transStorage ?? null,
  }
}

type LinesOf = (form: Fields, contract: Bill, depot: Depot) => (BillLine | undefined)[]

const typedLines: LinesOf = (form, contract, depot) =>
  rowsOf(form, 'inLines').map((row) => {
    const source = findIn(contract.lines, row.dtLinkID)
    // The unknown line is kept as undefined and not dropped, so that enter refuses the form
    // instead of booking only part of it.
    if (!source) return undefined
    return drawOn(source, {
      weight: figure(row.weight),
      quantity: figure(row.quantity),
      goods: { ...goodsOf(row), ...placed(depot), bagCode: text(row.bagCode) },
      details: { surplusWeight: figure(row.surplusWeight), isChaiFen: figure(row.isChaiFen) },
    })
  })

/** The form holds the lines without a match too. */
const matchedLines: LinesOf = (form, contract, depot) =>
  rowsOf(form, 'inLineList')
    .filter(({ wareHourseInLineID }) => text(wareHourseInLineID))
    .map((row) => bundleLine(findIn(contract.lines, row.allLinkID), depot, row.wareHourseInLineID))

/** Files an entry, or tells why not. */
function enter(world: World, purID: unknown, form: Fields, read: LinesOf, by: Account) {
  const { trade } = world
  const found = findBill(trade, purID, purchase)
  if (!found || !takesEntries(found.order, found.bill)) return '该采购合同不能申请入库'
  const { order, bill: contract } = found
  const keepers = listedDepots(world).filter(({ depotID }) => depotID === Number(form['inMain.depotID']))
  // Several companies may be listed for the same depot. The one named in the form is preferred,
  // otherwise the first listed is taken.
  const depot = keepers.find(({ corpID }) => corpID === Number(form['inMain.depotCorpID'])) ?? keepers[0]
  if (!depot) return '请选择仓库'
  const lines = read(form, contract, depot)
  // The length is tested separately because every() is true for an empty list.
  if (!lines.length || !lines.every((line): line is BillLine => !!line && isCounted(line))) return '入库明细有误'

  const codes = bagCodesOf(lines)
  const used = usedCodes(order)
  // Has to come before the search for repeats: that search would return the empty code itself,
  // which is falsy and would pass as no repeat.
  if (codes.includes('')) return '捆包号不能为空'
  // A code is repeated if the order already uses it or if it stands earlier in the same form. In
  // A1, B2, A1 the third has its first index at 0, below its own 2, so A1 is reported.
  const repeated = codes.find((code, at) => used.includes(code) || codes.indexOf(code) < at)
  if (repeated) return `捆包号${repeated}已申请入库，请勿重复提交`
  if (booksTwice(trade, lines)) return '该捆包号已入库，请勿重复提交'
  // What was entered before counts too, and reaching the ceiling is allowed. With a ceiling of 130
  // and 120 entered, 10 more passes and 11 is refused.
  if (plus(enteredWeight(order, contract), weightOf(lines)) > ceilingOf(contract)) return '入库总重量超过合同重量30%'

  const details = {
    ...placed(depot),
    ...feesOf(form),
    actualDate: text(form['inMain.actualDate']),
    transStorage: figure(form.transStorage),
  }
  const { corp, corpID } = depot
  const draft = { by, corp, corpID, sourceID: contract.id, lines, details, remark: codes.join() }
  // The entry is filed first, as an argument, and then takes the proof kept under the contract's
  // id.
  takeProof(trade, contract.id, slots.proof, file(trade, order, entry, draft))
  return undefined
}
const outcome = (refusal?: string) => ({ code: refusal ? 500 : 200, msg: refusal ?? '提交成功' })

/** An application is void once its last line has gone. */
function deleteLine(trade: Trade, billID: unknown, lineID: unknown) {
  const bill = findBill(trade, billID, entry, arrival)?.bill
  const line = bill && findIn(bill.lines, lineID)
  if (!line) return '该明细不存在'
  // Once approved, the goods count as booked, so their lines have to stay.
  if (bill.permit === 1) return '该明细已入库，不能删除'
  const rest = bill.lines.filter((one) => one !== line)
  // The bill is emptied before it is cancelled, so a void application holds no lines.
  setLines(bill, rest)
  if (!rest.length) cancel(trade, bill)
  return '删除成功'
}

/** Purchased goods are booked into a depot. */
export const entryEndpoints = (world: World) =>
  new Hono()
    .get('/wechat/warehouse/changeOwner', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      // A contract stays listed as long as at least one of its lines is left to enter.
      const awaited = approved(order, purchase).filter((contract) => linesToEnter(order, contract).length)
      const data = {
        pager: { list: awaited.map(contractRow) },
        inMains: billsOf(order, entry).map((bill) => entryRow(order, bill)),
        ...(order.corvuOrderID && { isToCorvu: 1, corvuOrderID: order.corvuOrderID }),
      }
      return c.json({ code: 200, data })
    })
    .post('/wechat/warehouse/showLine', (c) => {
      const found = findBill(world.trade, c.req.query('tpContractMain.id'), purchase)
      if (!found) return c.json({ code: 500, msg: '采购合同不存在' })
      const data = entryForm(found.order, found.bill)
      return c.json({ code: 200, transStorage: data.transStorage, data })
    })
    .post('/storage/addInLine', async (c) =>
      c.json(outcome(enter(world, c.req.query('purMainID'), await c.req.json(), typedLines, caller(c)))),
    )
    .post('/storage/addInLineJM', async (c) => {
      // Same outcome as the typed route, but here the message sits inside data.
      const refusal = enter(world, c.req.query('purMainID'), await c.req.json(), matchedLines, caller(c))
      const { code, msg } = outcome(refusal)
      return c.json({ code, data: { msg } })
    })
    .get('/wechat/warehouse/showLogLine', (c) => {
      const found = findBill(world.trade, c.req.query('inMain.id'), entry, arrival)
      if (!found) return c.json({ code: 500, msg: '入库申请不存在' })
      const { order, bill } = found
      const data = {
        mainID: bill.id,
        inLine: { ...entryRow(order, bill), billFlowFiles: filesOf(world.trade, bill.id) },
        inLines: bill.lines.map((line) => entryLineRow(order, bill, line)),
      }
      return c.json({ code: 200, data })
    })
    .get('/storage/deleteInLine', (c) =>
      c.json({ msg: deleteLine(world.trade, c.req.query('inLine.mainID'), c.req.query('inLine.id')) }),
    )
