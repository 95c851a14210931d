import { preloads } from '@/pageTable'
import { routes, type Path } from './routes'

/** How many requests wait for their answer. */
export const traffic = { requests: 0 }

const pause = () => new Promise((resolve) => setTimeout(resolve, 1000))

/**
 * Some screens are followed by those of one area: its files come, one screen at a time, while the user is reading. A slow
 * line belongs to the requests, so nothing more is fetched while one is out.
 */
export async function preload(path: Path) {
  const area = preloads[path]
  if (!area) return
  await pause()
  try {
    for (const [route, { load }] of routes) {
      if (!route.startsWith(area)) continue
      while (traffic.requests) await pause()
      await load()
    }
  } catch {
    // No network: they come when they are opened.
  }
}
