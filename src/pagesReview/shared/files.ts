import { markRaw, reactive } from 'vue'
import type { ListedFiles } from '@/api/reviews/records'
import { attachmentSlot, fileCount, filesOf, type AttachmentSlot } from '@/common/attachments'
import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { fillSlots, placeOf, placesInChange } from '@/composables/slots'

/** A kind of evidence that a review asks for: where it is filed, and how its uploader looks and works. */
export interface Paper {
  /** As messages and the stamp call it. */
  name: string
  tabletdID: Id
  nodeID: Id
  /** For papers of another record than the review's own. */
  applyID?: Id
  /** Stands above the uploader in place of the name. */
  caption?: string
  hint?: string
  /** Marked 选填. */
  optional?: boolean
  /** Tables where such files were once kept. What lies there is shown and counted with its own. */
  olderTables?: Id[]
  /** Behind an information mark. */
  info?: string
  /** File names of example pictures. */
  examples?: string[]
  /** Photos are stamped with time and place. */
  stamp?: boolean
  takes?: 'video' | 'idCard' | 'anyFile'
}

export const paper = (name: string, tabletdID: Id, nodeID: Id, more?: Partial<Paper>): Paper => ({
  name,
  tabletdID,
  nodeID,
  ...more,
})

/** The files of a review: one list for each record, table and node, however many papers are filed there. */
export function reviewFiles(reviewID: () => Figure) {
  const slots = new Map<string, AttachmentSlot>()
  const asked = new Set<AttachmentSlot>()
  /** What a detail that is asked for now may miss: the user has left the review while it was being sent. */
  const stillComing = placesInChange()
  const idOf = ({ applyID }: Paper) => applyID ?? reviewID() ?? ''

  function slotOf(of: Paper) {
    const empty = attachmentSlot((of.caption ?? of.name).trim(), of.tabletdID, of.nodeID)
    const place = placeOf(empty, idOf(of))
    if (!slots.has(place)) {
      const older = (table: Id) => ({
        ...attachmentSlot(of.name, table, of.nodeID),
        applyID: idOf(of),
        deletable: true,
      })
      slots.set(place, reactive({ ...empty, others: of.olderTables?.map(older) }))
    }
    return slots.get(place)!
  }

  return markRaw({
    idOf,
    slotOf,
    count: (of: Paper) => fileCount(slotOf(of)),
    /** Fetches the stored files, once for each slot. */
    load(papers: Paper[]) {
      const fresh = papers.filter((of) => !asked.has(slotOf(of)) && asked.add(slotOf(of)))
      return Promise.all(fresh.map((of) => fillSlots([slotOf(of)], idOf(of))))
    },
    /** For stored files that come with a detail. */
    put(of: Paper, stored: ListedFiles | undefined) {
      const slot = slotOf(of)
      asked.add(slot)
      slot.onRecord = true
      slot.setImg = filesOf(stored)
      if (stillComing.has(placeOf(slot, idOf(of)))) void fillSlots([slot], idOf(of))
    },
    /** The slots whose stored files didn't come: a check would find them empty. */
    failed: () => [...slots.values()].flatMap((slot) => [slot, ...(slot.others ?? [])]).filter(({ retry }) => retry),
  })
}
export type ReviewFiles = ReturnType<typeof reviewFiles>
