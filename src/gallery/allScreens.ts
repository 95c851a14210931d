import { fetchTables, routes } from '@/shell/routes'

/** The lines of all tables. */
export async function allScreens() {
  await fetchTables()
  return [...routes].map(([path, { title }]) => ({ path, title })).sort((a, b) => a.path.localeCompare(b.path))
}
