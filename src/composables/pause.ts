import { watch, type Ref } from 'vue'

/** Searches once the user has stopped typing for a moment. */
export function onPause(text: Ref<string>, search: (typed: string) => unknown) {
  watch(text, (typed, _before, onCleanup) => {
    const pause = setTimeout(() => search(typed), 300)
    onCleanup(() => clearTimeout(pause))
  })
}
