/*
 * Covers entering an order, typing into a very long one, and coming back to a list that has
 * changed meanwhile. The steps come from stepsOn and act on the browser that openBrowser starts.
 * The last test feeds the app a changed copy of its own list reply, so it needs the real one
 * first.
 */
import { expect, test, vi } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { signIn, top, tap, field, describeGoods, orderForCash, workForKeys } = stepsOn(opened)

test('a merchant enters an order, finds it on top of the list, and opens its hub', async () => {
  const { page } = opened
  await signIn()
  await tap('Zoral商家')
  await tap('下单')

  await describeGoods()
  await tap('下一步')
  // describeGoods leaves the weight out, so the first attempt is refused; orderForCash is then
  // given the ten tons.
  await page.getByText('第1条请输入重量!').waitFor()
  await orderForCash('10')

  await top().getByText('订单处理-90319').waitFor()
  await page.getByLabel('菜单').tap()
  await page.getByRole('dialog').getByText('订单').tap()
  const first = top().locator('.card').first()
  await first.getByText('90319').waitFor()
  await first.getByText('江苏澜沣金属材料有限公司').tap()
  await top().getByText('销售合同').waitFor()
})

test('an order of 50 lines can be typed into without lag on a slow phone, and what it lacks comes into view', async () => {
  const { page, open } = opened
  await open('/pages/customized/customized')
  // The form starts with one line, so 49 taps make 50.
  for (let lines = 1; lines < 50; lines++) await tap('新增货物信息')
  await top().getByText('共 50 条货物').waitFor()
  expect(await workForKeys(top().getByLabel('重量'), '1234567.125')).toBeLessThan(50)

  // From the top, the incomplete fiftieth line is far out of view, and the refusal has to bring it
  // back.
  await top()
    .locator('.scroller')
    .evaluate((scroller) => (scroller.scrollTop = 0))
  await tap('下一步')
  await page.getByText('第50条请选择品名!').waitFor()
  const middle = async () => {
    // A field at y 300 that is 40 high has its middle at 320, which lies within the 100 to 600
    // accepted below.
    const { y, height } = (await field('品名').boundingBox())!
    return y + height / 2
  }
  await expect.poll(middle).toBeLessThan(600)
  expect(await middle()).toBeGreaterThan(100)
})

test('whoever comes back to the list reads on where they were, though a new order stands above', async () => {
  const { page, open, control } = opened
  const path = 'wechat/order/orderList'
  const listed = page.waitForResponse((response) => response.url().includes(path))
  await open('/pages/order/order')
  const read = top().locator('.card').nth(3)
  // The list has to be long enough before it is scrolled, or the browser would cut 600 down to
  // what there is.
  await top().locator('.card').nth(9).waitFor({ state: 'attached' })
  await top()
    .locator('.scroller')
    .evaluate((scroller) => (scroller.scrollTop = 600))
  await page.waitForTimeout(300) // nobody reads faster
  const title = await read.innerText()
  const { y } = (await read.boundingBox())!

  const reply = await (await listed).json()
  const { list } = reply.data.pager
  // The last order is taken off and put on top under a new id, so the length stays the same. What
  // was the fourth card, nth(3), becomes nth(4).
  list.unshift({ ...list.pop(), id: 99999, corp: '新来的订单' })
  await read.locator('.head').tap()
  await top().getByText('销售合同').waitFor()
  // Set while the list is covered, so the new order first arrives on the way back.
  await control('replies', { backend: 'zoral', path, body: reply })
  await page.goBack()

  await top().getByText('新来的订单').waitFor({ state: 'attached' })
  const moved = top().locator('.card').nth(4)
  expect(await moved.innerText()).toBe(title)
  // Zero digits allow a difference of less than half a pixel. It is tried again because the place
  // may be corrected only after the new card is drawn.
  await vi.waitFor(async () => expect((await moved.boundingBox())!.y).toBeCloseTo(y, 0))
})
