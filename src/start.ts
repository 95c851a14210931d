import { checkUpdate } from './shell/app'
import { reloaded } from './shell/history'
import { watchKeyboard } from './shell/keyboard'
import { relaunch } from './shell/pages'
import { whenIdle } from './shell/preload'
import { fetchTables } from './shell/routes'
import { dropSecondTaps } from './shell/secondTap'
import { signedOutElsewhere, storage } from './shell/storage'
import { followTextScale } from './shell/textScale'
import { showToast } from './shell/toast'
import { restoreUrl, setProduction } from './store/url'

/** All tabs share one sign-in. A page that was opened under one account must not go on under none, or another. */
function followOtherTabs() {
  if (!signedOutElsewhere()) return
  setProduction()
  void relaunch('/pages/home/home')
  showToast('登录状态已变更')
}

/** Everything that has to stand before the first page draws. */
export async function start() {
  restoreUrl()
  followTextScale()
  watchKeyboard()
  dropSecondTaps()
  setProduction()
  document.addEventListener('visibilitychange', () => document.hidden || setProduction())

  if (/Android/.test(navigator.userAgent) && !storage.get('phone.consent')) {
    // One that can't be loaded is asked at the next start.
    await import('./shell/consent').then(({ askConsent }) => askConsent(), console.error)
  }

  // Wheels, rows and pictures follow touches only, and most people first try the app with a mouse.
  // @ts-expect-error The package has no types.
  if (import.meta.env.MODE === 'sandbox' && !('ontouchstart' in window)) void import('@vant/touch-emulator')

  // For trying a screen out; the released app always starts on its entry page.
  const typed = import.meta.env.MODE === 'sandbox' && !reloaded && location.hash.slice(1)
  const opened = typed && (await (await import('./gallery/openAddress')).openAddress(typed))
  if (!opened) await relaunch('/pages/home/home')
  addEventListener('storage', followOtherTabs)
  document.addEventListener('visibilitychange', followOtherTabs) // a tab that was asleep has heard nothing
  void whenIdle()
    .then(fetchTables)
    .catch(() => {}) // without a network each comes with its first screen
  void checkUpdate(false)
}
