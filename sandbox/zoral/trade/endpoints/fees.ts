/*
 * Handles the payment of processing and storage fees, and changes to the rates that depots charge.
 * The form routes gather the fee, what was already applied for and paid, and the carriers that may
 * have paid on someone's behalf. Both payment routines find the bill, run the same refusal checks
 * against a fee of their own reckoning, and only then apply for the payment. Rate changes are
 * barred while a payment for the bill is waiting.
 */
import { Hono } from 'hono'
import { caller, userOf, type Account } from '../../../accounts.ts'
import { figure, minus, plus, sum, times } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { companyAccountOf, noAccount } from '../../bankAccounts.ts'
import { approved, findBill } from '../bills.ts'
import { isSettled } from '../figures.ts'
import { rowsOf, text } from '../forms.ts'
import { following } from '../goods/trail.ts'
import { arrival, entry, processing, shortTransport, transport } from '../kinds/goods.ts'
import { payment } from '../kinds/money.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, Order, Trade } from '../model.ts'
import { findContract, moneyOn, paidOn, signedOn, takesPayments } from '../money/accounts.ts'
import { corpMoneyOf } from '../money/companies.ts'
import {
  chargedStorages,
  feeLinesOf,
  feeOf,
  feePriceOf,
  feeTypeOf,
  setFees,
  storageIDOf,
  storagesOf,
} from '../money/depotFees.ts'
import { applyForPayment, isPaymentWaiting, paymentTypes } from '../money/payments.ts'

/**
 * The storage route tells success from refusal by comparing with this text, so payForStorage has
 * to return this very constant.
 */
const filed = '提交成功'
const appliedFor = (order: Order, contract: Bill) => sum(moneyOn(order, contract), ({ amount }) => amount)

const headOf = (order: Order, { id, billNo }: Bill) => ({
  id,
  billNo,
  orderID: order.id,
  orderBillNo: approved(order, sale)[0]?.billNo ?? null,
})

/** Each of them may have paid a fee on the platform's behalf. */
function carriersOf(order: Order) {
  const bills = [...approved(order, transport), ...approved(order, shortTransport)]
  // One entry for each company, however many transports it ran. If the name differs between its
  // bills, the last one is kept.
  return [...new Map(bills.map(({ corp, corpID }) => [corpID, { comCorp: corp, comCorpID: corpID }])).values()]
}

function processingForm(trade: Trade, order: Order, contract: Bill) {
  // The contract's amount serves as both conMoney and frontMoney, while the signed weight is
  // looked up separately.
  const { corp, corpID, weight, amount, details, by } = contract
  return {
    procBillMain: {
      ...headOf(order, contract),
      procCorp: corp,
      procCorpID: corpID,
      procPrice: figure(details.procPrice),
      conWeight: weight,
      conMoney: amount,
      frontMoney: amount,
    },
    checkWeight: signedOn(order, contract).signWeight,
    applyMoneying: appliedFor(order, contract),
    payMoney: paidOn(order, contract),
    beyondWeight: null,
    corpMoney: { corpMoney: corpMoneyOf(trade, corp) },
    accountProcList: [companyAccountOf(corpID), null, companyAccountOf(corpID, 1)],
    isAccountNO: 1,
    applyID: null,
    userName: by.contact,
    userId: userOf(by).userID,
    transBillMains: carriersOf(order),
  }
}

function warehouseForm(order: Order, bill: Bill) {
  // Only the last payment following this bill shows in the form. Without one, permit and remark
  // are null.
  const last = following(order, bill, payment).at(-1)
  const weightsOf = (one: Bill) => ({ weight: one.weight, realWeight: one.weight, feePrice: feePriceOf(one) })
  const payees = chargedStorages(order).map((one) => {
    const { corp, corpID, details } = one
    return { depotID: details.depotID, corpID, corp, ...weightsOf(one) }
  })
  // Keyed by depot, so several storages in one depot become a single entry.
  const depots = storagesOf(order).map(({ details }) => [details.depotID, details.depot])
  // The sum still to be paid never drops below 0: a fee of 500 with 200 applied for leaves 300,
  // and with 600 applied for it leaves 0. Both inLineDepot and depotCorp are sent as JSON text
  // inside the JSON reply.
  return {
    depotID: bill.details.depotID,
    inLineDepot: JSON.stringify(Object.fromEntries(depots)),
    depotCorp: JSON.stringify(payees),
    tpContractMain: {
      ...headOf(order, bill),
      frontMoney: 0,
      createUser: bill.by.contact,
      createUserID: userOf(bill.by).userID,
    },
    inMain: { billNo: bill.billNo, ...weightsOf(bill) },
    inLine: {
      fileGuid: String(bill.id),
      contype: feeTypeOf(bill),
      permit: last ? String(last.permit) : null,
      remark: last?.remark ?? null,
    },
    totalFeePirceMoneyBC: Math.max(0, minus(feeOf(bill), appliedFor(order, bill))),
    totalFeePirceSumKF: feeOf(bill),
    prepayMoney: paidOn(order, bill) || null,
    depotCountForPermit1: bill.details.depotCountForPermit1 ?? 0,
    depotCountForPermit0: 0,
    applyID: null,
    transBillMains: carriersOf(order),
  }
}

