/*
 * Checks the list of outgoing bills and the detail page behind it by their text and by the number
 * of list requests.
 */
import { expect, test } from 'vitest'
import { back } from '@/shell/pages'
import { openSystem, seeListEnds } from '../../../tests/openApp'

const list = 'wechat/wareHouseOutPut/searchWareHouseOutMainOutPage'

test('a bill opens with its vehicles and goods, also at a second try; coming back asks nothing', async () => {
  const app = await openSystem('dispatch', '13800000002')
  await app.open('/dispatchPages/wareHouseOutMain/wareHouseOutMain')
  // Fails one request, so the reload gets the regular answer.
  await app.steer({ backend: 'dispatch', path: 'wechat/wareHouseOutPut/searchWareHouseOutLineDetailByID', status: 500 })
  await app.tap('提单号码')
  await app.tap('重新加载')
  expect(app.text()).toMatch(/提单号TD\d+201.*车辆信息(车号.+身份证号\d{17}.+){2}货物信息.+捆包号.*重量\d+\.\d{3}吨/)
  await back()
  await app.settle()
  // Still the request of the first opening: going back shows the list as it was.
  expect(await app.sent(list)).toHaveLength(1)
})

test('"无数据" ends the list and is no failure; the bills before it stay', async () => {
  seeListEnds()
  const app = await openSystem('dispatch', '13800000002')
  // Holding the first window leaves time to steer the reply to the second one before it is asked
  // for.
  const firstWindow = app.hold(list)
  await app.open('/dispatchPages/wareHouseOutMain/wareHouseOutMain')
  await app.steer({ backend: 'dispatch', path: list, body: { code: 200, message: '查询无数据' } })
  await firstWindow()
  // The ten bills of the first window.
  expect(app.text().match(/提单号码/g)).toHaveLength(10)
  expect(app.text()).toMatch(/没有更多了$/)
  expect(await app.sent(list)).toHaveLength(2)
})
