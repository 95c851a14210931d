import { computed } from 'vue'
import type { Id } from '@/common/codes'
import { tellRefusal } from '@/composables/refusal'
import { useSubmit } from '@/composables/submit'
import { onReturn } from '@/shell/pages'
import { hasCode, type Envelope, type Reply } from '@/shell/request'
import { hideLoading, showLoading, showToast } from '@/shell/toast'
import { useLoaded } from '../../shared/loaded'

/** A list that the carrier keeps itself: its vehicles, or its routes. It is loaded again after every change. */
export function useKeptList<Row extends { id?: Id | null }>(ask: () => Promise<Envelope<Row[]>>) {
  const { found, refusal, state, lookUp } = useLoaded(ask, (reply) => reply.data ?? [])
  onReturn(lookUp)
  const rows = computed(() => found.value ?? [])

  /** `changed` takes the row's place at once, since the new list may be slow or fail to come. */
  const { submit: change } = useSubmit(async (send: () => Promise<Reply>, done: string, row: Row, changed?: Row) => {
    showLoading('提交中')
    const reply = await send()
    hideLoading()
    if (!hasCode(reply, 200)) return tellRefusal(reply)
    showToast(done, { icon: 'success' })
    found.value = rows.value.flatMap((other) => (other.id === row.id ? (changed ?? []) : other))
    void lookUp()
  })

  return {
    rows,
    hasLoaded: computed(() => found.value !== undefined),
    /** For `ListEnd`, while there is something to say about the loading. */
    pending: computed(() => (state.value === 'failed' ? 'failed' : found.value ? undefined : 'loading')),
    refusal,
    load: lookUp,
    remove: (row: Row, send: () => Promise<Reply>) => change(send, '删除成功', row),
    replace: (row: Row, changed: Row, send: () => Promise<Reply>) => change(send, '修改成功', row, changed),
  }
}
