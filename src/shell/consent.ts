import { createApp } from 'vue'
import FirstConsent from './FirstConsent.vue'
import { storage } from './storage'

/** Stands by itself, since the app is not there before the user has agreed. */
export const askConsent = () =>
  new Promise<void>((resolve) => {
    const place = document.body.appendChild(document.createElement('div'))
    const prompt = createApp(FirstConsent, {
      onAccept() {
        storage.set('phone.consent', 'accepted')
        prompt.unmount()
        place.remove()
        resolve()
      },
    })
    prompt.mount(place)
  })
