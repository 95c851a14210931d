/*
 * Checks what lies on top of a page: pickers and dialogs that open once, close by the back button
 * or their mark, and let no tap through to what is below. It also covers a sheet whose script
 * can't be loaded, and dragging with a mouse. The last test needs a browser context of its own,
 * while the others work on the page in `opened`.
 */
import type { Locator } from 'playwright-core'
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
    expect(await overlays.count()).toBe(0)
    const cell = page.locator('.van-cell', { has: page.getByText(title, { exact: true }) })
    await cell.scrollIntoViewIfNeeded()
    // Both taps go to fixed coordinates without waiting for the cell, so the second lands on
    // whatever the first has opened.
    const { x, y } = (await cell.boundingBox())!
    await page.touchscreen.tap(x + 20, y + 20)
    await page.waitForTimeout(120)
    await page.touchscreen.tap(x + 20, y + 20)
    // Gives a second overlay the chance to open, or the first to close again, because the count is
    // taken once and doesn't wait.
    await page.waitForTimeout(600)
    expect(await overlays.count()).toBe(1)
    // Back has to close the overlay and stay on the page, where the next round looks for its cell.
    await page.goBack()
    await expect.poll(() => overlays.count()).toBe(0)
  }
})

test('a dialog that can’t be loaded says so', async () => {
  const { page, open } = opened
  await open('/gallery/gallery?name=Feedback')
  // Blocked only after the page has opened, so that the click is what runs into the failure.
  await page.route('**/ActionSheet*.js', (route) => route.abort())
  await page.getByText('操作表', { exact: true }).click()
  await page.getByText('没有打开，请检查网络').waitFor()
  // With the block gone the same click has to work, so a failed load must not be remembered.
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
  // Had the second tap reached a record below, a dialog would be open again.
  expect(await page.getByRole('dialog').count()).toBe(0)
  await page.locator('.record').first().click()
  await page.getByText('订单信息').waitFor()
})

test('a wheel and a row follow a mouse, too', async () => {
  // A new context has no touch unless asked for, so this page gets mouse events only.
  const context = await opened.page
    .context()
    .browser()!
    .newContext({ viewport: { width: 360, height: 740 } })
  const page = await context.newPage()
  /** How far what lies in a frame has gone with a mouse that drags it from the middle. */
  async function follows(frame: Locator, content: string, across: number, down: number) {
    await frame.waitFor()
    await page.waitForTimeout(500) // what arrives takes no touches yet
    const place = async () => (await frame.locator(content).boundingBox())!
    const before = await place()
    const { x, y, width, height } = (await frame.boundingBox())!
    await page.mouse.move(x + width / 2, y + height / 2)
    await page.mouse.down()
    await page.mouse.move(x + width / 2 + across, y + height / 2 + down, { steps: 10 })
    // Measured while the button is still down, since letting go may make the content snap
    // elsewhere.
    const after = await place()
    await page.mouse.up()
    return Math.abs(after.x - before.x) + Math.abs(after.y - before.y)
  }
  await page.goto(`${opened.address}#/procPages/orderRecord/preLoading`)
  expect(await follows(page.locator('.van-swipe-cell').first(), '.van-swipe-cell__wrapper', -150, 0)).toBeGreaterThan(
    50,
  )

  // Addresses that differ only after the # belong to one document, so the blank page between them
  // forces a fresh load.
  await page.goto('about:blank')
  await page.goto(`${opened.address}#/logisticPages/account/accountIndex/updateBillDetail`)
  await page.getByText('开票日期').click()
  expect(
    await follows(page.locator('.van-picker-column').last(), '.van-picker-column__wrapper', 0, 60),
  ).toBeGreaterThan(20)
  await context.close()
})
