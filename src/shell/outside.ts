import { carry } from './action'

export async function copyText(text: string) {
  try {
    await carry(navigator.clipboard.writeText(text))
    return true
  } catch {
    return false
  }
}
/** Leads out of the app, into the phone's browser. */
export const openBrowser = (address: string) => {
  if (/^https?:/.test(address)) window.open(address, '_blank', 'noopener')
}
