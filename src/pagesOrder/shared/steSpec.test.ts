/*
 * Tests how a size text is normalised, judged and measured, and how plateWeight turns it into tons
 * or keeps the weight already there.
 */
import { expect, test } from 'vitest'
import { checkStrForEdSteSpec, isNumberByStr, numberForWeightBySteSpec, plateWeight, replaceBlank } from './steSpec'

test.each([
  ['2.5*1250*C', '2.500*1250*C'],
  ['2 * 1250\t*　2500', '2.000*1250*2500'],
  ['3.0006*1000*l', '3.001*1000*l'],
  ['0.0625*1000*L', '0.063*1000*L'],
  ['1.0.5*1250*c', '1.000*1250*c'],
  ['-1*1250*C', '-1.000*1250*C'],
])('%s is a size: %s', (text, size) => expect(checkStrForEdSteSpec(text)).toBe(size))

// A lone point holds no number, so the thickness becomes NaN and fails the sign check. A fourth
// part stays in the last one, whose * fails it too.
test.each(['2.5*1250', '*1250*C', '2.5**C', '2.5*abc*C', 'abc*1250*C', '2.5*1250*X', '2.5*1250*C*1', '.*1250*C', null])(
  '%s is no size',
  (text) => expect(checkStrForEdSteSpec(text)).toBe(''),
)

test('processing takes any width, but not none', () => {
  expect(checkStrForEdSteSpec('2*abc*C', { anyWidth: true })).toBe('2.000*abc*C')
  expect(checkStrForEdSteSpec('2**C', { anyWidth: true })).toBe('')
})

// Only a first part made of digits, points and minus signs is rewritten: 1-2 is read up to the 1,
// while abc stays.
test.each([
  ['1.0005*1*1', '1.001*1*1'],
  ['1-2*1*1', '1.000*1*1'],
  ['abc*1*2', 'abc*1*2'],
  ['*1*2', '*1*2'],
  ['--1*1*2', 'NaN*1*2'],
  ['NULL', ''],
])('%s is written %s', (text, size) => expect(replaceBlank(text)).toBe(size))

test('figures are told by their signs', () => {
  expect(['1.2.3', '-', '0', 2.5].filter(isNumberByStr)).toHaveLength(4)
  // The number 0 is falsy and counts as missing, although the text '0' passes.
  expect(['1e3', ' 1', '１', '', 0, null].filter(isNumberByStr)).toEqual([])
})

test.each([
  ['2*1250*2500', '2.000,1250,2500'],
  ['2*12.5.0*2500', '2.000,12.5.0,2500'],
  ['0*1250*2500', '0'],
  ['2*1250*-0', '0'],
  ['2*1250*C', '0'],
  ['2*1250*2500*3', '0'],
  ['2**3', '0'],
])('%s measures %s', (text, measures) => expect(numberForWeightBySteSpec(text)).toBe(measures))

// One plate of 16*2200*8000 weighs 0.2816 × 7.85 = 2.21056 t, so two weigh 4.421. A quantity of 0
// gives no weight, and the old one stays.
test.each([
  ['中厚板', '16*2200*8000', 2, '4.421'],
  ['不锈钢板', '10*1000*1000', '100', '7.930'],
  ['铝板', '10*1000*1000', '100', '2.710'],
  ['中厚板', '10*1000*1000', '1', '0.079'], // exactly 0.0785
  ['不锈钢卷', '10*1000*1000', '1', 'as it was'],
  ['中厚板', '16*2200*L', '1', 'as it was'],
  ['中厚板', '16*2200*8000', '', 'as it was'],
  ['中厚板', '16*2200*8000', '0', 'as it was'],
  ['中厚板', '2*12.5.0*2500', '1', 'as it was'],
])('%s %s, %s of them, weighs %s', (steName, steSpec, quantity, weight) =>
  expect(plateWeight({ steName, steSpec, quantity, weight: 'as it was' })).toBe(weight),
)
