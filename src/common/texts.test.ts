/*
 * Checks which vehicle numbers are accepted and what the input filters keep of typed or pasted
 * text, then runs one filter inside a real Vant field.
 */
import { mount } from '@vue/test-utils'
import { Field } from 'vant'
import { expect, test } from 'vitest'
import { isVehicleNumber } from './plates'
import { cardNumber, codeList, companyName, decimals, digits, plainCode } from './typing'

// The longer plates need capitals, so 沪a88888D fails although 沪a8888挂 passes, and their letters
// after the second place exclude I.
test.each([
  ['沪A88888', true],
  ['沪a8888挂', true],
  ['沪AA88888', true],
  ['沪A88888D', true],
  ['ZA88888D', true],
  ['沪AI88888', false],
  ['沪AAI8888', false],
  ['沪a88888D', false],
  ['沪A8888', false],
  ['沪A888888', false],
  ['华A88888', false],
])('plate %s: %s', (plate, valid) => expect(isVehicleNumber(plate)).toBe(valid))

// Wide characters are narrowed before filtering, so 1２。５ keeps its point and gives 12.5.
test.each([
  [digits, ' 12a-3', '123'],
  [decimals(2), '12a.3.456', '12.34'],
  [digits, '９０３１８', '90318'],
  [decimals(2), '１2。５', '12.5'],
  [decimals(2), '1,200', '1200'],
  [decimals(4), '007.', '7.'],
  [decimals(2), '.5', '.5'],
  [decimals(2), '0.5', '0.5'],
  [cardNumber, '6222 0212-34567', '6222 0212 3456 7'],
  [plainCode, ' 沪Ａ８８８８８　', '沪A88888'],
  [plainCode, '4.75＊1500*Ｃ', '4.75*1500*C'],
  [plainCode, '\u202DK102—1\u200B', 'K102-1'],
  [codeList, '12345678 － 12345688', '12345678-12345688'],
  [codeList, '654321， 789564 987523\n123456', '654321,789564,987523,123456'],
  [companyName, '上海 1钢铁（集团）Co.', '上海钢铁(集团)Co'],
])('typed text %#', (keep, typed, kept) => expect(keep(typed)).toBe(kept))

// Filtering earlier would delete the Latin letters that an input method needs while a Chinese word
// is being spelled.
test('a field filters only once a composition has ended', async () => {
  const field = mount(Field, { props: { formatter: digits } })
  const input = field.get('input')
  await input.trigger('compositionstart')
  input.element.value = 'shi2'
  await input.trigger('input')
  expect(input.element.value).toBe('shi2')
  await input.trigger('compositionend')
  expect(input.element.value).toBe('2')
  expect(field.emitted('update:modelValue')).toEqual([['2']])
})
