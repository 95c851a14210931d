/*
 * Tests useQuestions with questions that stay open until the test answers them, which shows how
 * many are out at once and which answers are kept.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import { useQuestions } from './questions'

/**
 * The scope plays the part of the page, and stopping it ends the queue. `answer` takes a position
 * in `out`, counted from 0 across old and new lists, not an id.
 */
function asking(...ids: number[]) {
  const rows = shallowRef(ids.map((id) => ({ id })))
  const out: { id: number; answer: (answer?: string) => void }[] = []
  const scope = effectScope()
  const answers = scope.run(() =>
    useQuestions(
      () => rows.value,
      ({ id }) => new Promise<string | undefined>((answer) => out.push({ id, answer })),
    ),
  )!
  function answer(at: number, text?: string) {
    out[at]!.answer(text)
    return flushPromises()
  }
  return { rows, scope, answer, asked: () => out.map(({ id }) => id), answers: () => Object.fromEntries(answers) }
}

test('a few questions are out at a time, a failed one holds up none, and none follows once the page has gone', async () => {
  const { scope, answer, asked, answers } = asking(1, 2, 3, 4, 5, 6)
  expect(asked()).toEqual([1, 2, 3])
  await answer(1, 'two')
  await answer(0, undefined)
  expect(asked()).toEqual([1, 2, 3, 4, 5])
  expect(answers()).toEqual({ 2: 'two' })

  scope.stop()
  await answer(2, 'three')
  expect(asked()).toHaveLength(5)
})

test('a new list begins without answers, and takes none that was meant for the old one', async () => {
  const { rows, answer, answers } = asking(1, 2)
  await answer(0, 'old')
  rows.value = [{ id: 1 }, { id: 2 }]
  await flushPromises()
  // Positions 2 and 3 belong to the new list, so 3 is its id 2. Position 1 is the old list's id 2,
  // whose late answer must not replace 'new'.
  await answer(3, 'new')
  await answer(1, 'old')
  expect(answers()).toEqual({ 2: 'new' })
})
