import type { Page } from './pages'

/**
 * Keeps touches off a page until the function that it gives is called. The page still scrolls, and its ways off stay open:
 * the arrow and what is marked with `data-never-held`. So do pop-ups that it opens meanwhile.
 */
export function holdStill(page: Page) {
  const { scroller } = page
  const popups = [...(scroller?.querySelectorAll('.van-popup:not([style*="display: none"])') ?? [])]
  function stop(event: Event) {
    const free = (event.target as Element).closest('.van-popup, .van-overlay, header .back, [data-never-held]')
    if (free && !popups.includes(free)) return
    event.stopPropagation()
    if (!event.type.startsWith('touch')) event.preventDefault()
  }
  const types = ['touchstart', 'touchmove', 'mousedown', 'click']
  for (const type of types) scroller?.addEventListener(type, stop, true)
  page.holds++
  let held = true
  return () => {
    if (held) page.holds--
    held = false
    for (const type of types) scroller?.removeEventListener(type, stop, true)
  }
}
