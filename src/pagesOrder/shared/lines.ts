import { computed, ref, watch, type Ref } from 'vue'
import type { GoodsLine } from '@/api/order/goods'
import { sum } from '@/common/decimal'
import { useTicks } from '@/composables/ticks'
import { keepTyped } from './keepTyped'

/** Goods to be ticked and edited, with the totals of the ticked ones. Ticks and what was typed outlast a new load. */
export function useLines<Line extends GoodsLine>(loaded: () => Line[], weightOf = (line: Line) => line.weight) {
  const lines = ref([]) as Ref<Line[]>
  const ticks = useTicks(() => lines.value)
  watch(
    loaded,
    (fresh, before) => {
      const tickedIDs = new Set(ticks.ticked.value.map(({ id }) => id))
      lines.value = keepTyped(fresh, before ?? [], lines.value)
      for (const line of lines.value) ticks.set(line, tickedIDs.has(line.id))
    },
    { immediate: true },
  )
  const quantity = computed(() => sum(ticks.ticked.value.map((line) => line.quantity)))
  const weight = computed(() => sum(ticks.ticked.value.map(weightOf)))
  return { lines, ticks, quantity, weight }
}
