import { planned } from '@/pageTable/page'
import { fetchTables, routes } from '@/shell/routes'

/** Planned lines all load the same file. Comparing their code tells them apart without fetching every screen. */
const loadsPlanned = String(planned('').load)

/** The lines of all tables. */
export async function allScreens() {
  await fetchTables()
  return [...routes]
    .map(([path, { title, load }]) => ({ path, title, isBuilt: String(load) !== loadsPlanned }))
    .sort((a, b) => a.path.localeCompare(b.path))
}
