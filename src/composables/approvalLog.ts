import { shallowRef } from 'vue'
import { showBillLogs, type BillLog } from '@/api/reviews/approvals'
import type { Id } from '@/common/codes'
import { answered, isOK } from '@/shell/request'
import { newestOnly } from './newest'
import { tellRefusal } from './refusal'
import { useOnce } from './submit'

// One for all cards: a log doesn't name its bill, so only the one asked for last may open.
const start = newestOnly()

/** `log` is there while `BulletFrame4` is to show it. */
export function useApprovalLog() {
  const log = shallowRef<BillLog>()
  const { run, running } = useOnce(async (billID: Id, modelID: Id) => {
    const isNewest = start()
    const reply = await showBillLogs(billID, modelID)
    if (!isNewest()) return
    if (isOK(reply) || (answered(reply) && reply.data?.billFlowLogs?.length)) log.value = reply.data ?? {}
    else tellRefusal(reply)
  })
  return { log, showLog: run, askingForLog: running }
}
