import { readAddress } from '@/common/address'
import { entryTable, packages, type PageTable } from '@/pageTable'
import type { Route } from '@/pageTable/page'
import { loadFile } from './loadFile'

export type Path = keyof PageTable
type Table = { [path: string]: Route }
const tables = new Map<string, () => Promise<{ default: Table }>>(Object.entries(packages))

/** The lines of the tables that have come so far. */
export const routes = new Map<string, Route>(Object.entries(entryTable))

async function fetchTable(name: string) {
  const load = tables.get(name)
  if (!load) return
  for (const [path, route] of Object.entries((await loadFile(load)).default)) routes.set(path, route)
}
export const fetchTables = () => Promise.all([...tables.keys()].map(fetchTable))

/** Waits for the table where it hasn't come yet, and fails when it doesn't. Undefined for what is no screen's path. */
export async function findRoute(path: string) {
  if (!routes.has(path)) await fetchTable(path.split('/')[1] ?? '')
  return routes.get(path)
}

/** No host has this name. Older engines can't resolve an address against a scheme of our own. */
const inApp = 'https://app.invalid'

/** The route that a link leads to; links may be written relative to the screen they stand on. */
export async function resolveRoute(link: string, from = '/') {
  const address = readAddress(link, inApp + from)
  if (address?.origin !== inApp || !(await findRoute(address.pathname))) return undefined
  return { path: address.pathname as Path, params: Object.fromEntries(address.searchParams) }
}
