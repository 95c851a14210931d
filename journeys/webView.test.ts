/*
 * Serves an outside page to the app's iframe and checks that the app's tab keeps its address while
 * that page tries to navigate it, first from the frame and then from a popup.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

test("an outside page runs, but can't put itself in the app's place, not even through a window of its own", async () => {
  const { page, open, address } = opened
  // `finally` writes its mark whether or not the assignment throws, so waiting for 'tried' proves
  // that the attempt was made before the address is checked.
  const body = `<meta charset="utf-8">
    <button onclick="try { top.location = 'http://outside.test/trap' } finally { this.textContent = 'tried' }">replace</button>
    <button onclick="window.open('/window')">window</button>
    <script>if (opener) try { opener.top.location = 'http://outside.test/trap' } finally { document.write('<p>tried</p>') }</script>`
  // Routed on the context and not on the page, so that the popup gets this body too.
  await page.context().route('http://outside.test/**', (route) => route.fulfill({ contentType: 'text/html', body }))
  await open('/pages/resource/isOpenUrl?id=http://outside.test/')
  const outside = page.frameLocator('iframe')
  await outside.getByText('replace').click()
  await outside.getByText('tried').waitFor()
  // The wait starts before the click, or the popup could open unnoticed.
  const [window] = await Promise.all([page.context().waitForEvent('page'), outside.getByText('window').click()])
  await window.getByText('tried').waitFor()
  await window.close()
  await page.getByText('在浏览器中打开').waitFor()
  expect(page.url()).toContain(address)
})
