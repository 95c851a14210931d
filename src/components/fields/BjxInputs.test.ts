/*
 * Checks a text field that asks its screen for suggestions: when it asks, which answers it lists,
 * and what a choice or an edit does to its text. A question goes out through onList, the test
 * answers through the callback inside it, and a tap on a row comes back through onSelect. `open`
 * records questions and picks; `openStrict` builds on it a screen that drops its value on
 * onUnselect and takes a new one after a check. The clock is faked, so a wait passes when a test
 * advances it.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, reactive, ref } from 'vue'
import { Page, providePage } from '@/shell/pages'
import BjxInputs, { type Asked } from './BjxInputs.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * `given` overrides the default props. They are reactive and read while the screen renders, so a
 * test that assigns to `props` later makes the field follow.
 */
function open(given: object = {}) {
  const props = reactive<any>({ name: 'corp', ...given })
  const asked: Asked[] = []
  const picked: unknown[] = []
  const input = ref<InstanceType<typeof BjxInputs>>()
  const Screen = defineComponent(() => {
    providePage(new Page('/gallery/gallery'))
    const events = { onList: (question: Asked) => asked.push(question), onSelect: (pick: unknown) => picked.push(pick) }
    // `props` is spread after `events`, so a test that sets its own onList or onSelect replaces
    // the recorder, and `asked` or `picked` then stays empty.
    return () => h(BjxInputs, { ...events, ...props, ref: input })
  })
  const screen = mount(Screen, { attachTo: document.body })
  const field = screen.get('textarea')
  return {
    props,
    asked,
    picked,
    screen,
    field,
    input: () => input.value!,
    shown: () => field.element.value,
    rows: () => screen.findAll('li').map((row) => row.text().replace(/\s/g, '')),
    // The clock stands still between the texts and moves by 50 ms after the last: type('a', 'ab')
    // is quick typing, two calls are two pauses.
    async type(...texts: string[]) {
      for (const text of texts) {
        field.element.value = text
        await field.trigger('input')
      }
      vi.advanceTimersByTime(50)
    },
    // `at` counts questions from 0. Without `items` the callback gets undefined. Advancing by 0 ms
    // lets promises and due timers finish, so the rows are drawn before a test reads them.
    async answer(at: number, items?: unknown[]) {
      asked[at]!.callback(items)
      await vi.advanceTimersByTimeAsync(0)
    },
  }
}

test('what is typed quickly is looked up once, and not before a Chinese composition has ended', async () => {
  const { asked, field, type } = open()
  await type('a', 'ab', 'abc')
  await field.trigger('compositionstart')
  await type('abcg', 'abcga', 'abcgang')
  expect(asked.map(({ value }) => value)).toEqual(['abc'])
  field.element.value = 'abc钢'
  await field.trigger('compositionend')
  vi.advanceTimersByTime(50)
  expect(asked.map(({ value, name }) => [value, name])).toEqual([
    ['abc', 'corp'],
    ['abc钢', 'corp'],
  ])
})

test('answers that newer ones have overtaken, or that come after the choice, do nothing', async () => {
  const { type, answer, rows, screen } = open()
  await type('a')
  await type('ab')
  await type('abc')
  await answer(1, ['ab1'])
  // Question 0 is older than the answer already shown, so a1 must not replace ab1. Question 2 is
  // newer, but an answer without items leaves the list as it was.
  await answer(0, ['a1'])
  expect(rows()).toEqual(['ab1'])
  await answer(2)
  expect(rows()).toEqual(['ab1'])
  await screen.get('li').trigger('click')
  await answer(2, ['abc1'])
  expect(rows()).toEqual([])
})

test('a late answer doesn’t come over the field that the user has gone on to', async () => {
  const { type, answer, rows } = open()
  await type('a')
  const next = document.body.appendChild(document.createElement('input'))
  next.focus()
  await answer(0, ['a1'])
  expect(rows()).toEqual([])
  // With the other input gone, the same answer opens the list. So it is the focus of another field
  // that stops it, not the lack of its own: `type` never focuses.
  next.remove()
  await answer(0, ['a1'])
  expect(rows()).toEqual(['a1'])
})

