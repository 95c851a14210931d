import { watch, type Ref } from 'vue'
import { useLookUp } from '@/composables/lookUp'

/** What a search form offers. It loads with the screen, and after a failure again when the drawer opens. */
export function useDrawerChoices<Row>(isOpen: Ref<boolean>, ask: () => Promise<Row[] | undefined>) {
  const { found, state, lookUp } = useLookUp(ask)
  void lookUp()
  watch(isOpen, () => isOpen.value && state.value === 'failed' && lookUp())
  return found
}
