import { reload } from '@/api/common'
import type { AttachmentSlot } from '@/common/attachments'

/** Puts into a record's slots what is stored for them. A slot whose files don't come stays as it is. */
export const fillSlots = (slots: AttachmentSlot[], applyID: string | number) =>
  Promise.all(slots.map((_, at) => fillSlot(slots, at, applyID)))

async function fillSlot(slots: AttachmentSlot[], at: number, applyID: string | number): Promise<void> {
  const before = slots[at]!.setImg.length
  const setImg = await reload(applyID, slots[at]!)
  if (!Array.isArray(setImg)) return
  // The user has added or deleted a file meanwhile, so the answer may be out of date.
  if (slots[at]!.setImg.length !== before) return fillSlot(slots, at, applyID)
  slots[at] = { ...slots[at]!, setImg }
}
