/*
 * Opens and files the purchases that supply an order. Opening the form gathers the order's
 * approved sale contract, the lines that still lack supply and the merchant's wallet and
 * guarantee. Submitting reads the chosen rows back, checks them against the order as it stands by
 * then and files a purchase bill. Without an approved sale the form lists no needed lines and a
 * submission is refused. The list for a stock sale takes its order from the form that the same
 * caller opened last, so that form has to be opened first.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure, minus, sum } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { approved, billRow, billsOf, file, live, walletCovers } from '../bills.ts'
import { marginOf, orderRow, total } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { guaranteeOf } from '../guarantee.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, Line, Order, Trade } from '../model.ts'
import { findOrder, goodsOf, lineRow } from '../orders.ts'
import { supplyOf } from '../purchase.ts'
import { balanceOf } from '../wallet.ts'

/** A purchase has codes of its own for the measuring modes. */
const measures: { [name: string]: number } = { 抄码: 14008, 过磅: 14006, 理算: 14007 }

/**
 * `lineRow` is spread first, so the keys below replace its own where the names meet. `orderWeight`
 * and `syWeight` both start at the needed weight, and `purchaseRecord` drops rows by the latter. A
 * measure name that `measures` lacks yields undefined, which JSON leaves out; an unset price goes
 * out as 0.
 */
function neededRow(order: Order, contract: Bill, line: Line) {
  const { neededWeight, neededQuantity } = supplyOf(order, line)
  return {
    ...lineRow(order, line),
    orderLineID: line.id,
    orderID: order.id,
    orderBillNo: contract.billNo,
    measure: measures[text(line.goods.measureName)],
    orderQuantity: neededQuantity,
    orderWeight: neededWeight,
    syWeight: neededWeight,
    tempSalePrice: line.salePrice ?? 0,
    tempTransPrice: line.tranPrice ?? 0,
    tempProcPrice: line.procPrice ?? 0,
    tempFeePrice: line.feePrice ?? 0,
    tempMovePrice: line.movePrice ?? 0,
  }
}

/**
 * The first two keys are defaults that `billRow` may override; `sup` and `bizDate` come after it
 * and win. Ten characters are the length of a day written as YYYY-MM-DD.
 */
const purchaseRow = (order: Order, bill: Bill) => ({
  isCorvuOrder: 0,
  allBillID: null,
  ...billRow(order, bill),
  sup: bill.corp,
  bizDate: bill.createDate.slice(0, 10),
})

/**
 * The first approved sale bill serves as the contract. Without one the needed lines are empty, the
 * contract quantity sums nothing and the merchant stands in as operator, so the form still opens.
 */
function purchaseRecord(trade: Trade, order: Order, merchant: Account) {
  const { customer, terms, lines } = order
  const [contract] = approved(order, sale)
  const needed = contract ? lines.map((line) => neededRow(order, contract, line)) : []
  return {
    saleBillMain: {
      ...terms,
      orderID: order.id,
      custName: customer.corpName,
      counterPartrepr: customer.contact,
      custMapTel: customer.mobile,
      operator: (contract?.by ?? merchant).contact,
      conQuantity: sum(contract?.lines ?? [], ({ quantity }) => quantity),
      conWeight: total(order, 'soldWeight'),
      conMoney: total(order, 'saleConMoney'),
      deliDate: terms.delIDate,
      outTypeName: orderRow(order).outTypeName,
      arrstation: terms.detailAreas,
      remark: terms.costs,
    },
    needStockList: needed.filter(({ syWeight }) => syWeight > 0),
    tempMainList: billsOf(order, purchase).map((bill) => purchaseRow(order, bill)),
    purConMoney: sum(live(order, purchase), ({ amount }) => amount),
    isInOrIsPay: Number(total(order, 'inWeight') > 0 || total(order, 'payMoney') > 0),
    guarantee: guaranteeOf(trade, merchant),
    availablePavexMoney: balanceOf(trade, merchant),
    saleML: marginOf(order),
  }
}

