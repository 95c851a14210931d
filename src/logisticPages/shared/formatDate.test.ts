/*
 * Checks how dates are written into patterns and how a day is read from back-end text.
 */
import { expect, test } from 'vitest'
import { dayOf, formatDate } from './formatDate'

// In YY MM MM only the first MM becomes 05.
test.each([
  ['yyyy-MM-dd', '2023-05-08'],
  ['yy/M/d h:mm', '23/5/8 14:30'],
  ['Y YY hh:mm:ss', '2023 YY 14:30:05'],
  ['YY MM MM', '23 05 MM'],
])('%s gives %s', (pattern, text) => {
  expect(formatDate(new Date(2023, 4, 8, 14, 30, 5), pattern)).toBe(text)
})

test.each([
  ['2023-05-08 23:59:59.0', '2023-05-08'],
  ['2023-5-8 14:30', '2023-05-08'],
  ['2023-05-08', '2023-05-08'],
  ['待定', ''],
  [null, ''],
])('the day of %s is "%s"', (text, day) => {
  expect(dayOf(text)).toBe(day)
})
