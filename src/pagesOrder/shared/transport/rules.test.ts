/*
 * Checks the pure rules of a transport without opening a page: how price, amount and weight give
 * one another, what a form is refused for, which carriers are asked for, what a success says and
 * what a bill offers. The tables hand each case straight to the functions, on top of a filled form
 * or bill that a row changes in one or a few places. Only the test of the processing fee needs a
 * set clock, which is given back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { canCancel, canVoid, mayHaveLading, owesTooMuch, printOf } from './bills'
import { afterAmount, afterPrice, afterWeight, type Freight } from './freight'
import type { Kind } from './kinds'
import { carrierFilter, newForm, refusalOf, successText, type Form, type Line } from './rules'

// setSystemTime replaces the clock for the tests that follow too, unless it is put back here.
afterEach(() => void vi.useRealTimers())

const freight = (transPrice: string, transPriceWeight: string): Freight => ({ transPrice, transPriceWeight })

// The typed 1000 over 3 t gives 333.33 a ton, and that price then gives 999.99, so the typed
// amount gives way. With 1.005 the rounding must be decimal: binary floats would make it 1.00.
test.each([
  [freight('12.5', '0'), 13.6, freight('12.5', '170.00')],
  [freight('1.005', '0'), 1, freight('1.005', '1.01')],
  [freight('0', '1000'), 8, freight('125.00', '1000.00')],
  [freight('', '1000'), 3, freight('333.33', '999.99')],
  [freight('0', '1000'), 0, freight('0', '1000')],
  [freight('50', '500.00'), 0, freight('50', '0.00')],
])('%j with %d t ticked', (before, weight, after) => {
  expect(afterWeight(before, weight)).toEqual(after)
})

// Each row starts from price 7 and amount 70, so a 7 or 70 in the result is a figure that was left
// alone.
test.each<[Kind, typeof afterPrice, string, number, Freight]>([
  ['carrier', afterPrice, '50', 15, freight('50', '750.00')],
  ['carrier', afterPrice, '50', 0, freight('50', '70')],
  ['carrier', afterAmount, '1000', 10, freight('100.00', '1000')],
  ['carrier', afterAmount, '1000', 0, freight('7', '1000')],
  ['short', afterPrice, '50', 0, freight('50', '0.00')],
  ['short', afterPrice, '', 10, freight('', '')],
  ['short', afterAmount, '1000', 10, freight('7', '1000')],
])('%s: %o of "%s" with %d t', (kind, after, typed, weight, expected) => {
  expect(after(kind, freight('7', '70'), typed, weight)).toEqual(expected)
})

const line = (changed: Partial<Line> = {}): Line => ({
  id: 1,
  start: '一库',
  depotID: 1,
  quantity: 1,
  weight: 10,
  ...changed,
})
const filled: Form = {
  ...newForm('short', {}),
  carrier: { corpID: 7 },
  contact: { id: 71, contactTel: '0510-1' },
  startDate: '2026-03-02',
  endDate: '2026-03-03',
  transType: 5001,
}
/**
 * Its quantity of 0 makes a carrier's selection count as empty, while a short transport only asks
 * for a ticked line.
 */
const elsewhere = line({ start: '二库', depotID: 2, quantity: 0 })

