/*
 * Shows an order as a sale form and turns the submitted form into a sale contract. The application
 * reads the rows into new lines, then asks in turn whether a contract already exists, whether
 * guarantee and credit carry the amount and whether the wallet covers the draft. The order takes
 * over the new lines and terms after those checks have passed, just before the bill is filed, so a
 * refusal leaves it as it was. While a live contract exists, lines can't be deleted. The remaining
 * routes answer small questions of the form about the delivery day and the customer's standing.
 */
import { Hono } from 'hono'
import { caller, userOf, type Account } from '../../../accounts.ts'
import { dayText } from '../../../days.ts'
import { figure, plus, sum } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { amountOf, approved, billRow, billsOf, file, live, walletCovers } from '../bills.ts'
import { reviewOf } from '../customers.ts'
import { marginOf, orderRow, total } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { guaranteeOf, leftForCompany } from '../guarantee.ts'
import { sale, saleDraft } from '../kinds/sale.ts'
import type { Bill, Fields, Line, Order, Trade } from '../model.ts'
import { findLine, findOrder, goodsOf, lineRow, pricesOf } from '../orders.ts'
import { cash, onUnloading } from '../terms.ts'
import { balanceOf } from '../wallet.ts'

/** The wallet covers a shortfall, or pays a share of the contract. */
const coversShortfall = 22
export const paysShare = 33
/**
 * An amount sent with another code is ignored: `order.pavexMoney` of 300 counts as 300 with code
 * 22 and as 0 with code 33.
 */
export const coverIn = (form: Fields) =>
  Number(form['order.isPavex']) === coversShortfall ? figure(form['order.pavexMoney']) : 0
/**
 * Works the form's code back out of the filed amounts. Cover is asked first because a shortfall
 * contract may carry a deposit too: cover 200 with deposit 500 is 22, a deposit alone is 33,
 * neither is 0.
 */
function walletCode(contract?: Bill) {
  if (contract?.cover) return coversShortfall
  return contract?.deposit ? paysShare : 0
}

function saleRecord(trade: Trade, order: Order, merchant: Account) {
  const { customer, lines } = order
  // Takes the first live contract, approved or not. Without one the form falls back on permit -1
  // and an empty remark.
  const [contract] = live(order, sale)
  const review = reviewOf(trade, customer)
  const ifReachable = (way: string) => (customer.isUnreachable ? null : way)
  return {
    order: {
      ...orderRow(order),
      custName: customer.corpName,
      custID: customer.custID,
      custMapID: customer.custMapID,
      custContacter: customer.contact,
      custTel: customer.mobile,
      custFax: ifReachable('0510-88886667'),
      custEmail: ifReachable(`buyer${customer.corpID}@customer.example`),
      conQuantity: sum(lines, ({ quantity }) => quantity),
      conWeight: sum(lines, ({ weight }) => weight),
      preOrderTime: null,
      isPavex: walletCode(contract),
      pavexMoney: contract?.cover ?? 0,
    },
    orderDetails: lines.map((line) => ({
      ...lineRow(order, line),
      equalsStr: `${order.id}-${line.id}`,
      realWeight: line.weight,
      realQuantity: line.quantity,
    })),
    tempSaleBillMain: {
      ...contract?.details,
      permit: contract?.permit ?? -1,
      status: Number(order.isCancelled),
      saleRemark: contract?.remark ?? '',
      preGrossRate: contract?.details.preGrossRate ?? null,
    },
    tempSaleBillMains: billsOf(order, sale).map((bill) => billRow(order, bill)),
    applySale: review,
    leftMoney: leftForCompany(trade, merchant, customer.corpName) ?? 0,
    isApplyVIP: customer.hasNoReview ? '0' : '1',
    applyRealName: { dbDateStart: dayText(-280) },
    isRealNameBack: Number(!customer.isUnreachable),
    xuFangTelNo: ifReachable('0510-88886666'),
    corpLastYearAvgMonthRate: 2.35,
    loginUser: userOf(merchant),
    guarantee: guaranteeOf(trade, merchant),
    availablePavexMoney: balanceOf(trade, merchant),
    qkywmlv: marginOf(order),
    isCalApplyDel: Number(contract?.permit === 1),
    isDJXK: 0,
    fileID: order.id * 10 + 9,
    uploadUrl: 'sale',
  }
}

/** The lines as the form has them, or nothing when one isn't the order's or has no weight or price. */
function pricedLines(order: Order, rows: Fields[]) {
  // Builds new line objects, leaving the order's own untouched, so `apply` can still refuse
  // afterwards.
  const lines: Line[] = []
  for (const row of rows) {
    const line = order.lines.find(({ id }) => id === Number(row.id))
    if (!line || figure(row.realWeight) <= 0 || figure(row.salePrice) <= 0) return undefined
    // The order's line comes first and the form's prices, weight and quantity replace its values.
    // Goods are merged one level deeper, so properties that the form doesn't send survive.
    lines.push({
      ...line,
      ...pricesOf(row),
      goods: { ...line.goods, ...goodsOf(row) },
      weight: figure(row.realWeight),
      quantity: figure(row.realQuantity),
    })
  }
  // A form with fewer or more rows than the order has lines is refused as a whole; a contract
  // covers the full order.
  return lines.length === order.lines.length ? lines : undefined
}

