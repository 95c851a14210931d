import { plainFigures } from '@/common/plainFigures'

/** What holds for every field of the app, whichever screen it stands on. */
export function watchKeyboard() {
  // Before the field itself hears of it: it would drop what it doesn't know as a figure.
  document.addEventListener('input', readFigures, true)
  document.addEventListener('keypress', keepEnter, true)
}

function readFigures(event: Event) {
  const field = event.target as HTMLInputElement
  if ((event as InputEvent).isComposing) return
  if (!field.matches('[inputmode=decimal], [inputmode=numeric], [type=tel]')) return
  const { value, selectionStart, selectionEnd } = field
  if (plainFigures(value) === value) return
  field.value = plainFigures(value)
  field.setSelectionRange(selectionStart, selectionEnd)
}

/** Enter sends only a `<van-form data-enter-submits>`: a sign-in or a search, never one that saves. */
function keepEnter(event: KeyboardEvent) {
  const field = event.target as Element
  if (event.key === 'Enter' && field.matches('form:not([data-enter-submits]) input')) event.preventDefault()
}
