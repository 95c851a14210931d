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

/** What a screen of an order loads: now, on pull-down and on each return. `isUpdateMenu` has its head load again too. */
export function useStage<Data extends object>(load: () => Promise<Data | string | undefined>) {
  const { lookUp, ...stage } = useLookUp(load)
  const isUpdateMenu = ref(false)
  function reload() {
    isUpdateMenu.value = true
    return lookUp()
  }
  void lookUp()
  onPullDown(reload)
  onReturn(reload)
  return { ...stage, reload, isUpdateMenu }
}