/** Whoever doesn't pay cash needs the merchant's guarantees, and credit for what the wallet doesn't cover. */
function creditRefusal(trade: Trade, { customer, terms }: Order, merchant: Account, amount: number, cover: number) {
  if (terms.conType === cash) return undefined
  if (guaranteeOf(trade, merchant).permit !== 1) return '-7'
  const guaranteed = leftForCompany(trade, merchant, customer.corpName)
  if (guaranteed === undefined) return terms.conType === onUnloading ? '-8' : '-5'
  // The wallet's cover doesn't help here: the merchant's guarantee for this company has to carry
  // the full amount by itself.
  if (amount > guaranteed) return '-6'
  if (customer.isCreditFrozen) return '-10'
  // Being exempt from review skips the credit limit below, but neither the guarantees nor the
  // freeze above.
  if (customer.hasNoReview) return undefined
  // With credit of 700 left, a cover of 300 carries an amount of 1000 and a cover of 200 gives
  // '-10'. Credit below zero counts as 0, so it doesn't eat into the cover.
  return amount > plus(Math.max(0, reviewOf(trade, customer).leftMoney), cover) ? '-10' : undefined
}

function apply(trade: Trade, form: Fields, merchant: Account) {
  const rows = rowsOf(form, 'orderDetails')
  const order = findOrder(trade, rows[0]?.mainID)
  if (!order || order.isCancelled) return '-1'
  // Approval is asked about first to get its own code; the other way round, an approved contract
  // that is also live would answer '-2'.
  if (approved(order, sale).length) return '-3'
  if (live(order, sale).length) return '-2'
  const lines = pricedLines(order, rows)
  if (!lines) return '-1'

  const details = fieldsOf(form, 'tempSaleBillMain.')
  const code = Number(form['order.isPavex'])
  // The deposit comes from `psPavex` under either wallet code, the cover under 22 alone. With 100
  // in `psPavex` and 50 in `order.pavexMoney`, code 22 gives 100 and 50, code 33 gives 100 and 0,
  // and other codes give 0 and 0.
  const draft = {
    ...saleDraft(order, lines, merchant),
    details,
    remark: text(details.saleRemark),
    deposit: code === coversShortfall || code === paysShare ? figure(form.psPavex) : 0,
    cover: coverIn(form),
  }
  const refusal = creditRefusal(trade, order, merchant, amountOf(draft.lines), draft.cover)
  if (refusal) return refusal
  if (!walletCovers(trade, draft)) return '-1'

  // From here on the order changes, so a new check belongs above. An empty delivery area in the
  // form keeps the one that the order has.
  order.lines = lines
  order.terms.grossType = text(details.grossType)
  order.terms.detailAreas = text(form['order.detailAreasNew']) || order.terms.detailAreas
  file(trade, order, sale, draft)
  return '1'
}

export const saleEndpoints = (world: World) =>
  new Hono()
    .get('/wechat/sale/saleIndex', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      return c.json({ code: 200, data: saleRecord(world.trade, order, caller(c)) })
    })
    .post('/sale/getNowTime', (c) => c.json(text(c.req.query('delIDate')) < dayText() ? '0' : '1'))
    .post('/sale/checkPaidInMoney', (c) => {
      const { customers, orders } = world.trade
      const customer = customers.find(({ custMapID }) => custMapID === c.req.query('custMapID'))
      // For an unknown customer this compares with undefined, which no order's customer equals, so
      // the sum runs over nothing and the capital falls back to the fixed text.
      const ofLastYear = orders.filter((order) => order.customer === customer && order.createDate > dayText(-365))
      return c.json({
        alreadyPaidMoney: customer?.paidInCapital ?? '1000万',
        allConMoney: sum(ofLastYear, (order) => total(order, 'saleConMoney')),
      })
    })
    .post('/sale/deleteDetail', (c) => {
      const found = findLine(world.trade, c.req.query('orderLineID'))
      if (!found) return c.json({ code: 0, msg: '该明细不存在' })
      const { order, line } = found
      // A live contract was drawn up from the full set of lines, so the set is frozen while it
      // exists.
      if (live(order, sale).length) return c.json({ code: 0, msg: '销售合同已提交，不能删除明细' })
      // Puts a new array in place, so code still holding the earlier one doesn't see it shrink.
      order.lines = order.lines.filter((one) => one !== line)
      return c.json({ code: 1, msg: '删除成功' })
    })
    .post('/sale/apply', async (c) => c.json({ code: apply(world.trade, await c.req.json(), caller(c)) }))
