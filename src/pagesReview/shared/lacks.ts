import { nextTick } from 'vue'
import { findField, showField } from '@/composables/showField'
import { inform } from '@/shell/dialogs'
import { showToast } from '@/shell/toast'
import type { Paper } from './files'

/** What a check has found missing, and where it can be mended. */
export interface Lack {
  text: string
  /** The label of a field, or the `data-field` of what has none. */
  field?: string
  paper?: Paper
  /** The `data-part` of one of several like blocks, such as a depot's card. */
  part?: string
  /** Said in a dialog, not in a toast. */
  asDialog?: boolean
}

/** By this an uploader is found: two papers may share their files, and two their name. */
export const paperMark = ({ tabletdID, nodeID, name }: Paper) => `${tabletdID}/${nodeID}/${name.trim()}`

function placeOf({ field, paper, part }: Lack, area: Element) {
  const marked = (within: Element, name: string, value?: string) =>
    [...within.querySelectorAll<HTMLElement>(`[data-${name}]`)].find(({ dataset }) => dataset[name] === value)
  const block = marked(area, 'part', part)
  const within = block ?? area
  return marked(within, 'paper', paper && paperMark(paper)) ?? findField(within, field) ?? block
}

/**
 * Says what is missing and brings it into view; of several areas the first that has it counts. Tabs, steps and folded
 * cards open on the event `reveal`.
 */
export async function tellLack(areas: Element | Element[], lack: Lack) {
  if (lack.asDialog) await inform(lack.text)
  else showToast(lack.text)
  const target = [areas]
    .flat()
    .map((area) => placeOf(lack, area))
    .find(Boolean)
  if (!target) return
  target.dispatchEvent(new Event('reveal', { bubbles: true }))
  await nextTick()
  showField(target, undefined, { whole: !target.hasAttribute('data-part') })
}
