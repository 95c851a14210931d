/*
 * Shows what is payable on an order, takes applications to pay suppliers, and withdraws
 * applications that are still waiting. The hub gathers contracts, storage charges and earlier
 * payments; the purchase form then covers one contract; and payForGoods files against it.
 * payForGoods reads the supplier's account through purchaseForm, so a submission is compared with
 * the same account that the page displays. State is kept in world.trade, while supplier accounts
 * are looked up through world. Approved receipts and earlier payments on the contract limit what
 * may still be applied for.
 */
import { Hono } from 'hono'
import { caller, userOf, type Account } from '../../../accounts.ts'
import { figure, plus } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { supplierAccountOf } from '../../suppliers.ts'
import { approved, billsOf, close, findBill } from '../bills.ts'
import { isSettled, orderRow, total, unpaid } from '../figures.ts'
import { text } from '../forms.ts'
import { filesOf, slots } from '../goods/files.ts'
import { following } from '../goods/trail.ts'
import { guaranteeCovers, guaranteeOf, limitsOf } from '../guarantee.ts'
import { payment } from '../kinds/money.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, Order, Trade } from '../model.ts'
import { contractRow, contractsOf, findContract, paidOn, signedOn, takesPayments } from '../money/accounts.ts'
import { corpMoneyOf } from '../money/companies.ts'
import { chargedStorages, feeRow } from '../money/depotFees.ts'
import { returnedPapersOf } from '../money/papers.ts'
import { applyForPayment, isPaymentWaiting, paymentRows, paymentTypes } from '../money/payments.ts'
import { findOrder } from '../orders.ts'
import { cash, onUnloading } from '../terms.ts'
import { balanceOf } from '../wallet.ts'

/** The supplier of whatever is bought on the linked platform. */
const linkedSupplierID = 77577

/**
 * The two flags default to "0" and are placed after the spread, so they are present even if the
 * contract's details lack them.
 */
function payableRow(order: Order, contract: Bill) {
  const { isCheckCon = '0', sqsTakeBack = '0' } = contract.details
  return { ...contractRow(order, contract), isCheckCon, sqsTakeBack }
}

function hubOf(trade: Trade, order: Order) {
  const purchases = approved(order, purchase)
  // The length test is needed because every is true for an empty list: without it, an order with
  // no purchases would be given the linked supplier. One purchase that isn't linked is enough to
  // fall back to the first purchase's corpID.
  const isLinked = purchases.length > 0 && purchases.every(({ details }) => details.isCorvuOrder)
  // Sales are left out because the hub lists what is paid, not what the customer owes.
  const contracts = contractsOf(order).filter(({ kind }) => kind !== sale)
  const storages = chargedStorages(order)
  // Contracts and storage fees are merged and sorted by paytype; the sort is stable, so contracts
  // stay ahead of fees of the same type. Depots whose storage payment is waiting are joined with
  // commas, which gives an empty string if there are none.
  return {
    order: { ...orderRow(order), supID: isLinked ? linkedSupplierID : (purchases[0]?.corpID ?? null) },
    orderExecuteStatus: returnedPapersOf(order),
    contractInfoList: [
      ...contracts.map((contract) => payableRow(order, contract)),
      ...storages.map((bill) => feeRow(order, bill)),
    ].toSorted((one, other) => one.paytype! - other.paytype!),
    applyPayMainList: paymentRows(trade, order),
    applyPayMainDepotName: storages
      .filter((bill) => isPaymentWaiting(order, bill))
      .map(({ details }) => details.depot)
      .join(),
    isOrdrFinish: Number(isSettled(order)),
  }
}

/**
 * Gathers the page's data for one purchase contract and changes nothing, which is why payForGoods
 * can call it as well.
 */
function purchaseForm(world: World, order: Order, contract: Bill, merchant: Account) {
  const { trade } = world
  const { id, billNo, corp, corpID, weight, amount, details } = contract
  const { bank, accountNo, contact, mobile } = supplierAccountOf(world, corpID, details.custMapID) ?? {}
  // The latest payment on the contract fills in permit, remark and contacts. Contacts fall back to
  // the supplier's account and then to null.
  const last = following(order, contract, payment).at(-1)
  const paid = paidOn(order, contract)
  const received = total(order, 'gatherMoney')
  // The position of the details spread decides who wins. Bank data and fixed defaults above it can
  // be replaced by the contract's own details, while the id, number, supplier and weight below it
  // can't. A front money of 0 is shown as null.
  return {
    purContractMain: {
      supBankAccount: bank ?? null,
      supAccountNo: accountNo ?? null,
      isLetterPur: 0,
      isProc: 0,
      conProperty: '32001',
      transActionTypeName: '现款现货',
      ...details,
      id,
      billNo,
      sup: corp,
      conWeight: weight,
      frontMoney: figure(details.frontMoney) || null,
    },
    applyPayMain: {
      permit: last ? String(last.permit) : null,
      remark: last?.remark ?? null,
      contactUser: last?.details.contactUser ?? contact ?? null,
      contactTel: last?.details.contactTel ?? mobile ?? null,
      pavexLeftMoney: balanceOf(trade, merchant),
    },
    saleBillMain: { orderID: order.id, gatherMoney: received },
    applySupplier: { usdSwiftCode: details.usdSwiftCode ?? null, bankAddress: details.bankAddress ?? null },
    guarantee: guaranteeOf(trade, merchant),
    loginUserLimit: limitsOf(trade, merchant),
    sessionUser: userOf(merchant),
    conMoney: amount,
    ...signedOn(order, contract),
    prepayMoney: paid,
    preTotalPayMoney: paid,
    realPayMoney: received,
    corpMoney: { corpMoney: corpMoneyOf(trade, corp) },
    serviceType: order.terms.conType,
    isJiShou: Number(order.terms.submitType === 2 && order.terms.zyType === 2),
    applyID: null,
    fileGUID: `pay-${id}-${billsOf(order).length}`,
  }
}

