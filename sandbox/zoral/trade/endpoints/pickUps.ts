/*
 * Handles pick-ups by the customer: the stage page, the application, its cancellation and its
 * submission for review. An application draws on the order's free lines and is filed in
 * world.trade, where the later steps find it by id. Review needs an uploaded letter, so the file
 * has to be stored under the bill's id after filing and before the review request. The writing
 * routes answer 1 on success and a negative number on refusal.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { approved, cancel, file, findBill, review } from '../bills.ts'
import { text } from '../forms.ts'
import { isRunning, pickUpRow, takeStock } from '../goods/applications.ts'
import { isRealName, lacksOriginal, mayGetGoods } from '../goods/customer.ts'
import { filesOf, slots } from '../goods/files.ts'
import { ladingRow } from '../goods/ladings.ts'
import { realNameRow, stageOrder, stockRow } from '../goods/rows.ts'
import { freeLines, unclosed } from '../goods/trail.ts'
import { lading, pickUp } from '../kinds/goods.ts'
import type { Fields, Order, Trade } from '../model.ts'
import { findOrder } from '../orders.ts'

/**
 * stocks holds the lines that are still free, so goods already taken by an application aren't
 * offered again. Pick-ups are listed until they are closed, whereas bills of lading appear only
 * once approved.
 */
function pickUpStage(trade: Trade, order: Order) {
  const { corpName, corpID, contact, mobile } = order.customer
  return {
    order: stageOrder(order),
    custMap: { cust: corpName, corpID, contact, contactTel: mobile, isRealName: isRealName(order) ? '1' : '0' },
    stocks: freeLines(order).map((line) => stockRow(order, line)),
    picksinceMains: unclosed(order, pickUp).map((bill) => pickUpRow(order, bill)),
    pickBillMains: approved(order, lading).map((bill) => ladingRow(order, bill)),
    isKTD: Number(lacksOriginal(order)),
    isSaleBack: Number(mayGetGoods(trade, order)),
    applyRealName: realNameRow(order),
    IsNewCVOrder: order.corvuOrderID ? 1 : null,
  }
}

function apply(trade: Trade, form: Fields, by: Account) {
  // An unknown order and one that isn't running are both refused before any stock is looked at.
  const order = findOrder(trade, form['order.id'])
  if (!order || !isRunning(order)) return -1
  // takeStock returns either the chosen lines or a number that says why it refused. The type test
  // tells them apart, and the number goes to the page unchanged, so its codes are part of this
  // route's answers.
  const lines = takeStock(order, form)
  if (typeof lines === 'number') return lines
  const { corpName: corp, corpID } = order.customer
  const details = fieldsOf(form, 'picksinceMain.')
  // The form's transUser is kept in the details and also becomes the bill's remark.
  file(trade, order, pickUp, { by, corp, corpID, lines, details, remark: text(details.transUser) })
  return 1
}

/** The customer fetches its goods, or takes over their title. */
export const pickUpEndpoints = (world: World) =>
  new Hono()
    .get('/wechat/trans/checkPickSince', (c) => {
      const order = findOrder(world.trade, c.req.query('orderID'))
      return c.json(order ? { code: 200, data: pickUpStage(world.trade, order) } : { code: 500, msg: '订单不存在' })
    })
    .get('/sign/insertPickSinceMainLinesteel', (c) => c.json(apply(world.trade, c.req.query(), caller(c))))
    .get('/sign/delPicksince', (c) => {
      const bill = findBill(world.trade, c.req.query('picksinceMain.id'), pickUp)?.bill
      // An approved pick-up can't be cancelled here, nor one whose status is already 1; a pending
      // or returned one can.
      if (!bill || bill.permit === 1 || bill.status === 1) return c.json(-1)
      cancel(world.trade, bill)
      return c.json(1)
    })
    .get('/sign/addAdminIndex', (c) => {
      const { trade } = world
      const found = findBill(trade, c.req.query('adminIndex.allBillID'), pickUp)
      // The letter is looked up in its own slot under the bill's id, so a file stored in another
      // slot doesn't count. Without it the bill stays as it is.
      if (!found || !filesOf(trade, found.bill.id, slots.pickUpLetter).length) return c.json(-1)
      review(trade, found.order, found.bill)
      return c.json(1)
    })
