import { shallowRef } from 'vue'
import { showBillLogs, type BillLog } from '@/api/review'
import type { Id } from '@/common/codes'
import { showToast } from '@/shell/feedback'
import { answered, isOK } from '@/shell/request'
import { useOnce } from './submit'

/** `log` is there while `BulletFrame4` is to show it. */
export function useApprovalLog() {
  const log = shallowRef<BillLog>()
  const { run, running } = useOnce(async (billID: Id, modelID: Id) => {
    const reply = await showBillLogs(billID, modelID)
    if (isOK(reply)) log.value = reply.data ?? {}
    else if (answered(reply)) showToast(reply.message)
  })
  return { log, showLog: run, askingForLog: running }
}
