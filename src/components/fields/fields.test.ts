/*
 * Checks how form fields turn typed text into values, mounted alone and on whole pages of the app.
 * A field mounted alone reports an edit through an update event, and its modelValue changes when
 * the test sets it; the page tests type under a label and read the field instead. Some cases pin
 * what must stay as given, such as a figure nobody has edited, a password or an old date.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h } from 'vue'
import { pageKey } from '@/shell/action'
import { openApp, openSystem } from '../../../tests/openApp'
import CodeText from './CodeText.vue'
import DateField from './DateField.vue'
import FigureField from './FigureField.vue'
import PickField from './PickField.vue'
import { wrapping } from './wrapping'

test('a figure that was given stays as it is until it is edited, and an amount shows its commas meanwhile', async () => {
  const field = mount(FigureField, { props: { modelValue: '12.345', unit: '元' }, attachTo: document.body })
  const input = field.get('input')
  const shown = [input.element.value]
  for (const modelValue of [-0.125, null, '-', 228000, '3800.5']) {
    await field.setProps({ modelValue })
    // Leaving the field sets commas and two places: 228000 becomes 228,000.00, but -0.125 has
    // three places and keeps them.
    await input.trigger('blur')
    shown.push(input.element.value)
  }
  expect(shown).toEqual(['12.345', '-0.125', '', '-', '228,000.00', '3,800.50'])

  input.element.focus()
  input.element.setSelectionRange(3, 3)
  await new Promise((resolve) => setTimeout(resolve, 10))
  // Focus turns 3,800.50 back into 3800.5. The cursor stood at 3, behind 3,8, and stays behind the
  // same digits, now at 2.
  expect([input.element.value, input.element.selectionStart]).toEqual(['3800.5', 2])
  input.element.setSelectionRange(0, 0)
  await input.trigger('click')
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(input.element.selectionStart).toBe(6)
  expect(field.emitted('update:modelValue')).toBeUndefined()
  // Further places are cut, not rounded: 3800.567 gives 3800.56.
  await input.setValue('3800.567')
  await input.setValue('１，600.00')
  expect(field.emitted('update:modelValue')).toEqual([['3800.56'], ['1600.00']])
  field.unmount()
})

test('a code is kept in plain signs without blanks, but one that was given stays until it is edited', async () => {
  const field = mount(CodeText, { props: { modelValue: 'KB 77 ' }, attrs: wrapping })
  const input = field.get('textarea')
  await input.trigger('blur')
  expect(input.element.value).toBe('KB 77 ')
  await input.trigger('compositionstart')
  // Input during a composition sends nothing; its end sends K102-. The last edit loses its wide
  // blank and line's end.
  input.element.value = 'Ｋ１０２－'
  await input.trigger('input')
  expect(field.emitted('update:modelValue')).toBeUndefined()
  await input.trigger('compositionend')
  await input.setValue('Ｋ１０２－１　\n')
  expect(field.emitted('update:modelValue')).toEqual([['K102-'], ['K102-1']])
  expect(input.element.value).toBe('K102-1')
})

// A minus counts at the start alone, so 3-5 reads 35. The key turns a plain 0 into a lone minus,
// but 0. into -0.
test.each([
  ['-', '-', ''],
  ['－１２。５６７', '-12.56', '12.56'],
  ['3-5', '35', '-35'],
  ['--05', '-5', '5'],
  ['0', '0', '-'],
  ['0.', '0.', '-0.'],
])('a signed figure reads %s as %s, and its key makes that "%s"', async (typed, read, turned) => {
  const field = mount(FigureField, { props: { modelValue: '', unit: '元', signed: true } })
  await field.get('input').setValue(typed)
  // No parent binds the value here, so it is handed back before the key is pressed; otherwise the
  // key would work on the empty start value.
  await field.setProps({ modelValue: read })
  await field.get('button').trigger('click')
  expect(field.emitted('update:modelValue')).toEqual([[read], [turned]])
})

// A code keeps its leading zero, 042, and the list of order numbers its wide comma; the password
// isn't changed at all.
test.each([
  ['/pages/index/hairCalculator', '账期天数', '12。5', '12.5'],
  ['/pages/index/hairCalculator', '销售单价', '－４０．５', '-40.5'],
  ['/pages/customized/customized', '重量', '１２。５', '12.5'],
  ['/pages/customized/customized', '数量', '３', '3'],
  ['/pages/login/login', '手机号', '１３８', '138'],
  ['/pages/login/login', '短信验证码', '０４２', '042'],
  ['/pages/login/login', '登录密码', '１。', '１。'],
  ['/pages/index/userApply', '订单号', '９０３１８，90256', '90318，90256'],
] as const)('on %s, %s reads %s as %s', async (path, label, typed, read) => {
  const app = await openSystem('zoral')
  await app.open(path)
  await app.type(label, typed)
  expect(app.field(label).value).toBe(read)
})

/** No page. */
const provide = { [pageKey as symbol]: undefined }

test('a date field has no first day of its own', async () => {
  const app = await openApp()
  // A date far back: a lower limit after 1998 would keep the confirmed day from being the one
  // given.
  const field = mount(DateField, { props: { label: '开票日期', modelValue: '1998-03-02' }, global: { provide } })
  await field.trigger('click')
  await app.settle()
  await app.tap('确定')
  expect(field.emitted('pick')).toEqual([['1998-03-02']])
})

test('what is picked is a button with a name, and no control stands inside another', () => {
  const field = mount(PickField, {
    props: { label: '业务类型', text: '现款业务' },
    slots: { label: () => h('button', '说明') },
    global: { provide },
  })
  expect(field.get('.picked').attributes('aria-label')).toBe('业务类型 现款业务')
  expect(field.html()).not.toMatch(/role="button"|<input|<textarea/)
})
