import { onScopeDispose, shallowRef, watch, type Component } from 'vue'
import { offerRestart } from './layers'
import { loadFile, Outdated } from './loadFile'

/**
 * A part that comes after its screen, undefined until then. It has no button for trying again, so without a network it
 * does that itself.
 */
export function loadLater<Part extends Component>(load: () => Promise<{ default: Part }>, needed = () => true) {
  const part = shallowRef<Part>()
  let wanted = true
  onScopeDispose(() => (wanted = false))

  async function ask() {
    if (!wanted) return
    try {
      part.value = (await loadFile(load)).default
    } catch (error) {
      if (error instanceof Outdated) void offerRestart()
      else setTimeout(ask, 3000)
    }
  }
  watch(needed, (now) => now && ask(), { immediate: true })
  return part
}
