/*
 * Checks that sizes are brought to one form, with three decimals in the thickness, or refused with
 * an empty text.
 */
import { expect, test } from 'vitest'
import { checkStrForEdSteSpec } from './steSpec'

test.each([
  ['2.5*1250*C', '2.500*1250*C'],
  ['2 * 1250\t*　2500', '2.000*1250*2500'],
  ['3.0006*1000*l', '3.001*1000*l'],
  ['0.0625*1000*L', '0.063*1000*L'],
  ['1.0.5*1250*c', '1.000*1250*c'],
  ['-1*1250*C', '-1.000*1250*C'],
])('%s is a size: %s', (text, size) => expect(checkStrForEdSteSpec(text)).toBe(size))

// A lone point passes as a sign but parses to NaN, which is refused.
test.each(['2.5*1250', '*1250*C', '2.5**C', '2.5*abc*C', 'abc*1250*C', '2.5*1250*X', '2.5*1250*C*1', '.*1250*C', null])(
  '%s is no size',
  (text) => expect(checkStrForEdSteSpec(text)).toBe(''),
)
