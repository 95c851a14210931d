import { reactive } from 'vue'
import { attachmentSlot, type AttachmentSlot } from '@/common/attachments'
import type { Id } from '@/common/codes'
import type { SlotName } from './rules'

export type Slots = Record<SlotName, AttachmentSlot>

/** The back-end has a second set of two of a bill's papers, and the entries on which its goods came in have theirs. */
export function slotsFor(billID: Id, inMainIDs: Id[], isPledge: boolean): Slots {
  const stored = (applyID: Id, number: number) => ({ ...attachmentSlot('', number, number), applyID })
  const entries = [...new Set(inMainIDs)].map((id) => stored(id, 0))
  return reactive({
    outDocument: {
      ...attachmentSlot(isPledge ? '仓库出库转库单上传' : '仓库出库单上传', 0, 0),
      others: [stored(billID, 1)],
    },
    entryDocuments: { ...attachmentSlot('入库单据上传', 7, 7), others: [stored(billID, 3), ...entries] },
    signSheet: attachmentSlot('仓库出库签收单', 2, 2),
    video: attachmentSlot('个人签收视频上传', 62, 0),
  })
}
