import { onScopeDispose, ref } from 'vue'

/**
 * Many cards at once would stall a slow phone. `drawn` counts the `first` cards at once, and as many more in
 * each following frame. Once all that were there at the start are drawn, later ones don't wait.
 */
export function useDrawnInTurns(cards: number, first: number) {
  const drawn = ref(first < cards ? first : Infinity)
  const drawAll = () => void (drawn.value = Infinity)
  function drawMore() {
    drawn.value += first
    if (drawn.value < cards) frame = requestAnimationFrame(drawMore)
    else drawAll()
  }
  // The next frame is the one that shows the first cards.
  let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(drawMore)))
  onScopeDispose(() => cancelAnimationFrame(frame))
  return { drawn, drawAll }
}
