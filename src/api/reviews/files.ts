import type { AttachmentFile } from '@/common/attachments'
import { lasting } from '@/shell/action'
import { GET } from '@/shell/request'

/** Deletes a stored file; 1 says that it is gone. */
export const delByID = lasting((file: { id: AttachmentFile['id']; applyID: number | string }) =>
  GET('upload/delByID', file),
)