/** What speaks against paying so much of a fee, if anything does. */
function refusalOf(order: Order, contract: Bill, asked: Fields, fee: number) {
  const amount = figure(asked.applyMoney)
  const account = [text(asked.payBankAccount), text(asked.payAccountNo)]
  // Comes first, so that a second request is turned away while another is under review, whatever
  // its amount.
  if (isPaymentWaiting(order, contract)) return '该合同有正在审核中的付款申请，请勿重复提交'
  if (amount <= 0) return '付款金额有误'
  // A value of noAccount is a filler for a missing account, so it counts as empty here.
  if (account.some((part) => !part || Object.values(noAccount).includes(part))) return '收款账户信息不全'
  if (Number(asked.isBehalf) === 1 && !text(asked.anotherID)) return '请选择代付人'
  // Earlier applications count towards the limit. For a fee of 1000 with 1200 applied for, 300
  // more reaches exactly 1500 and passes, while 301 is refused.
  if (plus(appliedFor(order, contract), amount) > times(fee, 1.5)) return '付款总额不能超过费用的150%'
  return undefined
}

function payForProcessing(trade: Trade, asked: Fields, by: Account) {
  const found = findContract(trade, asked.allBillID, processing)
  if (!found || !takesPayments(found.order, found.contract)) return '该合同不能申请付款'
  const { order, contract } = found
  // The limit rests on the larger of the agreed and the signed sum. With 1000 agreed and 1100
  // signed, up to 1650 can be applied for in all.
  const refusal = refusalOf(order, contract, asked, Math.max(contract.amount, signedOn(order, contract).signMoney))
  if (refusal) return refusal
  applyForPayment(trade, order, contract, { type: paymentTypes.processing, asked, by })
  return filed
}

/** The form may have turned to another depot of the order than the one that it was opened for. */
function payForStorage(trade: Trade, asked: Fields, by: Account) {
  const found = findBill(trade, asked.allBillID, entry, arrival)
  if (!found || isSettled(found.order)) return '该合同不能申请付款'
  const { order } = found
  const there = chargedStorages(order).filter(({ details }) => details.depotID === Number(asked.depotID))
  // Keeps the bill that the form was opened for if it is charged at the chosen depot. Otherwise
  // the last charged storage there carries the payment.
  const bill = there.find((one) => one === found.bill) ?? there.at(-1)
  if (!bill) return '该仓库没有入库记录'
  // The payee comes from the form, so it must be the company of the bill that will carry the
  // payment.
  if (bill.corpID !== Number(asked.corpID)) return '收款单位与入库仓库不符'
  const refusal = refusalOf(order, bill, asked, feeOf(bill))
  if (refusal) return refusal
  applyForPayment(trade, order, bill, { type: paymentTypes.warehouse, asked, by })
  return filed
}

/** 1: changed. A row without an id is of a fee that the depot doesn't charge. */
function changeFees(trade: Trade, form: Fields) {
  const rows = rowsOf(form, 'waitFees').filter(({ id }) => text(id))
  // The first row's fee id leads to the bill, and the rows after it must belong to the same one.
  const found = findBill(trade, storageIDOf(rows[0]?.id), entry, arrival)
  if (!found || isPaymentWaiting(found.order, found.bill)) return 0
  // Written as a negated comparison so that it also catches text: "abc" becomes NaN, for which
  // every comparison is false. One bad row leaves all fees unchanged.
  if (rows.some(({ id, feePrice }) => storageIDOf(id) !== found.bill.id || !(Number(feePrice) >= 0))) return 0
  setFees(found.order, found.bill, new Map(rows.map(({ id, feePrice }) => [Number(id), figure(feePrice)])))
  return 1
}

/** The fees of plants and depots. */
export const feeEndpoints = (world: World) =>
  new Hono()
    .post('/wechat/pay/procPay', (c) => {
      const found = findContract(world.trade, c.req.query('procBillMain.id'), processing)
      if (!found) return c.json({ code: 500, msg: '加工合同不存在' })
      return c.json({ code: 200, data: processingForm(world.trade, found.order, found.contract) })
    })
    .get('/pay/submitPayProc', (c) =>
      c.json({ code: 200, msg: payForProcessing(world.trade, fieldsOf(c.req.query(), 'applyPayMain.'), caller(c)) }),
    )
    .post('/wechat/pay/stoPay', async (c) => {
      const found = findBill(world.trade, (await c.req.json<Fields>())['applyPayMain.allBillID'], entry, arrival)
      if (!found) return c.json({ code: 500, msg: '仓库费用不存在' })
      return c.json({ code: 200, data: warehouseForm(found.order, found.bill) })
    })
    .post('/pay/saveStoPay', async (c) => {
      const msg = payForStorage(world.trade, fieldsOf(await c.req.json(), 'applyPayMain.'), caller(c))
      // Unlike the processing route, this one also reports a refusal through its code.
      return c.json({ code: msg === filed ? 200 : 500, data: { msg } })
    })
    .post('/resource/selectline', (c) => {
      const found = findBill(world.trade, c.req.query('lineId'), entry, arrival)
      return c.json(found ? feeLinesOf(found.order, found.bill) : [])
    })
    .get('/resource/updateWaitFee', (c) => c.json(changeFees(world.trade, c.req.query())))
