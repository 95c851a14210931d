/*
 * Checks the form's rules without any screen: which refusal comes first for a given form and bill,
 * and who may submit at all. Rows with two faults at once pin down the order of the checks.
 */
import { expect, test } from 'vitest'
import type { Invoicing } from '@/api/order/sign'
import { maySubmit, newForm, refusalOf, type Form } from './rules'

const title = { id: 1, corpName: '甲公司', taxNo: 'T', addr: 'A', bankAccount: 'B', accountNo: 'N', tel: '1' }
const sale = { createDate: '2026-03-02', corp: '甲公司', counterPartrepr: '沈', supMobileTel: 139, inVoiceType: '1' }
/**
 * This bill passes every rule. Its address has exactly the eight characters required once trimmed,
 * and the customer IDs are a number and a string, which must count as equal.
 */
const ordinary: Invoicing = {
  sale: { ...sale, supAddress: ' 湖州市澜庭路8号 ' },
  corpVoiceInfo: title,
  orderCustMapId: 7,
  loginCustMapId: '7',
}
const without = (field: string) => ({ corpVoiceInfo: { ...title, [field]: null } })
const unpaid = { orderConTypeName: '供应链业务', isLeftMoney: '0' }

test.each<[Partial<Form>, Invoicing, string | undefined, number?]>([
  [{}, {}, undefined],
  [{ getDate: '', expressType: undefined }, {}, '收货日期不能为空！'],
  [{ expressType: undefined, corp: '' }, {}, '请选择收票邮寄方式！'],
  [{ corp: '', contact: '' }, {}, '请输入收票单位名称！'],
  [{ contact: ' ', contactTel: '' }, {}, '请输入收票联系人！'],
  [{ contactTel: '', contactAddress: '' }, {}, '请输入收票联系电话！'],
  [{ contactAddress: '湖州澜庭路8号 ' }, without('tel'), '联系地址需精准到门牌号'],
  [{ sendType: 1, expressType: undefined, contact: '', contactAddress: '' }, {}, undefined],
  [{}, { corpVoiceInfo: null }, '完善开票信息'],
  [{}, without('taxNo'), '请维护开票公司税号！'],
  [{}, without('addr'), '请维护开票公司地址！'],
  [{}, without('bankAccount'), '请维护开票开户银行！'],
  [{}, without('accountNo'), '请维护开票银行账号！'],
  [{ corp: '乙公司' }, without('tel'), '请维护开票联系电话！'],
  [{ corp: '乙公司', sendType: 1 }, {}, '提交开票单位与合同单位不一致', 0],
  [{}, unpaid, '请选择收货明细！', 0.0004],
  [{}, { ...unpaid, loginCustMapId: 8 }, '交货后先款后票'],
  [{}, { ...unpaid, isLeftMoney: null }, undefined],
  [{}, { loginCustMapId: 8 }, '和当前登陆用户不一致'],
])('%j with %j: %s', (typed, changes, text, weight = 1) => {
  // A row's own values are laid last, so it can take the courier away again with an explicit
  // undefined.
  const stage = { ...ordinary, ...changes }
  const refusal = refusalOf({ ...newForm(stage), expressType: '0', ...typed }, { weight }, stage)
  // Without an expected text the row demands that there be no refusal.
  expect(refusal?.text).toEqual(text && expect.stringContaining(text))
})

test.each([
  ['周', 1, true],
  [null, 1, true],
  ['吴', 1, false],
  ['郑', 1, false],
  ['郑', 2, true],
])('user %s on order %i may submit: %s', (userName, orderID, may) => {
  // An empty list blocks 吴 everywhere, while 郑 may submit for order 2, which also matches the
  // string.
  const blocked = [
    { userName: '吴', orderIDs: [] },
    { userName: '郑', orderIDs: ['2'] },
  ]
  expect(maySubmit({ sessionUser: { userName }, sale: { orderID } }, blocked)).toBe(may)
})
