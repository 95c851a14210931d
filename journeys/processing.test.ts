import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, card } = stepsOn(opened)
const button = (name: string, within = top()) => within.getByRole('button', { name, exact: true })

async function tapTwice(name: string) {
  await button(name).tap({ trial: true })
  const { x, y, width, height } = (await button(name).boundingBox())!
  // The page's animations stand still, so that the two taps are one double tap however busy the machine is.
  const browser = await opened.page.context().newCDPSession(opened.page)
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 })
  for (let taps = 0; taps < 2; taps++) await opened.page.touchscreen.tap(x + width / 2, y + height / 2)
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 })
  await opened.page.waitForTimeout(600)
}

test('a double tap between the steps of a processing order neither sends it nor leaves it', async () => {
  await opened.open('/pagesOrder/process/process?orderID=90121')
  await card('K121-1').getByRole('checkbox').tap()
  await button('增加成品', card('K121-1')).tap()
  await tapTwice('确定')
  await top().getByText('备注要求').waitFor()
  expect(await opened.page.getByText('加工单位不能空!').count()).toBe(0)
  await tapTwice('返回')
  await top().getByText('重量合计').waitFor()
})