/** 200: filed; -1: the guarantee is too low; -2: the customer has to pay first; -3: one is waiting; 0: anything else. */
function payForGoods(world: World, form: Fields, by: Account) {
  // Nothing is filed until every test below has passed, and the first test to fail decides the
  // code.
  const { trade } = world
  const found = findContract(trade, form['purContractMain.id'], purchase)
  if (!found || !takesPayments(found.order, found.contract)) return 0
  const { order, contract } = found
  // Both groups of fields are merged into one, and a loginUserLimit field replaces an applyPayMain
  // field of the same name.
  const asked = { ...fieldsOf(form, 'applyPayMain.'), ...fieldsOf(form, 'loginUserLimit.') }
  const amount = figure(asked.applyMoney)
  // The deposit counts only with isPavex 1; otherwise it is 0, whatever pavexMoney says.
  const deposit = Number(asked.isPavex) === 1 ? figure(asked.pavexMoney) : 0
  // Takes the account after the contract's details have been applied, so it is the number that the
  // page showed.
  const { supAccountNo } = purchaseForm(world, order, contract, by).purContractMain
  const { conType } = order.terms

  // Tested before the amounts, so a second submission is told that one is waiting even if its own
  // figures are wrong.
  if (isPaymentWaiting(order, contract)) return -3
  // A contract without a known supplier account can't be paid, and the submitted account must
  // equal the known one exactly.
  if (amount <= 0 || !supAccountNo || asked.payAccountNo !== supAccountNo) return 0
  // A deposit may use up the balance but not exceed it.
  if (deposit < 0 || deposit > balanceOf(trade, by)) return 0
  if (conType === onUnloading && unpaid(order)) return -2
  // On cash terms, payments may not run ahead of the customer's money. With 50000 received and
  // 30000 already paid, 20000 passes and 20001 gives 0.
  if (conType === cash && plus(paidOn(order, contract), amount) > total(order, 'gatherMoney')) return 0
  if (!guaranteeCovers(trade, by, contract.corp, figure(asked.bckced))) return -1
  applyForPayment(trade, order, contract, { type: paymentTypes.goods, asked, by, deposit })
  return 200
}

/** 1: withdrawn; -2: the staff have taken it up, or are done with it. */
function withdraw(trade: Trade, id: unknown) {
  // The id is looked up among all kinds of bill, so this test narrows it to payments and to kinds
  // that have a role. "-1" also covers an unknown id and a bill whose status is already 1.
  const bill = findBill(trade, id)?.bill
  if (!bill || bill.status === 1 || (bill.kind !== payment && !bill.kind.role)) return '-1'
  // Only a bill with permit 0 that isn't in review can be withdrawn.
  if (bill.permit !== 0 || bill.details.isInReview) return '-2'
  close(trade, bill)
  return '1'
}

/** The payment stage, the payment for goods, and what applications of every kind have in common. */
export const paymentEndpoints = (world: World) =>
  new Hono()
    .post('/wechat/pay/newPay', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      return c.json(order ? { code: 200, data: hubOf(world.trade, order) } : { code: 500, msg: '订单不存在' })
    })
    .get('/wechat/bal/orderCard', (c) => {
      // Converted to a number because corvuOrder is compared strictly. An order's own id is tried
      // first, and only then an order with a bill that carries the number as its corvuOrder.
      const id = Number(c.req.query('orderID'))
      const isLinkedAs = (order: Order) => order.bills.some(({ details }) => details.corvuOrder === id)
      const order = findOrder(world.trade, id) ?? world.trade.orders.find(isLinkedAs)
      if (!order) return c.json({ code: 500, msg: '订单不存在' })
      // One approved bill of whatever kind with transStorage 1 sets the flag for the order.
      const transStorage = Number(approved(order).some(({ details }) => details.transStorage === 1))
      return c.json({ code: 200, data: { orderConTypeName: order.terms.conTypeName, transStorage } })
    })
    .get('/wechat/pay/purPay', (c) => {
      const found = findContract(world.trade, c.req.query('tempPurContractMain.id'), purchase)
      if (!found) return c.json({ code: 500, msg: '采购合同不存在' })
      return c.json({ code: 200, data: purchaseForm(world, found.order, found.contract, caller(c)) })
    })
    .post('/pay/savePurPay', async (c) => c.json({ code: payForGoods(world, await c.req.json(), caller(c)) }))
    .get('/public/cancelPayMain', (c) => c.json(withdraw(world.trade, c.req.query('vID'))))
    .post('/wechat/bal/showBillFile', async (c) => {
      const id = text((await c.req.json<Fields>())['billFlowFile.applyID'])
      return c.json({ code: 200, data: { billFlowFiles: filesOf(world.trade, id, slots.bankReceipt) } })
    })