test.each<[Kind, Partial<Form>, Line[], string | undefined]>([
  ['carrier', {}, [line(), line({ weight: '.5' })], undefined],
  ['carrier', { carrier: undefined, contact: undefined }, [], '请选择承运单位！'],
  ['carrier', { contact: undefined }, [], '请选择联系人！'],
  ['short', { carrier: undefined, contact: undefined }, [], '请选择收货仓库承运单位后，选择联系人！'],
  ['short', { contact: { id: 72 } }, [], '该联系人信息不全，请选择其他联系人！'],
  ['carrier', { startDate: '', endDate: '' }, [], '请选择提货日期！'],
  ['short', { endDate: '' }, [], '请选择到货日期！'],
  ['carrier', { transType: undefined }, [], '请选择运输方式！'],
  ['carrier', {}, [elsewhere], '请先选中待短驳资源！'],
  ['short', {}, [elsewhere], undefined],
  ['short', {}, [], '请先选中待短驳资源！'],
  ['carrier', {}, [line({ weight: '' })], '第2行重量有误!'],
  ['carrier', {}, [line(), line({ weight: '9.' })], '第3行重量有误!'],
  ['carrier', {}, [line(), elsewhere], '大侠，您选中的货物起运地不同，不能生成一个运输指令单，请分开操作!'],
  ['short', {}, [line(), elsewhere], '选中的待短驳资源的起运地不同！'],
  ['short', { receiver: { depotID: '1' } }, [line()], '收货仓库与入库选择的仓库不能相同！'],
])('%s with %j and the ticked lines %j', (kind, changed, ticked, text) => {
  // The blank line in front is not ticked: its weight must not be refused, but it counts as a row,
  // so the first ticked line is row 2.
  const lines = [line({ weight: '' }), ...ticked]
  expect(refusalOf(kind, { stage: {}, form: { ...filled, ...changed }, lines, ticked })?.text).toBe(text)
})

test('carriers are asked for by cities only when both ends name one', () => {
  // A missing city at one end drops the other end's city as well.
  const between = (depotZone: string, depotAddress?: string) => carrierFilter('short', { depotZone }, { depotAddress })
  expect(between('江苏省无锡市惠山区', '上海市宝山区市场路')).toEqual({ startAdd: '江苏省无锡市', endAdd: '上海市' })
  expect(between('惠山区', '上海市')).toEqual({})
  expect(between('无锡市')).toEqual({})
})

// Only the first row owes: 16:59 is too late, the next day is not today, and 100 of 100 leaves
// nothing open.
test.each([
  [15, '2026-03-02', 99, true],
  [16, '2026-03-02', 99, false],
  [15, '2026-03-03', 99, false],
  [15, '2026-03-02', 100, false],
])('the processing fee at %d:59 for goods fetched on %s, with %d of 100 paid', (hour, startDate, prepayMoney, owes) => {
  vi.setSystemTime(new Date(2026, 2, 2, hour, 59))
  // The purchase contract comes first and is wholly unpaid, so the last row would fail if the
  // first contract were taken.
  const contractInfoList = [
    { contype: '采购合同', signMoney: 500 },
    { contype: '加工合同', signMoney: 100, prepayMoney },
  ]
  const draft = { stage: { contractInfoList }, form: { ...filled, startDate }, lines: [], ticked: [] }
  expect(successText('carrier', draft).includes('未支付加工费')).toBe(owes)
})

test.each([
  [{ payMoney: null, permit: 0 }, '提单查看5'],
  [{ payMoney: null, permit: 1, billVersion: 20190603 }, '提单查看1'],
  [{ payMoney: 0, permit: 0 }, ''],
  [{ permit: 0 }, '打印查看3 cancel'],
  [{ permit: '-1' }, 'cancel'],
  [{ permit: 1, billVersion: '20190603' }, '打印查看5 lading'],
  [{ permit: 1, status: 0, isCalApplyDel: 1 }, '打印查看3 void lading'],
  [{ permit: 1, status: 1, isCalApplyDel: 1 }, '打印查看3 lading'],
])('a bill with %j offers "%s"', (changed, offered) => {
  // The row comes last, so a null payMoney replaces the 450, while a row without the key keeps it.
  const bill = { id: 1, payMoney: 450, billVersion: 20190604, ...changed }
  const print = printOf(bill)
  const all = [
    print && print.text + print.type,
    canCancel(bill) && 'cancel',
    canVoid(bill) && 'void',
    mayHaveLading(bill) && 'lading',
  ]
  expect(all.filter(Boolean).join(' ')).toBe(offered)
})

// The first row is stopped; each of the others changes one value and is let through, whether that
// value is a number or a string.
test.each([
  [131009, 0, 0, true],
  [131009, 0, 1, false],
  [131009, '1', 0, false],
  ['131001', 0, 0, false],
])('business %s with sqsTakeBack %s and isSaleBack %s', (conType, sqsTakeBack, isSaleBack, isStopped) => {
  expect(owesTooMuch({ order: { id: 1, conType }, applyRealName: { sqsTakeBack }, isSaleBack })).toBe(isStopped)
})
