/*
 * Checks at two screen and text sizes that the tabs of a review and its scroll position agree both
 * ways. The first loop taps tabs and measures where the sections come to rest; the second scrolls
 * and watches which tab is selected. Both rely on `distance`, the gap between the tabs' lower edge
 * and a section's title.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

test.each([
  ['a usual phone', { width: 360, height: 740 }, '16px'],
  ['a small phone with large text', { width: 320, height: 480 }, '24px'],
])('on %s the tabs of a review lead to its sections and follow the scrolling', async (_, size, text) => {
  const { page, open, control } = opened
  await page.setViewportSize(size)
  await control('replies', { backend: 'zoral', path: 'wechat/review/applySaleSearch', delay: 500 })
  await open('/pages/resource/reviewLetter?id=3001&corpName=江苏澜沣金属材料有限公司')
  await page.addStyleTag({ content: `html { font-size: ${text} !important }` })

  const tab = (name: string) => page.getByRole('tab', { name })
  const chosen = () => page.getByRole('tab', { selected: true }).textContent()
  const scroller = page.locator('.page:visible .scroller')
  // How far the page is scrolled, not how tall it is.
  const height = () => scroller.evaluate((element) => element.scrollTop)
  const scroll = (by: number) => scroller.evaluate((element, way) => (element.scrollTop += way), by)
  /** From the tabs down to a section's title. */
  const distance = async (name: string) =>
    (await page.locator('.card strong', { hasText: name }).boundingBox())!.y -
    (await tab(name).evaluate((element) => element.getBoundingClientRect().bottom))

  await page.locator('.card').first().waitFor()
  for (const name of ['现场资料', '基本信息', '证件', '合作信息', '企业信息', '评审结果']) {
    // A real tap of the test's would first scroll the page to bring the tab into view.
    await tab(name).dispatchEvent('click')
    // Allows a gap between 0 and 40: the title must stand just below the tabs, not under them.
    await expect.poll(async () => Math.abs((await distance(name)) - 20)).toBeLessThan(20)
    await page.waitForTimeout(100) // what the scrolling sets off
    expect(await chosen()).toBe(name)
  }

  for (const name of ['基本信息', '企业信息', '合作信息', '证件', '现场资料']) {
    // Leaves the title 80 below the tabs, where its tab must not be selected yet. The 60 that
    // follow bring it to 20, where it must be, so the change lies between the two.
    await scroll((await distance(name)) - 80)
    await page.waitForTimeout(100)
    expect(await chosen()).not.toBe(name)
    await scroll(60)
    await expect.poll(chosen).toBe(name)
  }
  const before = await height()
  // The loop has just left this section about 20 below the tabs, so tapping its tab must not move
  // the page.
  await tab('现场资料').dispatchEvent('click')
  expect(await height()).toBe(before)
})
