/**
 * The browser's history has one entry for each opened page, dialog or sheet, so that the phone's back button closes the
 * top one. A step back is answered later, and an entry added meanwhile would be lost: steps run one after the other.
 */
const entries: { closed: () => void }[] = []
let last: Promise<unknown> = Promise.resolve()
let ours = false

const inTurn = (step: () => unknown) => void (last = last.then(step))

/** Adds an entry. `closed` is told when the user steps back over it, or when something below it closes. */
export function addEntry(closed: () => void, path?: string) {
  const entry = { closed }
  const depth = entries.push(entry)
  inTurn(() => history.pushState({ depth }, '', path && `#${path}`))
  return entry
}

/** Takes an entry away, with all above it. */
export function dropEntry(entry: { closed: () => void }) {
  const at = entries.indexOf(entry)
  if (at < 0) return
  const dropped = entries.splice(at)
  inTurn(
    () =>
      new Promise<void>((resolve) => {
        ours = true
        addEventListener('popstate', () => resolve(), { once: true })
        history.go(-dropped.length)
      }),
  )
  for (const above of dropped.slice(1).reverse()) above.closed()
}

export const dropAllEntries = () => entries[0] && dropEntry(entries[0])

export const showPath = (path: string) => inTurn(() => history.replaceState(history.state, '', `#${path}`))

history.replaceState({ depth: 0, started: history.state !== null }, '')
addEventListener('popstate', ({ state }) => {
  if (ours) return void (ours = false)
  const depth = state?.depth ?? 0
  // Neither a closed page nor one from before a reload comes back.
  if (depth > entries.length) return void ((ours = true), history.go(entries.length - depth))
  for (const entry of entries.splice(depth).reverse()) entry.closed()
})
