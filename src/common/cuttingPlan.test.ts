/*
 * Pins the exact texts that a coil's passes are shown with. Most cases vary one base coil, 900 mm
 * wide with 8 tons in pass 1, and go through `sethtmlStr` alone or through `passesOf`, which cuts
 * that same text into labelled rows. The last tables cover the bag standard and the coded
 * requirements.
 */
import { expect, test } from 'vitest'
import { bagStandard, first, passesOf, sethtmlStr, type MotherCoil, type PassItem } from './cuttingPlan'
import { demandName } from './procDemands'

const strip = (more: PassItem): PassItem => ({ procedureName: '纵剪', height: '2.0', lenght: 'C', ...more })
const sheets = (weight: PassItem['weight']): PassItem => ({ procedureName: '横切', width: 300, quantity: 50, weight })
/**
 * Together 300*2 + 200*1 = 800 mm and 4.8 + 1.6 = 6.4 tons. Numbers are read from the front of a
 * text, so 1.6t counts as 1.6.
 */
const strips = [strip({ width: 300, quantity: 2, weight: 4.8 }), strip({ width: '200', quantity: 1, weight: '1.6t' })]
const coil = (items: PassItem[], more?: MotherCoil): MotherCoil => ({
  steSpec: '2.0*900*C',
  map_temp: { 1: items },
  map_z: { 1: 8 },
  ...more,
})
const size = '纵剪尺寸：2.0*(300*2+200*1)*C'

// After a slitting step the sheets come out of the strips' weight, 6.4 - 3 = 3.4; without one, out
// of the pass weight, 8 - 3 = 5. A null weight makes its sum NaN, which drops both the weight and
// the rest. 0.0625 is exact in binary and rounds up to 0.063, while 1.0005 is stored slightly
// lower and gives 1.000.
test.each<[string, string, MotherCoil, string]>([
  [
    'strips and sheets',
    '纵剪+横切',
    coil([...strips, sheets(3)]),
    `${size}\n纵剪重量：6.400吨，余1.600吨 可供加工\n横切重量：3.000吨，余3.400吨剩余边宽：100.000mm`,
  ],
  ['sheets only', '纵剪+横切', coil([sheets(3)]), '\n横切重量：3.000吨，余5.000吨'],
  ['unnamed items only', '纵剪+横切', coil([{ weight: 3 }]), '纵剪尺寸：0*()*0，余8.000吨 可供加工剩余边宽：900.000mm'],
  [
    'an overrun and no rest',
    '纵剪',
    coil(strips, { steSpec: '2.0*787.5*C', map_z: { 1: '6.4' } }),
    `\n${size}\n纵剪重量：6.400吨超出原卷宽度：12.5mm`,
  ],
  ['no width and no pass weight', '纵剪', coil(strips, { steSpec: null, map_z: null }), `\n${size}\n纵剪重量：6.400吨`],
  [
    'a missing weight',
    '纵剪',
    coil([strip({ width: 450, quantity: 2, weight: null, procedureName: '横切' })]),
    '\n纵剪尺寸：2.0*(450*2)*C',
  ],
  ['a tie', '横切', coil([sheets(0.0625)], { map_z: { 1: 0.0629 } }), '横切重量：0.063吨'],
  ['what only looks like a tie', '分卷', coil([sheets(1.0005)], { map_z: {} }), '分卷重量：1.000吨'],
])('the plan text with %s', (_, type, line, text) => {
  expect(sethtmlStr(type, line, 1)).toBe(text)
})

// Labels are searched for inside the finished text, so 纵剪横切 still yields a 横切 row, with all items'
// 4.8 + 1.6 + 3 = 9.4 tons, and 重卷 yields none.
test.each([
  [
    '纵剪+横切',
    ['横切重量：3.000吨，余3.400吨剩余边宽：100.000mm', `${size}\n`, '纵剪重量：6.400吨，余1.600吨 可供加工\n'],
  ],
  ['横切', ['横切重量：9.400吨']],
  ['纵剪横切', ['横切重量：9.400吨']],
  ['重卷', []],
])('an order of the type %s shows the rows %j', (type, rows) => {
  const [pass] = passesOf(type, coil([...strips, sheets(3)]))
  expect(pass!.rows.map(({ label, text }) => label + text)).toEqual(rows)
})

test('passes go by their numbers, and each has its own knife; the remainder coil belongs to the first', () => {
  const cut = [strip({ ishide: 'false', knifeCount: 2, externalDiameter: 1.2 })]
  // JavaScript lists integer keys in ascending order however they are written, so 10, 2, 1 comes
  // out as 1, 2, 10. The boolean false of pass 2 gives no knife; only the text 'false' does.
  const line = { beyondWeight: 2, map_temp: { 10: null, 2: [strip({ ishide: false })], 1: cut } }
  expect(passesOf('纵剪', line)).toMatchObject([
    { number: '1', keepsRemainder: true, knife: { knifeCount: '中切2刀后', externalDiameter: '外径：1.2m' } },
    { number: '2', keepsRemainder: false, knife: undefined },
    { number: '10', products: [] },
  ])
  expect(passesOf('横切', line)[0]!.knife).toBeUndefined()
  for (const knifeCount of [0, '0', '', null])
    expect(first([{ ishide: 'false', knifeCount }])!.knifeCount).toBe('不中切')
})

// Only the weights '0.0' and 0 read 标准包重; the text '0' is printed as a weight.
test.each<[string, PassItem, string]>([
  ['横切', { packetMarking: 1, bagQuantity: 50, bagWeight: '0.0' }, '每包标准50张'],
  ['纵剪+横切', { packetMarking: '2', bagWeight: 2.5 }, '每包标准2.500吨'],
  ['横切', { bagWeight: '0.0' }, '标准包重'],
  ['横切', { bagWeight: 0 }, '标准包重'],
  ['横切', { bagWeight: '0' }, '每包标准0.000吨'],
  ['分卷', { packetMarking: '1', bagQuantity: 50, bagWeight: 3 }, '每包标准3.000吨'],
  ['分卷', { bagWeight: 0 }, ''],
  ['校平', { packetMarking: '1', bagQuantity: 50 }, ''],
])('%s bags %j as "%s"', (type, item, text) => {
  expect(bagStandard(type, item)).toBe(text)
})

// The colon is tried first, and the dash only when nothing follows the colon, as in 3-不限:.
test.each([
  [null, '无'],
  ['1:保留-原样:旧', '保留-原样'],
  ['2-撕毁-旧', '撕毁'],
  ['3-不限:', '不限:'],
  ['不限', ''],
])('the requirement %j reads "%s"', (coded, name) => {
  expect(demandName(coded)).toBe(name)
})
