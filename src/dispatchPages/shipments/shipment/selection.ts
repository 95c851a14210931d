import { ref } from 'vue'
import type { ShipmentLine } from '@/api/dispatchApi/shipment'
import type { Id } from '@/common/codes'
import { useTicks } from '@/composables/ticks'

/** The lines that are being loaded. */
export function useSelection(lines: () => ShipmentLine[]) {
  const { has, set, ticked, all } = useTicks(lines)
  /** Those that scans have added since the last tap. */
  let scanned: Id[] = []
  /** The box changes with its own taps only. */
  const selectAll = ref(false)

  function toggle(line: ShipmentLine) {
    scanned = []
    set(line, !has(line))
  }
  function tickAll(isTicked: boolean) {
    scanned = []
    selectAll.value = all.value = isTicked
  }
  function addScanned(line: ShipmentLine) {
    if (!has(line)) scanned.push(line.id)
    set(line, true)
  }
  /** In the list's order, then in that of the scans. */
  const toSend = () => [...ticked.value].sort((a, b) => scanned.indexOf(a.id) - scanned.indexOf(b.id))

  return { has, ticked, selectAll, toggle, tickAll, addScanned, toSend }
}
export type Selection = ReturnType<typeof useSelection>
