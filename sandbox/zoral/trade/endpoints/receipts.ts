/*
 * Lists the sales on which a customer still owes something and writes money from the customer's
 * account off against them. An order takes part once it has an approved sale contract; the two
 * travel together as a `Sold` through the list, the write-offs and the view of payments on behalf.
 * A write-off first runs its refusals, then takes the amount from the company's account and marks
 * the order's side, either with a receipt or by flagging charges as paid. The list derives its
 * amounts from the order and its bills on every request, so it follows these changes.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { dayOf } from '../../../days.ts'
import { figure, sum } from '../../../exact.ts'
import { pagerOf } from '../../../pager.ts'
import type { World } from '../../../world.ts'
import { approved, isLive, record } from '../bills.ts'
import { orderRow, unpaid } from '../figures.ts'
import { behalf, receipt } from '../kinds/money.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Order, Trade } from '../model.ts'
import { applicationsOn, isContractSettled } from '../money/accounts.ts'
import { bookTo, corpMoneyOf } from '../money/companies.ts'
import { openCharges, penaltiesOf, penaltyKinds } from '../money/penalties.ts'
import { findOrder } from '../orders.ts'

/**
 * An order together with its approved sale contract. Code that takes a `Sold` needn't ask again
 * whether the contract exists.
 */
interface Sold {
  order: Order
  contract: Bill
}
/**
 * Takes the first approved sale, and gives undefined for a missing order as well as for one
 * without such a contract.
 */
function soldOf(order?: Order): Sold | undefined {
  const contract = order && approved(order, sale)[0]
  return contract && { order, contract }
}

/**
 * `permit` picks the stage of the application: 1 is an approved difference, which `leftOf` counts
 * as evened out, and 0 is a waiting one, which blocks `writeOff`.
 */
const hasDifference = ({ order, contract }: Sold, permit: 0 | 1) =>
  applicationsOn(order, contract, 'difference').some((bill) => isLive(bill) && bill.permit === permit)

/** An approved difference has evened the contract out, whatever its amount was. */
const leftOf = (sold: Sold) =>
  isContractSettled(sold.order, sold.contract) || hasDifference(sold, 1) ? 0 : unpaid(sold.order)

/**
 * Penalties keep a sale on the list after its price is paid: with nothing left and a `difcountfee`
 * of 30 it still shows.
 */
function awaitsWriteOff(sold: Sold) {
  const { isPenalty, difcountfee } = penaltiesOf(sold.order)
  return leftOf(sold) > 0 || isPenalty || difcountfee > 0
}

function receiptRow(trade: Trade, sold: Sold) {
  const { order, contract } = sold
  const { corp, createDate, overDays, gatherMoney } = orderRow(order)
  // Counts the approved payments on behalf whose details carry this record type.
  const countOf = (recordType: number) =>
    approved(order, behalf).filter(({ details }) => details.recordType === recordType).length
  // `shouldGatherMoney` is the full contract amount, while `leftMoney` follows `leftOf` and drops
  // to 0 once the contract is settled or its difference approved. `isPass` is 1 from the first
  // overdue day.
  return {
    id: contract.id,
    orderID: order.id,
    corp,
    createDate,
    isBehalf: countOf(0),
    isPromise: countOf(1),
    isPass: Number(overDays > 0),
    overDays,
    corpMoney: corpMoneyOf(trade, corp),
    conMoney: contract.amount,
    gatherMoney,
    shouldGatherMoney: contract.amount,
    leftMoney: leftOf(sold),
    ...penaltiesOf(order),
    isFinBal: Number(isContractSettled(order, contract)),
  }
}

