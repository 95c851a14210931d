import { ref } from 'vue'
import { useLookUp } from '@/composables/lookUp'
import { onPullDown, onReturn } from '@/shell/pages'
import { answered, hasCode, type Envelope } from '@/shell/request'

/** For a loader that says 200: its data, or why there are none. */
export function dataOf<Data>(reply: Envelope<Data>) {
  if (hasCode(reply, 200)) return reply.data ?? undefined
  return (answered(reply) && reply.msg) || undefined
}
/** For a loader that is read whatever its code. */
export function anyDataOf<Data>(reply: Envelope<Data>) {
  return answered(reply) ? (reply.data ?? (reply.msg || undefined)) : undefined
}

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
