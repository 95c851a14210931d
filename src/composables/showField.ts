/** Brings the field with this label up, clear of what is being said about it, or without one the whole form. */
export function showField(form: Element, label?: string) {
  const labels = [...form.querySelectorAll('.van-field__label')]
  const field = labels.find(({ textContent }) => textContent?.trim() === label)?.closest('.van-field')
  ;(field ?? form).scrollIntoView({ behavior: 'smooth' })
  field?.animate([{ background: 'var(--primary-soft)' }, { background: 'var(--card)' }], 2000)
}