/** 1, or why not. -1: no such sale or amount; -2: a difference is waiting; -4: the account is short; -5: settled. */
function writeOff(trade: Trade, sold: Sold | undefined, amount: number, by: Account) {
  if (!sold || amount <= 0) return -1
  const { order, contract } = sold
  const { corpName: corp, corpID } = order.customer
  // The order of these checks decides the code: a settled contract answers -5 even if a difference
  // is also waiting or the account is short.
  if (isContractSettled(order, contract)) return -5
  if (hasDifference(sold, 0)) return -2
  if (amount > corpMoneyOf(trade, corp)) return -4
  // The same amount leaves the company's account and enters the order as a receipt tied to the
  // contract by `sourceID`. With 1000 in the account, writing off 400 books -400 and records 400;
  // an amount of exactly 1000 would pass too.
  bookTo(trade, corp, -amount)
  record(trade, order, receipt, { by, corp, corpID, sourceID: contract.id, amount })
  return 1
}

/** 1, or why not. -1: no such charge; -2: settled; -4: the account is short. */
function writeOffPenalty(trade: Trade, sold: Sold | undefined, penaltyType?: string) {
  const kind = penaltyKinds.get(penaltyType)
  // An unknown penalty type or a missing sale gives no charges, so both end in the same -1 as a
  // sale with nothing open.
  const charges = sold && kind ? openCharges(sold.order, kind) : []
  if (!sold || !charges.length) return -1
  if (isContractSettled(sold.order, sold.contract)) return -2
  const { corpName } = sold.order.customer
  // The open charges of this kind are paid together or not at all: 30 and 20 need 50 in the
  // account, and with 40 neither is marked.
  const amount = sum(charges, (charge) => charge.amount)
  if (amount > corpMoneyOf(trade, corpName)) return -4
  bookTo(trade, corpName, -amount)
  for (const { details } of charges) details.isPaid = true
  return 1
}

function behalfOf({ order, contract }: Sold) {
  const { corp, billNo, amount: conMoney } = contract
  // The bill's details are spread first, so the named keys win. `conMoney` and `leftMoney`
  // describe the whole contract and repeat on each row.
  const behalfLines = approved(order, behalf).map(({ createDate, amount, details, ...payer }) => ({
    ...details,
    createDate: dayOf(createDate),
    bizDate: dayOf(createDate),
    corpName: payer.corp,
    behalfMoney: amount,
    conMoney,
    leftMoney: unpaid(order),
  }))
  return { saleBillMain: { corp, billNo, conMoney }, behalfLines }
}

/** What customers have paid in is written off against their orders. */
export function receiptEndpoints(world: World) {
  const findSold = (id: unknown) => soldOf(findOrder(world.trade, id))

  return new Hono()
    .get('/wechat/order/gatherList', (c) => {
      // An order id must match exactly and makes the company name irrelevant. Otherwise the name
      // may match in part, and the default '' matches every company.
      const { 'saleBillMain.orderID': id, 'saleBillMain.corp': corp = '', 'saleBillMain.isPass': late } = c.req.query()
      const rows = world.trade.orders
        .filter((order) => (id ? String(order.id) === id : order.customer.corpName.includes(corp)))
        .flatMap((order) => soldOf(order) ?? [])
        .filter(awaitsWriteOff)
        .map((sold) => receiptRow(world.trade, sold))
      // Lateness is filtered last because `isPass` exists only on the finished rows. Values other
      // than '0' and '1' leave the list whole.
      const found = late === '0' || late === '1' ? rows.filter(({ isPass }) => isPass === Number(late)) : rows
      return c.json({ code: 200, data: { pager: pagerOf(c, found) } })
    })
    .get('/order/addGather', (c) => {
      const { 'applyPayMain.orderID': id, 'saleBillMain.leftMoney': amount } = c.req.query()
      return c.json({ code: 200, msg: writeOff(world.trade, findSold(id), figure(amount), caller(c)) })
    })
    .get('/order/addGatherPenalty', (c) => {
      const { orderID, penaltyType } = c.req.query()
      return c.json({ code: 200, msg: writeOffPenalty(world.trade, findSold(orderID), penaltyType) })
    })
    .get('/wechat/order/showBehalfLine', (c) => {
      const sold = findSold(c.req.query('saleBillMain.orderID'))
      return c.json(sold ? { code: 200, data: behalfOf(sold) } : { code: 500, msg: '订单不存在' })
    })
}
