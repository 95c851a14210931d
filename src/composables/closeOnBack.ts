import { onScopeDispose, shallowRef, toValue, watchEffect, type MaybeRefOrGetter } from 'vue'
import { actAs, isOnTop } from '@/shell/action'
import { addEntry, releaseEntry } from '@/shell/history'
import { usePage } from '@/shell/pages'

/**
 * The phone's back button closes what a screen has opened over itself before it leaves the screen. What stays open, if
 * only because it asks first, meets the next step back too.
 */
export function closeOnBack(open: MaybeRefOrGetter<boolean>, close: () => unknown) {
  const page = usePage()
  const entry = shallowRef<ReturnType<typeof addEntry>>()
  function release() {
    if (entry.value) releaseEntry(entry.value)
    entry.value = undefined
  }
  function steppedOver(added: typeof entry.value) {
    if (entry.value !== added) return // the page has gone with it
    entry.value = undefined
    void actAs(page, close)
  }

  watchEffect(() => {
    if (!toValue(open)) release()
    // What opens on a covered page can be closed once that page is back.
    else if (!entry.value && isOnTop(page)) {
      const added = addEntry(() => setTimeout(() => steppedOver(added)))
      entry.value = added
    }
  })
  onScopeDispose(release)
}
