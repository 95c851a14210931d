export const findField = (area: Element, label?: string) =>
  [...area.querySelectorAll('.van-field__label')]
    .find(({ textContent }) => textContent?.trim() === label)
    ?.closest('.van-field')

/**
 * Brings the field with this label up, clear of what is being said about it, or without one the whole form. `withHead`
 * is for one of many like cards, whose head tells which it is; `flash` lights up what has no label.
 */
export function showField(form: Element, label?: string, { withHead = false, flash = false } = {}) {
  const field = findField(form, label)
  const target = field && !withHead ? field : form
  target.scrollIntoView({ behavior: 'smooth' })
  const lit = flash ? target : field
  lit?.animate([{ background: 'var(--primary-soft)' }, { background: 'var(--card)' }], 2000)
}
