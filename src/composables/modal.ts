import { computed, nextTick, toValue, useId, watch, type MaybeRefOrGetter } from 'vue'
import { topPage } from '@/shell/action'

interface Modal {
  id: string
  /** Where the focus goes back to: the first of them that is still there. */
  openers: Element[]
}

/** In the order of their opening, which is how they lie on one another. */
const opened: Modal[] = []
/** The one that had the focus last. */
let focused: Modal | undefined
const shutOut: Element[] = []

const elementOf = (modal?: Modal) => (modal && document.getElementById(modal.id)) ?? undefined
/** One on a covered page stays open, but holds nothing up. */
const inFront = () =>
  opened.findLast((modal) => {
    const element = elementOf(modal)
    return element && element.closest<HTMLElement>('.page')?.style.display !== 'none'
  })

/** Pages and rows may come while a dialog is open. */
const arrivals = new MutationObserver(shutOutRest)

/** A screen's dialog stands inside its page, so what stands beside it and beside each of its parents is made inert. */
function shutOutRest() {
  arrivals.disconnect()
  for (const element of shutOut.splice(0)) element.removeAttribute('inert')
  for (let inner = elementOf(inFront()); inner && inner !== document.body; inner = inner.parentElement!) {
    const parent = inner.parentElement!
    arrivals.observe(parent, { childList: true })
    for (const beside of parent.children) {
      // Toasts stand beside the app, a backdrop takes the tap that closes its sheet, and an alert comes above all.
      const spared = beside.matches('[inert], body > :not(#app), .van-overlay, [role=alertdialog]')
      if (beside === inner || spared) continue
      beside.setAttribute('inert', '')
      shutOut.push(beside)
    }
  }
}

/** An input would bring the phone's keyboard back: what stands around it takes the focus in its place. */
function focusQuietly(element: Element) {
  const around = element.matches('input, textarea') && element.parentElement
  if (around) {
    around.tabIndex = -1
    around.style.outline = 'none'
  }
  const target = (around || element) as HTMLElement
  target.focus({ preventScroll: true })
  return document.activeElement === target
}

function settle() {
  shutOutRest()
  const before = focused
  focused = inFront()
  if (focused === before) return

  // A screen that has put the focus somewhere meanwhile keeps it there.
  const active = document.activeElement ?? document.body
  const adrift = active.matches('body, .van-overlay') || elementOf(before)?.contains(active)
  if (before && !opened.includes(before) && adrift) before.openers.some(focusQuietly)

  const element = elementOf(focused)
  const backdrop = element?.previousElementSibling
  if (backdrop?.matches('.van-overlay[role=button]')) backdrop.setAttribute('aria-label', '关闭')
  if (!element || element.contains(document.activeElement)) return
  const first = element.querySelector<HTMLElement>('[autofocus]') ?? element
  first.focus({ preventScroll: true })
}

/**
 * Gives a dialog or sheet its name, and while it is open the focus, with all else inert behind it. What it returns is
 * bound to Vant's pop-up, dialog, sheet or preview: `v-bind="modal"`.
 */
export function useModal(open: MaybeRefOrGetter<boolean | undefined>, name: MaybeRefOrGetter<string>) {
  const id = useId()
  const settleOnceDrawn = () => void nextTick(settle)

  watch(
    () => toValue(open),
    (isOpen, _, onClose) => {
      if (!isOpen) return
      const modal = { id, openers: [document.activeElement ?? document.body, ...(focused?.openers ?? [])] }
      opened.push(modal)
      settleOnceDrawn()
      const stopFollowing = watch(topPage, settleOnceDrawn)
      onClose(() => {
        stopFollowing()
        opened.splice(opened.indexOf(modal), 1)
        shutOutRest() // at once, so that the screen can focus a field
        settleOnceDrawn()
      })
    },
    { immediate: true },
  )

  // No aria-modal: it would hide the toasts from a screen reader too.
  return computed(() => ({
    id,
    'aria-label': toValue(name),
    'aria-labelledby': undefined, // Vant's dialog puts its title there, in place of an id
    style: { outline: 'none' },
  }))
}
