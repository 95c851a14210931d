import { computed, inject, shallowReactive, watch } from 'vue'
import type { Id } from '@/common/codes'
import { pageKey } from '@/shell/action'

/**
 * Which rows of a list are ticked. The rows themselves stay as they came, and those that a new load replaces lose their
 * ticks, unless it follows a submission that has failed. A tick draws only the part anew that asks `has` for its row.
 */
export function useTicks<Row extends object>(rows: () => Row[], canTick: (row: Row) => boolean = () => true) {
  const marked = shallowReactive(new Set<Row>())
  const page = inject(pageKey, undefined)
  const idOf = (row: Row) => (row as { id?: Id | null }).id
  let kept = new Set<unknown>()
  watch(rows, (fresh, before) => {
    if (!page?.isRenewing) return
    // A list that starts over is empty for a while.
    if (before.length) kept = new Set(before.filter(has).map(idOf))
    for (const row of fresh) if (!before.includes(row) && idOf(row) != null && kept.has(idOf(row))) set(row, true)
  })
  const has = (row: Row) => marked.has(row)
  function set(row: Row, isTicked: boolean) {
    if (isTicked && canTick(row)) marked.add(row)
    else marked.delete(row)
  }

  const open = computed(() => rows().filter(canTick))
  /** In the list's order. */
  const ticked = computed(() => open.value.filter(has))
  /** In the order of the taps. */
  const asTicked = () => [...marked].filter((row) => ticked.value.includes(row))
  const all = computed({
    get: () => open.value.length > 0 && ticked.value.length === open.value.length,
    set(isTicked) {
      for (const row of open.value) set(row, isTicked)
    },
  })
  return { has, set, canTick, ticked, asTicked, all }
}
export type Ticks<Row extends object> = Pick<ReturnType<typeof useTicks<Row>>, 'has' | 'set' | 'canTick'>
