import { hasLeft } from '@/shell/action'
import { sendEvent } from '@/shell/events'

/** After a change to a bill. If the user went back before its answer came, the page below has loaded too early. */
export function tellIfLate() {
  if (hasLeft()) sendEvent('plantBillChanged')
}
