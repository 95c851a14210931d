/** A file that the server no longer has: a new release has replaced the one that is running. */
export class Outdated extends Error {}

/** Addresses under which files came that had failed before. */
const again = new Map<string, string>()

/**
 * Loads a screen's file. Browsers remember a script that failed to load and never ask for it again, so from then on it
 * comes under another address, with those of its parts that failed too. Nobody has to restart the app, and lose what
 * they have typed, for a moment without a network.
 */
export const loadFile = <File>(load: () => Promise<File>): Promise<File> =>
  load().catch(async (error: unknown) => {
    // Style sheets are asked for again with the next try.
    const [sheet] = /https?:\S+\.css/.exec(String(error)) ?? []
    if (sheet) await fetchText(sheet)

    // Not every browser's error names the script, but the loader's code does. Where the build has put the module into
    // one file with others, the code also names the export that holds it.
    const [, script, name] = /import\(.([^"'`]+\.js).\)(?:\.then\([^.]+\.([\w$]+)\))?/.exec(String(load)) ?? []
    if (sheet || !script) throw error
    const file = await import(/* @vite-ignore */ await fetchAgain(new URL(script, import.meta.url).href))
    return name ? file[name] : file
  })

async function fetchText(address: string) {
  const reply = await fetch(address)
  // Many servers answer with the app's own page for whatever they don't have.
  if (reply.ok ? reply.headers.get('Content-Type')?.includes('html') : reply.status === 404) throw new Outdated(address)
  if (!reply.ok) throw new Error(`${address}: ${reply.status}`)
  return reply.text()
}

async function fetchAgain(address: string): Promise<string> {
  const known = again.get(address)
  if (known) return known
  let code = await fetchText(address)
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
