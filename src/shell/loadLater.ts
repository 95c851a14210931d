import { defineAsyncComponent, onScopeDispose, type Component } from 'vue'
import { offerRestart } from './layers'
import { loadFile, Outdated } from './loadFile'

/** A part that comes after its screen. It has no button for trying again, so without a network it does that itself. */
export function loadLater<Part extends Component>(load: () => Promise<{ default: Part }>) {
  let wanted = true
  onScopeDispose(() => (wanted = false))
  return defineAsyncComponent<Part>({
    loader: async () => (await loadFile(load)).default,
    onError(error, retry) {
      if (!wanted) return
      if (error instanceof Outdated) void offerRestart()
      else setTimeout(retry, 3000)
    },
  })
}
