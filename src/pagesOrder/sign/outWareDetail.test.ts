/*
 * Opens one bill's detail screen per test and reads what is drawn and sent. The first test follows
 * a bill through uploading, deleting and signing; the second looks at one without picture
 * sections.
 */
import { expect, test } from 'vitest'
import { openSystem } from '../../../tests/openApp'

const path = '/pagesOrder/sign/outWareDetail'

test('a bill that is out still shows inputs; its pictures stand in both grids and nothing is sent', async () => {
  const app = await openSystem('zoral')
  await app.open(path, { id: 9010865 })
  expect(app.field('出库重量').value).toBe('10')
  expect(app.text()).toContain('仓库出库单上传')
  const pictures = () => app.top().querySelectorAll('.files img').length

  for (const name of ['a.jpg', 'b.jpg', 'c.jpg', 'd.jpg']) await app.upload([name])
  // Four uploads make eight images, since a picture stands in two grids, and at four the add
  // button is gone.
  expect([pictures(), app.top().querySelector('[aria-label="添加附件"]')]).toEqual([8, null])
  await app.tap('删除')
  await app.tap('取消')
  expect(pictures()).toBe(8)
  await app.tap('删除')
  await app.tap('确定')
  expect(pictures()).toBe(6)

  await app.tap('登录')
  expect((await app.sent()).map((request) => request.path)).toEqual(['wechat/shortTrans/signOutLine'])
})

test('the pledge business has no place for pictures', async () => {
  const app = await openSystem('zoral')
  await app.open(path, { id: 9011256 })
  expect(app.text()).toContain('登录')
  expect(app.text()).not.toContain('客户签收单')
})
