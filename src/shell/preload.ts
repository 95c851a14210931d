import { preloads } from '@/pageTable'
import { findRoute, routes, type Path } from './routes'

/** How many requests wait for their answer. */
export const traffic = { requests: 0 }

const pause = () => new Promise((resolve) => setTimeout(resolve, 1000))
/** A slow line belongs to what its user waits for: nothing else is fetched while a request is out. */
export async function whenIdle() {
  do await pause()
  while (traffic.requests)
}

/** Some screens are followed by those of one area: its files come, one screen at a time, while the user is reading. */
export async function preload(path: Path) {
  const area = preloads[path]
  if (!area) return
  await whenIdle()
  try {
    await findRoute(area) // brings their table
    for (const [route, { load }] of routes) {
      if (!route.startsWith(area)) continue
      while (traffic.requests) await pause()
      await load()
    }
  } catch {
    // No network: they come when they are opened.
  }
}
