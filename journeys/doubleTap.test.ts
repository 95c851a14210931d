import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, choose, dialog, isOn, doubleTap } = stepsOn(opened)
const button = (name: string) => top().getByRole('button', { name, exact: true })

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
  await button('提交订单').tap({ trial: true })
  await tap('货物信息')
  await doubleTap(button('下一步'))
  await button('提交订单').waitFor()
  expect(await opened.page.getByText('请先选择公司信息').count()).toBe(0)
})