// After the case's name come the key, the item, its row and the field's text after the tap. Markup
// in `name` is rendered in the row, while the field takes showValue. A bare string among records
// is reported as picked but leaves the field empty.
test.each([
  ['a text', '', '热轧卷板', '热轧卷板', '热轧卷板'],
  ['a record', 'name', { name: '岑北钢厂', id: 7 }, '岑北钢厂', '岑北钢厂'],
  ['a record with a shorter text', 'name', { name: '<b>昱衡</b><br>￥38', showValue: '昱衡' }, '昱衡￥38', '昱衡'],
  ['a note among records', 'name', '没有数据...', '没有数据...', ''],
])('%s is chosen whole and shown in the field', async (_, itemKey, item, row, shown) => {
  const app = open({ itemKey })
  await app.type('x')
  await app.answer(0, [item])
  expect(app.rows()).toEqual([row])
  await app.screen.get('li').trigger('click')
  expect(app.picked).toEqual([{ item, type: 'corp' }])
  expect(app.shown()).toBe(shown)
})

test('the key that ends typing leaves what was found, but no empty note; a tap opens a closed list again', async () => {
  const { type, answer, rows, field, props, screen } = open({ itemKey: 'name', onFocus: vi.fn() })
  await type('x')
  await answer(0, [{ name: '岑北钢厂' }])
  await field.trigger('keypress', { key: 'Enter' })
  expect(rows()).toEqual(['岑北钢厂'])
  await type('xy')
  await answer(1, [{ name: '没有数据...', showValue: '' }])
  await field.trigger('keypress', { key: 'Enter' })
  expect(rows()).toEqual([])

  field.element.focus()
  await answer(1, [{ name: '岑北钢厂' }])
  await screen.get('.panel > button').trigger('click')
  // The field still has the focus, since a triggered click doesn't move it, so the second onFocus
  // call has to come from this tap.
  await field.trigger('mousedown')
  await field.trigger('click')
  expect(props.onFocus).toHaveBeenCalledTimes(2)
})

test('a screen that drops its choice while the user types leaves the text alone', async () => {
  const { props, type, shown } = open({ value: '岑北钢厂' })
  // The handler empties the value in answer to the typing. That change must not wipe the text,
  // while the later one to 沣南钢铁 must replace it.
  props.onList = () => (props.value = '')
  await type('岑北钢厂a')
  await vi.advanceTimersByTimeAsync(0)
  expect(shown()).toBe('岑北钢厂a')
  props.value = '沣南钢铁'
  await vi.advanceTimersByTimeAsync(0)
  expect(shown()).toBe('沣南钢铁')
})

test('the field follows its value and what the screen writes into it; only setDisabled locks it later', async () => {
  const { props, input, shown, field, screen } = open({ value: '昱衡库' })
  const texts = [shown()]
  for (const change of [
    () => (props.value = '沣南库'),
    () => input().setValue('岑北库'),
    () => (input().theValue = ''),
    () => (props.disabled = true),
  ]) {
    change()
    await screen.vm.$nextTick()
    texts.push(shown())
  }
  expect(texts).toEqual(['昱衡库', '沣南库', '岑北库', '', ''])
  expect(field.element.disabled).toBe(false)
  input().setDisabled(true)
  await screen.vm.$nextTick()
  expect(field.element.disabled).toBe(true)
})

test.each<[string, boolean, (app: ReturnType<typeof open>) => unknown]>([
  ['the field is left', false, ({ field }) => field.element.blur()],
  ['the field is left in a composition', true, ({ field }) => field.element.blur()],
  ['the list is closed', false, ({ screen }) => screen.get('.behind').trigger('click')],
])('text that still waits is handed over at once when %s', async (_, composing, leave) => {
  const app = open({ timeDelay: 50 })
  app.field.element.focus()
  await app.type('4.5*')
  await app.answer(0, ['4.5*1500*C'])
  if (composing) await app.field.trigger('compositionstart')
  // Entered without moving the clock, so this text is still within its 50 ms when the field is
  // left. The 100 ms afterwards show that the waiting question isn't sent a second time.
  app.field.element.value = '4.5*C'
  await app.field.trigger('input')
  leave(app)
  expect(app.asked.map(({ value }) => value)).toEqual(['4.5*', '4.5*C'])
  await vi.advanceTimersByTimeAsync(100)
  expect([app.shown(), app.asked.length]).toEqual(['4.5*C', 2])
})

