import { createPinia, setActivePinia } from 'pinia'
import { checkUpdate } from './shell/app'
import { openLink, relaunch } from './shell/pages'
import { followTextScale } from './shell/textScale'
import { setProduction } from './store/url'

/** Everything that has to stand before the first page draws. */
export async function start() {
  setActivePinia(createPinia())
  followTextScale()
  void checkUpdate(false)
  setProduction()
  document.addEventListener('visibilitychange', () => document.hidden || setProduction())

  // For trying a screen out; the released app always starts on its entry page.
  const typed = import.meta.env.MODE === 'sandbox' && !history.state.started && location.hash.slice(1)
  if (!typed || !(await openLink(typed, relaunch))) await relaunch('/pages/home/home')
}
