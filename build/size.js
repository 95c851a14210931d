import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'

const manifest = JSON.parse(readFileSync('dist/.vite/manifest.json', 'utf8'))

/** A chunk with all that it imports at once. */
function chunksOf(name, found = new Set()) {
  if (found.has(manifest[name])) return found
  found.add(manifest[name])
  for (const imported of manifest[name].imports ?? []) chunksOf(imported, found)
  return found
}
const sizeOf = (files) => files.reduce((sum, file) => sum + gzipSync(readFileSync(`dist/${file}`)).length, 0)

function report(what, size, limit) {
  console.log(`${what}: ${(size / 1000).toFixed(1)} kB, compressed; the limit is ${limit / 1000} kB`)
  if (!size || size > limit) process.exitCode = 1
}

// What a driver at a factory gate waits for.
const first = chunksOf('index.html')
report('Scripts of the first load', sizeOf([...first].map(({ file }) => file)), 62_000)

const tables = Object.keys(manifest).filter((name) => name.startsWith('src/pageTable/') && !name.includes('gallery'))
const screens = tables.flatMap((table) =>
  (manifest[table].dynamicImports ?? []).map((name) => ({ name, table, chunks: [...chunksOf(name)] })),
)
const filesOf = (chunks) => [...new Set(chunks.flatMap(({ file, css = [] }) => [file, ...css]))]
function largest(counts) {
  const sizes = screens.map(({ name, chunks }) => ({
    name,
    size: sizeOf(filesOf(chunks.filter((chunk) => !first.has(chunk) && counts(chunk)))),
  }))
  return sizes.sort((a, b) => b.size - a.size)[0]
}

// A screen's own download: its scripts and styles, without the parts that it has in common with other packages.
const tablesOf = new Map()
for (const { table, chunks } of screens) {
  for (const chunk of chunks) tablesOf.set(chunk, (tablesOf.get(chunk) ?? new Set()).add(table))
}
const own = largest((chunk) => tablesOf.get(chunk).size === 1)
report(`Largest own download, ${own.name}`, own.size, 60_000)

const cold = largest(() => true)
console.log(`Largest with all shared parts, ${cold.name}: ${(cold.size / 1000).toFixed(1)} kB, compressed`)
