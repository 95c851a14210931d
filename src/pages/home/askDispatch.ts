import { onShow } from '@/shell/pages'
import { useUrl } from '@/store/url'

/** Bills and receipts come from the dispatch, whichever system has been entered meanwhile. */
export function useDispatch() {
  const askDispatch = () => useUrl().updateUserType({ userType: 'dispatch' })
  onShow(askDispatch)
  return askDispatch
}
