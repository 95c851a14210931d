import { ref } from 'vue'
import { useLookUp } from '@/composables/lookUp'
import { whyNone } from '@/composables/refusal'
import { onPullDown, onReturn } from '@/shell/pages'
import { hasCode, type Envelope } from '@/shell/request'

/** For a loader that says 200: its data, or why there are none. */
export const dataOf = <Data>(reply: Envelope<Data>) => (hasCode(reply, 200) && reply.data) || whyNone(reply)

/**
 * Loads again on each return, and on pull-down unless the screen has a `pullDown` of its own. `isUpdateMenu` has the
 * order's head load again too.
 */
export function useReload(lookUp: () => Promise<void>, pullDown?: () => Promise<void>) {
  const isUpdateMenu = ref(false)
  function reload() {
    isUpdateMenu.value = true
    return lookUp()
  }
  onPullDown(pullDown ?? reload)
  onReturn(reload)
  return { reload, isUpdateMenu }
}

/** What a screen of an order loads: now, and again as `useReload` says. */
export function useStage<Data extends object>(
  load: () => Promise<Data | string | undefined>,
  pullDown?: () => Promise<void>,
) {
  const stage = useLookUp(load)
  void stage.lookUp()
  return { ...stage, ...useReload(stage.lookUp, pullDown) }
}
