/*
 * Opens a report with text at 130% on a narrow screen and counts the lines that a code or size
 * takes up.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

test('with large text a report keeps bundle codes and sizes in one piece', async () => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/procPages/processOutput/myOutList')
  await page.addStyleTag({ content: 'html { font-size: 130% !important }' })
  await page.getByText('RK10005301').click()

  for (const text of ['H26A03101', '4.75*1500*C', '26A0313']) {
    const lines = await page.getByText(text, { exact: true }).evaluate((element) => {
      // The range gives a rectangle for each line of the text, so a broken code counts 2 or more.
      const range = document.createRange()
      range.selectNodeContents(element)
      return range.getClientRects().length
    })
    expect(lines, text).toBe(1)
  }
})
