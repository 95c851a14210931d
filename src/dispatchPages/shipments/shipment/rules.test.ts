/*
 * Checks the pure functions behind the shipment screen on hand-made lines, without opening the
 * app. Scanned text goes through `bundleCodeOf` and its result into `linesWithCode`, as one chain.
 * The piece and weight cases all go through `sumsOf`, which the small helpers feed with lines
 * whose ids are their places.
 */
import { expect, test } from 'vitest'
import type { ShipmentLine } from '@/api/dispatchApi/shipment'
import { bundleCodeOf, linesWithCode, sumsOf } from './rules'

const codes = ['KB-26_01', 'kb2601', 'KB2602', '', null, '-']
const bundles = codes.map((bagCode, id) => ({ id, bagCode }))

// Ids 0 and 1 both compare as `kb2601`, since case, `-` and `_` don't count. Ids 3 to 5 compare as
// empty and must never be found, so a code that comes out empty finds nothing. In a QR text the
// first 捆包号 decides, and its line has to end in a line break.
test.each([
  ['品名：热轧\n捆包号： Kb_2601 \r\n重量：1', true, [0, 1]],
  ['捆包号:KB2602\n捆包号:KB2601\n', true, [2]],
  ['捆包号：KB2602', true, []],
  ['KB2602\n', true, []],
  ['捆包号：KB260\n', true, []],
  ['捆包号：\n', true, []],
  ['捆包号：_-\n', true, []],
  ['捆包号\nKB2602\n', true, []],
  [' KB-2602 ', false, [2]],
  ['-', false, []],
])('the scan %j (QR: %s) finds the lines %j', (text, isQR, ids) => {
  expect(linesWithCode(bundles, bundleCodeOf({ text, isQR })).map(({ id }) => id)).toEqual(ids)
})

const sums = (lines: Omit<ShipmentLine, 'id'>[]) => sumsOf(lines.map((line, id) => ({ id, ...line })))
const packed = (packagename: string, source: Omit<ShipmentLine, 'id'>) => ({ packagename, ...source })

// A piece is a distinct pair of package name and source bill, or a line without package that isn't
// scrap. With `inBill` set but no number the source is empty for both lines, so `dtBillNo` can't
// split them. The pair is kept as JSON because plain joining would make `123` of both `1`+`23` and
// `12`+`3`.
test.each([
  ['no package name', [{}, { packagename: 0 }, { packagename: '0.0' }, { packagename: ' ' }], 4],
  ['one package', [packed('P', { prBillNo: 'A', inbillno: 'B' }), packed('P', { prBillNo: 'A', inbillno: 'C' })], 1],
  ['other processing bills', [packed('P', { prBillNo: 'A' }), packed('P', { prBillNo: 'B' })], 2],
  ['other input bills', [packed('P', { inbillno: 'A' }), packed('P', { inbillno: 'B' })], 2],
  ['inputs without number', [packed('P', { inBill: 1, dtBillNo: 'A' }), packed('P', { inBill: 2, dtBillNo: 'B' })], 1],
  ['other last sources', [packed('P', { dtBillNo: 'A' }), packed('P', { dtBillNo: 'B' })], 2],
  ['names that run into their bills', [packed('1', { prBillNo: '23' }), packed('12', { prBillNo: '3' })], 2],
  ['scrap', [{ steSpec: '2*边丝' }, { steSpec: '头尾板' }, { steSpec: '余料' }, packed('P', { steSpec: '边丝' })], 1],
])('pieces are counted with %s', (_, lines, pieces) => {
  expect(sums(lines).outQuantitySel).toBe(pieces)
})

// 0.2 + 0.1 in plain floating point is 0.30000000000000004, so `toEqual` with 0.3 needs the
// decimal sum. The two pieces are 头尾 and the line without a specification.
test('weights add up exactly, and 头尾 is a piece unless it is 头尾板', () => {
  const lines = [
    { steSpec: '边丝', realWeight: 0.1 },
    { steSpec: '头尾', realWeight: 0.2 },
    { steSpec: '头尾板', realWeight: 0.1 },
    { steSpec: null, realWeight: null },
  ]
  expect(sums(lines)).toEqual({ outWeightSel: 0.4, wireSel: 0.1, headSel: 0.3, outQuantitySel: 2 })
})
