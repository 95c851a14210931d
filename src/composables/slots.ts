import { reactive } from 'vue'
import { reload } from '@/api/common'
import type { AttachmentSlot } from '@/common/attachments'
import type { Id } from '@/common/codes'

/**
 * Puts into a record's slots what is stored for them. Their uploaders show that files are still to come, and offer to
 * ask again for those that didn't; such a slot keeps what it holds.
 */
export const fillSlots = (slots: AttachmentSlot[], applyID: Id) =>
  Promise.all(slots.map((slot) => fillSlot(reactive(slot), applyID)))

const newestRequest = new WeakMap<AttachmentSlot, Promise<unknown>>()

async function fillSlot(slot: AttachmentSlot, applyID: Id): Promise<void> {
  const before = slot.setImg
  slot.loading = true
  slot.retry = undefined
  const request = reload(applyID, slot)
  newestRequest.set(slot, request)
  const stored = await request
  if (newestRequest.get(slot) !== request) return
  // The user has added or deleted a file meanwhile, so the answer may be out of date.
  if (stored && slot.setImg !== before) return fillSlot(slot, applyID)

  slot.loading = false
  if (stored) slot.setImg = stored
  else slot.retry = () => fillSlot(slot, applyID)
}
