/*
 * Measures in the browser whether text stays inside its card on a screen 360 wide, at several text
 * sizes. Each test gathers the texts that break the rule and compares them with an empty list, so
 * that a failure names the values concerned. The size has to be set after the screen is opened,
 * because it is a style added to the loaded document.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

test.each([100, 200])('a long unbroken value stays inside its card, with text at %i in a hundred', async (size) => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/gallery/gallery?name=LongValues')
  await page.getByText('网格').waitFor()
  await opened.enlargeText(size)
  const cutOff = await page.locator('dd').evaluateAll((values) =>
    values.flatMap((value) => {
      // A range measures the text itself. The box of the element can end inside the card while its
      // text runs out of it.
      const range = document.createRange()
      range.selectNodeContents(value)
      const edge = value.closest('.card')!.getBoundingClientRect().right
      return range.getBoundingClientRect().right > edge ? [value.textContent] : []
    }),
  )
  expect(cutOff).toEqual([])

  const broken = await page.getByText('12,345,678.90').evaluateAll((amounts) =>
    amounts.filter((amount) => {
      const range = document.createRange()
      range.selectNodeContents(amount)
      // A text gives one rectangle for each line it takes, so an amount broken over two lines
      // gives two.
      return range.getClientRects().length > 1
    }),
  )
  expect(broken).toEqual([])
})

test.each([100, 140, 200])("a carrier's sums are shown whole, with text at %i in a hundred", async (size) => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/logisticPages/index/tarBarIndex')
  await opened.enlargeText(size)
  await page.getByText('结算', { exact: true }).last().click()
  await page.getByText('待对账', { exact: true }).click()
  await page.getByText('贸易待对账').waitFor()
  const sums = page.locator('.van-cell__value', { hasText: /￥\d/ })
  // Measuring doesn't wait for elements, and an empty set would pass as nothing cut off.
  await expect.poll(() => sums.count()).toBe(6)
  const cutOff = await sums.evaluateAll((values) =>
    values.flatMap((value) => {
      const { right } = value.closest('.card')!.getBoundingClientRect()
      const isWhole = value.scrollWidth <= value.clientWidth && value.getBoundingClientRect().right < right
      return isWhole ? [] : [value.textContent]
    }),
  )
  expect(cutOff).toEqual([])
})
