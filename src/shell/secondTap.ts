/** How long the second half of a double tap may take. */
const doubleTap = 600
/** Nobody can mean what has come up under their finger that short a time ago. */
const reaction = 300
/** What a tap has begun may still bring a page, or the next card, to where it was. */
const watched = 3000

/** Whoever types a plate, or turns a wheel by taps, means each of them. */
const keys = '.keys, .van-picker-column'
/** A button that reads otherwise does something else. */
const textOf = (control: Element) => (control.matches('button') ? control.textContent : '')

/**
 * The second half of a double tap means what the first one has pressed. Where something else has come up there meanwhile,
 * such as a page, the next card or what a sheet had covered, a cover takes it.
 */
export function coverSecondTaps() {
  const cover = document.createElement('div')
  cover.className = 'second-tap'
  const last = { x: 0, y: 0, at: -doubleTap, control: document.body as Element, text: '' as string | null }
  let frame = 0
  let uncovering: ReturnType<typeof setTimeout>
  let resting: ReturnType<typeof setTimeout>

  function note(under: Element) {
    last.control = under.closest(keys) ?? under.closest('button, a, label, li, [role=button], .van-cell') ?? under
    last.text = textOf(last.control)
  }
  function look() {
    cancelAnimationFrame(frame)
    frame = 0
    const under = document.elementsFromPoint(last.x, last.y).find((one) => one !== cover)
    if (!under || (last.control.contains(under) && textOf(last.control) === last.text)) return
    note(under)
    document.documentElement.append(cover)
    clearTimeout(uncovering)
    uncovering = setTimeout(() => cover.remove(), Math.max(last.at + doubleTap - performance.now(), reaction))
  }
  const changes = new MutationObserver(() => (frame ||= requestAnimationFrame(look)))
  const everything = { subtree: true, childList: true, characterData: true, attributeFilter: ['class', 'style'] }

  function follow({ clientX: x, clientY: y, target, isTrusted, detail }: MouseEvent) {
    // Keys and scripts press without a place.
    if (!isTrusted || !detail || target === cover) return
    Object.assign(last, { x, y, at: performance.now() })
    note(target as Element)
    cover.remove()
    cover.style.cssText = `left: ${x}px; top: ${y}px`
    changes.observe(document.body, everything)
    clearTimeout(resting)
    resting = setTimeout(() => changes.disconnect(), watched)
  }
  addEventListener('click', follow, true)
  // What slides in or scrolls changes nothing that could be observed.
  addEventListener('pointerdown', () => performance.now() < last.at + doubleTap && look(), true)
}
