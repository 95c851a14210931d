import { useLookUp } from '@/composables/lookUp'
import { tellRefusal } from '@/composables/refusal'
import { hasCode, type Envelope, type Opened } from '@/shell/request'

/** What a screen asks for as it opens. `take` reads a successful reply; a refusal is told, and counts as a failure. */
export function useLoaded<Data, Found extends object>(
  ask: () => Promise<Envelope<Data>>,
  take: (reply: Opened<Data>) => Found | string,
) {
  const loaded = useLookUp(async () => {
    const reply = await ask()
    if (hasCode(reply, 200)) return take(reply)
    tellRefusal(reply)
    return undefined
  })
  void loaded.lookUp()
  return loaded
}
