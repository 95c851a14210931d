/*
 * Follows the agreement's text through the scripts that the page fetches, by a word that stands in
 * it, while the form keeps its amount through two rounds of opening and closing.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

test('the recharge agreement loads when its drawer opens, scrolls there, and leaves the form as it was', async () => {
  const { page, open } = opened
  const scripts: Promise<string>[] = []
  // A body that can't be read any more counts as empty, or one failure would reject the whole
  // `Promise.all`.
  page.on('response', (response) => response.url().endsWith('.js') && scripts.push(response.text().catch(() => '')))
  const hasLoaded = async () => (await Promise.all(scripts)).some((script) => script.includes('速算扣除数'))
  await open('/pavexPages/business/wxrecharge')
  const amount = page.getByPlaceholder('请输入投资金额')
  await amount.fill('120')
  expect(await hasLoaded()).toBe(false)

  const drawer = page.getByRole('dialog', { name: 'Pavex充值协议' })
  // The first round closes by a tap beside the drawer, the second by going back.
  for (const close of [() => page.touchscreen.tap(20, 400), () => page.goBack()]) {
    await page.getByText('《Pavex充值协议》').click()
    await drawer.getByText('第十五条').click()
    expect(await drawer.isVisible()).toBe(true)
    await close()
    await drawer.waitFor({ state: 'hidden' })
    expect(await amount.inputValue()).toBe('120')
  }
  expect(await hasLoaded()).toBe(true)
})
