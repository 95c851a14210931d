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
const filesOf = (chunks) => [...new Set(chunks.flatMap(({ file, css = [] }) => [file, ...css]))]

function report(what, size, limit) {
  console.log(`${what}: ${(size / 1000).toFixed(1)} kB, compressed; the limit is ${limit / 1000} kB`)
  if (!size || size > limit) process.exitCode = 1
}

// What a driver at a factory gate waits for: the entry page draws all its content with it.
const first = chunksOf('index.html')
report('Scripts of the first load', sizeOf([...first].map(({ file }) => file)), 62_000)

// They come with the first list and the first form, and stay.
const shared = Object.values(manifest).filter(({ name }) => name === 'parts' || name === 'forms')
report('What most screens share', sizeOf(filesOf(shared)), 35_000)

const tables = Object.keys(manifest).filter((name) => name.startsWith('src/pageTable/') && !name.includes('gallery'))
const screens = tables
  .flatMap((table) => manifest[table].dynamicImports ?? [])
  .map((name) => {
    const own = [...chunksOf(name)].filter((chunk) => !first.has(chunk) && !shared.includes(chunk))
    return { name, size: sizeOf(filesOf(own)) }
  })
const [largest] = screens.sort((a, b) => b.size - a.size)
report(`All else that a screen needs, at most (${largest.name})`, largest.size, 60_000)