/** `ids` are the positions of the form's rows that count. */
function submit(trade: Trade, form: Fields, ids: string[], merchant: Account) {
  const order = findOrder(trade, form.orderID)
  if (!order || !approved(order, sale).length) return '没有有效的销售合同'
  const { id, sup, supID, ...details } = fieldsOf(form, 'tempPurContractMain.')
  const formID = text(id)
  // The form's `id` is stored in the bill's details as `formID`, so a second submission of the
  // same form meets the bill that the first one filed.
  if (billsOf(order, purchase).some((bill) => bill.details.formID === formID)) return '该采购合同已提交，请勿重复提交'
  if (!figure(supID)) return '请选择供应商'

  // `ids` count positions among the rows as posted, so this filter has to run before anything
  // drops or reorders rows. With ids '0,2' the first and third of three rows stay. An empty text
  // splits into [''], which matches no position, and the empty list is refused below.
  const lines = rowsOf(form, 'needStockList')
    .filter((_, at) => ids.includes(String(at)))
    .map((row) => ({
      lineID: Number(row.orderLineID),
      weight: figure(row.orderWeight),
      quantity: figure(row.orderQuantity),
      price: figure(row.supQuotePrice),
      goods: goodsOf(row),
    }))
  // Supply is worked out afresh here, because another purchase may have covered a line since the
  // form was opened.
  const needed = order.lines.filter((line) => supplyOf(order, line).neededWeight > 0).map((line) => line.id)
  if (!lines.length || lines.some(({ weight, price }) => weight <= 0 || price <= 0)) return '采购明细有误'
  if (lines.some(({ lineID }) => !needed.includes(lineID))) return '所选明细已采购，请刷新后重试'

  // The deposit counts when `supUsedPavex` is 1: an amount of 500 sent with a 0 there gives a
  // deposit of 0.
  const draft = {
    by: merchant,
    corp: text(sup),
    corpID: figure(supID),
    lines,
    details: { ...details, formID },
    remark: text(form['tempSaleBillMain.saleRemark']),
    deposit: Number(form.supUsedPavex) === 1 ? figure(form.supPavexMoney) : 0,
  }
  // The wallet check needs the finished draft and must precede `file`, so that a refusal leaves
  // the order without a new bill.
  if (!walletCovers(trade, draft)) return 'Pavex可用余额不足，请先充值'
  file(trade, order, purchase, draft)
  return '提交成功'
}

/** A line as a stock sale has it: what no supplier delivers, and how much of that is matched. */
export function stockSaleRow(order: Order, line: Line) {
  // For a line of 10 with 4 bought, `orderWeight` is 6. The quantity remains that of the whole
  // line.
  const { boughtWeight, matchedWeight } = supplyOf(order, line)
  return {
    ...lineRow(order, line),
    orderWeight: minus(line.weight, boughtWeight),
    orderQuantity: line.quantity,
    matchCount: matchedWeight,
  }
}

/**
 * The map and the counter below belong to one call of this function, shared by its routes and lost
 * with it. The map compares accounts by identity, so `caller` must give the same object for the
 * same account.
 */
export function purchaseEndpoints(world: World) {
  /** The list for a stock sale is asked for without an order: it is the one that the merchant had open last. */
  const lastOpened = new Map<Account, Order>()
  // Raised before use, so the first form gets 410001.
  let lastFormID = 410_000

  return new Hono()
    .get('/wechat/pur/purIndex', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      lastOpened.set(caller(c), order)
      const data = { ...purchaseRecord(world.trade, order, caller(c)), tempPurContractMainID: ++lastFormID }
      return c.json({ code: 200, data })
    })
    .post('/pur/submitPur', async (c) => {
      const msg = submit(world.trade, await c.req.json(), text(c.req.query('ids')).split(','), caller(c))
      return c.json({ code: 200, data: { msg } })
    })
    .post('/wechat/pur/stockResource', (c) => {
      // Lines bought in full come out at 0 and are dropped. A missing approval doesn't empty the
      // list; it is told in `msg` beside it.
      const order = lastOpened.get(caller(c))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      const needStockList = order.lines.map((line) => stockSaleRow(order, line)).filter((row) => row.orderWeight > 0)
      const msg = approved(order, sale).length ? null : '销售合同尚未审核通过'
      return c.json({ code: 200, data: { needStockList, msg } })
    })
}
