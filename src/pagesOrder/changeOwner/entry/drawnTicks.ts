import { onScopeDispose, watch } from 'vue'
import { useTicks, type Ticks } from '@/composables/ticks'

const rowsPerFrame = 2

/**
 * The ticks as the cards in `list` show them. A ticked card gains a field, and fifty at once would stall a slow phone:
 * so the cards follow `ticks` a few in each frame, beginning with those in view.
 */
export function useDrawnTicks<Row extends object>(
  rows: () => Row[],
  ticks: ReturnType<typeof useTicks<Row>>,
  list: () => Element | null,
): Ticks<Row> {
  const drawn = useTicks(rows)
  let frame = 0
  function draw(behind: Row[]) {
    frame = requestAnimationFrame(() => {
      for (const row of behind.splice(0, rowsPerFrame)) drawn.set(row, ticks.has(row))
      if (behind.length) draw(behind)
    })
  }
  watch(ticks.ticked, () => {
    cancelAnimationFrame(frame)
    const above = [...(list()?.children ?? [])].filter((card) => card.getBoundingClientRect().bottom < 0).length
    const inTurn = [...rows().slice(above), ...rows().slice(0, above)]
    draw(inTurn.filter((row) => drawn.has(row) !== ticks.has(row)))
  })
  onScopeDispose(() => cancelAnimationFrame(frame))
  return { ...ticks, has: drawn.has }
}
