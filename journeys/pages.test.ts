import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

test('twelve pages deep and back again, each page is as it was left', async () => {
  const { page, address } = opened
  const depth = () => page.locator('.page:visible strong').first().textContent()
  const input = page.locator('.page:visible').getByPlaceholder('返回后仍在')
  const scroller = page.locator('.page:visible .scroller')
  await page.goto('about:blank')
  await page.goto(`${address}#/gallery/gallery?name=Pages`)

  for (let at = 1; at <= 12; at++) {
    await expect.poll(depth).toBe(`第${at}层`)
    await input.fill(`文字${at}`)
    await scroller.evaluate((element, top) => (element.scrollTop = top), at * 10)
    // A real click would scroll the button into view first.
    if (at < 12) await page.getByText('再开一页').locator('visible=true').dispatchEvent('click')
  }
  for (let at = 11; at >= 1; at--) {
    if (at % 2) await page.goBack()
    else await page.getByText('关闭').locator('visible=true').dispatchEvent('click')
    await expect.poll(depth).toBe(`第${at}层`)
    expect(await input.inputValue()).toBe(`文字${at}`)
    expect(await scroller.evaluate((element) => element.scrollTop)).toBe(at * 10)
  }
})

test('the phone’s back button closes an open dialog first, as cancelled', async () => {
  const { page, address } = opened
  await page.goto('about:blank')
  await page.goto(`${address}#/gallery/gallery?name=Pages`)
  await page.getByText('再开一页').click()
  await expect.poll(() => page.locator('.page').count()).toBe(2)
  const question = page.locator('.page:visible').getByText('提问')
  await question.click()
  await page.getByText('可以吗？').waitFor()
  await page.goBack()
  await page.getByText('可以吗？').waitFor({ state: 'hidden' })
  expect(await page.locator('.page:visible .van-cell', { hasText: '提问' }).textContent()).toContain('否')
  expect(await page.locator('.page').count()).toBe(2)
  await page.goBack()
  await expect.poll(() => page.locator('.page').count()).toBe(1)
})
