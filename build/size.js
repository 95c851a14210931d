import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'

/** What a driver at a factory gate waits for: the scripts of the entry page's first load. */
const limit = 62_000
const page = readFileSync('dist/index.html', 'utf8')
const scripts = [...page.matchAll(/(?:src|href)="\/(assets\/[^"]+\.js)"/g)].map(([, file]) => file)
const size = scripts.reduce((sum, file) => sum + gzipSync(readFileSync(`dist/${file}`)).length, 0)

console.log(`First load: ${(size / 1000).toFixed(1)} kB of scripts, compressed; the limit is ${limit / 1000} kB`)
if (!scripts.length || size > limit) process.exitCode = 1
