import { ref, shallowRef } from 'vue'
import { orNothing } from '@/shell/faults'
import { showToast } from '@/shell/toast'
import { newestOnly } from './newest'

/** Why there is nothing, as the back-end puts it. */
type Refusal = string

/**
 * What a screen asks for, once or again and again. Only the newest question counts, and what was found stays until
 * something else is found. `ask` gives nothing when no answer came.
 */
export function useLookUp<T extends object, Question extends unknown[]>(
  ask: (...question: Question) => Promise<T | Refusal | undefined>,
) {
  const found = shallowRef<T>()
  const refusal = ref<Refusal>()
  const state = ref<'loading' | 'end' | 'failed'>()
  const start = newestOnly()
  let last: Question

  async function lookUp(...question: Question) {
    const isNewest = start()
    last = question
    state.value = 'loading'
    refusal.value = undefined
    const answer = await orNothing(() => ask(...question))
    if (!isNewest()) return
    state.value = typeof answer === 'object' ? 'end' : 'failed'
    refusal.value = typeof answer === 'string' ? answer : undefined
    if (typeof answer === 'object') found.value = answer
    else if (answer && found.value) showToast(answer)
  }
  /** The question has changed: neither what was found nor what is on its way answers it. */
  function forget() {
    start()
    found.value = refusal.value = state.value = undefined
  }
  return { found, refusal, state, lookUp, again: () => lookUp(...last), forget }
}
