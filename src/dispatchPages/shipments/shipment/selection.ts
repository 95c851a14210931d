import { ref } from 'vue'
import type { ShipmentLine } from '@/api/dispatchApi/shipment'
import { useTicks } from '@/composables/ticks'

/** The lines that are being loaded. */
export function useSelection(lines: () => ShipmentLine[]) {
  const { has, set, ticked, all } = useTicks(lines)
  /** Those that scans have added since the last tap. */
  let scanned: ShipmentLine[] = []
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
    if (!has(line)) scanned.push(line)
    set(line, true)
  }
  /** In the list's order, then in that of the scans. */
  const toSend = () => [...ticked.value.filter((line) => !scanned.includes(line)), ...scanned]

  return { has, ticked, selectAll, toggle, tickAll, addScanned, toSend }
}
export type Selection = ReturnType<typeof useSelection>
