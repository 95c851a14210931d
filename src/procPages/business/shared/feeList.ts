import { computed, ref, shallowRef, watch } from 'vue'
import { pagerRecord, type FeePage, type Pager } from '@/api/procApi/invoice/pager'
import { useFilteredList } from '@/composables/filteredList'
import { newestOnly } from '@/composables/newest'
import { useTicks } from '@/composables/ticks'
import { chipsOf } from '../../shared/searchForm'

interface Options<Row, Filter, Data> {
  /** The filter after a reset, a pull-down and a tap on the other tab. */
  everything: Filter
  /** What differs from that on opening, and in `startOver`. A key that is undefined isn't sent. */
  first?: Partial<Filter>
  /** Gives the reply's data, or why there are none; nothing when no answer came. */
  ask: (tab: number, search: Filter & { pager: Pager }) => Promise<(Data & FeePage<Row>) | string | undefined>
  /** Otherwise the plants of the first reply stay for the screen's life. */
  plantsPerTab?: boolean
}

/** Fees in two tabs: in the first they are ticked, to be paid or invoiced; the second has what is done. */
export function useFeeList<Row extends { id?: unknown }, Filter extends object, Data = object>({
  everything,
  first,
  ask,
  plantsPerTab,
}: Options<Row, Filter, Data>) {
  const tab = ref(0)
  /** The data of this tab's last reply. */
  const latest = shallowRef<Data>()
  const processors = shallowRef<FeePage<Row>['processorsList']>()
  const startPage = newestOnly()

  async function fetchPage(pageNum: number, filter: Filter, totalPage: number) {
    const isNewest = startPage()
    const data = await ask(tab.value, { ...filter, pager: pagerRecord(pageNum, totalPage) })
    if (typeof data !== 'object') return data
    if (isNewest()) {
      latest.value = data
      processors.value ??= data.processorsList
    }
    return data.pager ?? {}
  }
  const list = useFilteredList<Row, Filter>(everything, fetchPage, { first, pullShowsAll: true, idOf: ({ id }) => id })

  function show(next: number, applied: Filter) {
    tab.value = next
    latest.value = undefined
    if (plantsPerTab) processors.value = undefined
    list.clear()
    list.applied.value = applied
    return list.restart()
  }
  const tapTab = (next: number) => (next === tab.value ? undefined : show(next, { ...everything }))

  /** As on opening, also when that tab is showing already. */
  const startOver = (next = 0) => show(next, { ...everything, ...first })

  const ticks = useTicks(() => list.rows.value)
  /** The box 全选. The screen's rules set it; rows that come or go clear it. */
  const checkAll = ref(false)
  watch(list.rows, () => (checkAll.value = false), { flush: 'sync' })
  function tickOnly(rows: Row[]) {
    const chosen = new Set(rows)
    for (const row of list.rows.value) ticks.set(row, chosen.has(row))
  }

  const plants = computed(() => chipsOf(processors.value ?? [], ({ corpid, name }) => [corpid, name]))
  return { ...list, tab, tapTab, startOver, latest, plants, ticks, checkAll, tickOnly }
}
export type FeeList = Pick<ReturnType<typeof useFeeList>, 'tab' | 'tapTab' | 'rows' | 'state' | 'refusal' | 'more'> &
  Pick<ReturnType<typeof useFeeList>, 'searching' | 'search' | 'showAll'>
