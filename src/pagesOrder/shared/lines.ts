import { computed, ref, watch, type Ref } from 'vue'
import type { GoodsLine } from '@/api/order/goods'
import type { Id } from '@/common/codes'
import { sum } from '@/common/decimal'
import { keepTyped } from '@/common/keepTyped'
import { useTicks } from '@/composables/ticks'
import { tellUnfinished } from '@/composables/unfinished'
import type { Page } from '@/shell/pages'
import { isUnchanged } from './isUnchanged'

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

/**
 * For forms whose lines hold more than was loaded, such as copies, matches or products. A line is left alone while its
 * record stays the same. A record that has changed begins anew: its goods may have been booked meanwhile.
 */
export const keepLines = <Loaded extends { id: Id }, Line extends { id: Id }>(
  fresh: Loaded[],
  loadedBefore: Loaded[],
  edited: Line[],
  begin: (loaded: Loaded) => Line | Line[],
): Line[] =>
  fresh.flatMap((loaded) => {
    const before = loadedBefore.find(({ id }) => id === loaded.id)
    const kept = isUnchanged(before, loaded) ? edited.filter(({ id }) => id === loaded.id) : []
    return kept.length ? kept : begin(loaded)
  })

/** Asked before a line folds: with it, text that still wants a choice would be forgotten. */
export const mayFold = (page: Page, lines: Element) =>
  !tellUnfinished(page, (what) => what instanceof Element && lines.contains(what))
