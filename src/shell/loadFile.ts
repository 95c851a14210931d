/** Addresses under which files came that had failed before. */
const again = new Map<string, string>()

/**
 * Loads a screen's file. Browsers remember a script that failed to load and never ask for it again, so from then on it
 * comes under another address, with those of its parts that failed too. Nobody has to restart the app, and lose what
 * they have typed, for a moment without a network.
 */
export const loadFile = <File>(load: () => Promise<File>): Promise<File> =>
  load().catch(async (error: unknown) => {
    const [address] = /https?:\S+\.js/.exec(String(error)) ?? []
    if (!address) throw error
    return import(/* @vite-ignore */ await fetchAgain(address))
  })

async function fetchAgain(address: string): Promise<string> {
  const known = again.get(address)
  if (known) return known
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`${address}: ${reply.status}`)
  let code = await reply.text()
  for (const quoted of new Set(code.match(/["'`]\.\/[\w.-]+\.js["'`]/g))) {
    const part = new URL(quoted.slice(1, -1), address).href
    const later = code.includes(`import(${quoted})`)
    code = code.replaceAll(quoted, JSON.stringify(later ? part : await usable(part)))
  }
  const own = URL.createObjectURL(new Blob([code], { type: 'text/javascript' }))
  again.set(address, own)
  return own
}
const usable = (address: string): Promise<string> =>
  import(/* @vite-ignore */ address).then(
    () => address,
    () => fetchAgain(address),
  )
