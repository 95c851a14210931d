import type { AttachmentSlot } from '@/common/attachments'
import type { IdCard } from '@/components/upload/readings'

/** The cards read in a slot, by their pictures' ids and the newest last. They outlast the uploader, as the files do. */
const cards = new WeakMap<AttachmentSlot, Map<string, IdCard>>()

export function cardsReadIn(slot: AttachmentSlot) {
  if (!cards.has(slot)) cards.set(slot, new Map())
  return cards.get(slot)!
}
