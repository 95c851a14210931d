/**
 * The phone's back button closes what lies on top: the browser's history is kept as long as the pile of opened pages,
 * dialogs and sheets. Only the length counts, so one that closes while another opens leaves the browser alone.
 */
interface Entry {
  closed: () => void
  path?: string
}
const entries: Entry[] = []
/** The entry page has no entry: stepping back from it leaves the app. */
let firstPath = ''

/** Adds an entry. `closed` is told when the user steps back over it, or when something below it closes. */
export function addEntry(closed: () => void, path?: string) {
  const entry: Entry = { closed, path }
  entries.push(entry)
  void follow()
  return entry
}

/** Takes an entry away, with all above it. */
export function dropEntry(entry: Entry) {
  if (!entries.includes(entry)) return
  closeAbove(entries.indexOf(entry) + 1)
  releaseEntry(entry)
}

/** Takes away an entry that others may lie above: they stay. */
export function releaseEntry(entry: Entry) {
  const at = entries.indexOf(entry)
  if (at >= 0) entries.splice(at, 1)
  void follow()
}

const closeAbove = (depth: number) => {
  for (const { closed } of entries.splice(depth).reverse()) closed()
  void follow()
}
export const dropAllEntries = () => closeAbove(0)

/** The address of the top page, which has taken another one's place. */
export function showPath(path: string) {
  const top = entries.findLast((entry) => entry.path)
  if (top) top.path = path
  else firstPath = path
  void follow()
}

/** Does what the phone's back button does. */
export const goBack = () => closeAbove(entries.length - 1)

const depth = (): number => history.state.depth
let following = false

/** Brings the browser's history to the length of the pile. */
async function follow() {
  if (following) return
  following = true
  await Promise.resolve() // all that happens in one go counts as one step
  for (let tries = 0; depth() > entries.length && tries < 9; tries++) await stepBack(depth() - entries.length)
  const path = entries.findLast((entry) => entry.path)?.path ?? firstPath
  const address = path ? `#${path}` : location.hash
  while (depth() < entries.length) history.pushState({ depth: depth() + 1 }, '', address)
  if (depth() > entries.length || address !== location.hash) {
    history.replaceState({ depth: entries.length }, '', address)
  }
  following = false
}
const stepBack = (steps: number) =>
  new Promise((resolve) => {
    addEventListener('popstate', resolve, { once: true })
    // Pages shown inside ours may have left entries behind, and stepping over those isn't told.
    setTimeout(() => setTimeout(resolve, 500), 500)
    history.go(-steps)
  })

/** The browser has loaded the running app again; pages that were open are gone. */
export const reloaded = history.state !== null
if (!reloaded) history.replaceState({ depth: 0 }, '')
else void follow()

addEventListener('popstate', ({ state }) => {
  if (!state) location.reload() // an address was typed into the running app
  else if (following) return
  else if (depth() < entries.length) closeAbove(depth())
  else void follow() // forward: closed pages don't come back
})
