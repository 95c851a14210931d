/*
 * Walks through the carrier's routes in the opened app: adding one over two pages, setting its
 * type, deleting it, and loading the list again after a refusal. `bodies` gives what was sent to a
 * path, in order, so the tests can tell a choice that sends nothing from one that does. The last
 * test checks the region table that the choosing pages need.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { openSystem, type OpenedApp } from '../../../../tests/openApp'
import { regionTable } from './regionTable'

const list = '/logisticPages/logisPages/logisAdmin/lineManage'
const bodies = async (app: OpenedApp, path: string) => (await app.sent(path)).map(({ body }) => body)

test('a route is chosen on two pages that replace one another, then typed and deleted', async () => {
  const app = await openSystem('logistic')
  await app.open(list)
  await app.tap('添加路线')
  // Going back to the provinces and taking another one drops 苏州市, so confirming with 上海市 alone is
  // refused.
  for (const tile of ['江苏省', '苏州市', '省份', '上海市', '确定']) await app.tap(tile)
  expect(app.toast()).toBe('请选择省份或城市')
  for (const tile of ['上海市', '确定', '确定']) await app.tap(tile)
  expect(app.toast()).toBe('请选择目的地省份或城市')

  await app.steer({ backend: 'logistic', path: 'trans/addTransLine', body: { code: 400, msg: '请稍后再试' } })
  // 仙桃市 is offered beside 武汉市 because `regionTable` lifts places out of headings that are no city.
  // Looking at both tabs again must not lose the choice.
  for (const tile of ['湖北省', '武汉市', '仙桃市', '省份', '城市', '确定']) await app.tap(tile)
  expect(app.toast()).toBe('请稍后再试')
  await app.tap('确定')
  // Index 0 is the attempt that was refused; the second confirm sends the same choice again.
  expect((await bodies(app, 'addTransLine'))[1]).toEqual({ startAdd: '上海市上海市', endAdd: '湖北省仙桃市' })
  expect(stack.slice(1).map(({ path }) => path)).toEqual([list])
  expect(app.text()).toContain('您已添加5条路线')

  await app.tap('请选择单程/往返', 1)
  await app.tap('往返')
  expect(app.toast()).toBe('修改成功')
  expect(app.text()).toMatch(/湖北省仙桃市\s*类型\s*往返/)
  await app.tap('删除 上海市上海市到湖北省仙桃市')
  expect(app.toast()).toBe('删除成功')
  expect(app.text()).toContain('您已添加4条路线')
  // A delete goes to the same path as a change of type and differs only in sending `status` in
  // place of `lineType`.
  expect(await bodies(app, 'updateTransLine')).toEqual([
    { id: 1001, lineType: 2 },
    { id: 1001, status: 1 },
  ])
})

// Null and '0' both count as no type, so either can be set. Choosing the type a route already has
// sends nothing, and neither does a choice for type 3, which reads 往返 but is unknown to the app.
test.each([
  [null, '请选择单程/往返', '取消', [], '请选择单程/返程'],
  ['0', '请选择单程/往返', '单程', [1], '修改成功'],
  [1, '单程', '取消', [], ''],
  [1, '单程', '单程', [], ''],
  ['2', '往返', '单程', [1], '修改成功'],
  [3, '往返', '单程', [], ''],
])('a route of type %j reads %s; %s sends %j', async (lineType, reads, choice, sent, toast) => {
  const app = await openSystem('logistic')
  await app.steer({
    backend: 'logistic',
    path: 'trans/myTransLine',
    body: { code: 200, data: [{ id: 903, lineType }] },
  })
  await app.open(list)
  await app.tap(`类型 ${reads}`)
  await app.tap(choice)
  expect((await bodies(app, 'updateTransLine')).map((body) => body.lineType)).toEqual(sent)
  expect(app.toast()).toBe(toast)
})

test('a list that was refused says why, counts nothing and can be asked for again', async () => {
  const app = await openSystem('logistic')
  await app.steer({ backend: 'logistic', path: 'trans/myTransLine', body: { code: 500, msg: '系统维护中' } })
  await app.open(list)
  expect(app.text()).toContain('系统维护中')
  expect(app.text()).toContain('您已添加--条路线')
  await app.tap('重新加载')
  expect(app.text()).toContain('您已添加4条路线')
})

// A place lifted from under a heading shares one list with the cities, so ids must not collide. A
// province without cities could never be confirmed.
test('every province has cities, each with an id of its own', () => {
  const ids = regionTable.flatMap(({ children }) => children.map(({ id }) => id))
  expect(new Set(ids).size).toBe(ids.length)
  expect(regionTable.filter(({ children }) => !children.length)).toEqual([])
})
