/*
 * Checks who has the focus and what is inert while dialogs open, lie above one another and close.
 * Most of it rests on two checks: `expectInFront` for a dialog that holds the page, and
 * `expectAllFree` for a page with nothing inert left. Both keep trying, since focus and inertness
 * may change a moment after the tap.
 */
import { expect, onTestFinished, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
/**
 * Pages that lie below may hold the same text, so hidden matches are passed over.
 */
const tap = (text: string) => opened.page.getByText(text, { exact: true }).locator('visible=true').first().click()
const dialog = (name: string) => opened.page.getByRole('dialog', { name, exact: true })
const focused = () =>
  opened.page.evaluate(() => document.activeElement!.getAttribute('aria-label') ?? document.activeElement!.textContent)

/** It has the focus, and whatever else could take the focus is inert. */
async function expectInFront(name: string) {
  await dialog(name).waitFor()
  // `inReach` counts the controls outside of the dialog that aren't inert; a single one means that
  // the focus could leave it.
  const state = () =>
    dialog(name).evaluate((element) => ({
      hasFocus: element.contains(document.activeElement),
      inert: element.closest('[inert]') !== null,
      inReach: [...document.querySelectorAll('button, input, textarea')].filter(
        (control) => !element.contains(control) && !control.closest('[inert]'),
      ).length,
    }))
  await expect.poll(state).toEqual({ hasFocus: true, inert: false, inReach: 0 })
}
const expectAllFree = () => expect.poll(() => opened.page.locator('[inert]').count()).toBe(0)

test.each([
  ['Feedback', '询问', '删除'],
  ['Feedback', '告知', '沪B88888的车辆信息未识别，请拍照识别！'],
  ['Feedback', '操作表', '请选择'],
  ['Feedback', '看图', '查看图片'],
  ['Feedback', '日期', '交货日期'],
  ['Feedback', '多列', '提货时间'],
  ['Feedback', '地区', '发货地'],
  ['Fields', '收货仓库', '收货仓库'],
  ['Fields', '沪', '车牌键盘'],
  ['Tip', '短文', '提示'],
])('%s, %s: has its name and the focus, and frees the page when it closes', async (part, opener, name) => {
  await opened.open(`/gallery/gallery?name=${part}`)
  await tap(opener)
  await expectInFront(name)
  // Enter goes to whatever has the focus. If that were still the opener, or a button that closes
  // the dialog, the next check would fail.
  await opened.page.keyboard.press('Enter')
  await expectInFront(name)
  await opened.page.goBack()
  await expectAllFree()
})

// Both taps hit the same spot, above the sheets. The first may take away the picker alone, the
// second then closes the search below it, and the focus ends on the button that opened the first.
test('one above another: each gives the focus back, and a tap beside it closes only the upper one', async () => {
  const { page, open } = opened
  await open('/gallery/gallery?name=SearchBar')
  await page.getByRole('button', { name: '查询' }).click()
  await expectInFront('查询条件')
  await tap('入库时间')
  await expectInFront('入库时间')
  await page.waitForTimeout(400) // a sheet takes no touches while it arrives
  await page.touchscreen.tap(20, 100)
  await expectInFront('查询条件')
  await page.locator('.van-picker').waitFor({ state: 'detached' })
  await page.waitForTimeout(400) // nobody sees faster that it has gone
  await page.touchscreen.tap(20, 100)
  await expectAllFree()
  expect(await focused()).toBe('查询')
})

test('the focus comes back beside the field that had it, so that the keyboard stays away', async () => {
  const { page, open } = opened
  await open('/pages/address/address')
  await tap('新增地址')
  const field = page.getByLabel('收货人')
  await field.click()
  await page.getByText('所在区域').dispatchEvent('click') // iOS leaves the focus in the field
  await expectInFront('所在区域')
  await page.goBack()
  await expectInFront('收货地址')
  // The focus is on the element around the input: on the input itself it would bring up the
  // keyboard.
  expect(await field.evaluate((input) => document.activeElement === input.parentElement)).toBe(true)
})

test('a toast over a dialog can be read', async () => {
  const { page, open } = opened
  await open('/gallery/gallery?name=Feedback')
  await tap('提示')
  await tap('询问')
  await expectInFront('删除')
  // Anything within an inert part is hidden from screen readers, so the toast has to stand outside
  // of those.
  expect(await page.locator('.van-toast').evaluate((toast) => !toast.closest('[inert]'))).toBe(true)
})

test('the first consent has its name and the focus, and leaves the app free', async () => {
  // A page made from the browser gets a context of its own, with nothing stored from the other
  // tests, so the consent is asked for again.
  const phone = await opened.page.context().browser()!.newPage({ userAgent: 'Android' })
  onTestFinished(() => phone.close())
  await phone.goto(opened.address)
  // Both conditions hold for one element: the dialog itself has the focus, not something in it.
  await phone.getByRole('dialog', { name: /\S/ }).and(phone.locator(':focus')).waitFor()
  await phone.locator('.van-dialog__confirm').click()
  await phone.getByText('入库单查询').click()
  await phone.getByRole('heading', { name: '入库单查询' }).waitFor()
})

test('a dialog holds up no page that it opens, and none that comes when its own has gone', async () => {
  const { page, open } = opened
  await open('/gallery/gallery')
  await tap('Tip')
  await tap('授信额度')
  await expectInFront('提醒')
  // The dialog stays open below the page that it leads to, and has to hold its own page again
  // after the way back.
  await tap('Pavex充值')
  await expectAllFree()
  await page.goBack()
  await expectInFront('提醒')
  await page.evaluate(() => history.go(-2)) // past the dialog
  await expect.poll(() => page.locator('.page').count()).toBe(1)
  await expectAllFree()
})

test('the plate can be read while it is typed', async () => {
  await opened.open('/pages/home/searchRkd')
  await tap('输入车牌号')
  for (const key of '沪A8') await dialog('车牌键盘').getByRole('button', { name: key }).click()
  // The characters may have space between them, as the keyboard's display sets them apart.
  expect(await dialog('车牌键盘').getByRole('status').textContent()).toMatch(/沪\s*A\s*8/)
})
