import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()

test('a double tap opens one picker, which stays, and the phone’s back button closes it', async () => {
  const { page, open } = opened
  await open('/gallery/gallery?name=Feedback')
  const overlays = page.locator('.van-overlay:visible')
  await page.getByText('日期', { exact: true }).waitFor()
  for (const title of ['日期', '询问']) {
    await page.waitForTimeout(400) // a page takes no touches while it arrives
    expect(await overlays.count()).toBe(0)
    const cell = page.locator('.van-cell', { has: page.getByText(title, { exact: true }) })
    await cell.scrollIntoViewIfNeeded()
    const { x, y } = (await cell.boundingBox())!
    await page.touchscreen.tap(x + 20, y + 20)
    await page.waitForTimeout(120)
    await page.touchscreen.tap(x + 20, y + 20)
    await page.waitForTimeout(600)
    expect(await overlays.count()).toBe(1)
    await page.goBack()
    await expect.poll(() => overlays.count()).toBe(0)
  }
})

test('a dialog that can’t be loaded says so', async () => {
  const { page, open } = opened
  await open('/gallery/gallery?name=Feedback')
  await page.route('**/ActionSheet*.js', (route) => route.abort())
  await page.getByText('操作表', { exact: true }).click()
  await page.getByText('没有打开，请检查网络').waitFor()
  await page.unroute('**/ActionSheet*.js')
  await page.getByText('操作表', { exact: true }).click()
  await page.getByText('从相册选择').click()
  await page.locator('.van-cell', { hasText: /^操作表1$/ }).waitFor()
})

test('a double tap on the mark that closes a dialog presses nothing below it', async () => {
  const { page, open } = opened
  await open('/pavexPages/business/businessDetails')
  await page.locator('.record').first().click()
  await stepsOn(opened).doubleTap(page.getByLabel('关闭'))
  expect(await page.getByRole('dialog').count()).toBe(0)
  await page.locator('.record').first().click()
  await page.getByText('订单信息').waitFor()
})
