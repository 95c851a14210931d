/*
 * Checks what lies over a page: suggestion lists, the search drawer and messages about a field.
 * Two tests open a part from the gallery, the third uses real screens. They close things by a step
 * back or a tap beside them, then go on using the same fields, which would fail had the page been
 * left.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

async function openPart(name: string) {
  const { page, address } = opened
  // Addresses that differ only after the # don't make the browser load again. Going by way of the
  // blank page does, so the part starts afresh.
  await page.goto('about:blank')
  await page.goto(`${address}#/gallery/gallery`)
  await page.getByText(name, { exact: true }).tap()
  return { page, top: page.locator('.page:visible') }
}

test('suggestions lie over what follows and above the keyboard, and a tap or a step back beside them only closes them', async () => {
  const { page, top } = await openPart('BjxInputs')
  const carrier = top.getByLabel('承运单位')
  const last = top.getByText('岑北汽运有限公司')
  await carrier.tap()
  await last.waitFor()
  await page.setViewportSize({ width: 360, height: 380 }) // the keyboard opens
  const bottom = () => top.getByText('收起').evaluate((element) => element.getBoundingClientRect().bottom)
  // The link that closes the list is measured by its lower edge, which must come to lie within the
  // 380 that the keyboard leaves.
  await expect.poll(bottom).toBeLessThan(380)

  await page.touchscreen.tap(180, 20)
  await last.waitFor({ state: 'detached' })
  // Closing the list leaves the focus in the field, while choosing a suggestion, further down,
  // takes it away.
  expect(await carrier.evaluate((element) => element === document.activeElement)).toBe(true)
  await carrier.fill('汽运')
  await last.waitFor()
  await page.goBack()
  await last.waitFor({ state: 'detached' })
  await carrier.fill('汽')
  await last.tap()
  expect(await carrier.inputValue()).toBe('岑北汽运有限公司')
  expect(await carrier.evaluate((element) => element === document.activeElement)).toBe(false)
  await page.setViewportSize({ width: 360, height: 740 })
})

test('the search drawer keeps what was typed, closes by a step back or a tap beside it, and searches', async () => {
  const { page, top } = await openPart('SearchBar')
  const spec = top.getByLabel('规格')
  await top.getByLabel('查询', { exact: true }).tap()
  await spec.fill('4.75')
  await page.goBack()
  await spec.waitFor({ state: 'hidden' })
  await top.getByLabel('查询', { exact: true }).tap()
  await spec.waitFor()
  await page.touchscreen.tap(20, 400)
  await spec.waitFor({ state: 'hidden' })
  await top.getByLabel('查询', { exact: true }).tap()
  await top.getByLabel('品名').tap()
  await top.getByText('冷轧板').tap()
  await top.getByText('查询', { exact: true }).tap()
  await spec.waitFor({ state: 'hidden' })
  // The 4.75 was typed before the drawer was closed twice, so finding it beside the later choice
  // shows that both closings kept it.
  expect(await top.locator('.card').first().textContent()).toMatch(/冷轧板.*4\.75/)
})

test('what is said about a field takes nothing from under the finger, and doesn’t cover the field', async () => {
  const { page, open } = opened
  const top = page.locator('.page:visible')
  await open('/pagesOrder/sale/sale?orderID=90201')
  const depot = top.getByLabel('仓库')
  await depot.fill('昱衡仓储园')
  await top.getByText('昱衡仓储园3号库').waitFor()
  await page.goBack()
  await top.getByText('昱衡仓储园3号库').waitFor({ state: 'detached' })
  // Measured before the blur brings up the message. The comparison takes in position and size, so
  // a message that pushes the link down by one pixel fails.
  const place = (await top.getByText('收起').boundingBox())!
  await depot.blur()
  await top.getByText('请从列表中选择仓库').waitFor()
  expect(await top.getByText('收起').boundingBox()).toEqual(place)

  await open('/procPages/info/account/apply')
  await top.getByPlaceholder('请输入提现金额').fill('100')
  await top.getByRole('button', { name: '确定' }).tap()
  const toast = page.locator('.van-toast', { hasText: '请输入验证码' })
  await toast.waitFor()
  const code = top.getByPlaceholder('请输入验证码')
  // Both boxes are measured anew at each poll, as either may still be moving. The toast is clear
  // once its lower edge is no deeper than the field's upper edge.
  const isClear = async () => {
    const [above, below] = [(await toast.boundingBox())!, (await code.boundingBox())!]
    return above.y + above.height <= below.y
  }
  await expect.poll(isClear).toBe(true)
})
