import { expect, test } from 'vitest'
import { toCents, toDecimal } from './amounts'

test.each([
  [100, 2, '1.00'],
  [5, 2, '0.05'],
  [-150, 2, '-1.50'],
  ['1234.5', 2, '12.35'],
  [-1234.5, 2, '-12.34'],
  [-0.4, 2, '0.00'],
  [123, 1, '1.23'],
  [120, 3, '1.200'],
  [null, 2, false],
  ['十', 2, false],
])('%j hundredths with %i decimals read %j', (hundredths, decimals, text) => {
  expect(toDecimal(hundredths, decimals)).toBe(text)
})

test.each([
  [1.005, '1.01'],
  [1055.925, '1055.93'],
  [19.999, '20.00'],
  [0, '0.00'],
  [null, ''],
])('%j yuan are %j', (amount, text) => {
  expect(toCents(amount)).toBe(text)
})
