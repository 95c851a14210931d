import { onScopeDispose, shallowReactive, watch } from 'vue'
import type { Id } from '@/common/codes'
import { orNothing } from '@/shell/faults'

/**
 * Something that has to be asked for each record of a list, once its cards are drawn. Gives the answers by the records'
 * ids as they come; a new list begins without any. `ask` gives nothing when it failed.
 */
export function useQuestions<Row extends { id: Id }, Answer>(
  rows: () => Row[] | null | undefined,
  ask: (row: Row) => Promise<Answer | undefined>,
  /** A browser has six lines to a host: whatever a screen asks, some have to stay free for what the user taps. */
  { atOnce = 3 } = {},
) {
  const answers = shallowReactive(new Map<Id, Answer>())
  let waiting: Row[] | undefined

  async function work(queue: Row[]) {
    while (queue === waiting && queue.length) {
      const row = queue.shift()!
      const answer = await orNothing(() => ask(row))
      if (queue === waiting && answer !== undefined) answers.set(row.id, answer)
    }
  }
  watch(
    rows,
    (fresh) => {
      answers.clear()
      waiting = [...(fresh ?? [])]
      for (let line = 0; line < atOnce; line++) void work(waiting)
    },
    { immediate: true },
  )
  onScopeDispose(() => (waiting = undefined))
  return answers
}
