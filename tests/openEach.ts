/*
 * Registers one test for each route of a package. A test opens the screen with its example address
 * and expects no fault, stray text or empty heading; if the screen sent requests, it is opened
 * again for each kind of hole in the replies. The route tables are fetched before the tests are
 * registered, so a test file has to await `openEach` at its top level. One list of faults runs
 * through a whole test and is never emptied, so each check covers what came before it too.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openAddress } from '@/gallery/openAddress'
import type { packages } from '@/pageTable'
import { relaunch } from '@/shell/pages'
import { fetchTables, routes } from '@/shell/routes'
import { allHoles, makeHoles, strayTexts } from './holes'
import { openApp, seeListEnds } from './openApp'

/**
 * Looks through the whole document, not just the top page, and gives the markup, so that a failed
 * comparison shows which heading is empty.
 */
export const emptyHeadings = () =>
  [...document.querySelectorAll('h1, h2, h3, h4, h5, h6')]
    .filter(({ textContent }) => !textContent.trim())
    .map(({ outerHTML }) => outerHTML)

/** Collects what is thrown or logged from here on, and the requests that the sandbox doesn't know. */
function watchFaults() {
  const faults: string[] = []
  const note = (...told: unknown[]) => void faults.push(told.slice(0, 3).map(String).join(' '))
  // Vue tells of a missing prop, and of what a screen throws, in a warning.
  const logs = [vi.spyOn(console, 'error').mockImplementation(note), vi.spyOn(console, 'warn').mockImplementation(note)]
  process.on('unhandledRejection', note)
  onTestFinished(() => {
    process.off('unhandledRejection', note)
    for (const log of logs) log.mockRestore()
  })

  // Keeps the `fetch` in force at this moment; the stub passes each request on to it and returns
  // the response unchanged.
  const send = fetch
  vi.stubGlobal('fetch', async (url: URL | string, init?: RequestInit) => {
    const response = await send(url, init)
    if (response.status === 404) note('unknown to the sandbox:', url)
    return response
  })
  return faults
}

/** Opens all screens of a package. */
export async function openEach(name: keyof typeof packages) {
  await fetchTables()
  const paths = [...routes.keys()].filter((path) => path.startsWith(`/${name}/`))
  test.each(paths)('%s opens with its example, also when the replies have holes', async (path) => {
    const app = await openApp()
    const faults = watchFaults()
    // `openAddress` only hands over the route here. Storing the relaunch lets `open` repeat the
    // same start for every kind of hole.
    let start = async () => {}
    expect(await openAddress(path, (route, example) => (start = () => relaunch(route, example)))).toBe(true)
    const open = async () => {
      await app.forget()
      await start()
      await app.settle()
    }
    await open()
    const asks = (await app.sent()).length > 0

    // Frames, pictures and videos load nothing here by themselves.
    const sources = [...app.top().querySelectorAll('[src*="/sandbox/"]')].map((node) => node.getAttribute('src')!)
    // Fetching the sources by hand sends them through the stub, so an address that the sandbox
    // doesn't know ends up in `faults`.
    await Promise.all(sources.map((source) => fetch(new URL(source, location.href))))
    expect(faults).toEqual([])
    expect([...(await strayTexts(app)), ...emptyHeadings()]).toEqual([])
    expect(app.top().querySelectorAll('main')).toHaveLength(1)

    // Without requests there are no replies to make holes in.
    if (!asks) return
    seeListEnds()
    for (const holes of allHoles) {
      // The holes have to be there before the screen loads, and are mended before the next kind,
      // so that two kinds never mix.
      const mend = makeHoles(holes)
      await open()
      expect([...faults, ...(await strayTexts(app)), ...emptyHeadings()], holes).toEqual([])
      expect(app.top().querySelector('.van-skeleton'), `${holes}: still loading`).toBeNull()
      mend()
    }
  })
}
