import { computed, ref, type Ref } from 'vue'
import type { Paged } from '@/common/paged'
import { usePagedList } from './pagedList'

/**
 * A paged list with a search form in a drawer. All of its pages go by what the form said when the list began, whatever
 * has been typed there since.
 */
export function useFilteredList<T, Filter extends object>(
  everything: Filter,
  fetchPage: (pageNum: number, filter: Filter) => Promise<Paged<T> | undefined>,
) {
  const filter = ref({ ...everything }) as Ref<Filter>
  const applied = ref(everything) as Ref<Filter>
  const searching = ref(false)
  const { rows, state, reload, more } = usePagedList((pageNum) => {
    if (pageNum === 1) applied.value = { ...filter.value }
    return fetchPage(pageNum, applied.value)
  })

  /** Nothing of the old list can be chosen any more. */
  function search() {
    searching.value = false
    rows.value = []
    return reload()
  }
  function clear() {
    filter.value = { ...everything }
  }
  /** For the screen to say what its list was searched by. */
  const searchedBy = computed(() => Object.values(applied.value).filter(Boolean).join(' · '))
  return { rows, state, more, filter, searching, search, clear, searchedBy }
}
