import { fetchTables, routes } from '@/shell/routes'

/** The lines of all tables. */
export async function allScreens() {
  await fetchTables()
  return [...routes]
    .map(([path, { title, planned }]) => ({ path, title, isBuilt: !planned }))
    .sort((a, b) => a.path.localeCompare(b.path))
}
