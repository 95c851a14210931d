import { nextTick, toRaw } from 'vue'
import type { AttachmentSlot } from '@/common/attachments'
import type { Page } from '@/shell/pages'
import { showToast } from '@/shell/toast'
import { showField } from './showField'

/**
 * `v-show` for a part of a form that counts only while it is chosen. What is marked like this holds no form up, whether it
 * shows or not.
 */
export function vChosen(part: HTMLElement, { value }: { value: unknown }) {
  part.style.display = value ? '' : 'none'
  part.toggleAttribute('data-unchosen', !value)
}

const uploaders = new WeakMap<AttachmentSlot, Element>()
export const setUploader = (slot: AttachmentSlot, root: Element) => uploaders.set(toRaw(slot), root)

/** Where on the page it is that a form waits for: a field, or the uploader of a slot whose files are coming or going. */
function placeOf(unfinished: object) {
  if (unfinished instanceof Element) return unfinished
  const slot = 'slot' in unfinished ? unfinished.slot : unfinished
  return uploaders.get(toRaw(slot as AttachmentSlot))
}

/** Also what has gone from the page, with a part that isn't chosen any more. */
export function isUnchosen(unfinished: object) {
  const place = placeOf(unfinished)
  return Boolean(place && (!place.isConnected || place.closest('[data-unchosen]')))
}

/** Whether a form has to wait for this file or text of its page. */
export type WaitsFor = (unfinished: object) => boolean

/** Says what keeps a page's form from being sent, if anything does. What needs its user is shown, also in a folded part. */
export function tellUnfinished({ unfinished }: Page, waitsFor: WaitsFor = () => true) {
  const found = [...unfinished].find(([what]) => !isUnchosen(what) && waitsFor(what))
  if (!found) return false
  const [what, notice] = found
  showToast(notice)
  if (what instanceof Element) {
    what.dispatchEvent(new Event('reveal', { bubbles: true }))
    void nextTick(() => showField(what, undefined, { whole: true }))
  }
  return true
}
