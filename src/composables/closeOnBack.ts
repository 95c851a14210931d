import { onScopeDispose, ref, toValue, watchEffect, type MaybeRefOrGetter } from 'vue'
import { actAs, isOnTop } from '@/shell/action'
import { addEntry, releaseEntry } from '@/shell/history'
import { usePage } from '@/shell/pages'

/**
 * The phone's back button closes what a screen has opened over itself before it leaves the screen. What stays open, if
 * only because it asks first, meets the next step back too.
 */
export function closeOnBack(open: MaybeRefOrGetter<boolean>, close: () => unknown) {
  const page = usePage()
  let entry: ReturnType<typeof addEntry> | undefined
  const refusals = ref(0)
  function release() {
    if (entry) releaseEntry(entry)
    entry = undefined
  }
  function steppedOver(added: typeof entry) {
    if (entry !== added) return // the page has gone with it
    entry = undefined
    void actAs(page, close)
    refusals.value++
  }

  watchEffect(() => {
    void refusals.value
    if (!toValue(open)) release()
    // What opens on a covered page can be closed once that page is back.
    else if (!entry && isOnTop(page)) {
      const added = addEntry(() => setTimeout(() => steppedOver(added)))
      entry = added
    }
  })
  onScopeDispose(release)
}
