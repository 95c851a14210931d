/*
 * Checks the rules for typed goods without any page: which need of a line is reported first, how a
 * typed weight is trimmed, and which form fields a line turns into. The cases start from one
 * complete line and change only what they are about, so a result can be traced to that change.
 */
import { expect, test } from 'vitest'
import { formMap } from '@/common/formMap'
import { detailOf, lackOf, newLine, weightTyped, type GoodsLine } from './rules'

/**
 * Overrides come last, so an explicit undefined takes a value such as the measure away again, and
 * a whole newLine() empties the texts but keeps the measure.
 */
const line = (more: Partial<GoodsLine> = {}): GoodsLine => ({
  ...newLine(),
  steName: '热轧卷板',
  steNameID: 1001,
  steSort: '卷板类',
  steSortID: 107,
  steSpec: '3.0*1250*C',
  steSpecID: 1015,
  steArea: '岑北钢厂',
  steAreaID: 1026,
  measure: 14001,
  quantity: '2',
  weight: '10',
  transType: 4,
  ...more,
})

// Needs are tried in a fixed order and the first unmet one wins. The specification's id comes
// before the mill and its text after it: with id -1 and both the text and the mill empty, the mill
// is asked for first.
test.each<[Partial<GoodsLine>, string | undefined]>([
  [{}, undefined],
  [{ steSpecID: -1 }, undefined],
  [newLine(), '请选择品名!'],
  [{ steSort: '' }, '请在下拉框中选择品名，如无请添加货物信息!'],
  [{ steSpec: '', steSpecID: '', steAreaID: '' }, '请选择规格!'],
  [{ steSpec: '', steSpecID: -1, steAreaID: '' }, '请选择钢厂!'],
  [{ steSpec: '', steSpecID: -1 }, '请选择规格!'],
  [{ measure: undefined }, '请选择计量方式!'],
  [{ weight: '', quantity: '' }, '请输入重量!'],
  [{ weight: '0.000' }, '请输入正确的重量，重量必须为数字且大于0!'],
  [{ weight: '.' }, '请输入正确的重量，重量必须为数字且大于0!'],
  [{ quantity: '' }, '请输入数量!'],
  [{ quantity: '0' }, '请输入正确的数量，数量量必须为数字且大于0!'],
  [{ quantity: '12.5' }, '请输入正确的数量，数量量必须为数字且大于0!'],
  [{ weight: '12,5' }, '请输入正确的重量，重量必须为数字且大于0!'],
  [{ transType: undefined }, '请选择交货方式!'],
])('a line with %j lacks: %s', (more, text) => {
  expect(lackOf(line(more))?.text).toBe(text)
})

// Decimals beyond the third are cut, not rounded: 12.3456 becomes 12.345. A text with a second
// point doesn't fit the pattern and stays as typed.
test.each([
  ['12.3456', '12.345'],
  ['１２。５', '12.5'],
  ['12,5', '12,5'],
  ['1.2.3456', '1.2.3456'],
])('a weight typed as %s reads %s', (text, weight) => expect(weightTyped(text)).toBe(weight))

/**
 * The round trip through JSON drops fields that are undefined, so the tests see only what would
 * remain in a serialized form.
 */
const sent = (detail: object) => JSON.parse(JSON.stringify(formMap('orderDetails', [detail])))

test('a coil goes to the back-end as one flat form, with all of its grades', () => {
  // The names are joined, but only the last grade gives its id, hence 15102 below.
  const steQualityList = [
    { id: 15101, name: 'Q235B' },
    { id: 15102, name: 'Q355B' },
  ]
  const attrInfo = { ColorName: '海蓝色', lamination: '无', sealName: '', packTypeName: '精包装' }
  expect(sent(detailOf(line({ steQualityList, attrInfo, isHk: true })))).toEqual({
    'orderDetails[0].steSortID': 107,
    'orderDetails[0].steSort': '卷板类',
    'orderDetails[0].steNameID': 1001,
    'orderDetails[0].steName': '热轧卷板',
    'orderDetails[0].steSpecID': 1015,
    'orderDetails[0].steSpec': '3.0*1250*C',
    'orderDetails[0].steQuality': 'Q235B或Q355B',
    'orderDetails[0].steQualityID': 15102,
    'orderDetails[0].isHanKai': 1,
    'orderDetails[0].steAreaID': 1026,
    'orderDetails[0].steArea': '岑北钢厂',
    'orderDetails[0].measure': 14001,
    'orderDetails[0].measureName': '理算',
    'orderDetails[0].weight': '10',
    'orderDetails[0].quantity': '2',
    'orderDetails[0].unit': 15006,
    'orderDetails[0].subWeight': '标准',
    'orderDetails[0].subQuantity': '',
    'orderDetails[0].transTypeName': '转货权-直接转货权',
    'orderDetails[0].transType': 4,
    'orderDetails[0].ColorName': '海蓝色',
    'orderDetails[0].lamination': '无',
    'orderDetails[0].sealName': '',
    'orderDetails[0].packTypeName': '精包装',
  })
})

test('what other goods have no use for is left out', () => {
  const detail = sent(detailOf(line({ steName: 'H型钢', isHk: true })))
  expect(detail['orderDetails[0].steQuality']).toBe('')
  // The name is wrapped in an array because a plain string with dots and brackets would be read as
  // a path into nested objects.
  expect(detail).not.toHaveProperty(['orderDetails[0].isHanKai'])
  expect(detail).not.toHaveProperty(['orderDetails[0].steQualityID'])
})
