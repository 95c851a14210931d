/*
 * Checks the pick-up rules as plain functions, without opening a screen. The form in filled
 * passes, so each case changes just the fields it is about, and the refusal that comes first
 * decides the text.
 */
import { expect, test } from 'vitest'
import { formRefusal, ladingRefusal, linesRefusal, newForm, pickUp, transfer, type Form } from './rules'

const filled = { ...newForm(), transUser: '周大勇', transTel: '13600001234', customer: '沈清和', customerTel: '0572-1' }
const stage = { custMap: { cust: '湖州澜庭门窗有限公司' } }

test.each<[Partial<Form>, string | undefined]>([
  [{}, undefined],
  [{ transcarNo: '苏B12345', transUserCard: '32020219900101123X' }, undefined],
  [{ transcarNo: '苏B1234', transUser: '' }, '提货车号太短!'],
  [{ transUserCard: '32020219900101123' }, '身份证长度错误!'],
  [{ transUserCard: '3202021990.1011234' }, '身份证前17位中存在非法数字!'],
  [{ transUser: '', transTel: '' }, '提货人不能为空!'],
  [{ transTel: '' }, '提货人电话不能为空!'],
  [{ transTel: '1360000123' }, '请输入正确的提货人电话!'],
  [{ transTel: '136-0000123' }, '请输入正确的提货人电话!'],
  [{ customer: '' }, '客户联系人不能为空!'],
  [{ customerTel: '' }, '客户联系电话不能为空!'],
])('a pick-up with %o: %s', (change, text) => {
  expect(formRefusal(pickUp, { ...filled, ...change }, stage)?.text).toBe(text)
})

// Both the empty driver and the one-character car number would be refused for a pick-up. The same
// form passes here because the kind is transfer, until custMap is null.
test('a transfer of title needs a new owner, and no driver', () => {
  const form = { ...filled, transUser: '', transcarNo: '苏' }
  expect(formRefusal(transfer, form, stage)).toBeUndefined()
  expect(formRefusal(transfer, form, { custMap: null })?.text).toBe('接收货主不能为空!')
})

// Zero ticked pieces are refused before a weight is looked at. With '.' and null the first bad
// line is told, so the text says 1 and not 2, while '1.' and the number 0 both pass as weights.
test.each([
  [['1', '2'], 0, '请勾选货物明细!'],
  [['1', ''], 1, '第2行签收单重量有误!'],
  [['.', null], 1, '第1行签收单重量有误!'],
  [['1.', 0], 1, undefined],
])('weights %o with %i pieces ticked: %s', (weights, quantity, text) => {
  const lines = weights.map((QSweight, id) => ({ id, QSweight }))
  expect(linesRefusal(lines, quantity)?.text).toBe(text)
})

test.each([
  [false, 0, 131001, 1, '尚未上传'],
  [false, '1', 131001, 0, undefined],
  [true, 0, 131009, 1, undefined],
  [true, 0, 131009, 0, '50万元'],
])('letter %s, isRealName %s, business %i, isSaleBack %i: %s', (hasLetter, isRealName, conType, isSaleBack, text) => {
  const refusal = ladingRefusal({ custMap: { isRealName }, order: { id: 1, conType }, isSaleBack }, hasLetter)
  // An undefined text stays undefined through the &&, so those cases demand that there is no
  // refusal.
  expect(refusal).toEqual(text && expect.stringContaining(text))
})
