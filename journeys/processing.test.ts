/*
 * Taps twice on the buttons between two steps of a processing order, and expects the second tap to
 * do nothing on the step that has just come up.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, card, doubleTap } = stepsOn(opened)
const button = (name: string, within = top()) => within.getByRole('button', { name, exact: true })

test('a double tap between the steps of a processing order neither sends it nor leaves it', async () => {
  await opened.open('/pagesOrder/process/process?orderID=90121')
  await card('K121-1').getByRole('checkbox').tap()
  await button('增加成品', card('K121-1')).tap()
  await doubleTap(button('确定'))
  await top().getByText('备注要求').waitFor()
  // This refusal would show if the second tap had reached the next step's button.
  expect(await opened.page.getByText('加工单位不能空!').count()).toBe(0)
  await doubleTap(button('返回'))
  await top().getByText('重量合计').waitFor()
})