test('no list opens below a field that was left, unless by the key that ends typing', async () => {
  const { field, type, answer, rows } = open()
  field.element.focus()
  await type('a')
  field.element.blur()
  await answer(0, ['a1'])
  expect(rows()).toEqual([])
  field.element.focus()
  await type('ab')
  await field.trigger('keypress', { key: 'Enter' })
  await answer(1, ['ab1'])
  expect(rows()).toEqual(['ab1'])
})

/** A screen on which only a choice counts, and which takes what passes its check. */
function openStrict(check: (name: string) => boolean | Promise<boolean> = () => true) {
  const app = open({ value: '岑北钢厂', itemKey: 'name' })
  app.props.onUnselect = () => (app.props.value = '')
  app.props.onFocus = ({ callback }: Asked) => callback([{ name: '岑北钢厂' }, { name: '沣南钢铁' }, '没有数据...'])
  // A refused name sets nothing: the value stays as onUnselect left it, and the field has to drop
  // the name by itself.
  app.props.onSelect = async ({ item }: any) => {
    if (await check(item.name)) app.props.value = item.name
  }
  const settle = () => vi.advanceTimersByTimeAsync(1)
  async function enter() {
    await settle()
    app.field.element.focus()
    await settle()
  }
  return {
    ...app,
    enter,
    async pick(at: number) {
      await enter()
      await app.screen.findAll('li')[at]!.trigger('click')
    },
    /** What the field shows, and what the screen holds. */
    async state() {
      await settle()
      return [app.shown(), app.props.value]
    },
  }
}

test.each([false, true])(
  'typing over a choice drops it, and text that was left says so until it is emptied (composing: %s)',
  async (composing) => {
    const { enter, field, props, state, type, screen } = openStrict()
    await enter()
    field.element.blur()
    expect(await state()).toEqual(['岑北钢厂', '岑北钢厂'])

    await enter()
    if (composing) await field.trigger('compositionstart')
    field.element.value = '岑北钢厂f'
    // Not awaited: the event is dispatched at once, so the next line proves that the old choice
    // goes with the edit itself, before any delay has passed.
    void field.trigger('input')
    expect(props.value).toBe('')
    expect(await state()).toEqual(['岑北钢厂f', ''])
    field.element.blur()
    expect(await state()).toEqual(['岑北钢厂f', ''])
    expect(screen.text()).toContain('请从列表中选择')
    await enter()
    await type('')
    field.element.blur()
    expect(await state()).toEqual(['', ''])
    expect(screen.text()).not.toContain('请从列表中选择')
  },
)

// `at` picks from the three answers of `openStrict`: 0 is the name already held, 1 another, 2 the
// note.
test.each([
  ['another name', 1, true, '沣南钢铁'],
  ['the same name', 0, true, '岑北钢厂'],
  ['a name that the screen refuses', 1, false, ''],
  ['a note', 2, true, ''],
])('where only a choice counts, field and screen agree after a tap on %s', async (_, at, passes, name) => {
  const { pick, state } = openStrict(() => passes)
  await pick(at)
  expect(await state()).toEqual([name, name])
})

test('a choice shows while it is checked, and its late refusal leaves newer typing alone', async () => {
  // Replaced once the check starts, so the test decides when the refusal arrives. Until then the
  // field shows 沣南钢铁 while the screen holds an empty value.
  let refuse = () => {}
  const { pick, enter, type, state } = openStrict(() => new Promise((resolve) => (refuse = () => resolve(false))))
  await pick(1)
  expect(await state()).toEqual(['沣南钢铁', ''])
  await enter()
  await type('昱')
  refuse()
  expect(await state()).toEqual(['昱', ''])
})
