import { onScopeDispose, ref } from 'vue'
import { enterWallet, isDispatch, isLogistic, isPavex, searchPersonalRoleToken } from '@/api/enter'
import { actAs, GoneOn } from '@/shell/action'
import { holdStill } from '@/shell/holdStill'
import { onHide, usePage } from '@/shell/pages'
import { answered, hasCode, type Envelope, type Reply } from '@/shell/request'
import { storage } from '@/shell/storage'
import type { Stored } from '@/store/stored'
import { useUrl } from '@/store/url'
import { closeOnBack } from './closeOnBack'
import { whyNone } from './refusal'

/** The systems of the app, each with the page that it opens on. */
const homes = {
  zoral: '/pages/index/index',
  proc: '/procPages/index/index',
  dispatch: '/dispatchPages/index/index',
  pavex: '/pavexPages/index/pavexIndex',
  logistic: '/logisticPages/index/tarBarIndex',
} as const
export type System = keyof typeof homes

/** What the user is offered. */
export const entries = { zoral: 'Zoral商家', proc: 'Tevrin加工', pavex: 'TevrinPavex', logistic: '找物流' }
export type Entry = keyof typeof entries

/** Administrators of a plant work in its dispatch system. */
const systemOf = (entry: Entry): System => (entry === 'proc' && storage.get('isProcAdmin') ? 'dispatch' : entry)

/** Asks a back-end to let the user in; `keep` tells what is stored of its answer, and nothing if it has no token. */
const asking =
  <T>(ask: (loginID: string) => Promise<Envelope<T>>, keep: (answer: T) => Partial<Stored> | undefined) =>
  async (loginID: string): Promise<{ reply: Reply; kept?: Partial<Stored> }> => {
    const reply = await ask(loginID)
    return { reply, kept: hasCode(reply, 200) && reply.data ? keep(reply.data) : undefined }
  }
const backEnds = {
  zoral: asking(isPavex, ({ tokenID, isYWY, loginUser, image }) =>
    tokenID ? { zoralToken: tokenID, ISYWY: isYWY, countLine: null, userInfo: loginUser, userImage: image } : undefined,
  ),
  pavex: asking(enterWallet, ({ tokenID, loginUser, sessionUser, isPerfectInfo }) =>
    tokenID
      ? { pavexToken: tokenID, pavexUserInfo: loginUser, sessionUser, isPerfectInfo: isPerfectInfo ?? '' }
      : undefined,
  ),
  dispatch: asking(isDispatch, (dispatchToken) => ({ dispatchToken })),
  logistic: asking(isLogistic, (logisToken) => ({ logisToken })),
}

/**
 * Has a system let in who is signed in to the platform, and talks to its back-end from then on. Gives that one's answer,
 * which may be a refusal.
 */
export async function handOff(system: System, signal?: AbortSignal): Promise<Reply> {
  const talkTo = useUrl().updateUserType
  talkTo({ userType: 'proc' })
  if (system === 'proc') return { code: 200 }
  const loginID = await searchPersonalRoleToken()
  if (signal?.aborted) throw new GoneOn()
  if (!hasCode(loginID, 200) || !loginID.data) throw new GoneOn(whyNone(loginID))

  talkTo({ userType: system })
  const { reply, kept } = await backEnds[system](loginID.data)
  if (signal?.aborted || !answered(reply)) throw new GoneOn()
  // A success without a token lets nobody in.
  if (hasCode(reply, 200) && !kept) throw new GoneOn(whyNone(reply))
  if (kept) storage.setAll(kept)
  return reply
}

/** Ways into the systems, one at a time. `entering` is the one that is being opened. */
export function useEntries(open: (home: (typeof homes)[System]) => unknown) {
  const url = useUrl()
  const page = usePage()
  const entering = ref<Entry>()
  let underway: AbortController | undefined
  const callOff = () => underway?.abort()
  onHide(callOff)
  closeOnBack(() => Boolean(entering.value), callOff)
  onScopeDispose(() => actAs(undefined, callOff))

  /** Tells why a back-end doesn't let the user in. */
  async function enter(entry: Entry) {
    if (entering.value) return undefined
    entering.value = entry
    let talksTo = url.userType
    // What the old screen asked for now would go to the new back-end.
    const release = holdStill(page)
    const attempt = new AbortController()
    underway = attempt
    // Whoever stays on the old pages, or leaves for another, goes on with the back-end from before.
    attempt.signal.onabort = () => {
      entering.value = undefined
      release()
      url.updateUserType({ userType: talksTo })
    }

    const system = systemOf(entry)
    try {
      const reply = await handOff(system, attempt.signal)
      if (!hasCode(reply, 200)) {
        // Most back-ends say why where the token would be.
        const inData = answered(reply) && reply.data
        return { code: reply.code, reason: (typeof inData === 'string' && inData) || whyNone(reply) }
      }
      talksTo = system
      open(homes[system])
      return undefined
    } finally {
      attempt.abort()
    }
  }
  return { entering, enter }
}
