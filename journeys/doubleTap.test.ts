/*
 * Checks that a second tap in quick succession does nothing of its own: it neither goes back
 * another page, nor deletes another entry, nor presses what has just come into its place. Most
 * checks tell one effect from two by what is left, the pile of pages or the number of delete
 * buttons, so they depend on how many entries there are at the start.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, field, choose, dialog, isOn, pile, drag, doubleTap } = stepsOn(opened)
const button = (name: string) => top().getByRole('button', { name, exact: true })

test('a double tap goes back one page, and presses nothing that a sheet has covered; a swipe may begin there', async () => {
  const { page, open } = opened
  await open('/pages/order/order')
  await tap('90318')
  const contract = top().getByText('销售合同')
  // Measured before the tap, so that the swipe starts at the same spot on the next page. It runs
  // 200 px upwards, from y + 10 to y - 190.
  const { x, y } = (await contract.boundingBox())!
  await contract.tap()
  await top().getByText('查看合同').first().waitFor()
  await drag(x + 10, y + 10, y - 190)
  expect(
    await top()
      .locator('.scroller')
      .evaluate(({ scrollTop }) => scrollTop),
  ).toBeGreaterThan(100)
  await doubleTap(top().getByLabel('返回'))
  // Three pages were open, so a second step back would have left only the first.
  expect(await pile()).toEqual(['order', 'orderDetail'])

  await open('/pagesOrder/addWarehouse/addWarehouse')
  await field('企业性质').tap()
  await doubleTap(page.getByText('合资', { exact: true }))
  expect(await page.getByText('请填写公司名称!').count()).toBe(0)
})

test('a double tap deletes one application to fetch goods', async () => {
  await opened.open('/pagesOrder/checkPickSince/pickSinceList?orderID=90106')
  await doubleTap(button('删除').first())
  await opened.page.getByText('删除成功!').waitFor()
  expect(await button('删除').count()).toBe(2)
})

test('a double tap deletes one address', async () => {
  await opened.open('/pages/address/address')
  await doubleTap(button('删除').first())
  await opened.page.getByText('删除成功').waitFor()
  expect(await button('删除').count()).toBe(1)
})

test('whoever taps again while an address is slowly deleted keeps the next one', async () => {
  await opened.open('/pages/address/address')
  await opened.control('replies', { backend: 'zoral', path: 'address/toDeleteAddress', delay: 800 })
  await button('删除').last().waitFor()
  // The place is kept, because the later tap goes to where the first button was, whatever has
  // moved there since.
  const { x, y } = (await button('删除').first().boundingBox())!
  await button('删除').first().tap()
  await expect.poll(() => button('删除').count(), { interval: 20 }).toBe(1)
  await opened.page.waitForTimeout(150)
  await opened.page.touchscreen.tap(x + 10, y + 10)
  await opened.page.waitForTimeout(600)
  expect(await button('删除').count()).toBe(1)
})

test('a double tap takes one stock line out of an order, and doesn’t file it after a correction', async () => {
  await opened.open('/pages/customized/customized')
  await tap('库存下单')
  await isOn('kcStock')
  for (const at of [0, 1]) await top().getByText('采购单价').nth(at).tap()
  await press('选择库存')
  await doubleTap(button('删除').first())
  expect(await button('删除').count()).toBe(1)

  await choose('交货方式', '转货权-直接转货权')
  await dialog().getByText('确定').tap()
  await press('下一步')
  // A trial waits until the button could be tapped but doesn't tap it, so the order isn't filed
  // yet.
  await button('提交订单').tap({ trial: true })
  await tap('货物信息')
  // The next step brings up the submit button, and the second tap must not reach it.
  await doubleTap(button('下一步'))
  await button('提交订单').waitFor()
  expect(await opened.page.getByText('请先选择公司信息').count()).toBe(0)
})
