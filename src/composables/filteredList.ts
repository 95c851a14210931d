import { computed, ref, type Ref } from 'vue'
import { onPullDown } from '@/shell/pages'
import { usePagedList, type PageAnswer, type PagingOptions } from './pagedList'

interface Options<T, Filter> extends PagingOptions<T> {
  /** What the list is searched by when it opens. The form starts empty all the same. */
  first?: Partial<Filter>
  /** Pulling down leads back to the whole list, too. */
  pullShowsAll?: boolean
}

/**
 * A paged list with a search form in a drawer. `filter` is the form's draft: the list goes by what was `applied` at the
 * last search, also when it starts over, whatever has been typed since.
 */
export function useFilteredList<T, Filter extends object>(
  everything: Filter,
  fetchPage: (pageNum: number, filter: Filter, totalPage: number) => PageAnswer<T>,
  { first, pullShowsAll, idOf }: Options<T, Filter> = {},
) {
  const filter = ref({ ...everything }) as Ref<Filter>
  const applied = ref({ ...everything, ...first }) as Ref<Filter>
  const searching = ref(false)
  function forget() {
    clear()
    applied.value = { ...everything }
  }
  if (pullShowsAll) onPullDown(forget) // before the list starts over
  const list = usePagedList((pageNum, totalPage) => fetchPage(pageNum, applied.value, totalPage), { idOf })

  function search() {
    searching.value = false
    applied.value = { ...filter.value }
    return list.restart()
  }
  function clear() {
    filter.value = { ...everything }
  }
  function showAll() {
    clear()
    return search()
  }

  /** For the screen to say what its list was searched by. */
  const searchedBy = computed(() => Object.values(applied.value).filter(Boolean).join(' · '))
  return { ...list, filter, applied, searching, search, clear, showAll, searchedBy }
}
