/*
 * Serves the invoice stage of an order, from the page that shows what can be invoiced to the
 * decision on a filed application. The stage page and the filing both start from linesToInvoice
 * and feesToInvoice, so a submitted sum is measured against the amounts the page was given. Filing
 * leaves a bill in world.trade, and approval or return then looks it up by id and needs its permit
 * to be 0 still. Admission is tested at filing and again at approval, because the order may have
 * changed in between. Refusals are returned as negative numbers or as code 500.
 */
import { Hono, type Context } from 'hono'
import { caller, userOf, type Account } from '../../../accounts.ts'
import { dayOf } from '../../../days.ts'
import { figure, minus, plus, sum } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { approve, approved, billsOf, file, findBill, live, turnDown } from '../bills.ts'
import { rowsOf, text } from '../forms.ts'
import { stageOrder } from '../goods/rows.ts'
import { chargeOf, finalPriceOf, keptWeightOf, signedRow, signedRows } from '../goods/signed.ts'
import { pickedFrom } from '../goods/trail.ts'
import {
  admissionOf,
  awaitsPayment,
  feesToInvoice,
  invoiceDraft,
  invoiceRow,
  linesToInvoice,
  titleOf,
  type Fees,
} from '../invoices.ts'
import { invoice } from '../kinds/money.ts'
import { sale } from '../kinds/sale.ts'
import type { Fields, FiledLine, Order, Trade } from '../model.ts'
import { findOrder } from '../orders.ts'

/**
 * Uses the first approved sale contract. An order without one gives null, so the page must cope
 * with a missing sale. The address is also null when the customer is marked as having none,
 * whatever the address field holds.
 */
function saleRow(order: Order) {
  const [contract] = approved(order, sale)
  if (!contract) return null
  const { corpName, contact, mobile, address, hasNoAddress } = order.customer
  return {
    orderID: order.id,
    corp: corpName,
    counterPartrepr: contact,
    supMobileTel: mobile,
    supAddress: hasNoAddress ? null : address,
    createDate: dayOf(contract.createDate),
    inVoiceType: figure(contract.details.inVoiceType),
  }
}

/**
 * The two lists differ: pickMains has the order's invoice bills whatever their state, while the
 * pager has just the live ones that have no voiceNO yet. isLeftMoney is 1 when the order does not
 * await payment, which is one of the conditions that apply checks again.
 */
function stage(order: Order, merchant: Account) {
  const unissued = live(order, invoice).filter(({ details }) => !details.voiceNO)
  return {
    order: stageOrder(order),
    orderConTypeName: order.terms.conTypeName,
    sale: saleRow(order),
    corpVoiceInfo: titleOf(order.customer),
    pickBillLines: signedRows(order, linesToInvoice(order)),
    ...feesToInvoice(order),
    voiceSum: 0,
    isLeftMoney: Number(!awaitsPayment(order)),
    isMonthgap: 0,
    orderCustMapId: order.customer.custMapID,
    loginCustMapId: order.customer.custMapID,
    sessionUser: userOf(merchant),
    loginUserInfo: userOf(merchant),
    pickMains: billsOf(order, invoice).map((bill) => invoiceRow(order, bill)),
    pager: { list: unissued.map((bill) => invoiceRow(order, bill)) },
  }
}

/** Only the expected loss is named in a form. The other fees show in what its sum has beyond the lines. */
function feesIn(order: Order, form: Fields, beyondLines: number) {
  // Tries the four combinations of the unnamed fees and takes the first whose total equals the
  // excess exactly. With a discountFee of 30, an lsMoney of 20 and an excess of 50, the first
  // three miss and the pair matches. An excess of 40 matches nothing, so the result is undefined
  // and apply refuses.
  const { penaltyInterest, discountFee, lsMoney } = feesToInvoice(order)
  const named: Fees = form.penaltyInterest ? { penaltyInterest } : {}
  return [{}, { discountFee }, { lsMoney }, { discountFee, lsMoney }]
    .map((others): Fees => ({ ...named, ...others }))
    .find((taken) => plus(...Object.values(taken)) === beyondLines)
}

