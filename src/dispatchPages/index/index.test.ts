/*
 * Drives the dispatch home in the opened app: what the card of a booking says, where a tap on it
 * leads, and which requests the filter, a save and the owner search send. Answers are steered
 * before the screen that needs them opens. The record of requests is emptied with forget, so that
 * sent shows what the step under test has caused.
 */
import { expect, test, vi } from 'vitest'
import { returnTo, stack } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

async function openHome() {
  const app = await openSystem('dispatch', '13800000002')
  await app.open('/dispatchPages/index/index')
  return app
}

test('a booking tells what comes and where it is to be unloaded, and leads to its confirmation', async () => {
  // openHome won't do here, as the answer has to be set before the home loads.
  const app = await openSystem('dispatch', '13800000002')
  const wareHouseinMains = [
    { id: 4101, owner: '甲公司', totalQuantity: 3, unitName: '卷', totalWeight: 2.5, machine: '1号纵剪机' },
    { id: 4102, owner: '乙公司', machine: '' },
  ]
  const body = { code: '200', data: { wareHouseinMains, inCount: 2 } }
  await app.steer({ backend: 'dispatch', path: 'wechat/wareHouseInPut/initStockPreConfirmList', body })
  await app.open('/dispatchPages/index/index')
  expect(app.text()).toMatch(
    /目前有2份预约入库.*预入件数3\.000 卷预入重量2\.500吨.*该货物已安排在1号纵剪机加工.*乙公司/,
  )
  // The second booking has an empty machine, so the note on processing must appear once, not
  // twice.
  expect(app.text().match(/加工说明/g)).toHaveLength(1)
  await app.tap('乙公司')
  expect(stack.at(-1)).toMatchObject({ path: '/dispatchPages/wareHouseInPut/detail', params: { id: 4102 } })
})

test('after each save the home starts afresh without its filter, with one request', async () => {
  const app = await openHome()
  // The second round shows that the filter can be set and dropped again after a first return.
  for (const owner of ['上海岑海钢铁贸易有限公司', '无锡昱衡机械制造有限公司']) {
    await app.tap('货主单位/规格/品名')
    await app.tap(owner)
    await app.tap('新增入库')
    await app.forget()
    await returnTo('/dispatchPages/index/index', { owner: '' })
    await app.settle()
    expect((await app.sent()).map(({ body }) => body)).toEqual([
      { firstrecord: 1, lastrecord: 10, 'wareHouseinMain.owner': '' },
    ])
  }
})

test('the owner search asks by what was done: opening, a tap into the field, typing, Enter', async () => {
  const app = await openHome()
  await app.forget()
  await app.tap('货主单位/规格/品名')
  app.field('货主单位').click()
  await app.type('货主单位', '岑海')
  // Once the list has narrowed, the request for the first word has surely gone out before the next
  // word replaces it.
  await vi.waitFor(() => expect(app.text()).not.toContain('江苏澜沣'))
  await app.type('货主单位', '没有这家')
  app.field('货主单位').dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
  // Typing and Enter together may ask just once; 400 ms leave room for a late second request to
  // show up.
  await new Promise((resolve) => setTimeout(resolve, 400))
  await app.settle()

  expect(app.text()).toContain('暂无信息')
  const [opened, ...searches] = await app.sent()
  expect(opened!.path).toContain('searchWareHouseInListForOwnernoPage')
  // A tap into the field asks with inType 0, typed text with 1.
  expect(searches.map(({ body }) => body)).toEqual([
    { 'wareHouseinMain.inType': 0 },
    { 'wareHouseinMain.inType': 1, 'wareHouseinMain.owner': '岑海' },
    { 'wareHouseinMain.inType': 1, 'wareHouseinMain.owner': '没有这家' },
  ])
})
