import { shallowRef } from 'vue'
import type { RecordWindow } from '@/api/dispatchApi/recordWindow'
import { numberOf, type Figure } from '@/common/decimal'
import { newestOnly } from '@/composables/newest'
import { usePagedList } from '@/composables/pagedList'
import { usePage } from '@/shell/pages'

const pageSize = 10

interface Records {
  list: unknown[] | null | undefined
  /** How many there are in all windows together. */
  total: Figure
}

/**
 * A paged list that the back-end gives out by record windows. `newest` is what the latest window has brought, for the
 * counts and totals above the rows. With `cutsAtTotal` the last window ends at the last record.
 */
export function useRecordList<Found extends Records>(
  fetchWindow: (window: RecordWindow) => Promise<Found | string | undefined>,
  { cutsAtTotal = false } = {},
) {
  type Row = NonNullable<Found['list']>[number]
  const newest = shallowRef<Found & { total: number }>()
  const start = newestOnly()

  const page = usePage()
  const { rows, state, refusal, more, refresh, ...list } = usePagedList<Row>(async (pageNum) => {
    const isNewest = start()
    const end = pageNum * pageSize
    const found = await fetchWindow({
      firstrecord: end - pageSize + 1,
      lastrecord: cutsAtTotal && pageNum > 1 ? Math.min(end, newest.value!.total) : end,
    })
    if (typeof found !== 'object') return found
    const total = numberOf(found.total)
    if (isNewest()) newest.value = { ...found, total }
    return { list: found.list, totalPage: Math.ceil(total / pageSize) }
  })

  /** Nothing of the old list can be read or opened any more. */
  function restart() {
    newest.value = undefined
    return list.restart()
  }
  const renewAll = () => (page.isRenewing ? refresh() : restart())
  return { rows, state, refusal, more, restart, renewAll, newest }
}
