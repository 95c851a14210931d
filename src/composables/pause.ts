import { inject, watch, type Ref } from 'vue'
import { actAs, pageKey } from '@/shell/action'

/** Searches once the user has stopped typing for a moment. */
export function onPause(text: Ref<string>, search: (typed: string) => unknown) {
  const page = inject(pageKey, undefined)
  watch(text, (typed, _before, onCleanup) => {
    const pause = setTimeout(() => actAs(page, () => search(typed)), 300)
    onCleanup(() => clearTimeout(pause))
  })
}
