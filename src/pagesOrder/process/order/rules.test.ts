/*
 * Pins which refusal an order draft gets and when a product's weight fits its input. Each case
 * changes one valid form or a few products, so the expected text shows which check comes first.
 */
import { expect, test } from 'vitest'
import { settings } from '@/settings'
import type { Product } from '../product/rules'
import { fitIntoLine, newForm, refusalOf, type Form, type InputLine } from './rules'

/**
 * depotID is text here and a number on the lines, and they must still match.
 */
const plant = { id: 1, corp: '祁衡', corpID: 3005, depotID: '801' }
const line = (products: Product[], weight = 10): InputLine => ({
  id: 1,
  depotID: 801,
  weight,
  products: products.map((product, key) => ({ key, steName: '热轧卷', steSpec: '2*1250*C', ...product })),
})
/**
 * The unticked line is faulty on purpose and stands first: its faults must be ignored, yet it
 * counts in the numbering, so the first ticked line is called the second.
 */
function refusal(changes: Partial<Form>, ...ticked: InputLine[]) {
  const form = { ...newForm(), plant, procPrice: '60', procType: 162, productPackage: '裸包装', ...changes }
  const unticked = line([{ steName: '', isRight: false }, { isRight: false }])
  return refusalOf({ form, lines: [unticked, ...ticked], ticked })?.text
}

test.each<[Partial<Form>, string | undefined]>([
  [{ procPrice: '0' }, undefined],
  [{ plant: undefined, procPrice: '' }, '加工单位不能空!'],
  [{ procPrice: '' }, '请填写加工单价!'],
  [{ procPrice: '.' }, '请填写正确的加工单价!'],
  [{ procPrice: '-1' }, '请填写正确的加工单价!'],
  [{ procType: undefined }, '请选择加工方式!'],
  [{ plant: { ...plant, corpID: settings.platformCorpID } }, '货主和加工单位不能一样!'],
  [{ plant: { ...plant, corp: settings.platformCorpName } }, '货主和加工单位不能一样!'],
  [{ productPackage: undefined }, '请选择包装方式!'],
  [{ plant: { ...plant, depotID: 802 } }, '加工接收仓库和选中的加工投料仓库不一致，请先进行短驳!'],
  [{ plant: { ...plant, depotID: 802, corpID: null } }, '该仓库尚未注册加盟加工商，请联系仓库进行注册!'],
])('the form with %o', (changes, text) => {
  expect(refusal(changes, line([{}]))).toBe(text)
})

// 10.50001 of 10 is an excess of 0.050001, which rounds to 0.05 and passes. 0.1251 of 2.5 is
// 0.05004 and doesn't. The unweighed plates come to 125.6 tons, 115.6 more than their input.
test.each<[string, InputLine[], string | undefined]>([
  ['5 % more', [line([{ weight: '10.50001' }])], undefined],
  ['more than that', [line([{ weight: '6' }, { weight: '4.6' }])], '第2条投料的成品重量已超过投料加工重量0.6吨!'],
  ['just more', [line([{ weight: '2.6251' }], 2.5)], '第2条投料的成品重量已超过投料加工重量0.1251吨!'],
  [
    'pieces that nobody has weighed',
    [line([{ steName: '热轧板', steSpec: '10*2000*8000', quantity: '100' }])],
    '第2条投料的成品重量已超过投料加工重量115.6吨!',
  ],
  ['an input without weight', [line([{ weight: '1' }], 0)], '第2条投料的成品重量已超过投料加工重量1吨!'],
  ['the last gap', [line([{ steName: '' }]), line([{}, { steSpec: '' }])], '请输入选中的第3条投料的第2的成品的规格!'],
  [
    'a gap before an excess',
    [line([{ steName: '' }]), line([{ weight: 20 }])],
    '请输入选中的第2条投料的第1的成品的品名!',
  ],
  ['a wrong coil before a right one', [line([{ isRight: false }, { isRight: true }])], '成品规格输入有误,请检查!'],
  ['nothing ticked', [], '请选择加工投料!'],
])('products: %s', (_, ticked, text) => {
  expect(refusal({}, ...ticked)).toBe(text)
})

// 2.6234 rounds to 2.623 and is 0.001 short. In plain floating point 0.1 and 0.2 would come to
// more than 0.3.
test.each([
  [2.6236, ['2.624'], undefined], // both read 2.624 t
  [2.6234, ['2.624'], '可用原卷重量不足'],
  [0.3, ['0.1', '0.2'], undefined],
])('into an input of %d t go products of %j: %s', (weight, weights, text) => {
  const input = line(
    weights.map((one) => ({ weight: one })),
    weight,
  )
  expect(fitIntoLine(input.products!.at(-1)!, input)).toBe(text)
})
