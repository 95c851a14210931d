import { readFileSync } from 'node:fs'
import { loadEnv } from 'vite'

/** Settings that a build works without. */
const optional = [
  'APP_VERSION_URL',
  'APP_HIDE_RECHARGE_CORPS',
  'APP_PENALTY_EXEMPT_ORDERS',
  'APP_INVOICE_SUBMIT_BLOCKED_USERS',
  'APP_ZERO_CAPITAL_EXEMPT_CORPS',
]

/** The settings of a mode, as `.env.example` lists them; ends the build when some are missing. */
export function readSettings(mode: string) {
  const env = loadEnv(mode, process.cwd(), 'APP_')
  const names = readFileSync('.env.example', 'utf8').match(/^APP_\w+/gm) ?? []
  const missing = names.filter((name) => !env[name] && !optional.includes(name))
  if (missing.length) throw new Error(`These settings are missing (see .env.example):\n  ${missing.join('\n  ')}`)
  return Object.fromEntries(names.map((name) => [name, env[name] ?? '']))
}
