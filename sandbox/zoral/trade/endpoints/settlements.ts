/*
 * Serves the settlement hub of an order and the forms that end one of its contracts. The loading
 * routes share one loader, which finds the contract among the allowed kinds and joins a common
 * record with one of its own kind. The submitting routes share `apply`, where the reason code
 * picks the kind of bill to file and that kind may object. Loading changes nothing; the contract
 * is looked up and checked again on submission.
 */
import { Hono, type Context } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure } from '../../../exact.ts'
import type { World } from '../../../world.ts'
import { hasLetter } from '../../suppliers.ts'
import { file, isLive } from '../bills.ts'
import { orderRow } from '../figures.ts'
import { isRealName } from '../goods/customer.ts'
import { processing, shortTransport, transport } from '../kinds/goods.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, Fields, Kind, Order, Trade } from '../model.ts'
import { applicationsOn, findContract } from '../money/accounts.ts'
import { findOrder } from '../orders.ts'
import { notesOf, openOn, whyClosed, whyStale } from '../settling/balance.ts'
import { endingDraft, reasons } from '../settling/endings.ts'
import {
  carriageRecord,
  formRecord,
  hubRecord,
  processingRecord,
  purchaseRecord,
  saleRecord,
} from '../settling/rows.ts'

/** Answers with a form's record of the contract that the query names under this key. */
export const loaderOn =
  (world: World, key: string) =>
  (kinds: Kind[], recordOf: (order: Order, contract: Bill, c: Context) => object) =>
  (c: Context) => {
    const found = findContract(world.trade, c.req.query(key), ...kinds)
    if (!found) return c.json({ code: 500, msg: '合同不存在' })
    const { order, contract } = found
    // The record of the contract's kind is spread last, so its keys replace those of the common
    // form record, nested objects included.
    const data = { ...formRecord(world.trade, order, contract), ...recordOf(order, contract, c) }
    return c.json({ code: 200, data })
  }

/** Files a settlement, a void or a refund, or tells why not. */
function apply(trade: Trade, form: Fields, kinds: Kind[], by: Account) {
  // The second key is used when the first is absent; an empty text under the first doesn't fall
  // through to it.
  const found = findContract(trade, form['applyBalMain.allBillID'] ?? form['transBillMain.id'], ...kinds)
  if (!found) return '合同不存在'
  const { order, contract } = found
  const code = Number(form['applyBalMain.billType'])
  const reason = reasons[code]
  // An unknown code has no reason, so its undefined never equals the contract's kind. The
  // comparison also matters for the transport route, which allows two kinds: a reason meant for
  // one must not end a contract of the other.
  if (reason?.of !== contract.kind) return '结算原因有误'
  // The first objection wins and the later checks don't run: whether the contract is closed, then
  // what the kind of ending objects to, then whether the form is out of date against what is open
  // now.
  const refusal =
    whyClosed(order, contract) ??
    reason.kind.whyNot(order, contract) ??
    whyStale(form, contract, openOn(order, contract))
  if (refusal) return refusal
  const draft = endingDraft(order, contract, code, by, figure(form['applyBalMain.isMoneyType']))
  // The remark made from the form is set after the draft is spread, so it replaces a remark that
  // the draft may bring.
  file(trade, order, reason.kind, { ...draft, remark: notesOf(form) })
  return undefined
}

function realNameStatus(trade: Trade, query: Fields) {
  // A purchase id takes precedence and is answered with the supplier's letter alone. Otherwise the
  // sale id leads to the order, whose customer supplies both the real-name state and the letter.
  const bought = findContract(trade, query['purContractMain.id'], purchase)
  if (bought) return { sqsTakeBack: Number(hasLetter(bought.contract.corpID)) }
  const order = findContract(trade, query['saleBillMain.id'], sale)?.order
  if (!order) return { code: 500, msg: '合同不存在' }
  // The customer's flag is kept in the negative, hence the turn: `hasNoLetter` true becomes
  // `sqsTakeBack` 0.
  const applyRealName = { isRealName: Number(isRealName(order)), sqsTakeBack: Number(!order.customer.hasNoLetter) }
  return { applyRealName, order: orderRow(order), beforeTiming: false }
}

/** The settlement hub, and the forms that end a contract. */
export function settlementEndpoints(world: World) {
  const loader = loaderOn(world, 'applyBalMain.allBillID')
  // Undefined means that the ending was filed, a text is the refusal. Each submitting route
  // replaces the undefined with its own sign of success.
  const refusalOf = async (c: Context, ...kinds: Kind[]) => apply(world.trade, await c.req.json(), kinds, caller(c))
  const purchaseForm = (order: Order, contract: Bill, c: Context) => ({
    ...purchaseRecord(order, contract),
    fromType: figure(c.req.query('fromType')),
  })
  // `applyBalMain` is replaced whole, not merged. Reason 59 must stay in `reasons`, since its name
  // is read without a check.
  const processingForm = (order: Order, contract: Bill) => ({
    ...processingRecord(order, contract),
    applyBalMain: { subSortType: 59, subSortTypeName: reasons[59]!.name },
  })

  return new Hono()
    .post('/wechat/bal/balList', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      return c.json(order ? { code: 200, data: hubRecord(world.trade, order) } : { code: 500, msg: '订单不存在' })
    })
    .get('/wechat/bal/saleBal', loader([sale], saleRecord))
    .get('/wechat/bal/purBal', loader([purchase], purchaseForm))
    .get('/wechat/bal/procBal', loader([processing], processingForm))
    .get('/wechat/bal/transBal', loader([transport, shortTransport], carriageRecord))
    .get('/public/isExist', (c) => {
      // A missing or unknown code finds no reason and gives -1, as does a missing contract. That
      // keeps it apart from 0, which says that no live settlement has this reason yet.
      const code = Number(c.req.query('applyBalMain.modelID'))
      const reason = reasons[code]
      const found = reason && findContract(world.trade, c.req.query('applyBalMain.allBillID'), reason.of)
      if (!found) return c.json(-1)
      const earlier = applicationsOn(found.order, found.contract, 'settlement').filter(isLive)
      return c.json(earlier.filter(({ details }) => details.subSortType === code).length)
    })
    .get('/public/checkRealNameApplyStatus', (c) => c.json(realNameStatus(world.trade, c.req.query())))
    .post('/bal/addSaleBal', async (c) => c.json({ code: 200, data: { msg: (await refusalOf(c, sale)) ?? '1' } }))
    .post('/bal/addPurBal', async (c) => c.json({ code: 200, msg: (await refusalOf(c, purchase)) ?? '提交成功' }))
    .post('/bal/addProcBal', async (c) =>
      c.json({ code: 200, data: { msg: (await refusalOf(c, processing)) ?? '提交成功' } }),
    )
    .post('/bal/addTransBal', async (c) => c.json((await refusalOf(c, transport, shortTransport)) ?? 1))
}