/** 1: filed; -1: not admitted, a line is taken, or the sum isn't right to the cent. */
function apply(trade: Trade, form: Fields, by: Account) {
  // voiceSum and orderID are split off, so that what remains in asked goes into the draft. Nothing
  // is filed until the order, the lines and the sum have all passed.
  const { orderID, voiceSum, ...asked } = fieldsOf(form, 'applyVoiceMain.')
  const order = findOrder(trade, orderID)
  if (!order || !isAdmitted(order, asked.isgross) || awaitsPayment(order)) return -1
  const ids = rowsOf(form, 'pickBillLines').map(({ id }) => id)
  const lines = pickedFrom(linesToInvoice(order), ids)
  // The excess is the submitted sum less the charges of the picked lines: 1050 against lines of
  // 1000 leaves 50 for feesIn to explain. If the lines could not be picked, taken is falsy as well
  // and the same -1 covers it.
  const taken = lines && feesIn(order, form, minus(figure(voiceSum), sum(lines, chargeOf)))
  if (!taken) return -1
  file(trade, order, invoice, invoiceDraft(order, lines, by, taken, asked))
  return 1
}

/** `isgross` 1: the merchant stakes the order's dividend on the supplier's invoice. */
function isAdmitted(order: Order, isgross: unknown) {
  // Admission 0 passes outright. Code -6 passes only together with isgross 1, and other codes
  // refuse whatever isgross says.
  const admission = admissionOf(order)
  return admission === 0 || (admission === -6 && Number(isgross) === 1)
}

/**
 * The spread comes first, so the final price, the kept weight and the charge replace fields of the
 * same name from signedRow.
 */
const approvalRow = (order: Order, line: FiledLine) => ({
  ...signedRow(order, line),
  salePrice: finalPriceOf(line),
  weight: keptWeightOf(line),
  saleMoney: chargeOf(line),
})

/** A merchant applies for the customer's invoice, and agrees to the application or returns it. */
export function invoiceEndpoints(world: World) {
  // Builds the handler for both line listings, which differ only in the response key and the row
  // function. The search is limited to invoices, so the id of another kind of bill is reported as
  // not found.
  const linesAs = (key: string, row: (order: Order, line: FiledLine) => object) => (c: Context) => {
    const found = findBill(world.trade, c.req.query('id'), invoice)
    if (!found) return c.json({ code: 500, msg: '开票申请不存在' })
    return c.json({ code: 200, data: { [key]: found.bill.lines.map((line) => row(found.order, line)) } })
  }
  // Yields the application only while its permit is 0. Once it is decided, a repeated approval or
  // return finds nothing and answers -1, so a decision is not applied twice.
  function waiting(c: Context) {
    const found = findBill(world.trade, c.req.query('applyVoiceMain.id'), invoice)
    return found?.bill.permit === 0 ? found : undefined
  }

  return new Hono()
    .post('/wechat/sign/checkPickLineSteel', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      return c.json(order ? { code: 200, data: stage(order, caller(c)) } : { code: 500, msg: '订单不存在' })
    })
    .post('/wechat/sign/checkPickLineDetail', linesAs('pickLines', signedRow))
    .post('/wechat/sign/showApplyVoiceLine', linesAs('applyVoiceLines', approvalRow))
    .get('/sign/isCanVoice', (c) => {
      // Passes on the raw admission code, so the page can tell -6, which isgross can overcome,
      // from the other refusals. -9 stands for an order that was not found.
      const order = findOrder(world.trade, c.req.query('applyVoiceMain.orderID'))
      return c.json(order ? admissionOf(order) : -9)
    })
    .get('/sign/saveApplyVoice', (c) => c.json(apply(world.trade, c.req.query(), caller(c))))
    .get('/sign/applyVoicePermit', (c) => {
      const found = waiting(c)
      if (!found || !isAdmitted(found.order, c.req.query('applyVoiceMain.isgross'))) return c.json(-1)
      approve(world.trade, found.order, found.bill)
      return c.json(1)
    })
    .get('/sign/applyVoiceBack', (c) => {
      const found = waiting(c)
      if (!found) return c.json(-1)
      turnDown(world.trade, found.bill, '已退回', text(c.req.query('applyVoiceMain.remark')))
      return c.json(1)
    })
}
