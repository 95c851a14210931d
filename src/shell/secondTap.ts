/** How long the second half of a double tap may take. */
const doubleTap = 500
/** A tap that comes sooner was begun before anybody could see what has come up. */
const reaction = 300
/** What a tap has begun may still bring a page, or the next card, to where it was. */
const watched = 15_000
/** How far from the first half the second one may land. */
const spread = 24

/** Whoever types a plate, or turns a wheel by taps, means each of them. */
const keys = '.keys, .van-picker-column'
const controlOf = (part: Element) =>
  part.closest(keys) ?? part.closest('button, a, label, li, [role=button], .van-cell') ?? part
/** A button that reads otherwise does something else. */
const textOf = (control: Element) => (control.matches('button') ? control.textContent : '')

/**
 * The second half of a double tap means what the first one has pressed. Where something else has come up there meanwhile,
 * such as a page, the next card or what a sheet had covered, it presses nothing. A swipe may begin there.
 */
export function dropSecondTaps() {
  /** `at` is when the finger was there. A busy phone hears of it later. */
  const last = { x: 0, y: 0, at: -doubleTap, control: document.body as Element, text: '' as string | null }
  /** What lies there now, if it is something else. */
  let other: Element | null = null
  let dropsUntil = 0
  let frame = 0
  let resting: ReturnType<typeof setTimeout>

  const isPressed = (part: Element) => controlOf(part) === last.control && textOf(last.control) === last.text
  function look() {
    const hasJustChanged = frame > 0
    cancelAnimationFrame(frame)
    frame = 0
    const under = document.elementFromPoint(last.x, last.y)
    const control = under && !isPressed(under) ? controlOf(under) : null
    if (control && control !== other) {
      const seen = hasJustChanged ? performance.now() + reaction : 0
      dropsUntil = Math.max(dropsUntil, last.at + doubleTap, seen)
    }
    other = control
  }
  const changes = new MutationObserver(() => (frame ||= requestAnimationFrame(look)))
  const everything = { subtree: true, childList: true, characterData: true, attributeFilter: ['class', 'style'] }
  function rest() {
    clearTimeout(resting)
    changes.disconnect()
    cancelAnimationFrame(frame)
    frame = dropsUntil = 0
  }

  function drops(event: Event, { clientX: x, clientY: y }: Touch | MouseEvent) {
    if (Math.hypot(x - last.x, y - last.y) > spread) return false
    look()
    if (event.timeStamp > dropsUntil || isPressed(event.target as Element)) return false
    if (event.cancelable) event.preventDefault()
    event.stopImmediatePropagation()
    return true
  }
  function follow(click: MouseEvent) {
    // Keys and scripts press without a place, and a locked page takes no taps.
    if (!click.isTrusted || !click.detail || click.target === document.body || drops(click, click)) return
    const { clientX: x, clientY: y, timeStamp: at } = click
    const control = controlOf(click.target as Element)
    Object.assign(last, { x, y, at, control, text: textOf(control) })
    other = null
    rest()
    changes.observe(document.body, everything)
    resting = setTimeout(rest, watched)
  }
  // What slides in or scrolls changes nothing that could be observed.
  addEventListener('pointerdown', look, true)
  // Whoever scrolls brings it there themselves.
  addEventListener('pointercancel', rest, true)
  // Without its end a touch neither clicks nor brings the keyboard.
  addEventListener('touchend', (end) => drops(end, end.changedTouches[0]!), { capture: true, passive: false })
  addEventListener('click', follow, true)
}
