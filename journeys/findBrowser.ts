import { existsSync } from 'node:fs'
import packed from '@sparticuz/chromium'

/** Runs once before all journeys: side by side, each would start the browser while another still unpacks it. */
export async function setup() {
  const { CHROMIUM } = process.env
  if (!CHROMIUM || !existsSync(CHROMIUM)) process.env.CHROMIUM = await packed.executablePath()
}
