import packed from '@sparticuz/chromium'
import { chromium, type Locator, type Page } from 'playwright-core'
import { preview } from 'vite'
import { afterAll, afterEach, beforeAll, beforeEach, expect } from 'vitest'

/**
 * Flags of the package under which the browser is unlike a phone's, and one that crashed it now and then at its start:
 * graphics change the environment that the rest of their process is reading.
 */
const unwanted = /^--(headless|single-process|disable-web-security|allow-running-insecure-content|in-process-gpu)/

/** Like a person, who looks at what has come up under their finger before they press again. */
async function lookFirst(page: Page) {
  await page
    .context()
    .addInitScript(() =>
      addEventListener('click', ({ x, y }) => (document.documentElement.dataset.pressed = `${x} ${y}`), true),
    )
  const isUnderFinger = (target: Element) => {
    const [x = 0, y = 0] = document.documentElement.dataset.pressed?.split(' ').map(Number) ?? []
    const { left, top, width, height } = target.getBoundingClientRect()
    return Math.hypot(left + width / 2 - x, top + height / 2 - y) < 30
  }
  const locator: Locator = Object.getPrototypeOf(page.locator('html'))
  for (const press of ['tap', 'click'] as const) {
    const pressAtOnce = locator[press]
    locator[press] = async function (this: Locator, options) {
      const comesToRest = () => this.scrollIntoViewIfNeeded().catch(() => {}) // it may be drawn anew meanwhile
      await comesToRest()
      await this.page().waitForTimeout(50) // a sheet begins to rise a little later
      await comesToRest()
      if (await this.evaluate(isUnderFinger)) await this.page().waitForTimeout(500)
      await pressAtOnce.call(this, options)
    }
  }
}

/**
 * The built app in a browser of a phone's size, with a sandbox of its own, on the entry page before each test.
 * The browser comes from a package; CHROMIUM names another. DIST names another folder than `dist` with a built app.
 */
export function openBrowser() {
  const opened = {} as {
    page: Page
    address: string
    control: (path: string, body?: object) => Promise<unknown>
    /** Starts on that screen, signed in; `account=13800000004` in its address takes another account than the first. */
    open: (route: string) => Promise<void>
    /** As the phone's own setting does, in percent. */
    enlargeText: (size: number) => Promise<unknown>
  }
  const closing: (() => Promise<unknown>)[] = []
  const lost: string[] = []

  beforeAll(async () => {
    const server = await preview({
      mode: 'sandbox',
      logLevel: 'warn',
      preview: { port: 0 },
      build: { outDir: process.env.DIST ?? 'dist' },
    })
    const browser = await chromium.launch({
      executablePath: process.env.CHROMIUM,
      args: packed.args.filter((flag) => !unwanted.test(flag)),
    })
    closing.push(
      () => browser.close(),
      () => server.close(),
    )
    opened.address = server.resolvedUrls!.local[0]!
    opened.control = async (path, body) =>
      (
        await fetch(`${opened.address}sandbox/control/${path}`, {
          method: body ? 'POST' : 'GET',
          body: body && JSON.stringify(body),
        })
      ).json()
    opened.open = async (route) => {
      await opened.page.goto('about:blank')
      await opened.page.goto(`${opened.address}#${route}`)
    }
    opened.enlargeText = (size) => opened.page.addStyleTag({ content: `html { text-size-adjust: ${size}% }` })
    const context = await browser.newContext({
      viewport: { width: 360, height: 740 },
      hasTouch: true,
      isMobile: true,
      locale: 'zh-CN',
      timezoneId: 'Asia/Shanghai',
    })
    context.setDefaultTimeout(10_000)
    opened.page = await context.newPage()
    await lookFirst(opened.page)
    opened.page.on('console', (message) => {
      if (message.type() === 'error' && message.text().includes('lost its thread')) lost.push(message.text())
    })
  })
  // An action that nobody knows the page of may open something over another one.
  afterEach(() => expect(lost.splice(0)).toEqual([]))
  beforeEach(async () => {
    await opened.control('reset', {})
    await opened.page.goto('about:blank')
    await opened.page.goto(opened.address)
    await opened.page.evaluate(() => localStorage.clear())
    await opened.page.reload()
  })
  afterAll(async () => {
    for (const close of closing) await close()
  })
  return opened
}
