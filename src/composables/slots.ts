import { reactive } from 'vue'
import { reload } from '@/api/common'
import type { AttachmentSlot } from '@/common/attachments'
import type { Id } from '@/common/codes'
import { carry, currentAction } from '@/shell/action'
import type { Page } from '@/shell/pages'

/** Uploads and deletions that are under way. They go on when their page is left. */
const changes = new Set<{ page?: Page; slot: AttachmentSlot; place: string; kind: Kind; done: Promise<unknown> }>()
type Kind = '上传' | '删除'
/** Where a slot's files are stored, whichever object stands for it. */
export const placeOf = ({ tabletdID, nodeID }: AttachmentSlot, applyID?: Id) => [applyID, tabletdID, nodeID].join()

/** Until the function that this gives is called, the page sends no form, and a later one knows that there is more to come. */
export function beginChange(page: Page | undefined, slot: AttachmentSlot, applyID: Id, kind: Kind) {
  let finish = () => {}
  const done = new Promise<void>((resolve) => (finish = resolve))
  const change = { page, slot, place: placeOf(slot, applyID), kind, done }
  changes.add(change)
  page?.unfinished.set(change, `附件${kind}中，请稍候！`)
  return () => {
    changes.delete(change)
    page?.unfinished.delete(change)
    finish()
  }
}
/** Files on their way from a page to a record, which they reach also without the page. */
export const uploadsFrom = (page: Page) =>
  [...changes].filter((change) => change.page === page && change.kind === '上传' && change.slot.onRecord)
/** Where files are coming or going right now. */
export const placesInChange = () => new Set([...changes].map(({ place }) => place))

/**
 * Puts into a record's slots what is stored for them. Their uploaders show that files are still to come, and offer to
 * ask again for those that didn't; such a slot keeps what it holds. Each list of a slot's `others` comes or fails by itself.
 */
export const fillSlots = (slots: AttachmentSlot[], applyID: Id) =>
  Promise.all(
    slots.flatMap((slot) => [
      fillSlot(reactive(slot), applyID),
      ...(slot.others ?? []).map((other) => fillSlot(reactive(other), other.applyID)),
    ]),
  )

const newestRequest = new WeakMap<AttachmentSlot, object>()

async function fillSlot(slot: AttachmentSlot, applyID: Id, page = currentAction().page): Promise<void> {
  const request = {}
  newestRequest.set(slot, request)
  slot.loading = slot.onRecord = true
  slot.retry = undefined
  page?.unfinished.set(slot, '附件加载中，请稍候！')
  const earlier = [...changes].filter((change) => change.page !== page && change.place === placeOf(slot, applyID))
  const before = slot.setImg
  const stored = await reload(applyID, slot)
  if (newestRequest.get(slot) !== request) return
  // The user has added or deleted a file meanwhile, so the answer may be out of date.
  if (stored && slot.setImg !== before) return fillSlot(slot, applyID, page)

  if (stored) slot.setImg = stored
  // What is stored shows while the rest is still on its way from a page that was left.
  if (earlier.length) {
    await carry(Promise.race(earlier.map(({ done }) => done)))
    return page?.closed || newestRequest.get(slot) !== request ? undefined : fillSlot(slot, applyID, page)
  }
  slot.loading = false
  page?.unfinished.delete(slot)
  if (!stored) slot.retry = () => fillSlot(slot, applyID)
}
