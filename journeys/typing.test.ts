/*
 * Checks text fields while an input method is still composing, and which forms Enter sends.
 * Composition goes through the browser's own protocol, because ordinary key presses would not
 * leave unfinished text in the field. What follows it, such as a tap, a blur or more inserted
 * text, is what puts the app to the test.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
const top = () => opened.page.locator('.page:visible')

/** Types as a Chinese keyboard does: the text stays underlined until something ends it. */
async function compose(text: string) {
  const keyboard = await opened.page.context().newCDPSession(opened.page)
  // Both ends of the selection lie at the text's length, so the caret stands behind it. Nothing
  // here commits the text.
  await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
}

test('what is still being composed counts, and a suggestion tapped meanwhile is chosen', async () => {
  const { page, open } = opened
  await open('/pages/customized/customized')
  await top().getByLabel('品名').tap()
  await compose('re zha')
  await top().getByText('热轧卷板').tap()
  await top().getByText('采购单价是否含开').waitFor()

  const weight = top().getByLabel('重量')
  await weight.tap()
  // Full-width signs must turn into plain ones at the caret. '15' with the caret moved between the
  // digits becomes '1.5' when the composed point is committed, and the last insertion makes it
  // '1.25'.
  await page.keyboard.insertText('１5')
  await page.keyboard.press('ArrowLeft')
  await compose('。')
  await page.keyboard.insertText('。')
  await page.keyboard.insertText('２')
  expect(await weight.inputValue()).toBe('1.25')

  await top().getByLabel('规格').tap()
  await page.keyboard.insertText('4.5*1500*')
  await top().getByText('收起').tap()
  // The C is still being composed when the button is tapped, and must be in the added line all the
  // same.
  await compose('C')
  await top().getByText('新增货物信息').tap()
  await expect.poll(() => top().locator('.lines .card').first().textContent()).toContain('热轧卷板 4.5*1500*C')
})

test('where only a choice counts, a composition drops it, stays and says so', async () => {
  const { page, open } = opened
  await open('/gallery/gallery')
  await page.getByText('BjxInputs', { exact: true }).tap()
  const field = top().getByLabel('车队')
  await field.tap()
  await compose('yu')
  await top().getByText('昱衡物流').tap()
  await top().getByText('已选：昱衡物流').waitFor()
  expect(await field.inputValue()).toBe('昱衡物流')

  await field.tap()
  await compose('feng')
  // Text composed behind a chosen name makes it a different text, so the choice is dropped at
  // once, while the field keeps what was written.
  await top().getByText('已选：--').waitFor()
  await field.blur()
  expect(await field.inputValue()).toBe('昱衡物流feng')
  await top().getByText('请从列表中选择车队').waitFor()
})

test('Enter sends no form that saves, but it calculates and searches', async () => {
  const { page, open } = opened
  async function sends(route: string, placeholder: string, first?: string) {
    await open(route)
    if (first) await top().getByText(first).tap()
    // A text area may carry the same placeholder, but Enter makes a new line there, so the match
    // is narrowed to inputs.
    const field = top().locator('form').getByPlaceholder(placeholder).and(page.locator('input')).last()
    // Listening on the form itself shows whether Enter submitted it, whatever the app then does
    // with the event.
    await field.evaluate((input: HTMLInputElement) =>
      input.form!.addEventListener('submit', () => (document.body.dataset.sent = 'yes')),
    )
    await field.press('Enter')
    return page.evaluate(() => 'sent' in document.body.dataset)
  }
  expect(await sends('/pages/index/checkInvoice', '请输入')).toBe(false)
  expect(await sends('/pages/index/userApply', '请输入数字', '线下章')).toBe(false)
  expect(await sends('/pages/index/hairCalculator', '请输入')).toBe(true)
  expect(await sends('/pages/index/billQuery', '订单号')).toBe(true)
  expect(await sends('/pages/home/searchRkd', '请输入')).toBe(true)
})
