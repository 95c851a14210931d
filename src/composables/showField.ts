/**
 * Brings the field with this label up, clear of what is being said about it, or without one the whole form. `withHead`
 * is for one of many like cards, whose head tells which it is.
 */
export function showField(form: Element, label?: string, { withHead = false } = {}) {
  const labels = [...form.querySelectorAll('.van-field__label')]
  const field = labels.find(({ textContent }) => textContent?.trim() === label)?.closest('.van-field')
  const target = field && !withHead ? field : form
  target.scrollIntoView({ behavior: 'smooth' })
  field?.animate([{ background: 'var(--primary-soft)' }, { background: 'var(--card)' }], 2000)
}
