import { reactive } from 'vue'
import { attachmentSlot, type AttachmentSlot } from '@/common/attachments'

/** The dispatch back-end files pictures under the table of their record. */
export type DispatchSlot = AttachmentSlot & { tableName: string }

export const dispatchSlot = (name: string, tableName: string, tabletdID: string): DispatchSlot =>
  reactive({ ...attachmentSlot(name, tabletdID), tableName })
