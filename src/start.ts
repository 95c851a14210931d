import { createPinia, setActivePinia } from 'pinia'
import { checkUpdate } from './shell/app'
import { reloaded } from './shell/history'
import { relaunch } from './shell/pages'
import { fetchTables } from './shell/routes'
import { storage } from './shell/storage'
import { followTextScale } from './shell/textScale'
import { setProduction } from './store/url'

/** Everything that has to stand before the first page draws. */
export async function start() {
  setActivePinia(createPinia())
  followTextScale()
  setProduction()
  document.addEventListener('visibilitychange', () => document.hidden || setProduction())

  if (/Android/.test(navigator.userAgent) && !storage.get('phone.consent')) {
    // One that can't be loaded is asked at the next start.
    await import('./shell/consent').then(({ askConsent }) => askConsent(), console.error)
  }

  // For trying a screen out; the released app always starts on its entry page.
  const typed = import.meta.env.MODE === 'sandbox' && !reloaded && location.hash.slice(1)
  const opened = typed && (await (await import('./gallery/openAddress')).openAddress(typed))
  if (!opened) await relaunch('/pages/home/home')
  fetchTables().catch(() => {}) // without a network each comes with its first screen
  void checkUpdate(false)
}
