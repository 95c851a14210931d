import { onScopeDispose, toValue, watchEffect, type MaybeRefOrGetter } from 'vue'
import { addEntry, releaseEntry } from '@/shell/history'
import { stack, usePage } from '@/shell/pages'

/** The phone's back button closes what a screen has opened over itself before it leaves the screen. */
export function closeOnBack(open: MaybeRefOrGetter<boolean>, close: () => unknown) {
  const page = usePage()
  let entry: ReturnType<typeof addEntry> | undefined
  function release() {
    if (entry) releaseEntry(entry)
    entry = undefined
  }

  watchEffect(() => {
    if (!toValue(open)) release()
    // What opens on a covered page can be closed once that page is back.
    else if (!entry && stack.at(-1) === page) {
      const added = addEntry(() => setTimeout(() => entry === added && close())) // not when the page goes with it
      entry = added
    }
  })
  onScopeDispose(release)
}
