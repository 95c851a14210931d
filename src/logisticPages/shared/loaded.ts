import { useLookUp } from '@/composables/lookUp'
import { whyNone } from '@/composables/refusal'
import { hasCode, type Envelope, type Opened } from '@/shell/request'

/** What a screen asks for as it opens. `take` reads a successful reply. */
export function useLoaded<Data, Found extends object>(
  ask: () => Promise<Envelope<Data>>,
  take: (reply: Opened<Data>) => Found | string,
) {
  const loaded = useLookUp(async () => {
    const reply = await ask()
    return hasCode(reply, 200) ? take(reply) : whyNone(reply)
  })
  void loaded.lookUp()
  return loaded
}
