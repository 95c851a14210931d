/*
 * Pins what a purchase bill's card shows and which actions it offers. A case lays a few changed
 * fields over one approved bill and compares number, state and actions, joined into one string.
 */
import { expect, test } from 'vitest'
import type { PurchaseBill } from '@/api/order/purchase'
import { viewOf } from './bills'

const approved = { id: 1, status: 0, permit: 1, isCalApplyDel: 1, isCorvuOrder: 0, billNo: 'CG1' }
const consignment = { submitType: '2', zyType: 2 }

// The permit comes as a number or as text. `allBillID` blocks voiding in a consigned order, unless
// the bill is linked.
test.each<[Partial<PurchaseBill>, object, string]>([
  [{}, {}, 'CG1 审核通过 log void'],
  [{ permit: '0' }, {}, '审核中 log cancel'],
  [{ permit: -1 }, {}, '审核不通过 log cancel'],
  [{ status: 1, permit: -1 }, {}, '已取消'],
  [{ status: 1 }, {}, 'CG1 已取消'],
  [{ status: 2, permit: 0 }, {}, ''],
  [{ custDelStatus: 2 }, {}, 'CG1 审核通过 log'],
  [{ isCalApplyDel: 0 }, {}, 'CG1 审核通过 log'],
  [{ isCorvuOrder: null }, {}, 'CG1 审核通过 log'],
  [{ allBillID: 7 }, {}, 'CG1 审核通过 log void'],
  [{ allBillID: 7 }, consignment, 'CG1 审核通过 log'],
  [{}, consignment, 'CG1 审核通过 log void'],
  [{ allBillID: 7, isCorvuOrder: 1 }, consignment, 'CG1 审核通过 log void'],
])('a bill with %j in an order with %j: %s', (bill, order, expected) => {
  const { billNo, state, hasLog, canCancel, canVoid } = viewOf({ ...approved, ...bill }, order)
  // Parts that are absent or false drop out, so a bill with nothing to show gives an empty string.
  const shown = [billNo, state?.text, hasLog && 'log', canCancel && 'cancel', canVoid && 'void']
  expect(shown.filter(Boolean).join(' ')).toBe(expected)
})
