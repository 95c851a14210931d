/*
 * Builds the app as a release, serves it from a port of its own and checks both its files and a
 * sign-in. The build runs once for both tests: `beforeAll` fills `app` and returns the function
 * that later closes the server and removes the folder. The pages then come from one origin and the
 * back-ends from another, the sandbox behind `opened`.
 */
import { execFile } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { loadEnv, preview } from 'vite'
import { beforeAll, expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { signIn, tap, says } = stepsOn(opened)
const outDir = mkdtempSync(join(tmpdir(), 'release-'))
let app: string

// A release whose back-ends are those of the sandbox, on a server of its own.
beforeAll(async () => {
  // Paths under /sandbox/ are relative to the page's own server, which for the release is another
  // one, so they are made absolute.
  const settings = Object.entries(loadEnv('sandbox', '.', 'APP_')).map(([name, value]) => [
    name,
    value.replaceAll('/sandbox/', `${opened.address}sandbox/`),
  ])
  // Marked values that must not get from the environment into the build; the search of the files
  // below looks for them.
  const ofTheMachine = { APP_DB_PASSWORD: 'Machine2024', VITE_DB_PASSWORD: 'Machine2024' }
  // Later entries win: the settings override the machine's, and NODE_ENV comes last so that the
  // test run's own value isn't passed on.
  const env = { ...process.env, ...ofTheMachine, ...Object.fromEntries(settings), NODE_ENV: 'production' }
  await promisify(execFile)('npx', ['vite', 'build', '--outDir', outDir], { env })
  // Port 0 takes whichever is free, so the address has to be read from the server afterwards.
  const server = await preview({ configFile: false, logLevel: 'warn', preview: { port: 0 }, build: { outDir } })
  app = server.resolvedUrls!.local[0]!
  return async () => {
    await server.close()
    rmSync(outDir, { recursive: true })
  }
}, 180_000)

test('a release holds nothing of the sandbox, the gallery or the machine that built it', () => {
  const traces = /gallery|SandboxCashier|sandbox\/control|Steel2024|13800000001|Machine2024/i
  const files = readdirSync(outDir, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())
  // latin1 turns each byte into one character, so pictures and other binary files can be searched
  // like text.
  const telling = files.filter(
    ({ name, parentPath }) => traces.test(name) || traces.test(readFileSync(join(parentPath, name), 'latin1')),
  )
  // An empty folder would pass the next check too.
  expect(files.length).toBeGreaterThan(0)
  expect(telling.map(({ name }) => name)).toEqual([])
})

test('a release starts on its entry page, and a merchant signs in at back-ends of another origin', async () => {
  const { page } = opened
  const origins = new Set<string>()
  page.on('request', (request) => request.resourceType() === 'fetch' && origins.add(new URL(request.url()).origin))
  await page.goto(`${app}#/pages/order/order`)

  await signIn()
  await tap('Zoral商家')
  await tap('订单')
  await says('90318')
  expect([...origins]).toEqual([new URL(opened.address).origin])
  // Makes sure that the check before it really was about two different origins.
  expect(new URL(page.url()).origin).not.toBe(new URL(opened.address).origin)
})
