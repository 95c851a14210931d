import { calledOff, currentAction, GoneOn, hasLeft } from '@/shell/action'
import { showToast } from '@/shell/toast'

/** By its label, or by the `data-field` of what has none. */
export const findField = (area: Element, label?: string) =>
  [...area.querySelectorAll<HTMLElement>('.van-field__label, [data-field]')]
    .find(({ dataset, textContent }) => (dataset.field ?? textContent?.trim()) === label)
    ?.closest('.van-field, [data-field]')

const valuesIn = (field: Element) =>
  [...field.querySelectorAll<HTMLInputElement>('input, textarea')].map(({ value }) => value).join('\n')

let endMark = () => {}
/** The next try starts without what was said about the last. */
export const forgetProblem = () => endMark()

/** Marks the one thing that the form lacks, until it changes. */
function mark(lack: Element) {
  endMark()
  const values = valuesIn(lack)
  endMark = () => {
    lack.removeAttribute('data-lacking')
    changes.disconnect()
    clearInterval(looking)
  }
  // Drawing writes a value again that is the same, and a countdown goes on by itself.
  const isChange = ({ attributeName, oldValue, target }: MutationRecord) =>
    attributeName
      ? (target as Element).getAttribute(attributeName) !== oldValue
      : !target.parentElement?.closest('.van-field__button')
  const changes = new MutationObserver((records) => records.some(isChange) && endMark())
  // Nobody is told what the form itself has filled in.
  const looking = setInterval(() => (valuesIn(lack) !== values || !lack.isConnected) && endMark(), 200)
  lack.setAttribute('data-lacking', '')
  changes.observe(lack, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeOldValue: true,
    attributeFilter: ['aria-checked', 'aria-pressed', 'value'],
  })
}

/** The last field of a page can't be scrolled clear of what is being said about it, which then stands above it. */
function clearOfToast(field: Element) {
  const scroller = field.closest('.scroller')
  if (!scroller) return
  const { top, bottom } = field.getBoundingClientRect()
  const toEnd = scroller.scrollHeight - scroller.clientHeight - scroller.scrollTop
  const scrolled = Math.min(toEnd, top - scroller.getBoundingClientRect().top)
  const distance = '--van-toast-position-bottom-distance'
  const { style } = document.body
  const threeLines = 90
  if (bottom - scrolled > innerHeight - parseFloat(style.getPropertyValue(distance)) - threeLines)
    style.setProperty(distance, `${innerHeight - top + scrolled + 12}px`)
}

/**
 * Brings the field with this label up, clear of what is being said about it, or without one the whole form. `withHead`
 * is for one of many like cards, whose head tells which it is; `whole` marks what has no label.
 */
export function showField(form: Element, label?: string, { withHead = false, whole = false } = {}) {
  const field = findField(form, label)
  const target = field && !withHead ? field : form
  target.scrollIntoView({ behavior: 'smooth' })
  const lack = whole ? target : field
  if (!lack) return
  mark(lack)
  clearOfToast(lack)
}

/** Says what the page's form lacks, and shows its field. */
export function tellProblem({ text, label }: { text: string; label?: string }, how?: { time: number }) {
  if (hasLeft()) throw new GoneOn(calledOff) // the form has gone with its page
  showToast(text, how)
  const form = currentAction().page?.scroller
  if (form && label) showField(form, label)
}
