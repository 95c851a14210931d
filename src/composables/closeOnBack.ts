import { nextTick, onScopeDispose, ref, toValue, watchEffect, type MaybeRefOrGetter } from 'vue'
import { actAs, isOnTop } from '@/shell/action'
import { addEntry, releaseEntry } from '@/shell/history'
import { usePage } from '@/shell/pages'

/**
 * The phone's back button closes what a screen has opened over itself before it leaves the screen. What stays open all
 * the same is asked again at the next step back.
 */
export function closeOnBack(open: MaybeRefOrGetter<boolean>, close: () => unknown) {
  const page = usePage()
  let entry: ReturnType<typeof addEntry> | undefined
  const refusals = ref(0)
  function release() {
    if (entry) releaseEntry(entry)
    entry = undefined
  }
  async function steppedOver(added: typeof entry) {
    if (entry !== added) return // the page has gone with it
    await actAs(page, close)
    await nextTick()
    if (entry !== added) return
    entry = undefined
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
